namespace GameLogic;

public sealed class SpiritData
{
    public CSSpiritSkillEntry? GetSpiritSkillBagEntry(uint skillId) => null;
}
