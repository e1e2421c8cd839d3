namespace BattleCore;

/// <summary>Where skills start from and cling to on an actor's body. All points are the breast.</summary>
public sealed class EntityDummyPoint : ActorEntityCmpt
{
    private FP HalfHeight => m_actor.ConfigData.m_capusHeight / 2;

    public TSVector GetDummyPosition(SkillCoreDummyPoint dmPoint)
    {
        TSVector position = m_actor.Position;
        position.y += HalfHeight;
        return position;
    }

    public TSVector GetDummyPosition(SkillCoreDummyPoint dmPoint, TSVector offset)
    {
        offset.y += HalfHeight;
        return m_actor.transform.rotation * offset + m_actor.Position;
    }
}
