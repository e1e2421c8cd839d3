namespace GameLogic;

/// <summary>The nearer to the middle of a sideways list, the larger.</summary>
/// <param name="borderRange">From here on it is as small as it gets.</param>
public sealed class UIScrollScale(ScrollView view, float centerScale, float borderScale, float borderRange, Action<Node, float> show)
{
    readonly Node m_window = view.Viewport is { } own ? own : view.Node;

    float Middle(Node node) => m_window.ToLocal(node.ToWorld(new(node.Rect.X + node.Rect.W / 2, 0, 0))).X;

    /// <summary>Each frame, by the owner.</summary>
    public void Update()
    {
        if (view.Content is not { } content)
            return;
        float middle = Middle(m_window);
        foreach (var child in content.Children)
            show(child, float.Lerp(centerScale, borderScale, Math.Clamp(MathF.Abs(Middle(child) - middle) / borderRange, 0, 1)));
    }
}
