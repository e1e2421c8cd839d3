/*
 * Runs whole battles frame by frame and checks that the same seed and commands repeat them, that a
 * record replays to the same end, and that pacing and commands keep their rules. Commands go to
 * the runner's Input before RunFrame and are stored in the InputSet under the frame that runs
 * next. Play feeds the script and steps a battle, and Fight uses it to collect a hash after each
 * frame.
 */
using BattleCore.Tests.Base;
using ProtoBase;
using Xunit;
using ZylFixLib;

namespace BattleCore.Tests.Frame;

public class BattleFrameTests
{
    /// <summary>
    /// A line names a frame or a range with both ends included, then a command. The moves cover 51
    /// + 30 + 3 = 84 frames, the count that the replay test expects.
    /// </summary>
    private const string Script = """
        10-60 move 45
        61-90 move 200.5
        100 skill 1
        150-152 move 0
        """;

    private readonly TestHost m_host = CrowdTables.Register();

    [Fact]
    public void TheSameSeedAndCommandsGiveTheSameBattle()
    {
        using BattleRunner other = Start(99);
        // This battle stays open halfway through, to show that it does not disturb the ones that
        // follow.
        other.RunTo(50);
        List<ulong> first = Fight(5, out uint end);
        Assert.Equal(first, Fight(5, out uint secondEnd));
        Assert.Equal(end, secondEnd);
        Assert.NotEqual(first, Fight(6, out _));
        // From 100 on, the skill command has been reached; 5000 is where Fight gives up.
        Assert.InRange(end, 100u, 5000u);
    }

    [Fact]
    public void ARecordReplaysToTheSameEnd()
    {
        using BattleRunner live = Start(5);
        Play(live, 100_000);
        Assert.True(live.IsFinished);
        BattleRuntimeCheckSnap result = live.Battle.GetCurrSnap();
        (BigNumber hp, int monsters) = (result.m_playerData[0].m_HP, result.m_monsterCount);
        Assert.Equal((0, 2), (monsters, result.m_playerCount));

        var buffer = new PbWriteBuf(1 << 20);
        Assert.True(live.Battle.InputSet.ToSerilizeData(buffer, out int moves));
        Assert.Equal(84, moves);
        var record = new InputCmdDataSet();
        // The record is rebuilt from the used bytes of the buffer, so the replay rests on what was
        // written and not on the live battle's objects.
        Assert.True(record.FromSerilizeData(new PbReadBuf(buffer.getBeginPtr(), buffer.getUsedSize())));
        uint frames = record.TotalRunFrameCount;
        Assert.Equal(live.Frame, frames);

        using BattleRunner replay = BattleRunner.StartReplay(Param(), record, 5)!;
        replay.RunTo(frames);
        Assert.Equal(live.Hash, replay.Hash);
        Assert.Equal(hp, replay.Battle.GetCurrSnap().m_playerData[0].m_HP);
        Assert.True(replay.Battle.InputSet.Compare(live.Battle.InputSet));
        Assert.Equal(BattleDebugerCheckResult.CheckOK, BattleDebugerCheck.CheckBattleSync(live.Battle, replay.Battle));
    }

    [Theory]
    [InlineData(0)]
    [InlineData(14 * 24 * 3600)]
    public void ALocalBattleKeepsItsPace(double uptime)
    {
        using BattleRunner battle = Start(1);
        var step = new BattleStep();
        step.Init(battle.Battle);
        m_host.Time = uptime;
        // Moves the clock on and returns how many frames a single UpdateStep ran.
        uint Call(double later)
        {
            m_host.Time += later;
            uint last = step.CurrFrameId;
            step.UpdateStep();
            return step.CurrFrameId - last;
        }

        // 600 calls of 1/60 second make 10 seconds, which is 300 frames at 30 a second, give or
        // take one at the edges.
        Assert.InRange(Enumerable.Range(0, 600).Sum(_ => Call(1 / 60.0)), 299, 301);

        // a long stall is dropped, a short one is made up for, one frame a call
        while (Call(0.001) == 0) { }
        // Half a second is worth 15 frames, but one runs and the rest are not owed.
        Assert.Equal([1u, 0u, 0u], [Call(0.5), Call(0.01), Call(0.01)]);
        // Starts again just after a frame. At 0.08 seconds two frames of 0.033 are due: one runs
        // at once and one at 0.081. None is due at 0.082, and the third comes by 0.102.
        while (Call(0.001) == 0) { }
        Assert.Equal([1u, 1u, 0u, 1u], [Call(0.08), Call(0.001), Call(0.001), Call(0.02)]);
    }

    [Fact]
    public void TimeIsAMultipleOfTheStepAndNeverASum()
    {
        using BattleRunner battle = Start(1);
        battle.RunTo(30);
        // The step is 1/30 rounded up to 143165577 raw, and 30 of them come to 14 above one
        // second, 4294967296.
        Assert.Equal(4294967310, battle.Battle.Context.time.RawValue);
    }

    [Fact]
    public void OfTwoMovesInAFrameTheLastRuns()
    {
        using BattleRunner battle = Start(1);
        ActorEntity hero = battle.Battle.Context.actorMgr.GetPlayerEntityList()[0];
        for (ushort degree = 0; degree <= 9000; degree += 9000)
        {
            BattleFrameCmd move = FProtoUtil.BuildFrameCmdData(FrameCmdType.FRAME_CMD_MOVE);
            move.Data.Move!.MoveDegree = degree;
            battle.Input!.AddInputCmd(move, hero);
        }
        battle.Input!.SendGmCmd("  nothing  here ", null);
        battle.RunFrame();
        // The text command names no actor and is found in the first player's set, beside the move
        // and not in its place.
        InputCmdFrameData frame = battle.Battle.InputSet.AllPlayerSet[0].PopFrameData(1)!;
        Assert.Equal(9000, frame.m_moveCmd!.Data.Move!.MoveDegree);
        Assert.Single(frame.m_listOtherCmd);
        battle.RunFrame();
        Assert.Null(battle.Battle.InputSet.AllPlayerSet[0].PopFrameData(2));
    }

    [Fact]
    public void AFrameThatFailsDoesNotGiveItsCommandsAgain()
    {
        using BattleRunner battle = Start(1);
        // The timer throws inside frame 1, and the command given for that frame must not turn up
        // in frame 2.
        battle.Battle.Context.timerMgr.CreateOnceFrameTimer("", () => throw new InvalidOperationException());
        battle.Input!.SendGmCmd("nothing", null);
        Assert.Throws<InvalidOperationException>(battle.RunFrame);
        battle.RunFrame();
        Assert.Null(battle.Battle.InputSet.AllPlayerSet[0].PopFrameData(2));
    }

    [Theory]
    [InlineData(LevelLogicType.BaseType)]
    [InlineData((LevelLogicType)14)]
    [InlineData(LevelLogicType.PVPLevelType)]
    public void LevelsWithoutRulesDoNotStart(LevelLogicType type) =>
        Assert.Null(BattleRunner.Start(new StartLevelParam { LevelType = type }, 1));

    private static StartLevelParam Param() => CrowdLevel.Param(CrowdTables.Monster, 25, CrowdTables.Hero(1), CrowdTables.Hero(2));

    private static BattleRunner Start(int seed) => BattleRunner.Start(Param(), seed)!;

    private static void Play(BattleRunner runner, uint lastFrame, Action? afterFrame = null)
    {
        BattleScript script = BattleScript.Parse(Script);
        while (runner.Frame < lastFrame && !runner.IsFinished)
        {
            // Frame is the last one that ran, so the script is asked for the one after it.
            script.Feed(runner.Input!, runner.Frame + 1);
            runner.RunFrame();
            afterFrame?.Invoke();
        }
    }

    private static List<ulong> Fight(int seed, out uint end)
    {
        using BattleRunner runner = Start(seed);
        var hashes = new List<ulong>();
        Play(runner, 5000, () => hashes.Add(runner.Hash));
        end = runner.Frame;
        return hashes;
    }
}
