namespace BattleCore;

/// <summary>An actor's body, and how it moves and collides.</summary>
public sealed class ActorConfigData
{
    private FP m_actorScale = FP.One;
    private FP m_capusRadius;

    public FP m_baseMoveSpeed = FP.One;
    public FP m_walkRadius = FP.EN1 * 3;
    public FP m_moveRotSpeed = 360;
    public FP m_aimRotSpeed = 360;
    public FP m_capusHeight;
    public FP m_diedDestroyTime;
    public bool m_noMove;
    public bool m_noPushMoved;
    public bool m_defaultNoCollider;
    public bool m_hasColliderDamage;
    public SkillAttrDamageData? m_colliderDamageAttr;

    /// <summary>The radius in use: that of the model times the scale.</summary>
    public FP RuntimeCapusRadius { get; set; }

    public FP CapusRadius
    {
        set
        {
            m_capusRadius = value;
            RuntimeCapusRadius = value * m_actorScale;
        }
    }

    public FP ActorScale
    {
        set
        {
            if (m_actorScale == value)
                return;
            m_actorScale = value;
            RuntimeCapusRadius = m_capusRadius * value;
        }
    }
}
