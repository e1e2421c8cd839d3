namespace GameBase;

/// <summary>A label with icons among its words.</summary>
public sealed class RichTextItem : Text;
