using LocalServer.Network;
using LocalServer.Players;

namespace LocalServer.Features;

/// <summary>Chapters of the hardest kind take a pass and money, and pay more the more they take.</summary>
static class Hell
{
    public const int Difficulty = 3;
    const double One = 1L << 32;   // of the battle's numbers

    public static void Register(Router router) => router.Rule<CSHellLevelRedoubleReq, CSHellLevelRedoubleRes>((player, role, q, reply) =>
    {
        var tables = player.Server.Tables;
        if (q.Chapter.Difficult != Difficulty || !Story.IsOpen(role, tables, q.Chapter)) return Refusal.Locked;
        var record = role.RecordOf(q.Chapter.ChapterID, Difficulty);
        record.Doubled = (record.Doubled + 1) % Math.Max(1, tables.Rows<HellDifficultTypeConfig>().Count);
        (reply.Chapter, reply.RedoubleCnt) = (q.Chapter, record.Doubled);
        player.Push(RoleBlocks.PushLevel(role, tables));
        return Refusal.None;
    });

    static HellDifficultTypeConfig? Row(Tables tables, int doubled) => tables.Rows<HellDifficultTypeConfig>().FirstOrDefault(row => row.RedoubleCnt == doubled);

    /// <summary>True for other chapters: they cost stamina only.</summary>
    public static bool Pay(Role role, Tables tables, ChapterConfig chapter, ChapterRecord record)
        => chapter.Difficult != Difficulty || Row(tables, record.Doubled) is not { } price || role.Pay((uint)price.CostItemID, price.CostItemCnt, (CurrencyType)price.CostMoneyType, price.CostMoneyCnt);

    /// <summary>Whether monsters are hardened at all, and how much.</summary>
    public static (byte, CSBattleHellMonsterExtAddData) Monsters(ChapterRun run, Tables tables)
        => run.Difficulty != Difficulty ? ((byte)0, new()) : ((byte)1, new() { HpAddRatio = (long)((Row(tables, run.Doubled)?.MonsterHpAddRatio ?? 0) * One) });

    public static void Multiply(List<CSBootyAwardItem> awards, ChapterRun run, Tables tables)
    {
        float ratio = Row(tables, run.Doubled)?.BootyRatio ?? 1;
        foreach (var award in awards) award.AwardItemCnt = (int)(award.AwardItemCnt * ratio);
    }
}
