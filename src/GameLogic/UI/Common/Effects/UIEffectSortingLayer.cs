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
        if ((m_canvas ??= Node.Above<Canvas>()) is not { Alive: true } canvas) return;
        foreach (var renderer in Node.AllBelow<Renderer>())
        {
            (renderer.SortingLayer, renderer.Order) = (canvas.SortingLayer, canvas.Order + Offset);
            foreach (var material in renderer.Shared)
                if (material?.Queue < FirstWindowQueue) material.Queue = FirstWindowQueue;
        }
    }

    public static UIEffectSortingLayer On(Node node, int offset)
    {
        var layer = node.Get<UIEffectSortingLayer>() ?? node.Add<UIEffectSortingLayer>();
        layer.Offset = offset;
        return layer;
    }
}
