namespace GameLogic;

public enum CurveType
{
    Ctan,
    Sin,
    Cos,
    Tan,
}

public enum LineType
{
    TwoD,
    ThreeD,
}

/// <summary>Bends the line beside it between its two ends: into a wave, or into lightning that leaps to all sides.</summary>
public sealed class ComplexLineRenderController : Component
{
    const int LineRenderCOunt = 2,
        MostPoints = 32;
    const float ShortestLine = 0.001f,
        Crackle = 0.05f,
        LeapOfLength = 0.22f;

    /// <summary>Where lightning leaps at each point, across and up. It keeps its shape while its ends move.</summary>
    readonly Vector2[] m_leaps = new Vector2[MostPoints];
    Vector3 m_startPoint,
        m_endPoint;
    LineView? m_lineRender;
    float m_untilLeap;

    [Setting]
    public float lineRenderInsideCount = 10;

    /// <summary>Height of the wave, or how far lightning leaps to the side.</summary>
    [Setting]
    public float scaleCircla = 1;

    /// <summary>Half waves on each side of the middle.</summary>
    [Setting]
    public float circlaNum = 1;

    [Setting]
    public CurveType typeCurve;

    [Setting]
    public LineType typeLine;

    /// <summary>It takes a new shape again and again, even if its ends stand still.</summary>
    [Setting]
    public bool UpdatePos;

    [Setting]
    public Vector3 StartPointOffset;

    [Setting]
    public Vector3 EndPointOffset;

    public void SetPosition(Vector3 head, Vector3 tail)
    {
        (m_startPoint, m_endPoint) = (head + StartPointOffset, tail + EndPointOffset);
        RenderLine();
    }

    protected override void OnEnable() => Leap();

    protected override void OnUpdate()
    {
        if (!UpdatePos || (m_untilLeap -= Engine.Time.Delta) > 0)
            return;
        Leap();
        RenderLine();
    }

    void Leap()
    {
        m_untilLeap = Crackle;
        foreach (ref var leap in m_leaps.AsSpan())
            leap = new(Calc.Random(-1f, 1f), Calc.Random(-1f, 1f));
    }

    void RenderLine()
    {
        Span<Vector3> points = stackalloc Vector3[Math.Clamp((int)lineRenderInsideCount + LineRenderCOunt, LineRenderCOunt, MostPoints)];
        var way = m_endPoint - m_startPoint;
        float distance = MathF.Max(way.Length(), ShortestLine);
        if (typeLine == LineType.ThreeD)
            Render3D(points, way, distance);
        else
            Render2D(points, way, distance);
        (m_lineRender ??= Node.Get<LineView>())?.SetPoints(points);
    }

    void Render2D(Span<Vector3> points, Vector3 way, float distance)
    {
        var dir = way / distance;
        float half = distance / 2;
        for (int i = 0; i < points.Length; i++)
        {
            float along = distance * i / (points.Length - 1),
                a = circlaNum * (along - half) / half;
            float height =
                scaleCircla
                    * typeCurve switch
                    {
                        CurveType.Ctan => MathF.Cos(a * MathF.PI / 2),
                        CurveType.Cos => MathF.Cos((a + 0.5f) * MathF.PI),
                        CurveType.Tan => MathF.Tan(a * MathF.PI),
                        _ => MathF.Sin(a * MathF.PI),
                    }
                + way.Y * along / distance;
            float back = -way.Y * height / distance;
            points[i] = m_startPoint + new Vector3(dir.X * (along + back), height + dir.Y * back, dir.Z * (along + back));
        }
    }

    /// <summary>Both ends stay where they are; a short line leaps less.</summary>
    void Render3D(Span<Vector3> points, Vector3 way, float distance)
    {
        var across = Vector3.Cross(way / distance, Vector3.UnitY);
        float leap = MathF.Min(scaleCircla, distance * LeapOfLength);
        for (int i = 0; i < points.Length; i++)
        {
            points[i] = m_startPoint + way * i / (points.Length - 1);
            if (i > 0 && i < points.Length - 1)
                points[i] += (across * m_leaps[i].X + Vector3.UnitY * m_leaps[i].Y) * leap;
        }
    }
}
