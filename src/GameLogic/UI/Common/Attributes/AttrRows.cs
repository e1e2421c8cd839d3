namespace GameLogic;

/// <summary>An attribute with its picture, also a fact about somebody.</summary>
public partial class StatTile : UIWindowWidget
{
    public void Set(string icon, string name, string now, string? more = null)
    {
        m_imgIcon.Set(icon);
        m_textName.Set(name);
        m_textNow.Set(now);
        m_textMore.SetOrHide(more);
    }
}

public sealed partial class FactTile : StatTile;

static class AttrRows
{
    static readonly Dictionary<int, string> s_icons = new()
    {
        [1] = "heart",
        [2] = "sword",
        [3] = "attr-critical",
        [4] = "claw",
        [5] = "shield",
        [6] = "shield",
        [7] = "shield",
        [8] = "shield",
        [9] = "shield",
        [10] = "shield",
        [11] = "wick-sword",
        [12] = "crossbow",
        [13] = "fan",
        [14] = "knives",
        [15] = "attr-dodge",
        [16] = "hurry",
        [17] = "attr-heal",
        [18] = "attr-speed",
        [19] = "skill-orbs",
        [20] = "armour",
        [21] = "hourglass",
        [23] = "target",
        [24] = "horned-skull",
        [25] = "calluses",
        [26] = "bow",
        [27] = "state-poison",
        [28] = "state-thunder",
        [29] = "state-burn",
        [30] = "state-freeze",
        [31] = "attr-heal",
        [32] = "attr-heal",
        [33] = "hurry",
        [34] = "sword",
        [35] = "attr-heal",
        [36] = "attr-dodge",
        [37] = "exp",
        [38] = "gold",
        [39] = "attr-block",
        [40] = "attr-block",
        [41] = "spirit-energy",
        [42] = "hourpot",
        [44] = "battle",
        [45] = "piercing-wind",
        [46] = "piercing-wind",
        [48] = "metal",
        [49] = "wood",
        [50] = "water",
        [51] = "fire",
        [52] = "earth",
        [53] = "metal",
        [54] = "wood",
        [55] = "water",
        [56] = "fire",
        [57] = "earth",
        [58] = "element-token",
        [59] = "element-token",
        [60] = "stubborn-lamp",
        [61] = "heart",
        [62] = "stamp-sky",
        [63] = "stamp-sky",
        [64] = "stamp-sky",
        [65] = "stamp-sky",
        [66] = "stamp-earth",
        [67] = "stamp-earth",
        [68] = "stamp-earth",
        [69] = "stamp-earth",
        [70] = "stamp-ocean",
        [71] = "stamp-ocean",
        [72] = "stamp-ocean",
        [73] = "stamp-ocean",
        [74] = "stamp-chaos",
        [75] = "stamp-chaos",
        [76] = "stamp-chaos",
        [77] = "stamp-chaos",
        [78] = "spirit-energy",
        [79] = "skill-orbs",
        [80] = "shield",
        [82] = "rag-picker",
        [84] = "skill-orbs",
        [85] = "still-water",
    };

    /// <summary>Each attribute once, also those that only the next step has. The gain is that between the numbers one reads.</summary>
    static IEnumerable<(ResAttrImpactData Now, float More)> Compare(
        IReadOnlyList<ResAttrImpactData>? now,
        IReadOnlyList<ResAttrImpactData>? next
    )
    {
        foreach (
            var attr in (now ?? []).Concat(next ?? []).Where(attr => attr.DataType != 0).DistinctBy(attr => (attr.DataType, attr.AddType))
        )
        {
            float Value(IReadOnlyList<ResAttrImpactData>? list) =>
                list?.FirstOrDefault(same => same.DataType == attr.DataType && same.AddType == attr.AddType) is { } its
                    ? (float)AttrStyle.Common.Cut(its)
                    : 0;
            var (has, gets) = (Value(now), next == null ? Value(now) : Value(next));
            if (has != 0 || gets != 0)
                yield return (AttrHelper.Data(attr.DataType, attr.AddType, has), gets - has);
        }
    }

    static string Write(ResAttrImpactData attr, float value) =>
        AttrHelper.GetAttrDisplayInfo(attr.DataType, attr.AddType, value)?.strVal ?? "";

    /// <summary>One row for each attribute; with the next step's, what it becomes.</summary>
    public static void FillAttrs(
        this Rows<EquipProTipItem> rows,
        IReadOnlyList<ResAttrImpactData>? now,
        IReadOnlyList<ResAttrImpactData>? next = null
    ) => rows.Fill(Compare(now, next), (row, pair) =>
        {
            row.m_textName.Set(AttrHelper.GetAttrDisplayInfo(pair.Now)?.attrName ?? "");
            row.m_textValue.Set(Write(pair.Now, pair.Now.Value));
            row.m_imgArrow.Show(pair.More != 0);
            row.m_textChange.SetOrHide(pair.More != 0 ? Write(pair.Now, pair.Now.Value + pair.More) : null);
            row.m_textChange.SetGood(pair.More > 0);
        });

    /// <summary>What something gives, and how much more or less that is than something else gives.</summary>
    public static void FillBeside(
        this Rows<StatTile> tiles,
        IReadOnlyList<ResAttrImpactData> own,
        IReadOnlyList<ResAttrImpactData>? other
    ) => tiles.Fill(Compare(own, other), (tile, pair) =>
        {
            float more = -pair.More;
            tile.Set(
                s_icons.GetValueOrDefault(pair.Now.DataType, "star"),
                AttrHelper.GetAttrDisplayInfo(pair.Now)?.attrName ?? "",
                Write(pair.Now, pair.Now.Value),
                more == 0 ? null : (more > 0 ? "+" : "-") + Write(pair.Now, Math.Abs(more))
            );
            tile.m_textMore.SetGood(more > 0);
        });

    /// <summary>
    /// One tile for each attribute; with the next step's, what that one
    /// adds. One or two in the middle of a panel take the room of many.
    /// </summary>
    public static void FillAttrs(
        this Rows<StatTile> tiles,
        IReadOnlyList<ResAttrImpactData>? now,
        IReadOnlyList<ResAttrImpactData>? next = null
    )
    {
        const int few = 2;
        const float large = 1.45f;
        tiles.Fill(Compare(now, next), (tile, pair) =>
            tile.Set(
                s_icons.GetValueOrDefault(pair.Now.DataType, "star"),
                AttrHelper.GetAttrDisplayInfo(pair.Now)?.attrName ?? "",
                Write(pair.Now, pair.Now.Value),
                pair.More > 0 ? "+" + Write(pair.Now, pair.More) : null
            )
        );
        if (tiles.Root.Get<UiBox>() is { Style: { Flow: "g", Place: "c" } } box)
            box.SetScale(tiles.Count <= few ? large : 1);
    }
}
