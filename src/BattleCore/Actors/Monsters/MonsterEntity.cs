namespace BattleCore;

/// <summary>Every enemy, up to the bosses.</summary>
public sealed partial class MonsterEntity(BattleContext context) : ActorEntity(context)
{
    private const int BossBit = 1;
    private const int WorldBossBit = 1 << 1;
    private const int XianYuanBossBit = 1 << 2;
    private const int MHZBBossBit = 1 << 3;
    private const int LeagueBossBit = 1 << 4;

    private MonsterCfg m_cfg = null!;
    private FTimer? m_selfDiedTimer;
    private List<MonsterTransformConfig>? m_transformConfigs;
    private MonsterTransformConfig? m_curTransCfg;
    private AICmpt? m_curAICmpt;
    private bool m_isChanged;
    private bool m_isEnterMap;

    /// <summary>What the server last said about a world boss.</summary>
    public BigNumber m_BossLastUpdateHP;
    public int m_BossLastUpdateHPCnt;
    public uint EditorAiID;

    public MonsterCfg Cfg => m_cfg;
    public bool m_isElite { get; set; }
    public override ActorEntityType ActorType => ActorEntityType.eMonster;

    public override int GetTypeId() => (int)EntityTypeDefine.EntityMonster;

    public uint GetMonsterId() => m_cfg.MonsterID;

    public uint GetAttachSkill() => m_cfg.AttachSkill;

    public override uint GetAITaskID() => m_context.IsSkillEditor ? EditorAiID : m_cfg.AITaskID;

    public override uint GetSkillByIdx(uint idx)
    {
        uint[] skills = m_curTransCfg?.Skills ?? m_cfg.Skills;
        return idx < skills.Length ? skills[idx] : 0;
    }

    public override bool IsBoss() => IsBossKind(BossBit);

    public static bool IsBoss(MonsterCfg? row) => row != null && (row.BossType & BossBit) != 0;

    public override bool IsWorldBoss() => IsBossKind(WorldBossBit);

    public override bool IsXianYuanBoss() => IsBossKind(XianYuanBossBit);

    public override bool IsMHZBBoss() => IsBossKind(MHZBBossBit);

    public override bool IsLeagueBoss() => IsBossKind(LeagueBossBit);

    /// <summary>The boss of any mode.</summary>
    public bool IsAnyBoss() => IsBossKind(BossBit | WorldBossBit | XianYuanBossBit | MHZBBossBit | LeagueBossBit);

    public override bool IsElite() => m_isElite;

    public override bool CanIgnoreBox() => m_cfg.IgnoreBox == 1;

    public override bool CanIgnoreWater() => m_cfg.IgnoreWater == 1;

    public override bool OnCreate(ActorEntityCreateData createData)
    {
        MonsterCfg? cfg = MonsterCfgMgr.Instance.GetMonsterCfg(createData.m_monsterID);
        if (cfg == null)
        {
            BLogger.Warning("no monster {0}", createData.m_monsterID);
            return false;
        }
        m_cfg = cfg;
        m_transformConfigs = MonsterCfgMgr.Instance.GetMonsterTransformConfigs(createData.m_monsterID);
        m_actorName = createData.m_monsterID.ToString(System.Globalization.CultureInfo.InvariantCulture);
        return true;
    }

    public override void SetInitHP()
    {
        if (IsWorldBoss() && m_context.start.m_worldBossParam is { } boss)
        {
            ActorData.HP = boss.m_currHP;
            ActorData.HpCount = boss.m_curHPCount;
        }
        else
        {
            base.SetInitHP();
        }
        m_BossLastUpdateHP = ActorData.HP;
        m_BossLastUpdateHPCnt = ActorData.HpCount;
    }

    public override bool OnEnterMap()
    {
        ConfigData.m_noMove |= m_cfg.NoMove != 0;
        ConfigData.m_noPushMoved |= m_cfg.NoPushMoved != 0;
        ConfigData.m_diedDestroyTime = m_cfg.DiedDestroyTime;
        MoveCmpt = AddCmpt<ActorMoveCmpt>();
        AddSkillCaster();
        if (!m_context.IsSkillEditor)
            m_curAICmpt = AddCmpt<AICmpt>();
        if (m_context.IsMiJingBattle && m_context.logic is BattleMiJingLevelLogic)
            AddCmpt<MiJingCalHpAddPointCmpt>();
        AddCmpt<SkillEntityImpactCmpt>()!.InitMonster(m_cfg);
        SetMoveAgentParam(MoveCmpt!);
        m_isEnterMap = true;
        foreach (bool has in m_isHaveToughness)
        {
            if (has)
                AddToughnessBuff(false);
        }
        return true;
    }

    public override void AfterCreated()
    {
        if (IsMHZBBoss() && m_context.start.m_mhzbStartParam is { } param)
            PlayGenieSkills(param);
        else if (m_cfg.AttachSkill != 0)
            SkillCaster?.PlaySkill(m_cfg.AttachSkill);
        if (!IsWorldBoss() || ActorData.HP > 0)
            return;
        m_context.timerMgr.DestroyTimer(ref m_selfDiedTimer);
        m_selfDiedTimer = m_context.timerMgr.CreateOnceFrameTimer("boss self destroy", () =>
            ActorEntityEventHelper.SendStateEvent(this, ActorStateEvent.Actor_Die, null)
        );
    }

    public override void OnDestroy()
    {
        m_context.timerMgr.DestroyTimer(ref m_selfDiedTimer);
        StopExtraBuffs();
        StopToughnessTimers();
    }

    /// <summary>Its share of hit points, or of bars when it has several, decides about a monster's form.</summary>
    public override void OnCheckHpPercentChange()
    {
        if (m_transformConfigs == null || !m_isEnterMap)
            return;
        int maxCount = ActorData.AttrData.MaxHpCount;
        FP share = maxCount > 1 ? (FP)ActorData.HpCount / maxCount : ActorData.HpPercent;
        foreach (MonsterTransformConfig cfg in m_transformConfigs)
        {
            var type = (MonsterTransformChangeType)cfg.TransFormType;
            if (
                ReferenceEquals(cfg, m_curTransCfg)
                || type is not (MonsterTransformChangeType.TransformTypeOnce or MonsterTransformChangeType.TransformTypeLoop)
            )
                continue;
            bool isOnce = type == MonsterTransformChangeType.TransformTypeOnce;
            if (share < cfg.MinHPPercent || share >= cfg.MaxHPPercent || (isOnce && m_isChanged))
                continue;
            m_isChanged |= isOnce;
            ChangeTransform(cfg);
        }
    }

    public void ChangeTransform(MonsterTransformConfig? cfg)
    {
        if (cfg == null || m_curAICmpt == null)
            return;
        m_curTransCfg = cfg;
        m_curAICmpt.ChangeAI(cfg.MonsterAI);
        AddBuffOnAIChanged(cfg.Buffs);
        if (cfg.ActiveSkill != 0)
            ChangeMonsterAttachSkill(cfg.ActiveSkill);
    }

    public void AddBuffOnAIChanged(uint[] buffs) => AddBuffs(buffs);

    public void ChangeMonsterAttachSkill(uint skillId)
    {
        if (m_cfg.AttachSkill != 0)
            SkillCaster?.StopAttachSkill(m_cfg.AttachSkill);
        if (skillId != 0)
            SkillCaster?.PlaySkill(skillId);
    }

    private bool IsBossKind(int bit) => m_cfg != null && (m_cfg.BossType & bit) != 0;

    private void AddBuffs(uint[] buffs)
    {
        foreach (uint buffId in buffs)
        {
            if (buffId != 0)
                BuffMgr.AddBuff((int)buffId, null, false, 0);
        }
    }

    private void SetMoveAgentParam(ActorMoveCmpt moveCmpt)
    {
        ParamConfigMgr param = ParamConfigMgr.Instance;
        MoveAgent agent = moveCmpt.Agent;
        agent.m_needFlockWithEnemy = false;
        agent.m_pushOtherEnemyScale = param.GetFloatParam(FuncIdDef.MonsterPushPlayerSpeedScale);
        ActorEntityEventHelper.SendCanMoveChanged(this);
        agent.m_flockSlowScale = param.GetFloatParam(FuncIdDef.FlockSlowScale);
        agent.m_flockSlowDurTime = param.GetFloatParam(FuncIdDef.FlockSlowDurTime);
        agent.m_flockDistanceMaxScale = param.GetFloatParam(FuncIdDef.FlockStatusDistScale);
        bool flies = m_cfg.IsFly != 0;
        moveCmpt.CanPushOtherEnemy = !flies && m_cfg.CanPushPlayer != 0;
        moveCmpt.CanBlockOther = !flies;
        moveCmpt.NeedFlockWithSelfSide = !flies && m_cfg.NeedFlock != 0;
    }

    private void PlayGenieSkills(MHZBStartParam param)
    {
        for (int i = 0; i < param.GenieIDCnt && i < param.GenieIDs.Length; i++)
        {
            uint libSkillId = MHZBConfigMgr.Instance.GetMHZBGenieConfig(param.GenieIDs[i])?.SkillID ?? 0;
            if (libSkillId != 0 && SkillConfigMgr.Instance.GetRandomSkillLibraryConfigById(libSkillId) is { SkillID: not 0 } row)
                SkillCaster?.PlaySkill((uint)row.SkillID);
        }
    }
}
