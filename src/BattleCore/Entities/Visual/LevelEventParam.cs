namespace BattleCore;

/// <summary>Skills offered to a player.</summary>
public sealed class LevelEventParam
{
    public ulong RoleId;
    public uint GID;
    public List<int> SkillList = [];
    public int skillCount;
    public uint canLearnNum;
}
