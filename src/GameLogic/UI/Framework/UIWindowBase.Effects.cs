namespace GameLogic;

public abstract partial class UIWindowBase
{
    sealed record OwnEffect(Node At, uint Id, UIEffectGo Effect, Node[] Masks)
    {
        Rect m_clip;

        /// <summary>Masks cut pictures off; this does the same for what is drawn between them.</summary>
        public void Clip()
        {
            if (Masks.Length == 0 || !At.Shown) return;
            Vector2 low = new(float.MinValue), high = new(float.MaxValue);
            Span<Vector3> corners = stackalloc Vector3[4];
            foreach (var mask in Masks)
            {
                mask.Corners(corners);
                low = Vector2.Max(low, new(corners[0].X, corners[0].Y));
                high = Vector2.Min(high, new(corners[2].X, corners[2].Y));
            }
            var size = Vector2.Max(high - low, Vector2.Zero);
            var clip = new Rect(low.X, low.Y, size.X, size.Y);
            if (clip == m_clip) return;
            Effect.SetClipRect(m_clip = clip);
        }
    }

    readonly List<OwnEffect> m_effects = [];

    /// <summary>The one common effect at a node: another id replaces it, 0 removes it. It ends with the window.</summary>
    protected UIEffectGo? SetEffect(Node at, uint effectId)
    {
        int known = m_effects.FindIndex(effect => effect.At == at);
        if (known >= 0)
        {
            if (m_effects[known].Id == effectId) return m_effects[known].Effect;
            m_effects[known].Effect.Destroy();
            m_effects.RemoveAt(known);
        }
        if (effectId == 0 || UIEffectHelper.CreateUIEffectGoById(effectId, at, UIEffectSortingLayer.On(at, 1)) is not { } made) return null;
        m_effects.Add(new(at, effectId, made, MasksOver(at)));
        MarkListChanged();
        return made;
    }

    static Node[] MasksOver(Node at)
    {
        var masks = new List<Node>();
        for (Node? node = at; node != null; node = node.Parent)
            if (node.Get<ClipArea>() != null) masks.Add(node);
        return [.. masks];
    }

    protected UIEffectGo? SetEffect(Node at, CommonEffectID effectId) => SetEffect(at, (uint)effectId);

    /// <summary>A standing battle must not freeze the window over it.</summary>
    bool MoveEffects()
    {
        if (m_effects.Count == 0) return false;
        foreach (var effect in m_effects)
        {
            effect.Clip();
            if (Time.Scale == 0) effect.Effect.UnscaleUpdate(Time.RealDelta);
        }
        return true;
    }

    void EndEffects()
    {
        foreach (var effect in m_effects) effect.Effect.Destroy();
        m_effects.Clear();
    }

    void ReorderEffects()
    {
        foreach (var effect in m_effects) effect.Effect.ResetSortLayer();
    }
}
