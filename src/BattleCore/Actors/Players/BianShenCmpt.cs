namespace BattleCore;

/// <summary>Turns a player into something stronger for some time.</summary>
public sealed class BianShenCmpt : ActorEntityCmpt
{
    private readonly List<uint> m_duringSkillList = [];
    private readonly List<uint> m_addBuffs = [];
    private uint m_bianShenType;
    private int m_bianShenUnDeadBuffId;
    private bool m_inited;
    private FP m_bianShenTime = 3;
    private FP m_internalTime = FP.One;
    private FTimer? m_bossBuffStartTimer;

    private PlayerEntity? Player => m_actor as PlayerEntity;

    public override void Awake()
    {
        AddEventListener<uint>(ActorEntityEventType.ActorBianShenStart, OnActorBianShenStart);
        AddEventListener(ActorEntityEventType.ActorBianShenEnd, OnActorBianShenEnd);
        m_bianShenUnDeadBuffId = (int)BianShenCfgMgr.Instance.GetFloatParam(BianShenFuncID.BianShenUnDeadBuffID);
    }

    public override void OnDestroy()
    {
        m_inited = false;
        StopTimer();
        m_actor.BuffMgr.RmvBuff(m_bianShenUnDeadBuffId);
        CheckBuffNeedRmv();
        m_addBuffs.Clear();
    }

    public void OnActorBianShenStart(uint bianShenType)
    {
        m_bianShenType = bianShenType;
        BianShenBaseConfig? cfg = BianShenCfgMgr.Instance.GetBianShenBaseConfig(bianShenType);
        if (cfg == null)
            return;
        m_actor.BuffMgr.AddBuff(m_bianShenUnDeadBuffId, null, false, 0);
        if (Player is { } player)
        {
            player.ChangeMainSkill(cfg.SkillID, "", null);
            if (cfg.LibrarySkillID != 0)
            {
                player.LearnBianShenSkill(cfg.LibrarySkillID, false, true);
                AddDuringSkillList(cfg.LibrarySkillID);
            }
        }
        SetAttachSkill(bianShenType, BianShenSkillTriggerType.BianShenStartTrigger);
        SetAttachSkill(bianShenType, BianShenSkillTriggerType.BianShenDuringTrigger);
        m_actor.SkillCaster?.m_subSkillMgr?.ApplyAllSubSkill();

        uint starLv = 1;
        foreach (BianShenEntry? entry in m_actor.ActorData.BianShenEntrys)
        {
            if (entry == null || entry.m_bianShenType != (int)bianShenType)
                continue;
            entry.m_leftBianShenCount--;
            starLv = entry.m_bianShenStarLv;
        }
        m_actor.SendVisualEvent(EntityVisualEvent.ACTOR_BIANSHEN_START, bianShenType, true, false);
        FP addTime = BianShenCfgMgr.Instance.GetBianShenUpStarLvConfig(bianShenType, starLv)?.BianShenAddTime ?? FP.Zero;
        m_bianShenTime = cfg.BianShenTime + addTime;
        StartTimer();
    }

    public void ActorBianShenEnd()
    {
        uint bianShenType = m_bianShenType;
        m_bianShenType = 0;
        m_actor.BuffMgr.RmvBuff(m_bianShenUnDeadBuffId);
        Player?.RecoveryMainSkill();
        SetAttachSkill(bianShenType, BianShenSkillTriggerType.BianShenEndTrigger);
        m_actor.SkillCaster?.m_subSkillMgr?.ApplyAllSubSkill();
        RmvDuringSkillList();
        CheckBuffNeedRmv();
        m_actor.SendVisualEvent(EntityVisualEvent.ACTOR_BIANSHEN_END, bianShenType, true, true);
    }

    public void OnActorBianShenEnd()
    {
        m_bianShenTime = FP.Zero;
        StopTimer();
        ActorBianShenEnd();
    }

    public void SetAttachSkill(uint bianShenType, BianShenSkillTriggerType skillTriggerType)
    {
        if (m_actor.ActorData.GetBianShenEntry(bianShenType) is not { } entry)
            return;
        foreach (uint skillId in entry.m_allSkillIdList)
        {
            if (
                BianShenCfgMgr.Instance.GetBianShenSkillIDConfig(skillId) is not { BianShenSkillTriggerType: not 0 } row
                || row.BianShenSkillTriggerType != (byte)skillTriggerType
            )
                continue;
            LearnLibrarySkill(row.SkillLibraryID, skillTriggerType);
            if (row.BuffID != 0)
            {
                m_actor.BuffMgr.AddBuff((int)row.BuffID, m_actor, false, 0);
                m_addBuffs.Add(row.BuffID);
            }
            if (row.ActiveSkillID != 0)
                m_actor.SkillCaster?.PlaySkill(row.ActiveSkillID);
        }
    }

    public void AddDuringSkillList(uint skillId) => PlayerCreateParam.AddOnce(m_duringSkillList, skillId);

    public void RmvDuringSkillList()
    {
        foreach (uint skillId in m_duringSkillList)
            m_actor.ForgetLibrarySkill(skillId);
        m_duringSkillList.Clear();
    }

    public void CheckBuffNeedRmv()
    {
        foreach (uint buffId in m_addBuffs)
        {
            if (
                m_actor.BuffMgr.GetBufferItem((int)buffId) is { } item
                && (BuffTimeType)item.m_baseConfig.TimeType == BuffTimeType.BUFF_BIANSHEN_TYPE
            )
                m_actor.BuffMgr.RmvBuff((int)buffId);
        }
    }

    private void LearnLibrarySkill(uint libSkillId, BianShenSkillTriggerType skillTriggerType)
    {
        if (libSkillId == 0 || Player is not { } player)
            return;
        bool during = skillTriggerType == BianShenSkillTriggerType.BianShenDuringTrigger;
        player.LearnBianShenSkill(libSkillId, !during, true);
        if (during)
            AddDuringSkillList(libSkillId);
    }

    private void StartTimer()
    {
        m_inited = true;
        StopTimer();
        m_bossBuffStartTimer = Context.timerMgr.CreateLoopTimer("BianShenStart timer", m_internalTime, UpdateTime);
    }

    private void StopTimer()
    {
        Context.timerMgr.DestroyTimer(ref m_bossBuffStartTimer);
    }

    private void UpdateTime()
    {
        if (m_inited)
        {
            m_bianShenTime -= FP.One;
            if (m_bianShenTime > FP.Zero)
                return;
            m_bianShenTime = FP.Zero;
            ActorBianShenEnd();
        }
        StopTimer();
    }
}
