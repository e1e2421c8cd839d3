namespace GameLogic;

/// <summary>The boss that everybody fights at once: what is left of it, and how often the player may still go.</summary>
public sealed partial class BattleSys
{
    sealed class WorldBoss
    {
        public CSNotifyWorldBossData? Now;
        public CSNotifyPlayerWorldBossData Fights = new();
    }

    static WorldBoss Current => PerRole<WorldBoss>.Now;

    /// <summary>The stage of the boss that the present battle is about; 0: none.</summary>
    int m_worldBossStage;

    public WorldBossStatus CurWorldBossStatus => (WorldBossStatus)(Current.Now?.Status ?? 0);
    public int CurWorldBossID => Current.Now?.BossID ?? 0;
    public int CurWorldBossStage => Current.Now?.CurrStage ?? 0;
    public int WorldBossStages => Current.Now?.BossCount ?? 0;
    public CSWorldBossDataEntry? CurWorldBossData => StageOf(CurWorldBossStage);
    public CSWorldBossDataEntry? CurWorldBossDataInLevel => StageOf(m_worldBossStage);

    static CSWorldBossDataEntry? StageOf(int stage) =>
        Current.Now is { } now && stage >= 1 && stage <= now.BossCount ? now.BossList[stage - 1] : null;

    public void HandWorldBossData(CSNotifyWorldBossData data)
    {
        data.BossCount = Math.Min(data.BossCount, data.BossList.Count);
        data.CurrStage = Math.Min(data.CurrStage, data.BossCount);
        Current.Now = data;
        if (IsWorldBoss && CurWorldBossDataInLevel is { } stage)
            BattleCoreSys.Instance.UpdateWorldBossHP(stage.BossHp, stage.BossHpMaxRecordCnt);
        GameEvent.Get<IBattleUI>().RefreshWorldBossData();
        GameEvent.Get<IFuncOpenLogic>().UpdateEnterRedNote(FuncType.FUNC_TYPE_SJG);
    }

    public bool IsKillAllBoss() => Current.Now is { } now && now.CurrStage == now.BossCount && CurWorldBossData is { BossHp: 0 };

    // ---- fights of today
    public int WorldBossFightsBought => Current.Fights.BuyBattleNum;
    public int WorldBossFights =>
        ParamConfigMgr.Instance.GetIntParam(FuncIdDef.WorldBossDailyBattleNum) + Current.Fights.BuyBattleNum + Current.Fights.WatchAdNum;
    public int WorldBossFightsLeft => Math.Max(0, WorldBossFights - Current.Fights.BattleCount);

    public void HandWorldBossFights(CSNotifyPlayerWorldBossData data)
    {
        Current.Fights = data;
        GameEvent.Get<IBattleUI>().RefreshBuyBossFightCnt();
    }

    /// <summary>Open today, with attempts left.</summary>
    public bool IsEnterWorldBoss() =>
        Game.IsOpen(ActivityType.ACTIVITY_TYPE_WORLD_BOSS)
        && CurWorldBossStatus is WorldBossStatus.WORLD_BOSS_STATUS_PREPARE or WorldBossStatus.WORLD_BOSS_STATUS_START
        && WorldBossFightsLeft > 0;
}
