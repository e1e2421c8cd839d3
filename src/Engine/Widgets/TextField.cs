namespace Engine;

public record struct EditEnd(string Text, bool ByEnter);

public sealed class TextField : ValueWidget<string>
{
    public int Limit { get; set; }
    public bool Password { get; set; }
    public bool MultiLine { get; set; }
    public Text? Label { get; set; }
    public Text? Hint { get; set; }
    public Signal<EditEnd> Ended { get; } = new();
    public void Focus(bool selectAll = true) { }
}
