using BattleReplay;

namespace LocalServer.Features;

/// <summary>Fights a reported stage again. What the player tells of its end counts only when the battle says the same.</summary>
static class BattleCheck
{
    // the core keeps parts of a battle in places that all battles of a process share
    static readonly Lock s_lock = new();

    /// <returns>The player's state at the end; null for a battle that did not happen like this.</returns>
    public static CSBattlePlayerRunData? Verify(CSLevelFinStageClientData told, Players.ChapterRun run, ulong role, int version)
    {
        if (told.StartParam is var start && (start.MapID != run.MapId || start.LevelID != run.LevelId || start.RandomSeed != run.Seed)) return null;
        lock (s_lock)
        {
            var result = ReplayCheck.Run(told, version, out var end);
            if (result == CSBattleCheckResult.CS_BATTLE_CHECK_OK) return end!.PlayerRunData.Take(end.PlayerCount).FirstOrDefault(player => player.RoleID == role);
            Console.Error.WriteLine($"stage {run.LevelId} of role {role} refused: {result}");
            return null;
        }
    }
}
