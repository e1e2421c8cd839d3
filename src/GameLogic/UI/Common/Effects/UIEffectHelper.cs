namespace GameLogic;

/// <summary>Makes and ends effects in windows.</summary>
public static class UIEffectHelper
{
    /// <summary>null: there is no such effect.</summary>
    public static UIEffectGo? CreateUIEffectGoById(uint effectId, Node parent, UIEffectSortingLayer? bindSortingLayer)
    {
        if (CommonEffectConfigMgr.Instance.GetCommonEffectConfig(effectId) is not { } row)
            return null;
        var effect = CreateUIEffectGo(row.EffectPath, parent, parent.Get<UIEffectSortingLayer>() ?? bindSortingLayer);
        effect.localScale = new(row.Scale);
        return effect;
    }

    public static UIEffectGo CreateUIEffectGo(string path, Node parent, UIEffectSortingLayer? bindSortingLayer) =>
        Bound(UIEffectGo.Load(path, parent, false), bindSortingLayer);

    /// <summary>Below a node of its own, which can be moved or turned while the effect keeps its place in it.</summary>
    public static UIEffectGo CreateUIEffectGoWrapParent(string path, Node parent, UIEffectSortingLayer? bindSortingLayer) =>
        Bound(UIEffectGo.Load(path, parent, true), bindSortingLayer);

    static UIEffectGo Bound(UIEffectGo effect, UIEffectSortingLayer? layer)
    {
        effect.BindSortingLayer(layer);
        return effect;
    }

    public static void DestroyGoUiEffect(UIEffectGo? effect) => effect?.Destroy();
}
