namespace GameLogic;

/// <summary>Masks cut pictures off; this tells where, for what is drawn between them.</summary>
public sealed class UiClip
{
    readonly Node m_at;
    readonly Node[] m_masks;
    Rect m_clip;

    public UiClip(Node at)
    {
        var masks = new List<Node>();
        for (Node? node = m_at = at; node != null; node = node.Parent)
            if (node.Get<ClipArea>() != null)
                masks.Add(node);
        m_masks = [.. masks];
    }

    /// <summary>What all masks leave free, in world units; null while it is what it was.</summary>
    public Rect? Moved()
    {
        if (m_masks.Length == 0 || !m_at.Shown)
            return null;
        Vector2 low = new(float.MinValue),
            high = new(float.MaxValue);
        Span<Vector3> corners = stackalloc Vector3[4];
        foreach (var mask in m_masks)
        {
            mask.Corners(corners);
            low = Vector2.Max(low, new(corners[0].X, corners[0].Y));
            high = Vector2.Min(high, new(corners[2].X, corners[2].Y));
        }
        var size = Vector2.Max(high - low, Vector2.Zero);
        var clip = new Rect(low.X, low.Y, size.X, size.Y);
        if (clip == m_clip)
            return null;
        return m_clip = clip;
    }
}
