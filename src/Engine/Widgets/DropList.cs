namespace Engine;

public sealed class DropList : ValueWidget<int>
{
    public IReadOnlyList<string> Options { get; set; } = [];
    public string Caption { get; set; } = "";
    public Text? Label { get; set; }
    /// <summary>A hidden template.</summary>
    public Node? Row { get; set; }
}
