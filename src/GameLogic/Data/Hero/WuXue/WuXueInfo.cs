namespace GameLogic;

/// <summary>A martial art as the role has it, or could have it.</summary>
public sealed class WuXueInfo(uint id)
{
    public uint WuXueID => id;
    public uint WuXueLevel { get; private set; } = 1;

    /// <summary>Learned.</summary>
    public bool IsActive { get; private set; }
    public WuXueInstallPos WuXueInstallPos { get; private set; }
    public WuXueBaseConfigData WuXueBaseConfigData { get; } = new(id);
    public WuXueLevelUpConfigData WuXueLevelUpConfigData { get; private set; } = new(id, 1);

    internal void Learn(uint level)
    {
        (IsActive, WuXueLevel) = (true, level);
        WuXueLevelUpConfigData = new(id, level);
    }

    public void UpdatePos(WuXueInstallPos pos) => WuXueInstallPos = pos;
}
