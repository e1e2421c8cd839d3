namespace BattleCore;

/// <summary>Who fights for whom. Against each other, every player has a side of his own, from <see cref="SidePvp1"/> on.</summary>
public enum ActorEntitySide
{
    SideNone = 0,
    SideAtk = 1,
    SideDef = 2,
    SidePvp1 = 3,
    SidePvpMax = 19,
    SideCnt = 20,
}

/// <summary>One side, or everybody against it.</summary>
public struct ActorEntitySideFilter(ActorEntitySide side, bool filterEnemy)
{
    public ActorEntitySide m_side = side;
    public bool m_filterEnemy = filterEnemy;

    public readonly bool IsMatch(ActorEntitySide side) => side != ActorEntitySide.SideNone && side == m_side != m_filterEnemy;

    /// <summary>The tag of the shields that the bullets of this side pass, 0 for none.</summary>
    public readonly int GetExceptTag() => m_filterEnemy ? ActorEntityLayer.PvpTag(m_side) : 0;
}

public struct ActorEntityHitInfo
{
    public ActorEntity? actor;
}
