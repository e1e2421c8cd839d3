using net;
using static net.CSBattleCheckResult;

namespace Game.Tests;

/// <summary>Fights kept as files.</summary>
[Collection("game")]
public class RecordTests
{
    static BattleSys Sys => BattleSys.Instance;

    [Fact]
    public void A_fight_is_played_again_to_the_same_end_and_the_server_hears_nothing()
    {
        GameRun.Enter("watcher");
        int before = Dev.Faults.Count;
        LevelNetMsgMgr.Instance.StartChapterReq(1, ResDef.LevelDifficultType.DifficultNormal);
        GameRun.Fight(() => Sys.IsInBattle() && Sys.GetLevelMgr().IsLoadedStatus && BattleCoreSys.Instance.GetBattleTime() > 4, "a fight");
        string file = Sys.SaveRecord()!;
        Assert.Equal(1 << 20, Files.Read($"{RecordFile.Folder}/{file}")!.Length);

        Assert.Equal(CS_BATTLE_CHECK_OK, Sys.StartVisitLevel(file));
        GameRun.Until(() => Sys.Replay is { Frame: > 10 }, "the replay");
        Assert.Null(Sys.SaveRecord());
        Sys.Replay!.Hold(true);
        uint held = Sys.Replay.Frame;
        Dev.Step(30);
        Assert.Equal(held, Sys.Replay.Frame);
        Sys.Replay.Lead(3);
        Dev.Step(30);
        Assert.Equal((held + 3, true), (Sys.Replay.Frame, Sys.Replay.IsHeld));
        Sys.Replay.Hold(false);
        GameRun.Until(() => Sys.Replay.Result != null, "its end");
        // all values are the same; the fight was still going on
        Assert.Equal((CS_BATTLE_CHECK_BATTLE_NOT_FIN, Sys.Replay.Frames), (Sys.Replay.Result, Sys.Replay.Frame));
        Sys.LeaveBattle(true, null);
        GameRun.Until(() => !Sys.IsInBattle(), "the hub");
        Assert.Equal((1, null), (Time.Scale, Sys.Replay));
        Assert.Empty(Dev.Faults.Skip(before));
        GameRun.Leave();
    }

    [Fact]
    public void A_battle_and_its_twin_stay_the_same_until_something_meddles_with_one_of_them()
    {
        GameRun.Enter("twin");
        BattleCoreSys.Instance.StepDebug = true;
        LevelNetMsgMgr.Instance.StartChapterReq(1, ResDef.LevelDifficultType.DifficultNormal);
        GameRun.Until(() => Sys.IsInBattle() && Sys.GetLevelMgr().IsLoadedStatus, "the stage");
        BattleCoreSys.Instance.StepDebug = false;
        GameRun.Fight(() => BattleCoreSys.Instance.GetBattleTime() > 5, "a fight");
        var twin = BattleCoreSys.Instance.StepDebugger!;
        Assert.Equal(BattleCore.BattleDebugerCheckResult.CheckOK, twin.Difference);
        Sys.GetMainPlayerEntity()!.ActorData.HP -= 1;
        GameRun.Until(() => twin.Difference != 0, "the difference");
        Assert.Equal(BattleCore.BattleDebugerCheckResult.ActorHP, twin.Difference);
        Sys.LeaveBattle(true, null);
        GameRun.Until(() => !Sys.IsInBattle(), "the hub");
        GameRun.Leave();
    }

    [Fact]
    public void Only_the_last_fights_are_kept()
    {
        // other tests have saved theirs, perhaps in this very second
        foreach (string name in Files.List(RecordFile.Folder))
            Files.Delete($"{RecordFile.Folder}/{name}");
        string Old(int minute) => $"101_7_20-01-01_00_{minute:00}_00.bin";
        for (int minute = 0; minute < 30; minute++)
            Files.Write($"{RecordFile.Folder}/{Old(minute)}", [1]);
        string now = RecordFile.Save(new() { StartParam = { PlayerCount = 1, PlayerData = { [0] = new() } } }, new(), 0)!;
        var kept = Files.List(RecordFile.Folder).Where(name => name.EndsWith(".bin")).ToList();
        Assert.Equal((20, now), (kept.Count, RecordFile.Last()));
        Assert.DoesNotContain(Old(0), kept);
        foreach (string name in kept)
            Files.Delete($"{RecordFile.Folder}/{name}");
        Assert.Null(RecordFile.Last());
    }

    [Fact]
    public void What_is_no_record_of_these_fights_starts_nothing()
    {
        var player = new CSBattleLevelPlayData();
        CSLevelFinStageClientData Data(int version, int fps, byte[] input) =>
            new()
            {
                BattleVersion = version,
                StartParam =
                {
                    Fps = fps,
                    PlayerCount = 1,
                    PlayerData = { [0] = player },
                },
                InputData = { Data = input, DataSize = input.Length },
            };
        int now = BattleCore.BattleCoreMgr.GetBattleVersion();
        (CSLevelFinStageClientData Data, CSBattleCheckResult Answer)[] cases =
        [
            (Data(now + 1, 30, []), CS_BATTLE_CHECK_BATTLE_VERSION_FAIL),
            (Data(now, 30, [1, 2]), CS_BATTLE_CHECK_INPUT_INVALID),
            (Data(now, 0, new byte[64]), CS_BATTLE_CHECK_INPUT_INVALID),
        ];
        foreach (var (data, answer) in cases)
            Assert.Equal(answer, Sys.StartVisitLevel(RecordFile.Save(data, new(), 0)!));
        Files.Write($"{RecordFile.Folder}/torn.bin", [0, 1, 2]);
        foreach (string name in (string[])["torn.bin", "nothing.bin", "../BattleLog/torn.bin", ""])
            Assert.Equal(CS_BATTLE_CHECK_INPUT_INVALID, Sys.StartVisitLevel(name));
        Assert.False(Sys.IsInBattle());
    }
}
