using LocalServer.Players;

namespace LocalServer.Features;

/// <summary>Chapters of the hardest kind take a pass and money, and pay more the more they take.</summary>
static class Hell
{
    public const int Difficulty = (int)LevelDifficultType.DifficultHell;
    const double One = 1L << 32; // of the battle's numbers

    public static void Register(Game game)
    {
        game.Rule<CSHellLevelRedoubleReq, CSHellLevelRedoubleRes>(
            (player, role, q, reply) =>
            {
                var tables = player.Server.Tables;
                if (q.Chapter.Difficult != Difficulty || !Story.IsOpen(role, tables, q.Chapter))
                    return Refusal.Locked;
                var record = role.RecordOf(q.Chapter.ChapterID, Difficulty);
                record.Doubled = (record.Doubled + 1) % Math.Max(1, tables.Rows<HellDifficultTypeConfig>().Count);
                (reply.Chapter, reply.RedoubleCnt) = (q.Chapter, record.Doubled);
                player.Push(RoleBlocks.PushLevel(role, tables));
                return Refusal.None;
            }
        );
        game.Rule<CSHellLevelReRandSkillReq, CSHellLevelReRandSkillRes>(
            (player, role, q, reply) =>
                FirstSkills.Exchange(player, role, q.EventGID, (offer, times) => (reply.EventData, reply.ReRandNum) = (offer, times))
        );
        game.Rule<CSHellLevelConfirmSkillReq, CSHellLevelConfirmSkillRes>(
            (player, role, q, reply) =>
                FirstSkills.Take(player, role, q.EventGID, skills => (reply.SkillCount, reply.SkillList) = (skills.Length, [.. skills]))
        );
    }

    static float Param(Tables tables, HellFuncIdDef id) => tables.Find<HellFuncParamConfig>((int)id)?.FuncVal ?? 0;

    public static FirstSkills.Kind Offers(Tables tables) =>
        new(
            LevelEventType.LevelEventHellLevelInitSkill,
            (int)Param(tables, HellFuncIdDef.HellLevelReRandSkillPriceID),
            (int)Param(tables, HellFuncIdDef.HellLevelRandomSkillNum)
        );

    /// <summary>Three of the five elements, and the boss behind each gate when only he is left.</summary>
    public static int[] Gates(ChapterRun run, int stages)
    {
        int left = stages - run.StagesWon;
        if (run.Difficulty != Difficulty || left <= 0)
            return [];
        if (left == 1)
            return [(int)HellLevelType.HELL_LEVEL_TYPE_BOSS];
        int[] elements = [.. Enumerable.Range((int)HellLevelType.HELL_LEVEL_TYPE_FIRE, (int)HellLevelType.HELL_LEVEL_TYPE_EARTH)];
        Random.Shared.Shuffle(elements);
        return elements[..3];
    }

    /// <summary>Whose skills the stage behind a gate teaches; all of them where it has none.</summary>
    public static Func<RandomSkillConfig, bool> Taught(ChapterRun run, Tables tables)
    {
        int group =
            run.Difficulty == Difficulty
                ? tables
                    .Rows<WuXingSkillActiveAddAttrConfig>()
                    .FirstOrDefault(row => row.HellLevelType == run.Element)
                    ?.RandomSkillLibGroupID
                    ?? 0
                : 0;
        if (group == 0)
            return _ => true;
        var skills = tables.Group<RandomSkillLibGroupConfig>(group).Select(row => row.RandomSkillLibID).ToHashSet();
        return row => skills.Contains(row.RandomSkillLibraryId);
    }

    static HellDifficultTypeConfig? Row(Tables tables, int doubled) => tables.Find<HellDifficultTypeConfig>(doubled);

    /// <summary>True for other chapters: they cost stamina only.</summary>
    public static bool CanPay(Role role, Tables tables, ChapterConfig chapter, int doubled) =>
        PriceOf(tables, chapter, doubled) is not { } price
        || role.Has((uint)price.CostItemID, price.CostItemCnt) && role.Held((CurrencyType)price.CostMoneyType) >= price.CostMoneyCnt;

    public static void Pay(Role role, Tables tables, ChapterConfig chapter, int doubled)
    {
        if (PriceOf(tables, chapter, doubled) is { } price)
            role.Pay((uint)price.CostItemID, price.CostItemCnt, (CurrencyType)price.CostMoneyType, price.CostMoneyCnt);
    }

    public static void GiveBack(Role role, Tables tables, ChapterConfig chapter, int doubled)
    {
        if (PriceOf(tables, chapter, doubled) is not { } price)
            return;
        role.Add((uint)price.CostItemID, price.CostItemCnt);
        role.Earn((CurrencyType)price.CostMoneyType, (uint)price.CostMoneyCnt);
    }

    static HellDifficultTypeConfig? PriceOf(Tables tables, ChapterConfig chapter, int doubled) =>
        chapter.Difficult == Difficulty ? Row(tables, doubled) : null;

    /// <summary>Whether monsters are hardened at all, and how much: their health is multiplied.</summary>
    public static (byte, CSBattleHellMonsterExtAddData) Monsters(ChapterRun run, Tables tables) =>
        run.Difficulty != Difficulty
            ? ((byte)0, new())
            : (
                (byte)1,
                new()
                {
                    HpAddRatio = (long)((1 + (Row(tables, run.Doubled)?.MonsterHpAddRatio ?? 0)) * One),
                    CurHellLevelType = run.Element,
                }
            );

    public static void Multiply(List<CSBootyAwardItem> awards, ChapterRun run, Tables tables)
    {
        float ratio = Row(tables, run.Doubled)?.BootyRatio ?? 1;
        foreach (var award in awards)
            award.AwardItemCnt = (int)(award.AwardItemCnt * ratio);
    }
}
