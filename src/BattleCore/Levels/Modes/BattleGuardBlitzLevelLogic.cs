namespace BattleCore;

/// <summary>
/// One player holds a line against waves that march towards it. It is over
/// when somebody crosses it, with the last monster, or with the time.
/// </summary>
public class BattleGuardBlitzLevelLogic : GrowthModeLogic
{
    private LevelGuardBlitzMonsterMgr m_monsterMgr = null!;

    public BattleGuardBlitzLevelLogic(BattleContext context)
        : base(context) => m_levelLogicType = LevelLogicType.GuardBlitzLevelType;

    public BattleGuardBlitzPlayerData SelfBattleData => GetBattleLogicData().m_battlGuardBlitzLevelData;
    protected override EntityVisualEvent? ScoreEvent => EntityVisualEvent.LEVEL_GUARD_BLITZ_SCORE_CHANGE;

    public override bool OnInit()
    {
        GetBattleLogicData().HaveGuardBlitzLevelData = true;
        m_monsterMgr = new LevelGuardBlitzMonsterMgr(this);
        Follow(m_monsterMgr);
        return base.OnInit();
    }

    public override bool OnStart()
    {
        StartTimeLimit();
        if (LoadMap() == null)
            return false;
        if (!m_startParam.m_isAutoFinish && !m_monsterMgr.Init())
            return NobodyToFight();
        StartGrowth(CollectItemWaveType.GuardBlitzWaveType);
        return m_startParam.GetPlayerCnt() == 0 || AddPlayer(m_startParam.GetPlayerParam(0));
    }

    public override void OnUpdate()
    {
        base.OnUpdate();
        if (!Context.IsBattleFinish && AnyPlayerAlive() && m_monsterMgr.CheckGoIntoEndPos())
            Lose();
    }

    public override void OnDestroy()
    {
        m_monsterMgr.DestroyAll();
        base.OnDestroy();
    }

    /// <summary>What lies about here is for nobody.</summary>
    public override bool CheckActorCanCollect(ActorEntity actorEntity, CollectItemEntity collectItemEntity) => false;

    protected override bool IsWon() => m_monsterMgr.CheckAllkill();

    protected override void OnOtherDie(ActorEntity actor) => m_monsterMgr.OnActorDie(actor);

    private bool AddPlayer(PlayerCreateParam param)
    {
        GuardBlitzBornPosConfig? cell = GuardBlitzConfigMgr
            .Instance.GetBornPosConfigList(GuardBlitzBornPosType.GuardBlitzPlayerPosType)
            ?.FirstOrDefault();
        TSVector bornPos = m_info.ConvGridPosToMapPos(cell == null ? TSVector2.zero : new TSVector2(cell.Column, cell.Row), true);
        if (CreatePlayer(param, bornPos) is not { } player)
            return false;
        CreateShadow(param, player, bornPos);
        CreatePets(param, player, bornPos);
        Appear(player);
        SelfBattleData.BattleGuardBlitzPlayerInfo = new BattleGuardBlitzPlayerInfo();
        m_beastCtrl.OnSacredBeastCtrlInit(player, m_startParam.m_progress);
        CheckFirstSkill(player);
        return true;
    }
}
