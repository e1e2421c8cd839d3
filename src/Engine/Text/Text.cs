namespace Engine;

public class Text : Graphic
{
    public string Content { get; set; } = "";
    public int Size { get; set; } = 20;
    public Align Align { get; set; }
    protected override void Build(Quads quads) { }
}
