namespace BattleCore;

/// <summary>Where a host enters the battle core.</summary>
public static class BattleCoreMgr
{
    public static void RegDriver(IBattleCoreDriver driver) => BattleContext.Driver = driver;

    /// <param name="monsterWeakenHpRatio">The raw value of a fixed-point number.</param>
    public static BattleContext CreateContext(int fps, int randSeed, long monsterWeakenHpRatio)
    {
        var context = new BattleContext();
        context.Init(fps, randSeed, monsterWeakenHpRatio);
        return context;
    }

    /// <summary>Null when a system refuses to start, or when the sine table has not been loaded.</summary>
    public static Battle? CreateBattle(BattleContext context)
    {
        if (!Fix64LutData.IsLoaded)
        {
            BLogger.Warning("create battle failed: the sine table is not loaded");
            return null;
        }

        context.pools.MakeCurrent();
        var battle = new Battle(context);
        context.battle = battle;
        if (battle.Create())
            return battle;
        context.battle = null!;
        return null;
    }

    public static void DestroyBattle(Battle battle)
    {
        battle.Context.pools.MakeCurrent();
        battle.Destroy();
        FMemPoolMgr.Instance.ClearAllPool();
    }

    /// <summary>Forgets cached levels, so that the next battle asks the host for them again.</summary>
    public static void ClearLevelCache() => BattleLevelConfigMgr.Instance.ClearCache();

    /// <summary>Tables and skills have changed on the disk: they are read anew, and whoever fights goes on with the new ones.</summary>
    public static void ForgetTables(Battle? running)
    {
        foreach (Type type in typeof(BattleCoreMgr).Assembly.GetTypes())
            if (
                type is { ContainsGenericParameters: false, BaseType: { IsGenericType: true } parent }
                && parent.GetGenericTypeDefinition() == typeof(FSingleton<>)
            )
                parent.GetMethod(nameof(FSingleton<object>.ForgetInstance))!.Invoke(null, null);
        foreach (ActorEntity actor in running?.Context.actorMgr.GetAllActors() ?? [])
            actor.SkillCaster?.m_subSkillMgr?.ApplyAllSubSkill();
    }

    public static bool IsDebugMode() => false;

    public static int GetBattleVersion() => ParamConfigMgr.Instance.GetIntParam(FuncIdDef.BattleVersion);
}
