namespace GameLogic;

/// <summary>A floor of the present game.</summary>
public sealed class TowerFloor(TowerLayer data)
{
    public TowerLayer Data { get; } = data;

    /// <summary>Beaten, taken, or only walked through.</summary>
    public bool IsCleared { get; set; }
    public bool HasMonster => Data.MonsterID != 0;
    public bool IsEmpty => !HasMonster && !Data.HasGift && !Data.IsRoof;
}

public enum TowerMove
{
    None,
    Walked,
    Taken,
    Won,
    Lost,
}

/// <summary>The two towers without their picture: who stands where, and what each step is worth.</summary>
public sealed class TowerBoard
{
    const int MostShown = 6,
        EmptyKept = 1;

    /// <summary>From the top down.</summary>
    readonly List<TowerFloor> m_own,
        m_foes;

    public TowerBoard(TowerLevelConfig level)
    {
        List<TowerLayer> foes = [],
            own = [];
        TowerCfgMgr.Instance.GetTowerLayers(level.LevelID, level.PlayerInitTowerID, foes, own);
        (m_own, m_foes) = (Floors(own), Floors(foes));
        Hero = m_own.Find(floor => floor.Data.Layer == level.PlayerInitTowerLayer);
        Fight = level.PlayerInitFight;
    }

    static List<TowerFloor> Floors(List<TowerLayer> rows) =>
        [.. rows.OrderByDescending(row => row.Layer).Select(row => new TowerFloor(row))];

    public int Fight { get; private set; }

    /// <summary>Where he stands.</summary>
    public TowerFloor? Hero { get; private set; }

    /// <summary>The lowest floors; others come into view as these go.</summary>
    public IEnumerable<TowerFloor> Own => m_own.TakeLast(MostShown);
    public IEnumerable<TowerFloor> Foes => m_foes.TakeLast(MostShown);

    public bool IsWon =>
        m_foes.TrueForAll(floor => floor.Data.IsRoof || floor.IsCleared) && m_own.TrueForAll(floor => !floor.HasMonster || floor.IsCleared);

    public bool CanEnter(TowerFloor floor) => !floor.Data.IsRoof && floor != Hero && (m_own.Contains(floor) || m_foes.Contains(floor));

    public TowerMove Enter(TowerFloor floor)
    {
        if (!CanEnter(floor))
            return TowerMove.None;
        Hero = floor;
        if (IsWon)
            return TowerMove.Walked;
        Tidy();
        if (floor.IsCleared)
            return TowerMove.Walked;
        if (floor.HasMonster && Fight < floor.Data.MonsterFight)
            return TowerMove.Lost;
        floor.IsCleared = true;
        if (floor.HasMonster)
            Fight = (int)Math.Min(int.MaxValue, (long)Fight + floor.Data.MonsterFight);
        else if (floor.Data.HasGift)
            Fight = floor.Data.With(Fight);
        if (floor.HasMonster)
            return TowerMove.Won;
        if (floor.Data.HasGift)
            return TowerMove.Taken;
        return TowerMove.Walked;
    }

    /// <summary>One floor that is done with goes at each step: the hero's own vanish, others come over with what was left there.</summary>
    void Tidy()
    {
        bool Gone(TowerFloor floor) => floor.IsCleared && floor != Hero && !floor.Data.IsRoof;
        // the last one stays: without a place to step to, what was left behind would never come over
        if (m_own.FindLast(Gone) is { } own && m_own.Count(floor => !floor.Data.IsRoof) > 1)
        {
            m_own.Remove(own);
            return;
        }
        if (m_foes.FindLast(Gone) is not { } beaten)
            return;
        m_foes.Remove(beaten);
        var left = beaten.Data;
        if (left.HasGift || m_own.Count(floor => floor.IsEmpty) <= EmptyKept)
            m_own.Add(new(new(0, 0, 0, 0, 0, 0, left.BootyEquipID, left.EquipScale, left.BootyFightType, left.BootyFight)));
    }
}
