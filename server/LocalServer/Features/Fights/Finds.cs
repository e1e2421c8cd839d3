using LocalServer.Players;

namespace LocalServer.Features;

/// <summary>What lies at the end of a chapter, now and then.</summary>
static class Finds
{
    /// <summary>By difficulty: one piece in so many chapters, and how likely it is white, green, blue, purple, orange.</summary>
    static readonly (int OneIn, uint[] Qualities)[] s_luck = [(8, [50, 32, 13, 4, 1]), (4, [20, 38, 27, 12, 3]), (2, [8, 27, 34, 23, 8])];

    const int Prefixes = 4,
        Positions = 6,
        SupperOneIn = 8,
        Supper = 5;

    /// <summary>A supper found after a fight: stamina for the next one.</summary>
    public static IEnumerable<CSBootyAwardItem> Stamina()
    {
        if (Random.Shared.Next(SupperOneIn) == 0)
            yield return new() { AwardItemType = (int)BootyItemType.BOOTY_ITEM_TYPE_STMA, AwardItemCnt = Supper };
    }

    /// <summary>The best grade that its finder can wear.</summary>
    /// <param name="sure">True for a first victory, which always brings gear.</param>
    public static IEnumerable<CSBootyAwardItem> Gear(Role role, Tables tables, int difficulty, bool sure = false)
    {
        var (oneIn, qualities) = s_luck[Math.Clamp(difficulty, 1, s_luck.Length) - 1];
        if (!sure && Random.Shared.Next(oneIn) != 0)
            yield break;
        int position = Random.Shared.Next(Positions) + 1;
        var piece = tables
            .Rows<EquipConfig>()
            .Where(row => row.Type == position && row.FashionID == 0 && row.WearMinLv <= role.Level)
            .MaxBy(row => row.PinJie);
        if (piece == null)
            yield break;
        int quality = Lot.Draw([.. Enumerable.Range(1, qualities.Length)], at => qualities[at - 1]);
        yield return new()
        {
            AwardItemType = (int)BootyItemType.BOOTY_ITEM_TYPE_EQUIP,
            AwardItemID = (int)piece.ItemID,
            AwardItemCnt = 1,
            AwardItemRunParam = [quality, Random.Shared.Next(Prefixes) + 1],
        };
    }
}
