namespace GameLogic;

/// <summary>Makes the tree of a .ui class: nodes, components, and what its C# class must find again.</summary>
sealed class UiBuilder
{
    const int NormalFont = 20,
        SmallestFont = 12,
        ButtonFrame = 10;
    const float SealTilt = 12;
    const string Ink = "4a2b14",
        Light = "fff6e2",
        FaintInk = "9a7f5c",
        FaintLight = "b5ad9c";

    readonly UiFields m_fields;

    UiBuilder(UiFields fields) => m_fields = fields;

    /// <summary>null when no .ui file has this class.</summary>
    public static Node? Template(string name)
    {
        if (!HasTree(name))
            return null;
        var root = new Node(name);
        var type = TypeOf(name);
        Build(name, root, [], window: type?.IsSubclassOf(typeof(UIWindow)) == true);
        return root;
    }

    static Type? TypeOf(string name) => typeof(UiBuilder).Assembly.GetType("GameLogic." + name);

    static List<UiLine> Chain(string name)
    {
        var chain = new List<UiLine>();
        if (TypeOf(name) is not { } type)
        {
            if (UiFiles.Class(name) is { } only)
                chain.Add(only);
            return chain;
        }
        for (Type? t = type; t != null && t != typeof(object); t = t.BaseType)
            if (UiFiles.Class(t.Name.Split('`')[0]) is { } block)
                chain.Insert(0, block);
        return chain;
    }

    static bool HasTree(string name) => Chain(name).Count > 0;

    /// <summary>Base classes first, each next one into the slot of the one before.</summary>
    static void Build(string name, Node root, IReadOnlyList<string> words, bool window = false)
    {
        var chain = Chain(name);
        var fields = root.Add<UiFields>();
        var builder = new UiBuilder(fields);
        if (window)
            root.Add<Canvas>();
        else
            root.Add<UiSwitch>();
        var into = root;
        var slotWords = new List<string>(words);
        for (int i = 0; i < chain.Count; i++)
        {
            var block = chain[i];
            if (block.Text != "")
                fields.Known.Caption = Caption(block.Text);
            if (into == root)
                Dress(root, StyleOf([.. block.Words, .. slotWords]), fixedSize: false);
            else if (block.Words.Count > 0)
                Restyle(into, block.Words);
            foreach (var kid in block.Kids)
                builder.Make(kid, into);
            into = Slot(into) ?? into;
        }
        if (chain.Count == 0)
            Dress(root, StyleOf(words), fixedSize: false);
    }

    /// <summary>Widgets inside have slots of their own.</summary>
    static Node? Slot(Node below)
    {
        var owner = below.Above<UiFields>();
        foreach (var box in below.AllBelow<UiBox>())
            if (box.Style.Slot && box.Node != below && box.Node.Above<UiFields>() == owner)
                return box.Node;
        return null;
    }

    /// <summary>The slot of a frame takes the words of the class that fills it.</summary>
    static void Restyle(Node node, List<string> words)
    {
        var box = node.Get<UiBox>()!;
        foreach (string word in words)
            box.Style.Add(word);
    }

    /// <summary>Looks first, so that a line's own words win.</summary>
    static UiStyle StyleOf(IReadOnlyList<string> words)
    {
        var style = new UiStyle();
        Add(words);
        return style;

        void Add(IReadOnlyList<string> all)
        {
            foreach (string word in all)
                if (word[0] == '@' && UiFiles.Look(word[1..]) is { } look)
                    Add(look.Words);
            foreach (string word in all)
                if (word[0] != '@' || UiFiles.Look(word[1..]) == null)
                    style.Add(word);
        }
    }

    static string Caption(string text)
    {
        if (text[0] != '$')
            return UiCaptions.Translate(text);
        return Enum.TryParse<TextDefine>(text[1..], out var id) ? TextConfigMgr.Instance.GetText(id) : text;
    }

    void Make(UiLine line, Node parent)
    {
        var node = new Node(line.Name == "-" ? "" : line.Name, parent);
        string kind = UiKind.Of(line);
        var style = StyleOf(line.Words);
        bool plain = kind == "Node",
            label = kind is "Text" or "RichTextItem" || plain && line.Text != "" && style.Look == "";
        bool picture =
            kind is "Button" or "Toggle" or "Slider" or "TextField" or "Image" || plain && style.Look != "" && line.Kids.Count == 0;

        var inside = node;
        if (line.Many)
            MakeRows(node, style);
        else if (kind == "ScrollView")
        {
            Dress(node, style, fixedSize: false);
            Finish(line, node, Scroll(node, style), style);
            return;
        }
        else if (label)
            MakeText(node, style, line.Text == "" ? "" : Caption(line.Text), rich: kind == "RichTextItem");
        else if (plain || picture)
            Dress(node, style, picture);
        else
        {
            Build(kind, node, line.Words);
            style = node.Get<UiBox>()!.Style; // with the words of the class
            inside = Slot(node) ?? node;
        }

        switch (kind)
        {
            case "Button":
                node.Add<ZylButton>();
                break;
            case "Toggle":
                node.Add<UiSwitch>();
                node.Add<Toggle>();
                break;
            case "TextField":
                MakeField(node, style, line.Text == "" ? "" : Caption(line.Text));
                break;
        }
        if (line.Text != "" && !label && kind != "TextField")
            MakeLabel(node, style, Caption(line.Text));
        Finish(line, node, inside, style);
        if (kind == "Slider")
            node.Add<Slider>().Bar = node.Children.Select(kid => kid.Get<Image>()).FirstOrDefault(image => image != null);
    }

    void Finish(UiLine line, Node node, Node inside, UiStyle style)
    {
        if (line.Name.StartsWith("m_"))
            m_fields.Add(line.Name, node);
        foreach (var kid in line.Kids)
            Make(kid, inside);
        if (style.Order != 0)
        {
            var canvas = node.Add<Canvas>();
            (canvas.OwnOrder, canvas.Order) = (true, style.Order);
        }
        if (style.Some)
            node.Add<UiSection>();
        if (style.Hide)
            node.Active = false;
        if (!style.On && !style.Off || node.Parent?.Above<UiSwitch>() is not { } selected)
            return;
        (style.On ? selected.On : selected.Off).Add(node);
        if (style.On)
            node.Active = false;
    }

    /// <summary>Size, place and picture.</summary>
    static void Dress(Node node, UiStyle style, bool fixedSize)
    {
        Measure(node, style, fixedSize);
        bool colored = style.Color != "" && style.Outline == "" && style.Bottom == "" && style.Font == 0;
        if (!fixedSize && style.Look == "" && !colored)
            return;
        var image = node.Need<Image>();
        if (style.Look is not ("" or "none"))
        {
            image.Sprite = UiSprites.Find(style.Look);
            image.Kind = UiSprites.KindOf(image.Sprite);
            if (image.Sprite == null)
                Log.Error($"no sprite '{style.Look}' for {node.Name}");
        }
        if (colored)
            image.Color = UICommonCfg.ParseColor(style.Color);
        else if (image.Sprite == null)
            image.Color = default;
    }

    static void Measure(Node node, UiStyle style, bool fixedSize)
    {
        var box = node.Need<UiBox>();
        (box.Style, box.Fixed) = (style, fixedSize);
        if (style.Scale != 1)
            node.LocalScale = new(style.Scale, style.Scale, 1);
        if (style.Look == "seal") // upright it would look like a button
            node.LocalEuler = new(0, 0, SealTilt);
        node.HasRect = true;
    }

    static Text MakeText(Node node, UiStyle style, string content, bool rich = false)
    {
        if (style.Color == "")
            (style.Color, style.Dark) = (Ink, Light);
        Measure(node, style, fixedSize: false);
        var text = rich ? node.Add<RichTextItem>() : node.Add<Text>();
        int size = style.Font > 0 ? style.Font : NormalFont;
        text.Content = content;
        (text.Size, text.FitMax, text.FitMin) = (size, size, Math.Min(size, SmallestFont));
        // a stroke eats into the letters
        (text.Serif, text.Bold) = (style.Serif, style.Bold || style.Outline != "");
        text.Color = UICommonCfg.ParseColor(style.Color);
        text.Wrap = !style.OneLine;
        if (style.Bottom != "")
            text.Bottom = UICommonCfg.ParseColor(style.Bottom);
        text.CatchesTouches = false;
        text.Align = AlignOf(style.Place);
        if (style.Outline == "")
            return text;
        var outline = node.Add<TextOutline>();
        outline.Color = UICommonCfg.ParseColor(style.Outline);
        outline.Offset = new(Math.Clamp(size * 0.08f, 1, 2));
        return text;
    }

    static Align AlignOf(string place)
    {
        int across =
            place.Contains('l') ? 0
            : place.Contains('r') ? 2
            : place == "" ? 0
            : 1;
        int down =
            place.Contains('t') ? 0
            : place.Contains('b') ? 2
            : 1;
        return (Align)(down * 3 + across);
    }

    /// <summary>The words of a button, in the type of its look.</summary>
    static void MakeLabel(Node node, UiStyle of, string content)
    {
        var style = new UiStyle
        {
            Place = "c",
            W = "*",
            H = "*",
            Font = of.Font,
            Color = of.Color,
            Bottom = of.Bottom,
            Outline = of.Outline,
            Dark = of.Dark,
            Serif = of.Serif,
            Bold = of.Bold,
        };
        var text = MakeText(new Node("label", node), style, content);
        if (!of.Look.StartsWith("button-", StringComparison.Ordinal) || !int.TryParse(of.W, out int width))
            return;
        // free of the frame: rather a little smaller than in two lines
        style.W = $"{width - 2 * ButtonFrame}";
        text.Wrap = text.PreferredWidth * SmallestFont > (width - 2 * ButtonFrame) * text.Size;
    }

    static void MakeField(Node node, UiStyle of, string hint)
    {
        var field = node.Add<TextField>();
        field.Hint = Inner("hint", FaintInk, FaintLight, hint);
        var label = Inner("text", Ink, Light, "");
        label.FitMax = 0; // it moves along with the cursor
        field.Label = label;

        Text Inner(string name, string color, string dark, string content)
        {
            var style = new UiStyle
            {
                W = "*",
                H = "*",
                Font = of.Font,
                Place = "l",
                Color = color,
                Dark = dark,
            };
            var text = MakeText(new Node(name, node), style, content);
            text.Wrap = false;
            return text;
        }
    }

    /// <summary>Returns where the lines below a scroll view go.</summary>
    static Node Scroll(Node node, UiStyle style)
    {
        var view = Frame(node);
        var content = new Node("content", node)
        {
            AnchorLow = new(0, 1),
            AnchorHigh = new(0, 1),
            Pivot = new(0, 1),
            ExtraSize = Vector2.Zero,
        };
        var flow = new UiStyle
        {
            Flow = style.Flow == "" ? "v" : style.Flow,
            Gap = style.Flow == "" ? 8 : style.Gap,
            PerRow = style.PerRow,
            W = style.Flow == "h" ? "" : "*",
            H = style.Flow == "h" ? "*" : "",
        };
        Measure(content, flow, fixedSize: false);
        content.Get<UiBox>()!.Scrolls = true;
        (style.Flow, style.Gap) = ("", 0);
        (view.Content, view.Horizontal, view.Vertical) = (content, flow.Flow == "h", flow.Flow != "h");
        return content;
    }

    static ScrollView Frame(Node node)
    {
        if (node.Get<Graphic>() == null)
            node.Add<UiTouch>();
        node.Add<ClipArea>();
        return node.Add<ScrollView>();
    }

    static void MakeRows(Node node, UiStyle style)
    {
        if (style.Flow == "")
            (style.Flow, style.Gap) = ("v", 8);
        Dress(node, style, fixedSize: false);
        if (!style.List)
            return;
        var view = Frame(node);
        var content = new Node("content", node)
        {
            AnchorLow = new(0, 1),
            AnchorHigh = Vector2.One,
            Pivot = new(0.5f, 1),
            ExtraSize = new(-2 * style.PadX, 0),
        };
        (view.Content, view.Horizontal, view.Vertical) = (content, style.Flow == "h", style.Flow != "h");
        node.Add<RecyclingList>();
    }

    /// <summary>One line of a recycling list: its cells side by side, and the gap to the next line.</summary>
    internal static Node Line(Node list, string cell, int cells, int gap, bool across)
    {
        var holder = new Node("lines", list) { Active = false };
        var line = new Node("line", holder) { Pivot = new(0.5f, 1) };
        (line.AnchorLow, line.AnchorHigh, line.ExtraSize) = across
            ? (Vector2.Zero, new Vector2(0, 1), Vector2.Zero)
            : (new(0, 1), Vector2.One, Vector2.Zero);
        Measure(line, new UiStyle { Flow = cells > 1 ? "h" : "", Gap = gap }, fixedSize: false);
        line.Get<UiBox>()!.After = across ? new(gap, 0) : new(0, gap);
        var fit = line.Add<FitSize>();
        if (across)
            fit.Width = true;
        else
            fit.Height = true;
        for (int i = 0; i < cells; i++)
            UiTemplates.New(cell, line);
        return line;
    }
}
