namespace BattleCore;

/// <summary>A stage of a chapter: waves of monsters, won when all are dead and every drop has been picked up.</summary>
public class NormalLevelLogic : ModeLogic
{
    protected LevelMonsterMgr m_monsterMgr = null!;
    private StageGrowth? m_growth;

    public NormalLevelLogic(BattleContext context)
        : base(context) => m_levelLogicType = LevelLogicType.NormalLevelType;

    public override bool OnInit()
    {
        m_monsterMgr = new LevelMonsterMgr(this);
        Context.actorMgr.OnActorCreate += m_monsterMgr.OnActorCreate;
        Context.actorMgr.OnActorCreate += actor => m_growth?.OnCreate(actor);
        return base.OnInit();
    }

    public override bool OnStart()
    {
        if (LoadMap() is not var (map, level))
            return false;
        List<LevelMonsterData> monsters = GetLevelMonsterDatas(level.m_Monsters, map.RefreshTime);
        if (!m_monsterMgr.Init(monsters, null))
            return NobodyToFight();
        int players = m_startParam.GetPlayerCnt();
        for (int i = 0; i < players; i++)
            AddPlayer(m_startParam.GetPlayerParam(i), GetBornPos(i, players));
        if (
            LogicType == LevelLogicType.NormalLevelType
            && !FightsBoss
            && m_startParam.m_xianYuanStartParam == null
            && !m_startParam.m_isAutoFinish
            && m_curLevelBaseCfg is { } row
            && StageGrowth.IsIn(row.Difficult, players)
            && Context.actorMgr.GetPlayerEntityList() is [PlayerEntity player, ..]
        )
            m_growth = new StageGrowth(this, row, m_startParam.m_progress, player, monsters);
        return true;
    }

    public override void OnUpdate()
    {
        if (!Context.IsBattleFinish)
            m_growth?.Update();
        base.OnUpdate();
    }

    public override IReadOnlyList<int> Learnt => m_growth?.Learnt ?? base.Learnt;

    public override LevelEventParam? OfferTo(ulong roleId) => m_growth?.Offer;

    public override bool IsOffered(ActorEntity actor, uint gid, int skillId) => m_growth?.IsOffered(gid, skillId) == true;

    public override void SelectClientRandomSkill(ActorEntity actor, uint gid, int skillId)
    {
        if (m_growth?.Learn(gid, skillId) == true)
            SendVisualEvent(
                EntityVisualEvent.LEVEL_PLAYER_LEARN_SKILL,
                new LearnSkillParam(((PlayerEntity)actor).m_roleId, skillId, false),
                false,
                false
            );
    }

    /// <summary>Who is asked what he wants to learn answers before he goes on.</summary>
    protected override void OnWon()
    {
        if (m_growth?.Offer == null)
            base.OnWon();
    }

    private bool FightsBoss =>
        m_startParam.m_worldBossParam != null
        || m_startParam.m_customBossParam != null
        || m_startParam.m_wuxingBossParam != null
        || m_startParam.m_leagueBossStartParam != null;

    public override void OnDestroy()
    {
        m_monsterMgr.DestroyAll();
        base.OnDestroy();
    }

    protected override bool IsWon() => m_monsterMgr.CheckAllkill();

    protected override void OnOtherDie(ActorEntity actor)
    {
        m_monsterMgr.OnActorDie(actor);
        m_growth?.OnDie(actor);
    }

    protected virtual List<LevelMonsterData> GetLevelMonsterDatas(List<MonsterData> monsters, FP refreshTime) =>
        monsters.ConvertAll(monster => new LevelMonsterData
        {
            m_monsterData = monster,
            m_spawnSamePosMonNum = 1,
            m_refreshTime = refreshTime,
        });

    /// <summary>In the middle of the first stage, at the lower edge of those after it; several players stand apart.</summary>
    protected virtual TSVector GetBornPos(int idx, int playerCnt)
    {
        TSVector2 size = m_info.GetMapSize();
        FP row = m_startParam.m_progress != 0 ? FP.One : TSMath.Ceiling(size.y / 2);
        FP column = TSMath.Ceiling(size.x / 2);
        if (playerCnt > 1)
            column += idx == 0 ? -1 : 1;
        return m_info.ConvGridPosToMapPos(new TSVector2(column, row), true);
    }

    protected virtual void AddPlayer(PlayerCreateParam param, TSVector bornPos)
    {
        if (CreatePlayer(param, bornPos) is not { } player)
            return;
        WuXingBossParam? elements = m_startParam.m_wuxingBossParam;
        ShadowPlayerEntity? shadow = CreateShadow(param, player, bornPos);
        if (shadow != null && elements != null)
            AddBuffs(shadow, elements.SpiritBuffList, elements.SpiritBuffCnt);
        CreatePets(param, player, bornPos);
        Enter(player);
    }

    /// <summary>He stands on the map with all who go with him.</summary>
    protected virtual void Enter(PlayerEntity player)
    {
        WuXingBossParam? elements = m_startParam.m_wuxingBossParam;
        if (FightsBoss && ParamConfigMgr.Instance.GetIntParam(FuncIdDef.WorldBossAddPlayerBuff) is not 0 and var bossBuff)
            player.BuffMgr.AddBuff(bossBuff, null, false, 0);
        if (elements != null)
            AddBuffs(player, elements.BuffList, elements.BuffCnt);
        Appear(player);
        m_beastCtrl.OnSacredBeastCtrlInit(player, m_startParam.m_progress);
    }
}
