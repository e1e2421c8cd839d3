namespace GameLogic;

/// <summary>One line of a .ui file: a node, or at the margin a class or a look.</summary>
public sealed class UiLine
{
    public string Name = "";
    public string Class = "";
    public string Text = "";

    /// <summary>Class[]: any number of these widgets.</summary>
    public bool Many;
    public int Row;
    public readonly List<string> Words = [];
    public readonly List<UiLine> Kids = [];
}
