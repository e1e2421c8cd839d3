namespace GameLogic;

/// <summary>
/// What gives a monster weight: it comes out of a ring on the ground, a blow stops it for a moment, the last one throws it.
/// </summary>
public sealed class ActorWeightVisual : ActorCmpt
{
    const string ArriveEffect = "Effect/Common/arrive",
        BossArriveEffect = "Effect/Boss/arrive",
        FellEffect = "Effect/Common/felled";
    const float ArriveTime = 0.7f,
        StopTime = 0.07f,
        Jolt = 0.12f,
        ThrowTime = 0.32f,
        ThrowWay = 1.3f,
        ThrowHeight = 0.7f,
        EffectTime = 1.2f;

    internal static readonly string[] Effects = [ArriveEffect, BossArriveEffect, FellEffect];

    Vector3 m_way;
    float m_arrive = ArriveTime,
        m_stop,
        m_throw,
        m_speed = 1;
    bool m_felled;

    /// <summary>Where hundreds come and fall, rings and smoke would hide them all.</summary>
    static bool InCrowd => BattleSys.Instance.IsYiJieShouChao;

    Node? Body => OwnActor.Display.GetModelGo(ModelType.MainModelType);

    protected override void OnAttach() => OwnActor.Animator.SetBool(AnimatorParamDefine.Appear, true);

    protected override void OnBegin()
    {
        bool isBoss = OwnActor.IsBoss();
        if (isBoss || !InCrowd)
            EffectSys.Instance.CreateWorldPosEffect(
                isBoss ? BossArriveEffect : ArriveEffect,
                OwnActor.Position with
                {
                    Y = 0,
                },
                Vector3.UnitZ,
                1,
                EffectTime
            );
        if (isBoss)
            BattleSys.Instance.CameraMgr.Shake(CameraShakeType.eCritHit4);
        RequestLoopUpdate();
    }

    /// <param name="way">Where the blow drives it, in the world.</param>
    public void OnBlow(Vector3 way, bool isLast)
    {
        if (m_felled)
            return;
        m_way = way.LengthSquared() > 0.01f ? Vector3.Normalize(way with { Y = 0 }) : Vector3.UnitZ;
        if (isLast)
        {
            (m_felled, m_throw) = (true, ThrowTime);
            EffectSys.Instance.CreateWorldPosEffect(
                FellEffect,
                EffectUtil.GetDummyPointPosition(OwnActor, DummyPoint.DM_ACTOR_S_BREAST),
                m_way,
                OwnActor.IsBoss() ? 2.5f
                    : InCrowd ? 0.5f
                    : 1,
                EffectTime
            );
            if (OwnActor.Display.DisplayInfo.BodyModelConfig is { DeathEffectSound: > 0 and var sound })
                AudioSys.GameMgr.PlayWorldSoundEffect(GameAudioMixType.Skill, sound, OwnActor.Position);
            if (OwnActor.IsBoss())
                BattleSys.Instance.CameraMgr.Shake(CameraShakeType.eCritHit4);
        }
        if (m_stop <= 0)
            m_speed = OwnActor.Animator.GetSpeed();
        m_stop = StopTime;
        OwnActor.Animator.SetAllAnimSpeed(0);
        RequestLoopUpdate();
    }

    protected override void OnTick()
    {
        float delta = GameTime.deltaTime;
        if (m_arrive > 0 && (m_arrive -= delta) <= 0)
            OwnActor.Animator.SetBool(AnimatorParamDefine.Appear, false);
        bool stopped = m_stop > 0;
        if (stopped && (m_stop -= delta) <= 0)
            OwnActor.Animator.SetAllAnimSpeed(m_speed);
        else if (!stopped && m_throw > 0)
            m_throw = Math.Max(0, m_throw - delta);
        Place();
        if (m_arrive <= 0 && m_stop <= 0 && m_throw <= 0)
            StopLoopUpdate();
    }

    /// <summary>Only the figure gives way; where the battle has put the monster does not change.</summary>
    void Place()
    {
        if (Body is not { } body)
            return;
        float flown = m_felled ? 1 - m_throw / ThrowTime : 0,
            eased = 1 - (1 - flown) * (1 - flown);
        var way =
            m_way
            * (
                m_felled && m_stop <= 0 ? ThrowWay * eased
                : m_stop > 0 ? Jolt
                : 0
            );
        var local = OwnActor.GoModel.DirToLocal(way);
        body.LocalPosition = local with { Y = 4 * ThrowHeight * flown * (1 - flown) };
    }
}
