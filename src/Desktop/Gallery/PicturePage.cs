/*
 * Shows what images can do: an icon grid, fills, tiling, slicing, clipping, fading and easing
 * curves. Build makes it all in one pass from top to bottom at fixed heights, then leaves the
 * moving parts to repeating tweens, so no update method is needed here.
 */
using Engine;

namespace Desktop.Gallery;

sealed class PicturePage : IPage
{
    static readonly string[] icons =
    [
        "gold",
        "diamond",
        "stamina",
        "exp",
        "sword",
        "robe",
        "boots",
        "trousers",
        "ring",
        "necklace",
        "pill",
        "gem",
        "scroll",
        "egg",
        "feather",
        "mail",
        "chest",
        "ticket",
        "talisman",
        "spirit",
        "friends",
        "shop",
        "pet",
        "mount",
        "wing",
        "guild",
        "ranking",
        "settings",
        "map",
        "role",
        "battle",
        "arts",
        "sect",
        "game",
        "lantern",
        "quest",
        "gift",
        "calendar",
        "gem-fire",
        "sword-spirit",
        "pill-ice",
        "egg-flame",
    ];

    public string Name => "图片";

    public void Build(Node page)
    {
        Make.Head(page, "图标 icons", 0);
        // Seven cells of 66 with gaps of 11 make exactly 528. The 42 icons take six rows, 436
        // high, and end at 464, just above the next heading at 480; a 43rd icon would start a row
        // that runs into it.
        var grid = Make.Box(page, "grid", 0, 28, 528, 0);
        var cells = grid.Add<LayoutGroup>();
        (cells.Kind, cells.Cell, cells.Spacing) = (LayoutKind.Grid, new(66, 66), new(11, 8));
        grid.Add<FitSize>().Height = true;
        foreach (var icon in icons)
            Make.Icon(grid, icon, 0, 0, 66);

        Make.Head(page, "填充 fills: 右左上下, 顺逆时针", 480);
        foreach (var way in Enum.GetValues<FillWay>())
        {
            // The enum value is the column: value 2 lands at x 182. Six columns of 88 fill the
            // width.
            var image = Make.Icon(page, "exp", (int)way * 88 + 6, 510, 76);
            (image.Kind, image.Way) = (ImageKind.Filled, way);
            Tween.Value(image, 0, 1, 3, part => image.Fill = part).Repeat(pingPong: true).Real();
        }

        Make.Head(page, "平铺, 拉伸, 裁剪, 淡出 tiled, sliced, clipped, fading", 604);
        var tiles = Make.Part(page, "pattern-cloud", 0, 634, 160, 120);
        // Set after Part, which may already have chosen Sliced for a sprite with a border.
        tiles.Kind = ImageKind.Tiled;
        Make.Part(page, "panel-dark", 176, 634, 90, 120);
        Make.Part(page, "tooltip", 280, 634, 110, 50);
        var clip = Make.Box(page, "clip", 280, 696, 110, 58);
        clip.Add<ClipArea>();
        // Larger than its clip: 20 stick out above and 22 below, and the move of 60 pushes it past
        // the right edge too.
        var inside = Make.Icon(clip, "lantern", 0, -20, 100);
        Tween
            .Move(inside.Node, inside.Node.LocalPosition + new System.Numerics.Vector3(60, 0, 0), 2)
            .Ease(Ease.InOutQuad)
            .Repeat(pingPong: true)
            .Real();
        var faded = Make.Box(page, "faded", 404, 634, 120, 120);
        // The group fades the frame and the icon as one, down to 0.1 and back.
        var group = faded.Add<Group>();
        Make.Part(faded, "quality-purple", 0, 0, 120, 120);
        Make.Icon(faded, "ring", 20, 20, 80);
        Tween.Fade(group, 0.1f, 1.5f).Repeat(pingPong: true).Real();

        Make.Head(page, "移动 easing", 772);
        // Each curve gets its own line, 13 apart, with the same distance and time, so the dots
        // differ only by their easing. A dot of 12 moved by 510 ends at 522 of 528.
        foreach (var ease in Enum.GetValues<Ease>())
        {
            var dot = Make.Part(page, "red-dot", 0, 800 + (int)ease * 13, 12, 12).Node;
            Tween.Move(dot, dot.LocalPosition + new System.Numerics.Vector3(510, 0, 0), 2).Ease(ease).Repeat(pingPong: true).Real();
        }
    }
}
