namespace GameLogic;

/// <summary>A widget with effects of its own, drawn together at one height over its window.</summary>
public class UIEffectWidget : UIWindowWidget
{
    protected UIEffectSortingLayer? m_sortingLayer;
    ScrollView? m_scrollRect;
    readonly List<UIEffectGo> m_listEffect = [];

    protected override void OnSortingOrderChg() => ResetSortingLayer();

    public UIEffectGo? CreateUIEffectGo(Node parent, uint effectId, int sortOrder)
    {
        if (UIEffectHelper.CreateUIEffectGoById(effectId, parent, null) is not { } effect)
            return null;
        m_listEffect.Add(effect);
        ResetSortingLayer();
        if (m_sortingLayer == null)
        {
            m_sortingLayer = UIEffectSortingLayer.On(Root, sortOrder);
            effect.BindSortingLayer(m_sortingLayer);
        }
        return effect;
    }

    public void RecoveryUIEffectGo(UIEffectGo? effect) => UIEffectHelper.DestroyGoUiEffect(effect);

    public void CheckSortingLayer(int sortOrder)
    {
        m_sortingLayer = UIEffectSortingLayer.On(Root, sortOrder);
        ClearCacheCanvas();
        ResetSortingLayer();
    }

    public void ChangeSortOrder(int sortOrder)
    {
        if (m_sortingLayer != null)
            m_sortingLayer.Offset = sortOrder;
        ResetSortingLayer();
    }

    public void ClearCacheCanvas()
    {
        if (m_sortingLayer == null)
            return;
        foreach (var layer in m_sortingLayer.Node.AllBelow<UIEffectSortingLayer>())
            layer.ClearCacheCanvas();
    }

    public void ResetSortingLayer()
    {
        if (m_sortingLayer == null)
            return;
        m_sortingLayer.Reset();
        // those further down have the last word about what hangs on them
        foreach (var layer in m_sortingLayer.Node.AllBelow<UIEffectSortingLayer>())
            if (layer != m_sortingLayer)
                layer.Reset();
    }

    public void SetScrollRect(ScrollView scrollRect) => m_scrollRect = scrollRect;

    /// <summary>Cuts the effects off where the scroll view ends.</summary>
    public void ClipEffect()
    {
        m_listEffect.RemoveAll(effect => effect == null);
        if (m_scrollRect is not { } scroll)
            return;
        Span<Vector3> corners = stackalloc Vector3[4];
        scroll.Node.Corners(corners);
        var window = new Rect(corners[0].X, corners[0].Y, corners[2].X - corners[0].X, corners[2].Y - corners[0].Y);
        foreach (var effect in m_listEffect)
            effect.SetClipRect(window);
    }
}
