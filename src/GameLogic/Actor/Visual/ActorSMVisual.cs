namespace GameLogic;

/// <summary>Shows the state that the battle last told: walks, falls, appears.</summary>
public sealed class ActorSMVisual : ActorCmpt
{
    const float AppearSoundDelay = 0.66f;

    ActorStateID m_currState;
    GameTimer? m_appearSound;

    protected override void OnAttach()
    {
        AddEntityEventListener(EntityVisualEvent.ACTOR_STATE_CHANGE, _ => UpdateCurrState());
        UpdateCurrState();
    }

    protected override void OnDetach()
    {
        Leave(m_currState);
        GameTimerMgr.Instance.DestroyTimer(m_appearSound);
    }

    void UpdateCurrState()
    {
        var next = OwnActor.BindEntity.CurrState;
        if (next == m_currState)
            return;
        Leave(m_currState);
        m_currState = next;
        Enter(next);
    }

    void Enter(ActorStateID state)
    {
        if (state == ActorStateID.Move)
            OwnActor.Animator.SetBool(AnimatorParamDefine.Moving, true);
        else if (state == ActorStateID.Stun)
            OwnActor.Animator.Hold(true);
        else if (state == ActorStateID.Die)
        {
            OwnActor.Animator.SetBool(AnimatorParamDefine.Death, true);
            OwnActor.SetLayer(ActorEntitySide.SideNone);
        }
        else if (state == ActorStateID.Appear)
        {
            OwnActor.Animator.SetBool(AnimatorParamDefine.Appear, true);
            m_appearSound = GameTimerMgr.Instance.CreateOnceTimer("ActorAppearStateVisual", AppearSoundDelay, () =>
                AudioSys.GameMgr.PlayUISoundEffect(SysEffectSoundID.SysSoundPlayerAppear)
            );
        }
    }

    void Leave(ActorStateID state)
    {
        if (state == ActorStateID.Move)
            OwnActor.Animator.SetBool(AnimatorParamDefine.Moving, false);
        else if (state == ActorStateID.Stun)
            OwnActor.Animator.Hold(false);
        else if (state == ActorStateID.Die)
        {
            OwnActor.Animator.SetBool(AnimatorParamDefine.Death, false);
            OwnActor.SetLayer(OwnActor.ActorSide);
        }
        else if (state == ActorStateID.Appear)
            OwnActor.Animator.SetBool(AnimatorParamDefine.Appear, false);
    }
}

/// <summary>Marks whom this player attacks: a ring at the feet, an arrow over the head.</summary>
public sealed class ActorTargetVisual : ActorCmpt
{
    internal const string Ring = "Effect/Common/zhandou/eff_biaoji_01",
        Arrow = "Effect/Common/zhandou/eff_biaoji_02";

    ulong m_footEffect,
        m_headEffect;

    protected override void OnAttach() => AddEntityEventListener(EntityVisualEvent.ACTOR_TARGET_CHANGE, _ => OnActorTargetChange());

    protected override void OnDetach()
    {
        EffectSys.Instance.End(ref m_footEffect);
        EffectSys.Instance.End(ref m_headEffect);
    }

    void OnActorTargetChange()
    {
        if (
            OwnActor.BindEntity.Target == null
            || BattleSys.Instance.Has(ModeTraits.NoTargetMarks)
            || ActorManager.Instance.GetActorByEntity(OwnActor.BindEntity.Target) is not { } target
        )
        {
            EffectSys.Instance.GetEffectObject(m_footEffect)?.SetVisible(false);
            EffectSys.Instance.GetEffectObject(m_headEffect)?.SetVisible(false);
            return;
        }
        Mark(ref m_footEffect, Ring, new(target, DummyPoint.DM_ACTOR_S_ROOT))?.SetToGround();
        Mark(ref m_headEffect, Arrow, new(target, DummyPoint.DM_ACTOR_S_HEAD));
    }

    static EffectObject? Mark(ref ulong id, string path, EffectPos at)
    {
        if (EffectSys.Instance.GetEffectObject(id) is { } known)
        {
            known.SetEffectPos(at);
            known.SetVisible(true);
            return known;
        }
        id = EffectSys.Instance.CreateFollowingEffect(path, at, Quaternion.Identity, 1, 0, 0, false);
        return EffectSys.Instance.GetEffectObject(id);
    }
}
