namespace Engine;

/// <summary>0..1 = offset / (content - viewport).</summary>
public sealed class ScrollBar : ValueWidget<float>
{
    public ScrollView? View { get; set; }
    public Node? Handle { get; set; }
}
