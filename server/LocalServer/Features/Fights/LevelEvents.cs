using LocalServer.Players;

namespace LocalServer.Features;

/// <summary>What a won stage offers: cards, a totem or a chest, and on the way to the gate perhaps somebody.</summary>
static class LevelEvents
{
    const int Chest = (int)LevelEventType.LevelEventOpenBox,
        Snuffer = (int)LevelEventType.LevelEventEvil,
        Merchant = (int)LevelEventType.LevelEventShop;
    const int Totem = (int)LevelEventType.LevelEventGetReward,
        Cards = (int)LevelEventType.LevelEventLevelUpSkill;
    const int HellCards = (int)LevelEventType.LevelEventHellLevelRandomSkill;
    const int MostCards = 3,
        TotemGifts = 2;

    /// <summary>As many as somebody learns in a stage who fights alone.</summary>
    public const int LearntTogether = 2;

    public static void Register(Game game)
    {
        game.On<CSSelectLevelEventReq, CSSelectLevelEventRes>(Choose);
        game.Rule<CSBossBuyItemReq, CSBossBuyItemRes>(Buy);
    }

    /// <summary>
    /// On the way to the gate there is one place: for somebody, a totem or a chest. Who fights alone
    /// has had his cards in the fight; others, and all in hell, choose here. The boss ends the chapter.
    /// </summary>
    /// <param name="wanted">Instead of whoever happens to stand there; 0: nobody in particular.</param>
    public static void Offer(ChapterRun run, Tables tables, int stages, int wanted, FirstSkills.Kind first)
    {
        if (run.IsAntechamber && FirstSkills.Draw(run, tables, first) is { Skills.Length: > 0 } offer)
            Add(run, offer.Type, offer.Skills, offer.Skills.Length);
        if (run.IsAntechamber || run.Stage + 1 >= stages)
            return;
        if (run.Difficulty == Hell.Difficulty)
            Add(run, HellCards, CardsOf(run, tables), MostCards);
        else if (!BattleCore.StageGrowth.IsIn(run.Difficulty, run.Party == null ? 1 : 2))
            for (int i = 0; i < LearntTogether; i++)
                Add(run, Cards, CardsOf(run, tables), MostCards);
        var baskets = tables.Rows<MysteriousLadyBossConfig>().Where(row => row.ChapertId == run.Chapter).ToList();
        // in the first land nobody has come yet
        int[] who =
            wanted != 0 ? [wanted]
            : run.Stage % 2 != 0 ? [Totem, baskets.Count == 0 ? Totem : Chest]
            : baskets.Count == 0 ? [0]
            : [Merchant, Snuffer, 0];
        switch (who[Random.Shared.Next(who.Length)])
        {
            case Totem:
                Add(run, Totem, Draw(run, tables, row => row.LevelUpRandomWeight, TotemGifts), TotemGifts);
                break;
            case Chest:
                Add(run, Chest, Draw(run, tables, row => row.LevelUpRandomWeight, MostCards), MostCards);
                break;
            case Merchant when baskets.Count > 0:
                Add(run, Merchant, [Lot.Draw(baskets, row => row.Weight).LadyBossEventID], 1);
                break;
            case Snuffer:
                Add(run, Snuffer, Draw(run, tables, row => row.EvilUpRandomWeight, 1), 1);
                break;
        }
    }

    /// <summary>Those that the stage teaches come first; others fill up.</summary>
    static int[] CardsOf(ChapterRun run, Tables tables)
    {
        var taught = Hell.Taught(run, tables);
        int[] first = Draw(run, tables, row => taught(row) ? row.LevelUpRandomWeight : 0, MostCards);
        return
        [
            .. first,
            .. Draw(run, tables, row => first.Contains(row.RandomSkillLibraryId) ? 0 : row.LevelUpRandomWeight, MostCards - first.Length),
        ];
    }

    public static CSLevelEventData Tell(StageEvent offer) =>
        new()
        {
            EventGID = offer.Gid,
            EventType = offer.Type,
            SkillList = [.. offer.Skills],
        };

    static void Add(ChapterRun run, int type, int[] what, int count)
    {
        if (what.Length == count)
            run.Events.Add(
                new()
                {
                    Gid = (uint)((run.Stage + 1) * 10 + run.Events.Count),
                    Type = type,
                    Skills = what,
                }
            );
    }

    /// <summary>Of those that the chapter knows and the hero does not, and that do not lie before him already.</summary>
    public static int[] Draw(ChapterRun run, Tables tables, Func<RandomSkillConfig, int> weight, int count) =>
        [
            .. Lot.Draw(
                    tables
                        .Rows<RandomSkillConfig>()
                        .Where(row =>
                            weight(row) > 0
                            && row.ChapterID == run.Chapter
                            && row.Difficult == run.Difficulty
                            && !run.Skills.Contains((uint)row.RandomSkillLibraryId)
                            && !run.Events.Exists(offer => offer.Type != Merchant && offer.Skills.Contains(row.RandomSkillLibraryId))
                        ),
                    count,
                    row => (uint)weight(row)
                )
                .Select(row => row.RandomSkillLibraryId),
        ];

    static CSSelectLevelEventRes Choose(Player player, CSSelectLevelEventReq q)
    {
        if (
            player.Role is not { Run: { } run } role
            || run.Events.Find(e => e.Gid == q.EventGID) is not { } offer
            || offer.Type == Merchant
            || FirstSkills.IsOne(offer)
        )
            return new() { Result = Is(false) };
        // asked again because the answer was lost
        if (offer.Taken)
            return new()
            {
                EventType = offer.Type,
                TaoistRandIdx = Math.Max(0, Array.FindIndex(offer.Skills, skill => run.Skills.Contains((uint)skill))),
            };
        // a totem decides by itself
        int index = offer.Type == Totem ? Random.Shared.Next(offer.Skills.Length) : q.SkillIdx;
        if (index < 0 || index >= offer.Skills.Length)
            return new() { Result = Is(false) };
        List<int> learnt = [offer.Skills[index]];
        // who takes a gift of the Snuffer pays with some of his light; he pays once, whatever he takes
        int debt = (int)player.Server.Tables.Param(FuncIdDef.EvilFixSkillID);
        if (offer.Type == Snuffer && !run.Skills.Contains((uint)debt))
            learnt.Add(debt);
        Learn(player, role, offer, learnt);
        return new() { EventType = offer.Type, TaoistRandIdx = offer.Type == Totem ? index : 0 };
    }

    /// <summary>For who is still reading when the others go on: he learns one of each three, as companions do. They see it in the next stage.</summary>
    public static void LearnRest(Player player, Role role)
    {
        foreach (var offer in role.Run!.Events.FindAll(offer => offer is { Taken: false, Type: Cards or HellCards }))
            LearnAlone(player, role, offer, [offer.Skills[Random.Shared.Next(offer.Skills.Length)]]);
    }

    public static void Learn(Player player, Role role, StageEvent offer, IReadOnlyCollection<int> skills)
    {
        var learnt = LearnAlone(player, role, offer, skills);
        role.Run!.Party?.TellOthers(player, learnt);
    }

    static CSNotifyLearnSkill LearnAlone(Player player, Role role, StageEvent offer, IReadOnlyCollection<int> skills)
    {
        offer.Taken = true;
        role.Run!.Skills.AddRange(skills.Select(skill => (uint)skill));
        player.Save();
        var learnt = new CSNotifyLearnSkill { RoleID = role.Id, SkillList = [.. skills] };
        player.Push(learnt);
        return learnt;
    }

    /// <summary>Each piece of a basket is there once.</summary>
    static Refusal Buy(Player player, Role role, CSBossBuyItemReq q, CSBossBuyItemRes reply)
    {
        (reply.BossEventID, reply.BuyIdx) = (q.BossEventID, q.BuyIdx);
        if (role.Run?.Events.Find(e => e.Type == Merchant && e.Skills[0] == q.BossEventID) is not { } offer)
            return Refusal.NobodyThere;
        var goods = player.Server.Tables.Get<MysteriousLadyBossConfig>(q.BossEventID).AttrItemData.Where(good => good.GoodID != 0).ToList();
        if (q.BuyIdx < 0 || q.BuyIdx >= goods.Count)
            return Refusal.NotAllowed;
        if (offer.Bought.Contains(q.BuyIdx))
            return Refusal.NoneLeft;
        var bought = goods[q.BuyIdx];
        if (!role.Pay((CurrencyType)bought.CurrencyType, bought.CurrencyNum))
            return Refusal.NotEnough;
        offer.Bought.Add(q.BuyIdx);
        Rewards.Grant(
            player,
            [
                new()
                {
                    AwardItemType = (int)BootyItemType.BOOTY_ITEM_TYPE_GOODS,
                    AwardItemID = (int)bought.GoodID,
                    AwardItemCnt = (int)bought.GoodNum,
                },
            ]
        );
        return Refusal.None;
    }
}
