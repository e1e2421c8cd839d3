namespace BattleCore;

public sealed class UseActiveSkillEventParam
{
    public bool isZhaoShi;
    public bool haveDest;
    public TSVector destPos;
}
