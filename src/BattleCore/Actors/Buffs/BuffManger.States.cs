namespace BattleCore;

// The states that the buffs give, and what these forbid.
public sealed partial class BuffManger
{
    private const int StateCount = (int)BuffStateID.BUFF_STATE_MAX;

    private readonly bool[] m_buffState = new bool[StateCount];
    private readonly FP[] m_buffStateParam = new FP[StateCount];
    private readonly bool[] m_oldBuffState = new bool[StateCount];
    private readonly BuffStateMgr m_stateMgr = new();
    private bool m_translate;
    private bool m_muteMove;
    private bool m_muteSkill;
    private bool m_walkOnWater;
    private bool m_walkOnBox;
    private bool m_cantBeSelect;
    private bool m_colliderVisible = true;
    private bool m_superArmor;
    private bool m_pressStun;
    private bool m_isVirtualSpirit;

    public bool m_muteDamage;

    public BuffStateMgr StateMgr => m_stateMgr;

    public bool CanMove() => !m_pressStun && (!m_muteMove || m_superArmor) && !m_actor.ConfigData.m_noMove;

    public bool CanBePushMoved() => CanMove() && !m_actor.ConfigData.m_noPushMoved;

    public bool CanSkill() => !m_pressStun && (m_superArmor || !m_muteSkill);

    public bool CanBeDamaged() => !m_muteDamage;

    public bool CanWalkOnWater() => m_walkOnWater;

    public bool CanWalkOnBox() => m_walkOnBox;

    public bool IsColliderVisible() => m_colliderVisible;

    public bool IsVirtualSpirit() => m_isVirtualSpirit;

    public bool IsSuperArmor() => m_superArmor;

    public bool IsPressStun() => m_pressStun;

    public bool CanBeSelect() => !m_cantBeSelect;

    public bool CanBeBackOff() => !m_translate;

    /// <summary>While a skill moves the actor.</summary>
    public void SetTranslateState(bool translate) => m_translate = translate;

    public bool IsBuffStateSet(BuffStateID stateId) => IsBuffStateSet((int)stateId);

    public bool IsBuffStateSet(int stateId) => (uint)stateId < StateCount && m_buffState[stateId];

    public void NotifyBuffStateChange(int stateId, bool set) =>
        ActorEntityEventHelper.SendBuffStateChanged(m_actor, (BuffStateID)stateId, set);

    public void ResetBuffState(bool[] array) => Array.Clear(array);

    public void CopyBuffState(bool[] dst, bool[] src) => Array.Copy(src, dst, dst.Length);

    /// <summary>
    /// Buffs that go because of super armour leave their states on until the next change of buffs: recorded battles depend on it.
    /// </summary>
    public void UpdateBuffState()
    {
        CopyBuffState(m_oldBuffState, m_buffState);
        ResetBuffState(m_buffState);
        foreach (BufferItem item in m_listBuff)
        {
            BuffConfig config = item.m_baseConfig;
            SetState(config.State.StateID, config.State.StateParam);
            if (config.ReplaceType == BuffReplaceType.StackToTrigger && item.BuffStackNum == config.TriggerStackNum)
                SetState(config.TriggerState, config.TriggerState);
        }

        bool muteMove = false,
            muteSkill = false,
            muteDamage = false,
            walkOnWater = false,
            walkOnBox = false;
        bool superArmor = false,
            virtualSpirit = false,
            pressStun = false;
        bool colliderVisible = !m_actor.ConfigData.m_defaultNoCollider;
        for (int state = 1; state < StateCount; state++)
        {
            if (m_buffState[state] != m_oldBuffState[state])
                SwitchState(state);
            if (!m_buffState[state] || BuffConfigMgr.Instance.GetBuffForbidRule(state) is not { } rule)
                continue;
            muteMove |= rule.MoveForbid != 0;
            muteSkill |= rule.SkillForbid != 0;
            muteDamage |= rule.DamageForbid != 0;
            walkOnWater |= rule.WalkOnWater != 0;
            walkOnBox |= rule.WalkOnBox != 0;
            superArmor |= rule.SuperArmor != 0;
            virtualSpirit |= rule.VirtualSpirit != 0;
            pressStun |= rule.PressStun != 0;
            if (rule.NoCollider != 0)
                colliderVisible = false;
            else if (rule.ForceCollider != 0)
                colliderVisible = true;
        }

        m_muteSkill = muteSkill;
        if (Change(ref m_muteMove, muteMove))
            ActorEntityEventHelper.SendCanMoveChanged(m_actor);
        m_muteDamage = muteDamage;
        bool walkChanged = Change(ref m_walkOnWater, walkOnWater) | Change(ref m_walkOnBox, walkOnBox);
        m_cantBeSelect = false;
        if (walkChanged)
            m_actor.RefreshMoveColliderMask();
        if (Change(ref m_colliderVisible, colliderVisible))
            m_actor.RefreshColliderVisible();
        m_superArmor = superArmor;
        if (superArmor)
            RemoveStateTypeBuffNoRefresh((int)BuffStateID.BUFF_STATE_SLEEP);
        if (Change(ref m_isVirtualSpirit, virtualSpirit))
            m_actor.RefreshVirtualSpirit();
        if (Change(ref m_pressStun, pressStun))
            ActorEntityEventHelper.SendCanMoveChanged(m_actor);
        if (m_pressStun || !m_superArmor)
            return;
        if (m_actor.CurrState == ActorStateID.Stun)
            ActorEntityEventHelper.SendStateEvent(m_actor, ActorStateEvent.Actor_Finish_Stun, null);
        RemoveStateTypeBuffNoRefresh((int)BuffStateID.BUFF_STATE_STUN);
    }

    private static bool Change(ref bool flag, bool value)
    {
        if (flag == value)
            return false;
        flag = value;
        return true;
    }

    private void SetState(int stateId, FP param)
    {
        if (stateId is < 1 or >= StateCount)
            return;
        m_buffState[stateId] = true;
        m_buffStateParam[stateId] = param;
    }

    private void SwitchState(int state)
    {
        bool set = m_buffState[state];
        if (set)
            m_stateMgr.SetState(state, m_buffStateParam[state]);
        else
            m_stateMgr.ClrState(state);
        NotifyBuffStateChange(state, set);
    }

    /// <summary>Any impact wakes a sleeper, a heal too.</summary>
    private void OnSkillImpacted(ActorEntity? caster, DamageInfo damageInfo, SkillImpactData impactData, SkillImpactSource? source)
    {
        if (IsBuffStateSet(BuffStateID.BUFF_STATE_SLEEP))
            RemoveStateTypeBuff((int)BuffStateID.BUFF_STATE_SLEEP);
    }

    private void OnBuffImpactInvisible(bool invisible) => VisualInter.OnVisibleChange?.Invoke(!invisible);
}
