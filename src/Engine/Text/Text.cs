namespace Engine;

public class Text : Graphic
{
    public string Content { get; set; } = "";
    public Font? Font { get; set; }
    public bool Serif { get; set; }
    public int Size { get; set; } = 20;
    public Align Align { get; set; }
    public float LineSpacing { get; set; } = 1;
    public Color? Bottom { get; set; }
    public bool Wrap { get; set; } = true;
    public bool CutBottom { get; set; }
    public bool Rich { get; set; } = true;
    public int FitMin { get; set; }
    public int FitMax { get; set; }
    public float PreferredWidth => 0;
    public float PreferredHeight => 0;
    public TextLines Lines => new([], []);
    protected override void Build(Quads quads) { }
}
