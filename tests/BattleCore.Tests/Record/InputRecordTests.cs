using ProtoBase;
using Xunit;

namespace BattleCore.Tests.Record;

public class InputRecordTests
{
    private readonly InputCmdDataSet m_record = new();

    [Fact]
    public void MovesStandInRunsOfFrames()
    {
        foreach (uint frame in new uint[] { 5, 6, 7, 9 })
            Add(frame, 2, Move(9000));
        m_record.TotalRunFrameCount = 9;
        Assert.Equal(
            "00000001"
                + "00000009"
                + "01"
                + "00000002"
                + "00000000"
                + "00000002"
                + "00000014"
                + "00000005"
                + "0003"
                + "232823282328"
                + "00000009"
                + "0001"
                + "2328",
            Convert.ToHexString(Write(out int moveFrames))
        );
        Assert.Equal(4, moveFrames);

        InputCmdDataSet read = Read(Write(out _));
        Assert.True(read.Compare(m_record));
        Assert.Equal(9u, read.TotalRunFrameCount);
        Assert.Null(read.AllPlayerSet[0].PopFrameData(4));
        Assert.Equal(5u, read.AllPlayerSet[0].PopFrameData(5)!.m_frameId);
    }

    [Fact]
    public void OtherCommandsStandOneByOneAndComeBackInTheirFrame()
    {
        foreach (uint frame in new uint[] { 5, 6, 7, 9 })
        {
            if (frame == 6)
                Add(frame, 2, Skill(1001), Move(9000));
            else
                Add(frame, 2, Move(9000));
        }
        m_record.TotalRunFrameCount = 9;
        byte[] bytes = Write(out _);
        Assert.Equal(54, bytes.Length);
        Assert.Contains("00000001" + "00000006" + "03" + "000003E9", Convert.ToHexString(bytes));
        Assert.True(Read(bytes).Compare(m_record));
    }

    [Fact]
    public void EveryKindOfCommandSurvivesTheRecord()
    {
        Add(3, 2, All().ToArray());
        Add(8, 2, Skill(7), Skill(8));
        Add(8, 3);
        InputCmdDataSet read = Read(Write(out _));
        Assert.True(read.Compare(m_record));
        Assert.Equal(2, read.AllPlayerSet.Count);

        Add(9, 3, Skill(1));
        Assert.False(read.Compare(m_record));
    }

    [Fact]
    public void ARecordCutShortIsRefused()
    {
        Add(1, 2, Move(100), Skill(5));
        Add(2, 2, Move(200));
        byte[] bytes = Write(out _);
        Assert.False(new InputCmdDataSet().FromSerilizeData(new PbReadBuf(bytes, bytes.Length - 1)));
    }

    [Theory]
    [InlineData(400, true)]
    [InlineData(401, false)]
    public void APlayerHasRoomForFourHundredCommands(int count, bool fits)
    {
        for (uint i = 1; i <= count; i++)
            Add(i, 2, Skill(1));
        Assert.Equal(fits, m_record.ToSerilizeData(new PbWriteBuf(100_000), out _));
    }

    [Fact]
    public void LinesOfGameMastersHaveRoomForTheirClosingZero()
    {
        var stack = new PbStack();
        var buffer = new PbWriteBuf(200);
        BattleFrameCmd line = FProtoUtil.BuildFrameCmdData(FrameCmdType.FRAME_CMD_GM);
        Assert.Equal(0, (int)line.pack(buffer, 1, stack));
        Assert.Equal("010000000100", Convert.ToHexString(buffer.getBeginPtr()!, 0, buffer.getUsedSize()));

        line.Data.Gm!.GmString = new string('a', 127);
        Assert.Equal(0, (int)line.pack(buffer, 1, stack));
        line.Data.Gm.GmString += "a";
        Assert.Equal(PbError.ErrorType.PB_ERR_STR_LEN_TOO_BIG, line.pack(new PbWriteBuf(500), 1, stack));
    }

    [Fact]
    public void OneFrameGoesToTheCopyThatIsStepped()
    {
        Add(4, 2, Move(300), Skill(9));
        Add(4, 3);
        var buffer = new PbWriteBuf(500);
        m_record.GetCurrStepSerilizeData(4, buffer);
        var step = new BattleStepFrameInputData();
        Assert.Equal(0, (int)step.unpack(new PbReadBuf(buffer.getBeginPtr(), buffer.getUsedSize()), 1, new PbStack()));
        Assert.Equal((4u, 2), (step.FrameID, step.PlayerCount));
        Assert.Equal((2, 0), (step.PlayerData[0].CmdCount, step.PlayerData[1].CmdCount));
        Assert.Equal(300, step.PlayerData[0].CmdData[0].Data.Move!.MoveDegree);
        Assert.Equal(9u, step.PlayerData[0].CmdData[1].Data.Skill!.SkillID);
    }

    private static IEnumerable<BattleFrameCmd> All()
    {
        foreach (FrameCmdType type in Enum.GetValues<FrameCmdType>())
        {
            if (type != FrameCmdType.FRAME_CMD_STOP_MOVE)
                yield return FProtoUtil.BuildFrameCmdData(type);
        }
    }

    private static BattleFrameCmd Move(ushort degree)
    {
        BattleFrameCmd cmd = FProtoUtil.BuildFrameCmdData(FrameCmdType.FRAME_CMD_MOVE);
        cmd.Data.Move!.MoveDegree = degree;
        return cmd;
    }

    private static BattleFrameCmd Skill(uint id)
    {
        BattleFrameCmd cmd = FProtoUtil.BuildFrameCmdData(FrameCmdType.FRAME_CMD_SKILL);
        cmd.Data.Skill!.SkillID = id;
        return cmd;
    }

    private void Add(uint frame, uint actor, params BattleFrameCmd[] cmds)
    {
        m_record.BeginFrameInput(frame, actor);
        foreach (BattleFrameCmd cmd in cmds)
            m_record.AddCmd(BattleCmdRunFactory.CreateRunData(cmd)!);
        m_record.EndFrameInput();
    }

    private byte[] Write(out int moveFrames)
    {
        var buffer = new PbWriteBuf(100_000);
        Assert.True(m_record.ToSerilizeData(buffer, out moveFrames));
        return buffer.getBeginPtr()![..buffer.getUsedSize()];
    }

    private static InputCmdDataSet Read(byte[] bytes)
    {
        var record = new InputCmdDataSet();
        Assert.True(record.FromSerilizeData(new PbReadBuf(bytes, bytes.Length)));
        return record;
    }
}
