namespace GameLogic;

/// <summary>On the root of a window in a place of its own: the colour that its parts take, a line of content/art/moods.csv.</summary>
public sealed class UiTint : Component
{
    internal string Mood = "";
}

/// <summary>
/// What follows from where something stands: layers lie over what holds them, parts take
/// the colour of their window, texts are ink on paper and light on all that is dark.
/// </summary>
static class UiGround
{
    static readonly HashSet<string> s_tinted = ["panel", "strip", "title-ribbon", "plaque", "dais", "wheel"];
    static readonly HashSet<string> s_paper =
    [
        "window",
        "row",
        "row-new",
        "row-off",
        "row-lit",
        "field",
        "tab-off",
        "bubble",
        "bubble-own",
        "price",
    ];
    static readonly HashSet<string> s_dark =
    [
        "panel",
        "panel-dark",
        "strip",
        "row-own",
        "row-prize",
        "glass",
        "tooltip",
        "field-dark",
        "plaque",
        "counter",
        "tab-on",
        "seg-on",
        "tab-bar",
        "top-bar",
    ];

    /// <summary>A new window or part of one, as soon as it stands where it belongs.</summary>
    public static void Fit(Node root, Mood? mood = null)
    {
        foreach (var canvas in root.AllBelow<Canvas>()) // layers count from the one that holds them
            if (canvas.OwnOrder && canvas.Node.Parent?.Above<Canvas>() is { } above && canvas.Node.Get<UiBox>() is { } box)
                canvas.Order = above.Order + box.Style.Order;
        if (mood != null)
            root.Need<UiTint>().Mood = mood.Tint;
        if (root.Above<UiTint>() is { Mood: not "" } tint)
            foreach (var image in root.AllBelow<Image>())
                if (image.Sprite is { } part && s_tinted.Contains(part.Name) && UiSprites.Find($"{part.Name}-{tint.Mood}") is { } tinted)
                    image.Sprite = tinted;
        foreach (var text in root.AllBelow<Text>())
            if (text.Node.Get<UiBox>() is { Style.Dark: not "" } label)
                text.Color = UICommonCfg.ParseColor(IsDark(text.Node) ? label.Style.Dark : label.Style.Color);
    }

    /// <summary>After another ground has been lit up: texts that still have one of their two colours take the other.</summary>
    public static void Recolor(Node root)
    {
        foreach (var text in root.AllBelow<Text>())
            if (
                text.Node.Get<UiBox>() is { Style: { Dark: not "" } style }
                && UICommonCfg.ParseColor(style.Dark) is var light
                && UICommonCfg.ParseColor(style.Color) is var ink
                && (text.Color == light || text.Color == ink)
            )
                text.Color = IsDark(text.Node) ? light : ink;
    }

    /// <summary>A row that may stand on paper as well takes its colour.</summary>
    public static void SuitPaper(Image row, Node whole)
    {
        const string onPaper = "row";
        if (IsDark(whole))
            return;
        row.Sprite = UiSprites.Find(onPaper);
        row.Node.Need<UiBox>().SetLook(onPaper);
        Recolor(whole);
    }

    public static bool IsGround(Node node) => Ground(node) != null;

    /// <summary>
    /// The nearest ground below it decides, unless it is switched off; without any, a place is dark and all else is paper.
    /// </summary>
    public static bool IsDark(Node node)
    {
        for (var at = node; at != null; at = at.Parent)
        {
            if (Ground(at) is { } own)
                return own;
            if (at.Parent is not { } room)
                break;
            for (int i = at.Index - 1; i >= 0; i--)
                if (
                    room.Children[i] is var before
                    && before.Get<UiBox>() is { Style: { Place: "", W: "" or "*", H: "" or "*" } style }
                    && (before.Active || !style.On && !style.Off)
                    && Ground(before) is { } ground
                )
                    return ground;
        }
        return node.Above<UiTint>() != null;
    }

    static bool? Ground(Node node)
    {
        if (node.Get<UiBox>()?.Style.Look is not { Length: > 0 } look)
            return null;
        if (s_dark.Contains(look))
            return true;
        if (s_paper.Contains(look))
            return false;
        return null;
    }
}
