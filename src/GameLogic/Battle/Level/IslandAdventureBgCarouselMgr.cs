namespace GameLogic;

/// <summary>Lets the water of a map run towards the player, so that a band that stands still seems to run.</summary>
public sealed class IslandAdventureBgCarouselMgr
{
    readonly float m_height,
        m_speed = IslandAdventureCfgMgr.Instance.GetFloatParam(IslandAdventureParamIdDef.ISLAND_ADVENTURE_MAP_SLIDE_SPEED);
    readonly List<Node> m_own = [],
        m_copies = [];
    float m_moved;

    /// <param name="map">Each piece of its ground, and what stands on it, gets a mirrored copy beyond its end: there the waves fit.</param>
    public IslandAdventureBgCarouselMgr(Node map)
    {
        foreach (var ground in map.Children.Where(node => node.Name is "Ground" or "Beside").ToList())
        {
            if (ground.Get<SpriteView>() is not { Sprite: { } picture } || DEngineUtil.Instantiate(ground) is not { } copy)
                continue;
            m_height = picture.Size.Y * 0.01f * Math.Abs(ground.LocalScale.Y);
            copy.SetParent(map);
            (copy.LocalRotation, copy.LocalScale) = (ground.LocalRotation, ground.LocalScale * new Vector3(1, -1, 1));
            m_own.Add(ground);
            m_copies.Add(copy);
        }
        if (map.Children.FirstOrDefault(node => node.Name == "Props") is { } props && DEngineUtil.Instantiate(props) is { } others)
        {
            others.SetParent(map);
            foreach (var prop in others.Children)
                prop.LocalPosition *= new Vector3(1, 1, -1);
            m_own.Add(props);
            m_copies.Add(others);
        }
        Place();
    }

    public void OnUpdate()
    {
        m_moved = (m_moved + m_speed * GameTime.deltaTime) % (2 * m_height);
        Place();
    }

    /// <summary>Whichever has left below comes in again above.</summary>
    void Place()
    {
        foreach (var node in m_own)
            Put(node, -m_moved);
        foreach (var node in m_copies)
            Put(node, m_height - m_moved);
    }

    void Put(Node node, float z) => node.LocalPosition = node.LocalPosition with { Z = z <= -m_height ? z + 2 * m_height : z };

    /// <summary>The map is used again.</summary>
    public void Destroy()
    {
        foreach (var copy in m_copies)
            ZylUtil.SafeDestroy(copy);
        foreach (var node in m_own)
            Put(node, 0);
    }
}
