namespace Engine;

/// <summary>How a pressed or switched-off picture looks: its own sprite where the atlas has one, else a tint.</summary>
static class PressLook
{
    static readonly Color pressed = new(0.78f, 0.78f, 0.78f),
        off = new(0.6f, 0.6f, 0.6f);

    public static void Show(Node node, bool down, bool usable)
    {
        if (node.Get<Graphic>() is not { } graphic)
            return;
        var ending =
            !usable ? "-disabled"
            : down ? "-pressed"
            : "";
        var own =
            ending.Length > 0 && graphic is Image { Sprite: { Path.Length: > 0 } sprite }
                ? Assets.Load<Sprite>(sprite.Path + ending)
                : null;
        if (graphic is Image image)
            image.Instead = own;
        graphic.Shade =
            own is not null || ending.Length == 0 ? Color.White
            : usable ? pressed
            : off;
    }
}
