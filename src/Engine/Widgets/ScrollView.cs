namespace Engine;

public enum ScrollWay
{
    Free,
    Elastic,
    Clamped,
}

/// <summary>Moves its content under a viewport: by drag, glide and wheel, in real time.</summary>
public sealed class ScrollView : Component, IPointerTarget
{
    const float WheelStep = 80,
        Rebound = 0.1f,
        Slowest = 8,
        StepsPerSecond = 4, // slower than that it goes to the nearest step
        Softness = 0.55f;

    Vector2 speed,
        told = new(float.NaN);
    bool dragging;
    long draggedAt;

    public Node? Content { get; set; }
    public Node? Viewport { get; set; }
    public bool Horizontal { get; set; } = true;
    public bool Vertical { get; set; } = true;
    public ScrollWay Way { get; set; } = ScrollWay.Elastic;
    public bool Inertia { get; set; } = true;

    /// <summary>How much of its speed a glide keeps after a second.</summary>
    public float Slowdown { get; set; } = 0.135f;

    /// <summary>Comes to rest only where so much has passed the edge, or a multiple of it; 0: anywhere.</summary>
    public float Step { get; set; }

    /// <summary>0..1 on each axis: how far from the left and from the top.</summary>
    public Signal<Vector2> Scrolled { get; } = new();

    internal Node Window => Viewport == null ? Node : Viewport;

    /// <summary>Short contents lie at the foot or at the right.</summary>
    internal bool FromBottom,
        FromRight;

    public void Stop() => speed = default;

    public bool Takes(PointerKind kind, Pointer p)
    {
        if (Content == null)
            return false;
        if (kind != PointerKind.DragStart)
            return dragging && kind is PointerKind.Drag or PointerKind.DragEnd;
        var way = p.Position - p.Start;
        return MathF.Abs(way.X) > MathF.Abs(way.Y) ? Horizontal : Vertical;
    }

    public void On(PointerKind kind, Pointer p)
    {
        dragging = kind is not PointerKind.DragEnd;
        if (kind != PointerKind.Drag || p.Camera is not { } camera)
            return;
        var way = Window.ToLocal(camera.ToWorld(new(p.Position, 0))) - Window.ToLocal(camera.ToWorld(new(p.Position - p.Delta, 0)));
        var by = Own(new(way.X, way.Y));
        var over = Overshoot();
        if (Way == ScrollWay.Elastic)
        {
            if (over.X != 0)
                by.X *= Softness;
            if (over.Y != 0)
                by.Y *= Softness;
        }
        Shift(by);
        if (Time.RealDelta > 0)
            speed = Vector2.Lerp(speed, by / Time.RealDelta, 0.5f);
        draggedAt = Time.Frame;
    }

    internal void Wheel(float turns)
    {
        Stop();
        Shift(Own(Vertical ? new(0, -turns * WheelStep) : new(turns * WheelStep, 0)));
        Shift(-Overshoot());
    }

    /// <summary>How far from the left and from the top the view stands, in units.</summary>
    public Vector2 Offset
    {
        get
        {
            var (content, window) = Rects();
            return new(window.X - content.X, content.Top - window.Top);
        }
        set => Shift(new(Offset.X - value.X, value.Y - Offset.Y));
    }

    public Vector2 Range
    {
        get
        {
            var (content, window) = Rects();
            return Vector2.Max(default, content.Size - window.Size);
        }
    }

    internal Vector2 Part
    {
        get
        {
            var (range, offset) = (Range, Offset);
            return new(range.X > 0 ? Math.Clamp(offset.X / range.X, 0, 1) : 0, range.Y > 0 ? Math.Clamp(offset.Y / range.Y, 0, 1) : 0);
        }
        set
        {
            if (Vector2.Distance(Part, value) > 1e-4f)
                Offset = value * Range;
        }
    }

    /// <summary>Scrolls up or down to something that is out of sight; false: it can be seen.</summary>
    internal bool Reveal(Node node)
    {
        var (at, window) = (Window.ToLocal(node.Position).Y, Window.Rect);
        if (!Vertical || at >= window.Y && at <= window.Top)
            return false;
        var wanted = Offset.Y + window.Y + window.H / 2 - at;
        if (Step > 0)
            wanted = MathF.Round(wanted / Step) * Step;
        Stop();
        Offset = new(Offset.X, Math.Clamp(wanted, 0, Range.Y));
        return true;
    }

    Vector2 Own(Vector2 v) => new(Horizontal ? v.X : 0, Vertical ? v.Y : 0);

    (Rect Content, Rect Window) Rects()
    {
        if (Content == null)
            return default;
        var window = Window.Rect;
        var content = Content.Rect;
        var at = ReferenceEquals(Content.Parent, Window) ? Content.LocalPosition : Window.ToLocal(Content.Position);
        var scale = Content.LocalScale;
        return (new(at.X + content.X * scale.X, at.Y + content.Y * scale.Y, content.W * scale.X, content.H * scale.Y), window);
    }

    void Shift(Vector2 by)
    {
        if (Content != null && by != default)
            Content.LocalPosition += new Vector3(by, 0);
    }

    /// <summary>How far the content stands beyond where it may rest.</summary>
    Vector2 Overshoot()
    {
        var (content, window) = Rects();
        return Own(
            new(
                Beyond(content.X, content.Right, window.X, window.Right, FromRight),
                Beyond(content.Y, content.Top, window.Y, window.Top, !FromBottom)
            )
        );
    }

    static float Beyond(float low, float high, float windowLow, float windowHigh, bool restHigh)
    {
        if (high - low <= windowHigh - windowLow)
            return restHigh ? high - windowHigh : low - windowLow;
        if (low > windowLow)
            return low - windowLow;
        if (high < windowHigh)
            return high - windowHigh;
        return 0;
    }

    protected override void OnLate()
    {
        if (Content == null)
            return;
        var delta = Time.RealDelta;
        if (dragging && draggedAt != Time.Frame)
            speed *= 0.5f;
        if (!dragging && speed != default)
        {
            Shift(speed * delta);
            speed = Inertia ? speed * MathF.Pow(Slowdown, delta) : default;
            if (speed.Length() < MathF.Max(Slowest, StepsPerSecond * Step))
                speed = default;
        }
        if (Way != ScrollWay.Free)
            Settle(delta);
        if (Step > 0 && !dragging && speed == default && Overshoot() == default)
            Align(delta);
        var part = Part;
        if (part == told)
            return;
        told = part;
        Scrolled.Raise(part);
    }

    void Settle(float delta)
    {
        var over = Overshoot();
        if (over == default)
            return;
        if (Way == ScrollWay.Clamped || over.Length() < 0.5f && !dragging)
        {
            Shift(-over);
            Stop();
        }
        else if (!dragging)
        {
            Shift(-over * (1 - MathF.Exp(-delta / Rebound)));
            speed *= MathF.Exp(-delta / Rebound * 2);
        }
    }

    void Align(float delta)
    {
        var (at, range) = Vertical ? (Offset.Y, Range.Y) : (Offset.X, Range.X);
        var rest = MathF.Min(MathF.Round(at / Step) * Step, range) - at;
        if (rest != 0)
            Offset = Node.With(Offset, Vertical, at + (MathF.Abs(rest) < 0.5f ? rest : rest * (1 - MathF.Exp(-delta / Rebound))));
    }

    private protected override void Switched(bool on) => (dragging, speed) = (false, default);
}
