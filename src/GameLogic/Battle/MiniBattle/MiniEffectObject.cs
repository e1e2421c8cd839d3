namespace GameLogic;

/// <summary>Where the ball will go: a row of dots that comes back from walls.</summary>
public sealed class MiniEffectObject
{
    const float Between = 0.62f,
        First = 0.8f,
        Least = 0.02f,
        Dot = 0.95f;

    static readonly int s_walls = 1 << GameLayer.ColliderSceneBoxLayer;

    readonly SpriteView[] m_dots;
    readonly List<Vector3> m_refractResult = [];
    readonly int m_reflectCnt;
    readonly float m_lineDisplayDistance,
        m_lineLogicDistance,
        m_radius;
    readonly Node m_root;

    public MiniEffectObject(Node parent, int reflectCnt, float displayLength, float logicLength, float radius)
    {
        m_reflectCnt = reflectCnt;
        m_lineDisplayDistance = displayLength;
        m_lineLogicDistance = logicLength;
        m_radius = radius;
        m_root = new("EffectGroup", parent);
        m_dots =
        [
            .. Enumerable
                .Range(0, (int)((displayLength - First) / Between))
                .Select(_ =>
                {
                    var dot = new Node("Dot", m_root) { LocalEuler = new(90, 0, 0) }.Add<SpriteView>();
                    (dot.Sprite, dot.SortingLayer) = (UiSprites.Find("spot"), LevelItemVisual.Ground);
                    dot.Order = 200;
                    return dot;
                }),
        ];
    }

    public IReadOnlyList<Vector3> RefractPoints => m_refractResult;

    public void Show(bool shown) => m_root.Active = shown;

    public void Destroy() => ZylUtil.SafeDestroy(m_root);

    public void UpdateLineTarget(Vector3 origin, Vector3 direction)
    {
        GetRefractPos(origin, direction, m_reflectCnt, m_lineLogicDistance, m_radius, m_refractResult);
        for (int i = 0; i < m_dots.Length; i++)
        {
            float at = First + i * Between,
                left = 1 - at / m_lineDisplayDistance;
            m_dots[i].Node.Position = Along(at) with { Y = 0.05f };
            m_dots[i].Color = new(1, 1, 1, 0.35f + 0.65f * left);
            float size = Dot * (0.6f + 0.4f * left);
            m_dots[i].Node.LocalScale = new(size, size, 1);
        }
    }

    Vector3 Along(float distance)
    {
        for (int i = 1; i < m_refractResult.Count; i++)
        {
            float length = Vector3.Distance(m_refractResult[i - 1], m_refractResult[i]);
            if (distance <= length)
                return Vector3.Lerp(m_refractResult[i - 1], m_refractResult[i], distance / length);
            distance -= length;
        }
        return m_refractResult[^1];
    }

    /// <summary>The start, each place where the ball is thrown back, and the end.</summary>
    public static void GetRefractPos(
        Vector3 origin,
        Vector3 direction,
        int reflectCnt,
        float maxDistance,
        float radius,
        List<Vector3> result
    )
    {
        result.Clear();
        result.Add(origin);
        for (int i = 0; i < reflectCnt && Physics.Sphere(origin, radius, direction, out var hit, maxDistance, s_walls); i++)
        {
            origin += direction * hit.Distance;
            maxDistance -= hit.Distance;
            var normal = Vector3.Normalize(hit.Normal with { Y = 0 });
            direction = Vector3.Reflect(direction, normal);
            // out of a corner it comes at once
            if (hit.Distance > Least)
                result.Add(origin);
        }
        // beyond the last one it goes as far as the next wall
        if (Physics.Sphere(origin, radius, direction, out var end, maxDistance, s_walls))
            maxDistance = end.Distance;
        result.Add(origin + direction * Math.Max(Least, maxDistance));
    }
}
