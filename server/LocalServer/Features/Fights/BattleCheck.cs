using BattleReplay;
using LocalServer.Players;

namespace LocalServer.Features;

/// <summary>Fights a reported stage again. What the player tells of its end counts only when the battle says the same.</summary>
static class BattleCheck
{
    /// <summary>Steps a second, as clients fight; the first is for crowds.</summary>
    const int FewSteps = 15,
        Steps = 30;

    /// <summary>Seconds that a client may need to see that the time is over.</summary>
    const int Late = 5;

    /// <param name="mayBeOpen">The player has left before the end.</param>
    /// <returns>The player's state at the end; null for a battle that did not happen like this.</returns>
    public static CSBattlePlayerRunData? Verify(
        CSLevelFinStageClientData told,
        ChapterRun run,
        Role role,
        Tables tables,
        bool mayBeOpen = false
    )
    {
        if (run.Party is { } party)
            return party.Verify(told, role.Id, run.Relives, mayBeOpen);
        var start = told.StartParam;
        if (
            start.MapID != run.MapId
            || start.LevelID != run.LevelId
            || start.RandomSeed != run.Seed
            || start.PlayerCount != 1
            || start.Fps is not (FewSteps or Steps)
        )
            return null;
        if (!run.IsStageWon && IsTooLong(told, tables.Get<LevelBaseConfig>(run.LevelId)))
        {
            Console.Error.WriteLine($"stage {run.LevelId} of role {role.Id} refused: its time was over long before");
            return null;
        }
        // as we sent heroes into the stage, whatever a client makes of it: by other rules it might have no monsters
        told.StartParam = BattleModes.Begin(
            Chapters.Stage(role, run, tables),
            (ChapterType)Story.Row(tables, run.Chapter, run.Difficulty)!.ChapterType,
            start.Fps
        );
        var result = Replay(told, tables, out var end);
        bool isTrue =
            result == CSBattleCheckResult.CS_BATTLE_CHECK_OK || mayBeOpen && result == CSBattleCheckResult.CS_BATTLE_CHECK_BATTLE_NOT_FIN;
        if (isTrue && end!.PlayerRunData[0].TotalReliveNum <= run.Relives)
            return end.PlayerRunData[0];
        Console.Error.WriteLine($"stage {run.LevelId} of role {role.Id} refused: {result}");
        return null;
    }

    /// <summary>Most fights against a boss would go on without end: the client stops them.</summary>
    static bool IsTooLong(CSLevelFinStageClientData told, LevelBaseConfig level) =>
        level.TimeLimit > 0 && BattleRecord.Commands(told.InputData)?.TotalRunFrameCount > (level.TimeLimit + Late) * told.StartParam.Fps;

    /// <summary>Replays a reported fight and returns the server's own result.</summary>
    public static CSBattleCheckResult Replay(CSLevelFinStageClientData told, Tables tables, out CSBattlePlayerRunCheckData? end) =>
        ReplayCheck.Run(told, (int)tables.Param(FuncIdDef.BattleVersion), out end);
}
