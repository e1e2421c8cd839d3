namespace Engine;

public sealed class Slider : ValueWidget<float>
{
    public float Min { get; set; }
    public float Max { get; set; } = 1;
    public Image? Bar { get; set; }
    public Node? Handle { get; set; }
}
