using BattleCore;
using BattleReplay;

namespace LocalServer.Tests;

/// <summary>Fights the stage that a server has sent, and reports it like the game.</summary>
static class StageFight
{
    const int Fps = 30;
    const uint LastFrame = 18000;

    /// <param name="form">What the hero becomes in its second second.</param>
    /// <param name="cheat">What a forger does to the hero before the fight.</param>
    /// <param name="seconds">He leaves then; 0: he wins.</param>
    public static CSLevelFinStageClientData Win(CSLevelNotifyEnterStage stage, int version = 1, Action<PlayerCreateParam>? cheat = null, uint form = 0, int seconds = 0)
    {
        var start = new StartLevelParam { m_mapID = (uint)stage.MapID, m_levelID = (uint)stage.LevelID, m_progress = stage.Stage, LevelType = LevelLogicType.NormalLevelType, m_needRecordInputSet = true, m_isAutoFinish = stage.IsCurrStageAutoFin == 1 };
        BattleModes.FromCs(new() { HasHellMonsterExtAddData = stage.HasHellMonsterExtAddData, HellMonsterExtAddData = stage.HellMonsterExtAddData, HasLeagueData = stage.HasLeagueData, LeagueData = stage.LeagueData }, start);
        var hero = BattleHelper.GetPlayerCreateParamFromCSPlayerData(stage.PlayerData[0].PlayerData);
        cheat?.Invoke(hero);
        start.AddPlayerCreateParam(hero);
        using var battle = BattleRunner.Start(start, stage.RandSeed, Fps)!;
        var player = new BattleRun.Player(battle);
        while (!battle.IsFinished && battle.Frame < (seconds > 0 ? seconds * Fps : LastFrame))
        {
            player.Play();
            if (form != 0 && battle.Frame == 2 * Fps) battle.Input!.SendBianShenCmd(battle.Battle.Context.actorMgr.GetPlayerEntityList()[0], form);
            battle.RunFrame();
        }
        Assert.True(battle.IsFinished || seconds > 0, $"level {stage.LevelID} was not won");
        var data = new CSLevelFinStageClientData { BattleVersion = version };
        Assert.True(BattleRecord.Fill(battle.Battle, start, data));
        return data;
    }
}
