namespace BattleCore;

/// <summary>A skill that a player has chosen in battle, and how far he has raised it.</summary>
public sealed class RandomSkillReportData
{
    public uint SkillId;
    public uint Level;
}
