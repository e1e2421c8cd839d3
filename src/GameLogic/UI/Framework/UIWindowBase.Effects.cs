namespace GameLogic;

public abstract partial class UIWindowBase
{
    sealed record OwnEffect(Node At, uint Id, UIEffectGo Effect, UiClip Clip);

    readonly List<OwnEffect> m_effects = [];

    /// <summary>The one common effect at a node: another id replaces it, 0 removes it. It ends with the window.</summary>
    protected UIEffectGo? SetEffect(Node at, uint effectId)
    {
        int known = m_effects.FindIndex(effect => effect.At == at);
        if (known >= 0)
        {
            if (m_effects[known].Id == effectId)
                return m_effects[known].Effect;
            m_effects[known].Effect.Destroy();
            m_effects.RemoveAt(known);
        }
        if (
            effectId == 0
            || m_destroyed
            || UIEffectHelper.CreateUIEffectGoById(effectId, at, UIEffectSortingLayer.On(at, 1)) is not { } made
        )
            return null;
        m_effects.Add(new(at, effectId, made, new(at)));
        MarkListChanged();
        return made;
    }

    protected UIEffectGo? SetEffect(Node at, CommonEffectID effectId) => SetEffect(at, (uint)effectId);

    /// <summary>What drifts through the air. It has done so for a while when the player comes.</summary>
    protected void Drift(Node at, uint effectId)
    {
        const float before = 8;
        SetEffect(at, effectId)?.UnscaleUpdate(before);
    }

    /// <summary>A standing battle must not freeze the window over it.</summary>
    bool MoveEffects()
    {
        if (m_effects.Count == 0)
            return false;
        foreach (var effect in m_effects)
        {
            if (effect.Clip.Moved() is { } clip)
                effect.Effect.SetClipRect(clip);
            if (Time.Scale == 0)
                effect.Effect.UnscaleUpdate(Time.RealDelta);
        }
        return true;
    }

    void EndEffects()
    {
        foreach (var effect in m_effects)
            effect.Effect.Destroy();
        m_effects.Clear();
    }

    void ReorderEffects()
    {
        foreach (var effect in m_effects)
            effect.Effect.ResetSortLayer();
    }
}
