using LocalServer.Players;

namespace LocalServer.Features;

/// <summary>What a hero may take along from an antechamber: all of it, or something else for money.</summary>
static class FirstSkills
{
    /// <param name="Price">Which steps of prices others have.</param>
    public sealed record Kind(LevelEventType Event, int Price, int Count);

    public static Kind Of(Player player, ChapterRun run)
    {
        var tables = player.Server.Tables;
        return Chapters.ModeOf(player, Story.Row(tables, run.Chapter, run.Difficulty))?.Offers?.Invoke(tables, run) ?? Hell.Offers(tables);
    }

    /// <summary>Nothing where the chapter knows too few.</summary>
    public static StageEvent Draw(ChapterRun run, Tables tables, Kind kind) =>
        new() { Type = (int)kind.Event, Skills = Skills(run, tables, kind) };

    static int[] Skills(ChapterRun run, Tables tables, Kind kind) =>
        LevelEvents.Draw(run, tables, row => row.LevelUpRandomWeight, kind.Count);

    static StageEvent? Offered(Role role, uint gid) => role.Run?.Events.Find(e => e.Gid == gid && IsOne(e));

    public static bool IsOne(StageEvent offer) =>
        (LevelEventType)offer.Type
            is LevelEventType.LevelEventHellLevelInitSkill
                or LevelEventType.LevelEventXianYuanInitSkill
                or LevelEventType.LevelEventLeagueBossRandomSkill
                or LevelEventType.LevelEventWorldBossInitSkill
                or LevelEventType.LevelEventCustomBossInitSkill
                or LevelEventType.LevelEventWXDungeonInitSkill
                or LevelEventType.LevelEventXyQuickLearnSkill
                or LevelEventType.LevelEventElementTeamQuickSkill
                or LevelEventType.LevelEventMHZBRandomSkill;

    public static Refusal Exchange(Player player, Role role, uint gid, Action<CSLevelEventData, int> tell)
    {
        var tables = player.Server.Tables;
        if (Offered(role, gid) is not { Taken: false } offer)
            return Refusal.WrongState;
        var kind = Of(player, role.Run!);
        if (!Prices.Pay(role, Prices.Step(tables, kind.Price, offer.Rerolls + 1)))
            return Refusal.NotEnough;
        offer.Rerolls++;
        offer.Skills = Skills(role.Run!, tables, kind);
        tell(LevelEvents.Tell(offer), offer.Rerolls);
        return Refusal.None;
    }

    /// <summary>Asked again, it gives nothing more.</summary>
    public static Refusal Take(Player player, Role role, uint gid, Action<int[]>? tell = null)
    {
        if (Offered(role, gid) is not { } offer)
            return Refusal.WrongState;
        tell?.Invoke(offer.Skills);
        if (!offer.Taken)
            LevelEvents.Learn(player, role, offer, offer.Skills);
        return Refusal.None;
    }
}
