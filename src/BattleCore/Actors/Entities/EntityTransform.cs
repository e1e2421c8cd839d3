namespace BattleCore;

/// <summary>Where an entity is. A change is only announced: the visual reads the values when it hears of it.</summary>
public sealed class EntityTransform(Entity entity)
{
    private TSVector m_sourcePosition;
    private TSVector2 m_position2d;
    private TSVector m_position;
    private TSQuaternion m_rotation;
    private TSVector m_scale = TSVector.one;
    private TSVector m_forward;
    private bool m_forwardKnown;

    public readonly Entity entity = entity;

    public TSVector2 position2d => m_position2d;

    public TSVector position
    {
        get => m_position;
        set
        {
            if (m_position == value)
                return;
            Place(value);
            Publish();
        }
    }

    /// <summary>The other end of entities drawn as a segment.</summary>
    public TSVector SourcePosition
    {
        get => m_sourcePosition;
        set
        {
            if (m_sourcePosition == value)
                return;
            m_sourcePosition = value;
            Publish();
        }
    }

    public TSQuaternion rotation
    {
        get => m_rotation;
        set
        {
            m_rotation = value;
            m_forwardKnown = false;
            Publish();
        }
    }

    public TSVector forward
    {
        get
        {
            if (!m_forwardKnown)
            {
                m_forward = m_rotation * TSVector.forward;
                m_forwardKnown = true;
            }
            return m_forward;
        }
        set => rotation = TSQuaternion.LookRotation(value);
    }

    public TSVector Scale
    {
        get => m_scale;
        set
        {
            if (m_scale == value)
                return;
            m_scale = value;
            Publish();
        }
    }

    public void SetScale(FP scale) => Scale = new TSVector(scale, scale, scale);

    /// <summary>The first placement: the visual goes there at once instead of gliding.</summary>
    public void SetInitPos(TSVector pos, TSVector initForward)
    {
        Place(pos);
        forward = initForward;
        entity.SendVisualEvent(EntityVisualEvent.BASE_TRANSFROM_INIT_POS, null, true, true);
    }

    public TSVector TransformPoint(TSVector point) => m_position + m_rotation * point;

    private void Place(in TSVector pos)
    {
        m_position = pos;
        m_position2d = new TSVector2(pos.x, pos.z);
    }

    private void Publish() => entity.SendVisualEvent(EntityVisualEvent.BASE_TRANSFROM_CHANGE, null, true, false);
}
