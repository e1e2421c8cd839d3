namespace BattleCore;

// Toughness breaks under elemental damage and comes back.
public sealed partial class MonsterEntity
{
    private const int ToughnessKinds = 4;

    private readonly bool[] m_isHaveToughness = new bool[ToughnessKinds];
    private readonly FTimer?[] m_toughnessRecoverTimer = new FTimer?[ToughnessKinds];

    private ToughnessConfig? ToughnessCfg => ToughnessConfigMgr.Instance.GetToughnessCfgById(m_cfg.ToughnessCfg.ID);

    /// <param name="kind">1 sky, 2 ground, 3 ocean, 4 chaos.</param>
    public void SetToughnessNum(int kind, FP value)
    {
        if (kind is >= 1 and <= ToughnessKinds)
        {
            WriteToughness(kind, value);
            m_isHaveToughness[kind - 1] = true;
        }
        DispatchToughnessEvent(ActorID, 0, kind, (int)value);
    }

    /// <param name="type">The element of the damage, from 0.</param>
    public void CheckToughnessNum(int type, long damage)
    {
        if (type is >= 0 and < ToughnessKinds && ToughnessCfg is { } cfg)
            CheckToughness(cfg, type + 1, damage);
    }

    public void AddToughnessBuff(bool broken)
    {
        if (ToughnessCfg is { } cfg)
            AddBuffs(broken ? cfg.AfterBreakUpBuff : cfg.BeforeBreakUpBuff);
    }

    public void RmvToughnessBuff(bool broken)
    {
        if (ToughnessCfg is not { } cfg)
            return;
        foreach (uint buffId in broken ? cfg.AfterBreakUpBuff : cfg.BeforeBreakUpBuff)
        {
            if (buffId != 0)
                BuffMgr.RmvBuff((int)buffId);
        }
    }

    private FP ReadToughness(int kind) =>
        kind switch
        {
            1 => ActorData.AttrData.SkyToughnessNum,
            2 => ActorData.AttrData.GroundToughnessNum,
            3 => ActorData.AttrData.OceanToughnessNum,
            _ => ActorData.AttrData.ChaosToughnessNum,
        };

    private void WriteToughness(int kind, FP value)
    {
        ActorAttrData attr = ActorData.AttrData;
        switch (kind)
        {
            case 1:
                attr.SkyToughnessNum = value;
                break;
            case 2:
                attr.GroundToughnessNum = value;
                break;
            case 3:
                attr.OceanToughnessNum = value;
                break;
            default:
                attr.ChaosToughnessNum = value;
                break;
        }
    }

    private void CheckToughness(ToughnessConfig cfg, int kind, long damage)
    {
        FP left = ReadToughness(kind);
        if (!m_isHaveToughness[kind - 1] || left <= FP.Zero)
            return;
        left -= (FP)damage;
        WriteToughness(kind, left);
        int total = m_cfg.ToughnessCfg.Num;
        DispatchToughnessEvent(ActorID, (int)(total - left), cfg.ToughnessType, total);
        if (left > FP.Zero)
            return;
        RmvToughnessBuff(false);
        AddToughnessBuff(true);
        if (cfg.IsCanRecover != 1)
            return;
        m_context.timerMgr.DestroyTimer(ref m_toughnessRecoverTimer[kind - 1]);
        m_toughnessRecoverTimer[kind - 1] = m_context.timerMgr.CreateOnceTimer("recover toughnessTimer", cfg.RecoverTime, () =>
            RecoverToughness(cfg, kind)
        );
    }

    private void RecoverToughness(ToughnessConfig cfg, int kind)
    {
        m_context.timerMgr.DestroyTimer(ref m_toughnessRecoverTimer[kind - 1]);
        RmvToughnessBuff(true);
        AddToughnessBuff(false);
        SetToughnessNum(cfg.ToughnessType, m_cfg.ToughnessCfg.Num);
    }

    private void StopToughnessTimers()
    {
        foreach (FTimer? timer in m_toughnessRecoverTimer)
            m_context.timerMgr.DestroyTimer(timer);
    }

    private void DispatchToughnessEvent(uint actorId, int damage, int kind, int total)
    {
        bool isShownByLevel = m_context.logic?.visual != null && IsAnyBoss();
        if (m_context.IsSkillEditor || (visual == null && !isShownByLevel))
            return;
        var param = new ToughnessChangeParam
        {
            m_actorID = actorId,
            m_toughnessDamage = damage,
            m_toughnessType = kind,
            m_totalCfgDamage = total,
        };
        if (isShownByLevel)
            m_context.logic!.SendVisualEvent(EntityVisualEvent.LEVEL_TOUGHNESS_CHANGED, param, canMerged: false, false); // of several bosses
        SendVisualEvent(EntityVisualEvent.LEVEL_TOUGHNESS_CHANGED, param, true, false);
    }
}
