using net;

namespace ResDef;

public static class Awards
{
    /// <summary>One entry for each thing, however often it was won.</summary>
    public static List<CSBootyAwardItem> Join(IEnumerable<CSBootyAwardItem> awards) =>
        [
            .. awards
                .GroupBy(award => (award.AwardItemType, award.AwardItemID, Kind: string.Join(' ', award.AwardItemParam)))
                .Select(same => new CSBootyAwardItem
                {
                    AwardItemType = same.Key.AwardItemType,
                    AwardItemID = same.Key.AwardItemID,
                    AwardItemCnt = same.Sum(award => award.AwardItemCnt),
                    AwardItemParam = same.First().AwardItemParam,
                }),
        ];
}
