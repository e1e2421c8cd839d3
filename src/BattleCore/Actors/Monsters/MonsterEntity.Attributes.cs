namespace BattleCore;

// What a monster is worth in this level and mode.
public sealed partial class MonsterEntity
{
    private const int HellDifficult = 3;

    private LevelBaseConfig? LevelCfg => m_context.IsSkillEditor ? null : m_context.logic?.GetCurLevelBaseCfg();

    public override bool OnInitActorAttr()
    {
        ActorAttrData attr = ActorData.m_baseData;
        LevelBaseConfig? level = LevelCfg;
        MonsterCreateParam? param = CreateData.m_monsterParam;
        attr.MaxHP = level == null ? m_cfg.Hp : (int)((FP)m_cfg.Hp * (FP.One + level.HpAddRate));
        attr.Damage = level == null ? m_cfg.Atk : (BigNumber)m_cfg.Atk * (FP.One + level.AttackAddRate);
        attr.MaxHpCount = m_cfg.HpCount;
        if (param != null && param.m_hpAddRate != FP.Zero && param.m_atkAddRate != FP.Zero)
        {
            attr.MaxHP *= param.m_hpAddRate;
            attr.Damage *= param.m_atkAddRate;
        }
        SetBossAttr(attr);

        FP weak = FP.One - m_context.monsterWeakHpRatio;
        attr.MaxHP *= weak < FP.Zero || weak > FP.One ? FP.One : weak;
        attr.MoveSpeed = param != null && param.m_moveSpeed != FP.Zero ? param.m_moveSpeed : m_cfg.MoveSpeed;
        attr.MagicPoisonRatio = attr.MagicFireRatio = attr.MagicThunderRatio = attr.MagicIceRatio = FP.One;

        AddImpacts(level, param);
        InitModelAttr(m_cfg.ModelID);
        ConfigData.m_diedDestroyTime = m_cfg.DiedDestroyTime;
        ConfigData.m_noMove = m_cfg.NoMove != 0;
        ConfigData.m_noPushMoved = m_cfg.NoPushMoved != 0;
        ConfigData.m_hasColliderDamage = m_cfg.CanColliderDamage != 0;
        ConfigData.m_colliderDamageAttr = m_cfg.ColliderDamage;

        if (level != null && level.DamReduceAddRate != FP.Zero)
        {
            ActorData.RefreshAttr();
            FP rate = FP.One + level.DamReduceAddRate;
            attr.BulletDamageReduceRatio = ActorData.AttrData.BulletDamageReduceRatio * rate;
            attr.CollisionDamageReduceRatio = ActorData.AttrData.CollisionDamageReduceRatio * rate;
            ActorData.MarkBaseImpactDirty();
        }
        if (ToughnessCfg is { } toughness)
            SetToughnessNum(toughness.ToughnessType, m_cfg.ToughnessCfg.Num);
        return true;
    }

    private void SetBossAttr(ActorAttrData attr)
    {
        if (IsWorldBoss() && m_context.start.m_worldBossParam is { } worldBoss)
        {
            attr.MaxHP = worldBoss.m_maxHP;
            attr.Damage = worldBoss.m_damage;
            attr.MaxHpCount = worldBoss.m_maxHPCount;
            attr.BulletDamageReduceRatio = worldBoss.m_damageReduce;
        }
        if (m_context.start.m_wuxingBossParam is { m_attrData: [var first, ..] })
        {
            attr.Set(first);
            attr.MaxHpCount = m_cfg.HpCount; // nobody tells how many bars he has
        }
        if (IsXianYuanBoss() && m_context.start.m_xianYuanStartParam is { } xianYuan)
            SetXianYuanAttr(attr, xianYuan);
        if (IsMHZBBoss() && m_context.start.m_mhzbStartParam is { } mhzb)
            SetMHZBAttr(attr, mhzb);
    }

    private static void SetXianYuanAttr(ActorAttrData attr, XianYuanStartParam param)
    {
        foreach (InheritAttrData data in param.m_attrData)
            attr.SetAttr(data.AttrID, data.AttrVal);
        if (param.m_attrData.Count > 0)
            return;
        XianYuanRankConfig? rank = XianYuanConfigMgr.Instance.GetXianYuanRankConfig(param.XianYuanID, param.XianYuanRank);
        foreach (XianYuanRankEnhanceVal enhance in rank?.EnhanceValList ?? [])
        {
            if (enhance.ID > 0)
                attr.AddAttrElem((uint)enhance.ID, enhance.percent, ActorAttrAddType.SUM_PERCENT_VAL);
        }
    }

    /// <summary>These values are whole factors in the raw bits of a number.</summary>
    private void SetMHZBAttr(ActorAttrData attr, MHZBStartParam param)
    {
        foreach (InheritAttrData data in param.m_attrData)
        {
            int factor = data.AttrVal.RawValue > 0 ? (int)data.AttrVal.RawValue : 1;
            switch ((ActorAttrDataType)data.AttrID)
            {
                case ActorAttrDataType.DamageReduce when m_cfg.DefaultAttr is [{ DataType: not 0 } first, ..]:
                    attr.SetAttr(ActorAttrDataType.DamageReduce, factor * first.Value);
                    break;
                case ActorAttrDataType.Damage:
                    attr.Damage = m_cfg.Atk * factor;
                    break;
                case ActorAttrDataType.MaxHp:
                    attr.MaxHP = factor * m_cfg.Hp;
                    break;
            }
        }
    }

    private void AddImpacts(LevelBaseConfig? level, MonsterCreateParam? param)
    {
        if (m_cfg.DefaultAttr is [{ DataType: not 0 }, ..])
            AddGroup("MonsterDefault", m_cfg.DefaultAttr);
        AddGroup("MonsterExtAddAttr", m_cfg.AddAttr);
        if (param != null && m_cfg.AddAttr.Length > 0)
            AddParamImpacts(param);
        if (level != null && level.Difficult == HellDifficult && m_context.start.m_hellMonsterExtAddParam is { } hell)
            AddHellImpacts(level, hell);
        if (level != null && m_context.IsPengPengTuTeng)
        {
            PengPengTuTengCfgMgr configs = PengPengTuTengCfgMgr.Instance;
            uint library = configs.GetPPTTMonsterWaveCfg((uint)level.ChapterID, (uint)(param?.m_wave ?? 0))?.MonsterAttrLibraryID ?? 0;
            if (configs.GetPPTTMonsterAttrLibCfg(library) is { } row)
                AddGroup("PengPengTuTengExtAddAttr", row.ImpactData);
        }
    }

    private ActorAttrImpactMgr AddGroup(string name, ReadOnlySpan<ResAttrImpactData> impacts)
    {
        ActorAttrImpactMgr group = FMemPool<ActorAttrImpactMgr>.Instance.Alloc();
        group.Init(name);
        foreach (ResAttrImpactData impact in impacts)
            group.AddAttrImpact(impact);
        ActorData.RegAttrImpact(group);
        return group;
    }

    /// <summary>Together with the group of the same additions this scales them by the rates of the spawn.</summary>
    private void AddParamImpacts(MonsterCreateParam param)
    {
        ActorAttrImpactMgr group = AddGroup("MonsterParamAddAttr", []);
        foreach (ResAttrImpactData impact in m_cfg.AddAttr)
        {
            var type = (ActorAttrDataType)impact.DataType;
            FP val = FP.Zero;
            if (m_context.damageHelper.CheckFiveAtkAttr(type))
                val = (TSMath.Max(FP.Zero, param.m_fiveDamageRate) - FP.One) * impact.Value;
            if (type == ActorAttrDataType.DamageReduce)
                val += (TSMath.Max(FP.Zero, param.m_damageReduceRate) - FP.One) * impact.Value;
            group.AddAttrImpact(type, (ActorAttrAddType)impact.AddType, val);
        }
        if (!m_context.IsGuardBlitzBattle || m_context.start.m_guardBlitzParam is not { } guard)
            return;
        GuardBlitzConfigMgr configs = GuardBlitzConfigMgr.Instance;
        uint library = configs.GetGuardBlitzMonsterCfg((uint)param.m_wave, guard.Difficult)?.MonsterAttrLibraryID ?? 0;
        foreach (ResAttrImpactData impact in configs.GetGuardBlitzMonsterAttrLibraryCfg(library)?.ImpactData ?? [])
            group.AddAttrImpact(impact);
    }

    private void AddHellImpacts(LevelBaseConfig level, HellMonsterExtAddParam hell)
    {
        if (HellLevelCfgMgr.Instance.GetMonsterWuXingAddAttrConfig(level.LevelID, hell.CurHellLevelType) is { } row)
            AddGroup("MonsterHellExtAddAttr", [row.ImpactData]);
        if (hell.HpAddRatio != FP.Zero)
            ActorData.m_baseData.MaxHP *= hell.HpAddRatio;
    }
}
