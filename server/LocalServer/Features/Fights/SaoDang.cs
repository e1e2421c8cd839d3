using LocalServer.Players;

namespace LocalServer.Features;

/// <summary>The rewards of a passed chapter for its stamina alone. Experience is only for those who fight.</summary>
static class SaoDang
{
    public static void Register(Game game) =>
        game.Rule<CSLevelSaoDangReq, CSLevelSaoDangRes>(
            (player, role, q, reply) =>
            {
                var tables = player.Server.Tables;
                if (
                    Story.Row(tables, q.Chapter.ChapterID, q.Chapter.Difficult) is not { IsCanSaoDang: 1 } chapter
                    || !Story.IsPassed(role, tables, chapter.ChapterID, chapter.Difficult)
                )
                    return Refusal.Locked;
                Rewards.Rest(role, tables, Clock.Now);
                if (!role.Pay(CurrencyType.CURRENCY_STMA, chapter.StartCostStma))
                    return Refusal.NotEnough;
                var awards = Rewards.Of(chapter.SaoDangBootyListID != 0 ? chapter.SaoDangBootyListID : chapter.BootyID);
                awards.RemoveAll(award => award.AwardItemType == (int)BootyItemType.BOOTY_ITEM_TYPE_EXP);
                awards.AddRange(Finds.Gear(role, tables, chapter.Difficult));
                reply.BootyList = Rewards.Grant(player, awards);
                return Refusal.None;
            }
        );
}
