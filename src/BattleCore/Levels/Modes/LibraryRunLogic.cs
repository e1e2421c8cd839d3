namespace BattleCore;

/// <summary>
/// One player, and his shadow, against waves out of libraries: after
/// a count-down they come until all are dead or the time is over.
/// </summary>
public abstract class LibraryRunLogic(BattleContext context) : GrowthModeLogic(context)
{
    private LibraryWaves m_waves = null!;
    private FTimer? m_freshTimer;
    protected LevelMonsterMgr m_monsterMgr = null!;

    protected override EntityVisualEvent? ScoreEvent => EntityVisualEvent.LEVEL_MIJING_SCORE_CHANGE;

    /// <summary>What appears here to be picked up.</summary>
    protected abstract CollectItemWaveType Items { get; }

    /// <summary>Gives the player his record. He has just been created, and nobody stands beside him.</summary>
    protected abstract void Enter(PlayerEntity player, PlayerCreateParam param);

    /// <summary>Where a run goes on; null when each battle is a run of its own.</summary>
    protected virtual PlayerMiJIngData? StartOf(PlayerCreateParam param) => null;

    public override bool OnInit()
    {
        m_monsterMgr = new LevelMonsterMgr(this);
        m_waves = LibraryWaves.Of(this)!;
        Follow(m_monsterMgr);
        return base.OnInit();
    }

    public override bool OnStart()
    {
        StartTimeLimit();
        if (LoadMap() == null)
            return false;
        StartGrowth(Items);
        PlayerCreateParam? param = m_startParam.GetPlayerCnt() > 0 ? m_startParam.GetPlayerParam(0) : null;
        if (param != null)
            AddPlayer(param);
        if (
            !m_startParam.m_isAutoFinish
            && (m_waves.Draw(Context, m_levelID) is not { } monsters || !m_monsterMgr.Init(monsters, param == null ? null : StartOf(param)))
        )
            return NobodyToFight();
        SendVisualEvent(EntityVisualEvent.LEVEL_SHOW_BEGIN_COUNT_DOWN, m_waves.PrepareTime, true, false);
        m_freshTimer = Context.timerMgr.CreateOnceTimer("start timer", m_waves.PrepareTime, () =>
        {
            m_freshTimer = null;
            if (!m_startParam.m_isAutoFinish)
                m_monsterMgr.StartSpawn();
        });
        return true;
    }

    public override void OnDestroy()
    {
        Context.timerMgr.DestroyTimer(ref m_freshTimer);
        m_monsterMgr.DestroyAll();
        base.OnDestroy();
    }

    protected override bool IsWon() => m_freshTimer == null && m_monsterMgr.CheckAllkill();

    protected override void OnOtherDie(ActorEntity actor) => m_monsterMgr.OnActorDie(actor);

    private void AddPlayer(PlayerCreateParam param)
    {
        TSVector bornPos = m_info.ConvGridPosToMapPos(m_waves.BornCell(), true);
        if (CreatePlayer(param, bornPos) is not { } player)
            return;
        Enter(player, param);
        CreateShadow(param, player, bornPos);
        Appear(player);
        CheckFirstSkill(player);
        m_beastCtrl.OnSacredBeastCtrlInit(player, m_startParam.m_progress);
    }
}
