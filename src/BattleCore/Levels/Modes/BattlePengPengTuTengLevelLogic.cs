namespace BattleCore;

/// <summary>
/// One player moves left and right and strikes straight ahead, while ever more come
/// down towards the line. It is over when somebody crosses it, or nobody is left.
/// </summary>
public class BattlePengPengTuTengLevelLogic : GrowthModeLogic
{
    private LevelPPTTMonsterMgr m_monsterMgr = null!;
    private TSVector m_monsterEndPos;
    private bool m_isNobodyLeft;

    public BattlePengPengTuTengLevelLogic(BattleContext context)
        : base(context) => m_levelLogicType = LevelLogicType.PengPengTuTengType;

    public BattlePPTTLevelData SelfBattleData => GetBattleLogicData().m_battlePPTTLevelData;
    protected override EntityVisualEvent? ScoreEvent => EntityVisualEvent.LEVEL_PPTT_SCORE_CHANGE;

    public override bool PlayerOnlyMoveLeftRight() => true;

    public override bool IgnoreAimToTarget() => true;

    private static PengPengTuTengCfgMgr Tables => PengPengTuTengCfgMgr.Instance;

    public override bool OnInit()
    {
        GetBattleLogicData().HavePPTTLevelData = true;
        m_monsterMgr = new LevelPPTTMonsterMgr(this);
        Follow(m_monsterMgr);
        return base.OnInit();
    }

    public override bool OnStart()
    {
        if (LoadMap() == null)
            return false;
        uint chapter = (uint)(m_curLevelBaseCfg?.ChapterID ?? ParamConfigMgr.Instance.GetIntParam(FuncIdDef.PengPengTuTengChapterID));
        if (!m_startParam.m_isAutoFinish && !m_monsterMgr.Init(chapter))
            return NobodyToFight();
        m_randomSkillCtrl.Init(m_curLevelBaseCfg?.ChapterID ?? 0, m_curLevelBaseCfg?.Difficult ?? 0);
        if (m_startParam.GetPlayerCnt() > 0 && !AddPlayer(m_startParam.GetPlayerParam(0)))
            return false;
        m_monsterEndPos = PosOf(0, ParamConfigMgr.Instance.GetIntParam(FuncIdDef.PPTTMonsterEndPosY));
        TellLine(EntityVisualEvent.LEVEL_PPTT_PANDINGXIAN_EFF, m_monsterEndPos);
        if (
            Tables.GetAllPPTTMonsterWaveCfgs(chapter) is [var first, ..]
            && Tables.GetPPTTBornPosCfgList(PPTTBornPosType.PPTTMonsterPosType, first.RefreshPosLib) is [var gate, ..]
        )
            TellLine(EntityVisualEvent.LEVEL_PPTT_CHUANSONGMEN_EFF, PosOf(0, gate.Row));
        return true;
    }

    /// <summary>They come on while he lies there, too.</summary>
    public override void OnUpdate()
    {
        if (!Context.IsBattleFinish && !m_startParam.m_isAutoFinish)
            m_isNobodyLeft = !m_monsterMgr.Update();
        base.OnUpdate();
        if (!Context.IsBattleFinish && m_monsterMgr.CheckGoIntoEndPos(m_monsterEndPos))
            Lose();
    }

    public override void OnDestroy()
    {
        m_monsterMgr.DestroyAll();
        base.OnDestroy();
    }

    protected override bool IsWon() => m_isNobodyLeft;

    protected override void OnOtherDie(ActorEntity actor) => m_monsterMgr.OnActorDie(actor);

    private bool AddPlayer(PlayerCreateParam param)
    {
        PPTTBornPosConfig? cell = Tables.GetPPTTBornPosCfgList(PPTTBornPosType.PPTTPlayerPosType, 0)?.FirstOrDefault();
        if (CreatePlayer(param, PosOf(cell?.Column ?? 0, cell?.Row ?? 0)) is not { } player)
            return false;
        Appear(player);
        SelfBattleData.BattlePPTTPlayerInfo = new BattlePPTTPlayerInfo();
        return true;
    }

    private TSVector PosOf(FP column, FP row) => m_info.ConvGridPosToMapPos(new TSVector2(column, row), true);

    private void TellLine(EntityVisualEvent what, TSVector at) => SendVisualEvent(what, new TSVector(FP.Zero, at.y, at.z), false, false);
}
