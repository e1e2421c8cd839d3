namespace BattleCore;

// Names that the base of the core refers to, until the real classes land: each is deleted from here when it does.

public sealed class SkillDamageHelper(BattleContext context)
{
    public BattleContext Context => context;
}

public sealed class SkillShootUtil(BattleContext context)
{
    public BattleContext Context => context;
}

public sealed class BulletMgr : BattleSystem;

public static class SkillShootPointNumRecordPool
{
    public static void Clear()
    {
    }
}

public static class SkillRepeatMgr
{
    public static void Clear()
    {
    }
}
