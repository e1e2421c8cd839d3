/*
 * Helpers that the gallery's screen and pages build their nodes with. Box does the placing; Part,
 * Icon and Text put a component on a box, and Title and Button are built from those in turn. Dress
 * loads the sprite for Part and Icon and falls back to a flat colour. Nothing is kept between
 * calls apart from the three fixed colours.
 */
using System.Numerics;
using Engine;

namespace Desktop.Gallery;

/// <summary>Places things from the upper left corner of their parent and dresses them with the baked parts.</summary>
static class Make
{
    public static readonly Color Ink = Hex(0x4a2b14),
        Faint = Hex(0x7d5c38),
        Cream = Hex(0xfffef4);

    /// <summary>
    /// Takes 0xRRGGBB: 0x239080 gives 35, 144 and 128, each divided by 255. Red is not masked, so
    /// the value must not exceed 0xffffff.
    /// </summary>
    public static Color Hex(uint rgb, float alpha = 1) => new((rgb >> 16) / 255f, (rgb >> 8 & 255) / 255f, (rgb & 255) / 255f, alpha);

    public static Node Box(Node parent, string name, float x, float y, float width, float height)
    {
        // Both anchors and the pivot sit in the parent's upper left corner, so ExtraSize is the
        // full size. Callers count y downwards while the engine counts it upwards, hence the
        // minus: y 158 becomes -158.
        var corner = new Vector2(0, 1);
        return new(name, parent)
        {
            AnchorLow = corner,
            AnchorHigh = corner,
            Pivot = corner,
            Anchored = new(x, -y),
            ExtraSize = new(width, height),
        };
    }

    /// <summary>A part of the baked atlas; a plain rectangle in a colour like it where it is missing.</summary>
    public static Image Part(Node parent, string part, float x, float y, float width, float height, bool catches = false)
    {
        var image = Box(parent, part, x, y, width, height).Add<Image>();
        Dress(image, "UI/Parts/" + part);
        image.CatchesTouches = catches;
        return image;
    }

    public static Image Icon(Node parent, string icon, float x, float y, float size)
    {
        var image = Box(parent, icon, x, y, size, size).Add<Image>();
        Dress(image, "UI/Icons/" + icon);
        image.CatchesTouches = false;
        return image;
    }

    static void Dress(Image image, string path)
    {
        image.Sprite = Assets.Load<Sprite>(path);
        if (image.Sprite == null)
            image.Color =
                path.Contains("button") || path.Contains("bar-") ? Hex(0x239080)
                : path.Contains("track") || path.Contains("dark") ? Hex(0x12343d)
                : Hex(0xe6d5b0);
        else if (image.Sprite.Border != default)
            image.Kind = ImageKind.Sliced;
    }

    public static Text Text(
        Node parent,
        string words,
        float x,
        float y,
        float width,
        float height,
        int size,
        Color color,
        Align align = Align.MiddleCenter
    )
    {
        // The words also become the node's name. Touches pass through, so a text on a button does
        // not take the click from it.
        var text = Box(parent, words, x, y, width, height).Add<Text>();
        text.Content = words;
        text.Size = size;
        text.Color = color;
        text.Align = align;
        text.CatchesTouches = false;
        return text;
    }

    /// <summary>Serif, light at the top and golden at the foot, with a dark edge.</summary>
    public static Text Title(Node parent, string words, float x, float y, float width, float height, int size, uint edge = 0x3a1c08)
    {
        var text = Text(parent, words, x, y, width, height, size, Hex(0xfffbe6));
        (text.Serif, text.Bottom) = (true, Hex(0xf3c566));
        // The edge grows with the letters: size 44 gets 2.86, size 22 gets 1.43.
        Outline(text, edge, size * 0.065f);
        return text;
    }

    public static void Outline(Text text, uint color, float width)
    {
        var outline = text.Node.Add<TextOutline>();
        (outline.Color, outline.Offset) = (Hex(color), new(width, width));
    }

    public static Button Button(Node parent, string kind, string words, float x, float y, float width, float height, Action? click = null)
    {
        var image = Part(parent, "button-" + kind, x, y, width, height, catches: true);
        // Replaces the part's name with the words, so a button can be found by what it says.
        image.Node.Name = words;
        var button = image.Node.Add<Button>();
        if (click is not null)
            button.Clicked.Add(click);
        // The text box is 4 shorter than the button and starts at its top, which centres the words
        // 2 units above the middle. Kinds without a case of their own, such as "secondary", get
        // the last edge colour.
        Title(
            image.Node,
            words,
            0,
            0,
            width,
            height - 4,
            22,
            kind switch
            {
                "primary" => 0x7a3a06u,
                "danger" => 0x5c1010u,
                _ => 0x0a3a34u,
            }
        );
        return button;
    }

    /// <summary>A heading over a part of a page.</summary>
    public static void Head(Node parent, string words, float y) => Text(parent, words, 0, y, 540, 22, 16, Faint, Align.MiddleLeft);
}
