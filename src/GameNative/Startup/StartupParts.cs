/*
 * Creates the nodes, pictures, labels and buttons from which ReleaseConfirmBehaviour puts its
 * dialog together. Place and Fill make a child node on its parent's layer; the other methods add
 * components to a node they are given. Button combines them: picture and click handler on the node
 * itself, caption on a child that fills it.
 */
namespace GameNative;

/// <summary>The few things that the first screen is made of, before the game's windows exist.</summary>
static class StartupParts
{
    static readonly Color s_light = new(0.957f, 0.925f, 0.847f),
        s_ink = new(0.29f, 0.17f, 0.08f);

    /// <summary>Stands at a point of its parent, measured in shares of it, and so far from there.</summary>
    public static Node Place(Node parent, string name, Vector2 anchor, Vector2 at, Vector2 size) =>
        new(name, parent)
        {
            Layer = parent.Layer,
            AnchorLow = anchor,
            AnchorHigh = anchor,
            Anchored = at,
            ExtraSize = size,
        };

    /// <summary>
    /// Anchors at opposite corners with no extra size make the node cover its parent, whatever size
    /// that has.
    /// </summary>
    public static Node Fill(Node parent, string name) =>
        new(name, parent)
        {
            Layer = parent.Layer,
            AnchorLow = Vector2.Zero,
            AnchorHigh = Vector2.One,
            ExtraSize = Vector2.Zero,
            Anchored = Vector2.Zero,
        };

    public static Image Picture(Node node, string part)
    {
        var image = node.Add<Image>();
        (image.Sprite, image.Kind) = (Assets.Load<Sprite>("UI/Parts/" + part), ImageKind.Sliced);
        image.Sprite?.Prepare();
        return image;
    }

    public static Text Label(Node node, int size, bool dark = false)
    {
        var text = node.Add<Text>();
        text.Size = size;
        text.Color = dark ? s_ink : s_light;
        text.Align = Align.MiddleCenter;
        text.Wrap = true;
        // Only light text gets an outline.
        if (!dark)
            node.Add<TextOutline>().Color = new(0.04f, 0.11f, 0.15f);
        return text;
    }

    /// <summary>
    /// Returns the caption, not the button: callers reach the button's node as the caption's
    /// Node.Parent, so the caption must stay its direct child.
    /// </summary>
    public static Text Button(Node node, string part, Action clicked)
    {
        Picture(node, part);
        node.Add<Button>().Clicked.Add(clicked);
        var label = Label(Fill(node, "Text"), 22);
        label.Serif = true;
        return label;
    }
}
