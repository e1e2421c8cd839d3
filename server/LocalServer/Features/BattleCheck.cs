using BattleReplay;
using LocalServer.Players;

namespace LocalServer.Features;

/// <summary>Fights a reported stage again. What the player tells of its end counts only when the battle says the same.</summary>
static class BattleCheck
{
    /// <summary>Held during a battle: the core keeps parts of it in places that all battles of a process share.</summary>
    public static Lock Lock { get; } = new();

    /// <param name="mayBeOpen">The player has left before the end.</param>
    /// <returns>The player's state at the end; null for a battle that did not happen like this.</returns>
    public static CSBattlePlayerRunData? Verify(CSLevelFinStageClientData told, ChapterRun run, Role role, Tables tables, bool mayBeOpen = false)
    {
        if (run.Party is { } party) return party.Verify(told, role.Id, run.Relives, mayBeOpen);
        var start = told.StartParam;
        if (start.MapID != run.MapId || start.LevelID != run.LevelId || start.RandomSeed != run.Seed || start.PlayerCount != 1) return null;
        // it is fought by the rules of its chapter: by others it might have no monsters
        (start.BattleType, start.Progress) = ((int)BattleHelper.LogicOf((ChapterType)Story.Row(tables, run.Chapter, run.Difficulty)!.ChapterType), run.Stage);
        // the hero is the one that we sent into the stage, whatever the client makes of him
        (start.PlayerData[0], start.MonsterHpWeakenRatio, start.IsAutoFin) = (RoleBlocks.Fighter(role, run, tables).PlayerData, run.Weakened, (byte)(run.IsAntechamber ? 1 : 0));
        (start.HasHellMonsterExtAddData, start.HellMonsterExtAddData) = Hell.Monsters(run, tables);
        (start.HasLeagueData, start.LeagueData) = ((byte)(run.Boss != 0 ? 1 : 0), new() { MonsterID = run.Boss });
        (start.HasWorldBossData, start.WorldBossData) = ((byte)(run.WorldBoss != null ? 1 : 0), run.WorldBoss ?? new());
        (start.HasCustomBossData, start.CustomBossData) = ((byte)(run.Champion != null ? 1 : 0), run.Champion ?? new());
        var result = Replay(told, tables, out var end);
        bool isTrue = result == CSBattleCheckResult.CS_BATTLE_CHECK_OK || mayBeOpen && result == CSBattleCheckResult.CS_BATTLE_CHECK_BATTLE_NOT_FIN;
        if (isTrue && end!.PlayerRunData[0] is var hero && hero.TotalReliveNum <= run.Relives) return hero;
        Console.Error.WriteLine($"stage {run.LevelId} of role {role.Id} refused: {result}");
        return null;
    }

    /// <summary>How a fight ends here that was told so far, whoever fought it.</summary>
    public static CSBattleCheckResult Replay(CSLevelFinStageClientData told, Tables tables, out CSBattlePlayerRunCheckData? end)
    {
        lock (Lock) return ReplayCheck.Run(told, (int)tables.Param(FuncIdDef.BattleVersion), out end);
    }
}
