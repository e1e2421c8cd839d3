namespace Engine;

public enum ImageKind { Simple, Sliced, Tiled, Filled }

public enum FillWay { Right, Left, Up, Down, Clockwise, CounterClockwise }

public class Image : Graphic
{
    public Sprite? Sprite { get; set; }
    public ImageKind Kind { get; set; }
    public float Fill { get; set; } = 1;
    public FillWay Way { get; set; }
    public void NativeSize() { }
    protected override void Build(Quads quads) { }
}
