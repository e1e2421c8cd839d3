namespace GameLogic;

/// <summary>Keeps everything drawn below its node right over, or under, the window that holds it.</summary>
public sealed class UIEffectSortingLayer : Component
{
    /// <summary>Materials below it are drawn before the pictures of a window.</summary>
    const int FirstWindowQueue = 3000;

    Canvas? m_canvas;

    public int Offset { get; set; }

    public void ClearCacheCanvas() => m_canvas = null;

    public void Reset()
    {
        if ((m_canvas ??= Node.Above<Canvas>()) is not { Alive: true } canvas)
            return;
        foreach (var renderer in Node.AllBelow<Renderer>())
        {
            (renderer.SortingLayer, renderer.Order) = (canvas.SortingLayer, canvas.Order + Offset);
            for (int i = 0; i < renderer.Shared.Count; i++)
                if (renderer.Shared[i]?.Queue < FirstWindowQueue)
                    renderer.Own[i].Queue = FirstWindowQueue; // others draw with the shared one
        }
    }

    public static UIEffectSortingLayer On(Node node, int offset)
    {
        var layer = node.Get<UIEffectSortingLayer>() ?? node.Add<UIEffectSortingLayer>();
        layer.Offset = offset;
        return layer;
    }
}
