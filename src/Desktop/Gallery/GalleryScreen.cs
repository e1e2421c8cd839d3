/*
 * Builds the gallery window and switches between its pages. Open makes the cameras, the canvas and
 * the frame, then calls AddPage for each entry of the pages array. AddPage pairs a tab with a
 * hidden box, and the tab's Changed handler fills that box on first opening and afterwards only
 * shows or hides it. One ToggleSet joins the tabs.
 */
using Engine;

namespace Desktop.Gallery;

/// <summary>Every component on its own page, for the eye and for tests.</summary>
static class GalleryScreen
{
    /// <summary>
    /// The order here is the order of the tabs, and the first entry opens at the start. Seven tabs
    /// at a step of 77 from x 54 end at 591, inside the window's right edge at 618.
    /// </summary>
    static readonly IPage[] pages =
    [
        new WidgetPage(),
        new TextPage(),
        new ListPage(),
        new PicturePage(),
        new WorldPage(),
        new SoundPage(),
        new CrowdPage(),
    ];

    public static void Open()
    {
        var backdrop = new Node("Backdrop").Add<Camera>();
        (backdrop.Order, backdrop.Layers, backdrop.Clear) = (-10, 0, Make.Hex(0x0b1f2b));
        var camera = new Node("UICamera").Add<Camera>();
        (camera.Order, camera.Layers) = (10, 0);
        var canvas = new Node("UI").Add<Canvas>();
        canvas.Camera = camera;

        var frame = new Node("Gallery", canvas.Node) { ExtraSize = new(640, 1138) };
        if (Assets.Load<Sprite>("UI/Places/hub") is { } place)
        {
            var view = Make.Box(frame, "place", 0, 0, 640, 1138).Add<Image>();
            view.Sprite = place;
        }
        Make.Part(frame, "window", 22, 46, 596, 1066, catches: true);
        Make.Part(frame, "title-ribbon", 174, 18, 292, 62);
        Make.Title(frame, "画廊 Gallery", 174, 18, 292, 54, 27);
        var close = Make.Part(frame, "close", 582, 30, 56, 56, catches: true).Node;
        close.Add<Button>().Clicked.Add(() => App.Quit());

        // SeeThrough finds this card, the window and the place picture by their node names, so
        // renaming them changes what it hides.
        var card = Make.Part(frame, "row", 44, 158, 552, 926);
        var tabs = frame.Add<ToggleSet>();
        for (var i = 0; i < pages.Length; i++)
            AddPage(frame, card.Node, tabs, i);
    }

    /// <summary>A page is built when it is first looked at.</summary>
    static void AddPage(Node frame, Node card, ToggleSet tabs, int index)
    {
        const float width = 75;
        var page = pages[index];
        var off = Make.Part(frame, "tab-off", 54 + index * (width + 2), 112, width, 52, catches: true);
        off.Node.Name = "tab " + page.Name;
        var on = Make.Part(off.Node, "tab-on", 0, 0, width, 52);
        on.Enabled = false;
        var label = Make.Text(off.Node, page.Name, 0, 4, width, 44, 18, Make.Ink);
        // The card is 552 by 926, which leaves the page a margin of 12 at the sides and 14 above
        // and below.
        var shown = Make.Box(card, page.Name, 12, 14, 528, 898);
        shown.Active = false;
        var built = false;

        var tab = off.Node.Add<Toggle>();
        (tab.Mark, tab.Group) = (on, tabs);
        // Build runs while the box is still inactive, so a page is complete before it is shown.
        // Once true, built stays true, and later openings reuse the same nodes.
        tab.Changed.Add(open =>
        {
            label.Color = open ? Make.Cream : Make.Ink;
            if (open && !built)
                page.Build(shown);
            built |= open;
            shown.Active = open;
        });
        // Must follow Changed.Add, or the handler would miss this first opening and the page would
        // stay unbuilt.
        if (index == 0)
            tab.Value = true;
    }
}
