using LocalServer.Players;

namespace LocalServer.Tests;

/// <summary>A trade of the hero.</summary>
/// <param name="Shares">Of all his attack on days 7 and 30, in hundredths.</param>
/// <param name="Steps">All that makes it better; those that are refused are tried again tomorrow.</param>
sealed record Trade(
    string Name,
    double[] Shares,
    Func<Role, Tables, IEnumerable<ResAttrImpactData>> Gives,
    params Func<Client, int>[] Steps
);

/// <summary>A normal player's first month: each day he does the day's tasks and spends on his trades what they bring.</summary>
/// <param name="hasAll">He goes in for the trades that are not listed, too.</param>
sealed class Month(Client client, Role role, Tables tables, bool hasAll = false)
{
    static readonly (int Day, int Level, int Passed)[] s_road =
    [
        (1, 9, 6),
        (2, 12, 6),
        (3, 14, 7),
        (5, 17, 8),
        (7, 19, 8),
        (8, 20, 9),
        (11, 24, 10),
        (14, 28, 10),
        (16, 30, 11),
        (21, 34, 11),
        (23, 36, 12),
        (24, 37, 12),
        (25, 38, 12),
        (26, 39, 12),
        (28, 40, 12),
        (29, 41, 12),
        (30, 42, 12),
    ];
    const int SacredGearComes = 25;
    const int RunsADay = 22,
        IdleHours = 24,
        Deeds = 8000;

    /// <summary>Gear and shops take two fifths, and the trades that are not listed here a third of the rest.</summary>
    const double ForTrades = 0.4,
        ForAll = 0.6;

    readonly Dictionary<Func<Client, int>, long> m_prices = [];

    public static readonly Trade[] Trades =
    [
        new(
            "transformations",
            [9.7, 3.0],
            Features.BianShen.Bonuses,
            [
                .. Each(1, 3, (c, i) => c.Try(new CSActivateBianShenReq { BianShenType = i })),
                .. Each(1, 3, (c, i) => c.Try(new CSBianShenUpLvReq { BianShenType = i })),
            ]
        ),
        new("pets", [3.6, 2.3], Features.Pets.Bonuses, c => c.Try(new CSPetLvUpReq { PetGID = 1 })),
        new(
            "wardrobe",
            [0.9, 0.5],
            Features.Fashion.Bonuses,
            [
                .. Each(5201, 5206, (c, i) => c.Try(new CSUpFashionQualityReq { FashionID = i })),
                .. Each(5101, 5106, (c, i) => c.Try(new CSActiveFashionReq { FashionID = i })),
                .. Each(5203, 5206, (c, i) => c.Try(new CSActiveFashionReq { FashionID = i })),
            ]
        ),
        new(
            "mounts",
            [3.6, 2.3],
            Features.Horse.Bonuses,
            c => c.Try(new CSHorseLevelUpReq()),
            c => c.Try(new CSHorseStageUpReq()),
            c => c.Try(new CSHorseAwakeLevelUpReq())
        ),
        new(
            "martial arts",
            [4.8, 2.8],
            Features.WuXue.Bonuses,
            [
                .. Each(7, 12, (c, i) => c.Try(new CSStudyWuXueReq { WuXueID = (uint)i })),
                .. Each(7, 12, (c, i) => c.Try(new CSUpWuXueLvReq { WuXueID = (uint)i })),
            ]
        ),
        new(
            "hunt, elixirs",
            [4.2, 2.8],
            (role, tables) => [.. Features.Hunts.Bonuses(role, tables), .. Features.DanYao.Bonuses(role, tables)],
            [
                c => c.Try(new CSHuntHuntReq { Num = 10 }),
                .. Each(222101, 222102, (c, i) =>
                    c.Try(new CSDanYaoStartComposeReq { DanYaoItemID = (uint)i, ItemCnt = 1 }) is var no and not 0
                        ? no
                        : c.Try(new CSDanYaoFinishComposeReq { DanYaoItemID = (uint)i })
                ),
                c => c.Try(new CSDanYaoUseAllReq()),
            ]
        ),
        new(
            "treasures",
            [5.4, 3.9],
            Features.FaBao.Bonuses,
            c => c.Try(new CSActivateFaBaoReq { FaBaoType = 1 }),
            c => c.Try(new CSFaBaoUpLvReq { FaBaoType = 1 }),
            c => c.Try(new CSFaBaoTemperReq { Type = 1, Count = 1 }),
            c => c.Try(new CSFaBaoBreakReq { Type = 1 })
        ),
        new(
            "wings",
            [4.6, 4.4],
            Features.Wings.Bonuses,
            c => c.Try(new CSWingLevelUpReq()),
            c => c.Try(new CSWingStageUpReq()),
            c => c.Try(new CSWingAwakeLevelUpReq())
        ),
        new(
            "meridians",
            [2.6, 4.2],
            Features.JingMai.Bonuses,
            [
                c => c.Try(new CSJingMaiLvUpReq { Times = 1 }),
                .. Each(1, 6, (c, i) => c.Try(new CSJingMaiExtraLvUpReq { JingMaiID = (uint)i })),
            ]
        ),
        new(
            "spirits",
            [0, 4.4],
            Features.Spirits.Bonuses,
            c => c.Try(new CSActivateSpiritReq { SpiritID = 1 }),
            c => c.Try(new CSSpiritUpLvReq { SpiritID = 1 }),
            c => c.Try(new CSSpiritUpStarReq { SpiritID = 1, UseItemID = 219102 })
        ),
        new(
            "summons",
            [0, 4.0],
            Features.Summons.Bonuses,
            [
                c => c.Try(new CSActivateSummonReq { SummonID = 1 }),
                c => c.Try(new CSSummonUpLvReq { SummonID = 1 }),
                .. Each(1, 2, (c, i) => c.Try(new CSSummonAwakeUpLvReq { SummonID = 1, AwakeType = (uint)i })),
            ]
        ),
        new(
            "spirit roots",
            [0, 3.4],
            Features.LingGen.Bonuses,
            [c => c.Try(new CSPlayerUpLingChiReq()), .. Each(1, 5, (c, i) => c.Try(new CSPlayerUpLingChiFiveEleReq { FiveEleType = i }))]
        ),
        new(
            "sacred beasts",
            [0, 3.1],
            Features.SacredBeast.Bonuses,
            c => c.Try(new CSSacredBeastActiveReq { ID = 1 }),
            c => c.Try(new CSSacredBeastUpReq { ID = 1 }),
            c => c.Try(new CSSacredBeastUpFieldReq { ID = 1 })
        ),
        new("sacred gear", [0, 3.1], Features.SacredEquip.Bonuses, [.. Each(232301, 232302, (c, i) => c.Try(
                        new CSItemUseReq
                        {
                            ItemGID = (uint)i,
                            ItemID = (uint)i,
                            ItemNum = 1,
                        }
                    )), RaiseSacredGear]),
        new(
            "elves",
            [0, 3.5],
            Features.Elves.Bonuses,
            c => c.Try(new CSElfActivateReq { ElfID = 1 }),
            c => c.Try(new CSElfLevelUpReq { ElfID = 1 }),
            c => c.Try(new CSElfPromotionReq { ElfID = 1, Cnt = 1 }),
            c => c.Try(new CSElfPromotionBreakReq { ElfID = 1 })
        ),
        new("souls", [0, 0], Features.Souls.Bonuses, [.. Each(1, 7, (c, i) => c.Try(new CSSoulUseAllReq { SoulType = i }))]),
    ];

    static readonly Func<Client, int>[] s_others =
    [
        .. Each(1, 5, (c, i) => c.Try(new CSFiveElemTokenUpLevelReq { Type = i })),
        .. Each(1001, 1004, (c, i) => c.Try(new CSSealUpLevelReq { SealID = i })),
        .. Each(1001, 1004, (c, i) => c.Try(new CSSealUpStageReq { SealID = i })),
        .. Each(1001, 1004, (c, i) =>
            Each(1, 5, (same, talent) => same.Try(new CSSealActiveTalentReq { SealID = i, TalentID = talent })).Min(wake => wake(c))
        ),
        .. Each(1, 4, (c, i) => c.Try(new CSSealActiveResonanceReq { ResonanceID = i })),
        c => c.Try(new CSActivateTianGongReq { TianGongType = 1 }),
        c => c.Try(new CSTianGongUpLvReq { TianGongType = 1 }),
        c => c.Try(new CSTianGongUpStarLvReq { TianGongType = 1 }),
        c => c.Try(new CSTianGongTemperReq { Type = 1, Count = 1 }),
        c => c.Try(new CSTianGongBreakReq { Type = 1 }),
        c => c.Try(new CSGalaxyUpLevelReq { GalaxyID = 1 }),
        c => c.Try(new CSGalaxyUpStageReq { GalaxyID = 1 }),
        c => c.Try(new CSUpLongHunLevelReq()),
    ];

    /// <summary>Puts on what fits, takes the rest apart, and lifts all that he wears by a level.</summary>
    static int RaiseSacredGear(Client client)
    {
        uint[] pieces = [.. Enumerable.Range(1, 40).Select(i => (uint)i)];
        foreach (uint piece in pieces)
            client.Try(new CSWearSacredEquipReq { ItemGID = piece });
        client.Try(new CSSacredEquipDecomposeReq { EquipCnt = pieces.Length, EquipList = pieces });
        return pieces.Min(piece => client.Try(new CSUpSacredEquipLevelReq { ItemGID = piece, Times = 1 }));
    }

    static IEnumerable<Func<Client, int>> Each(int from, int to, Func<Client, int, int> step) =>
        Enumerable.Range(from, to - from + 1).Select(i => new Func<Client, int>(client => step(client, i)));

    public void Live(int day)
    {
        var now = s_road.Last(step => step.Day <= day);
        (role.Level, role.OpenChapter, role.CreateTime) = (
            (ushort)now.Level,
            Math.Min(now.Passed + 1, 12),
            Clock.Now - (uint)((day - 1) * Clock.DaySeconds)
        );
        foreach (int chapter in Enumerable.Range(1, now.Passed))
            role.RecordOf(chapter, 1).BestStage = Story.Row(tables, chapter, 1)!.StageCount;
        role.Counts.OfDay.Clear();
        foreach (var deed in Enum.GetValues<Deed>())
            role.Did(deed, Deeds);
        role.Gold += (uint)((hasAll ? ForAll : ForTrades) * Copper(role.OpenChapter));
        // an egg and each first thing come with letters
        foreach (uint first in (uint[])[211001, 211002, 211003, 218001, 219001, 220001, 230001, 233001, 234001])
            role.Items[first] = 20;
        if (day == SacredGearComes)
            role.Add(232301, 4);
        if (role.Pets.Count == 0)
        {
            role.AddPet(1, 2);
            role.FightingPets[1] = 1;
            (role.Wardrobe[5201], role.Wardrobe[5202]) = (new(), new());
        }
        role.Roots.FlowedAt -= Math.Min(role.Roots.FlowedAt, Clock.DaySeconds);
        role.Pets[0].Quality = (byte)(
            day switch
            {
                < 14 => 2,
                < 24 => 3,
                _ => 4,
            }
        );
        client.Try(new CSGetAllTaskAwardReq { TaskType = 6 });
        Spend();
    }

    /// <summary>What a day in this chapter brings, idle hours and all.</summary>
    double Copper(int chapter) =>
        Story.Row(tables, chapter, 1) is not { } row
            ? 0
            : IdleHours * row.GuaJiGoldValue
                + RunsADay
                    * Rewards
                        .Of((int)row.BootyID)
                        .Where(award => award.AwardItemType == (int)BootyItemType.BOOTY_ITEM_TYPE_GOLD)
                        .Sum(award => award.AwardItemCnt);

    /// <summary>The cheapest step next, as long as anything can be paid: what a step took tells what the next one will.</summary>
    void Spend()
    {
        for (bool hasMoved = true; hasMoved; )
        {
            hasMoved = false;
            PriorityQueue<Func<Client, int>, long> steps = new(
                Trades
                    .SelectMany(trade => trade.Steps)
                    .Concat(hasAll ? s_others : [])
                    .Select(step => (step, m_prices.GetValueOrDefault(step)))
            );
            while (steps.TryDequeue(out var step, out _))
            {
                long had = role.Gold;
                if (step(client) != 0)
                    continue;
                steps.Enqueue(step, m_prices[step] = had - role.Gold);
                hasMoved = true;
            }
        }
    }
}
