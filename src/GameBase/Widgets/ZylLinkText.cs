namespace GameBase;

/// <summary>What a link in a rich text says and does.</summary>
public interface IZylLinkParam
{
    /// <param name="strFormat">The whole token with its brackets.</param>
    /// <param name="parmValue">What the label was told about its text.</param>
    void InitParam(string strFormat, object? parmValue);

    /// <summary>May hold colour tags.</summary>
    string GetText();
    void LinkOnClick();
}

/// <summary>Lies over a link, or the part of it in one line, and takes its clicks.</summary>
public sealed class ZylLinkText : Graphic, IPointerTarget
{
    internal IZylLinkParam? Param { get; set; }

    protected override void Build(Quads quads) { }

    public bool Takes(PointerKind kind, Pointer p) => kind is PointerKind.Down or PointerKind.Click;

    public void On(PointerKind kind, Pointer p)
    {
        if (kind == PointerKind.Click)
            Param?.LinkOnClick();
    }
}
