using Xunit;

namespace BattleCore.Tests.Relay;

public class RelayFrameDataSetTests
{
    private readonly RelayFrameDataSet m_frames = new();

    [Fact]
    public void FramesRunInOrderWhateverTheOrderOfTheirArrival()
    {
        Receive(1, 4, 3, 3, 2, 2);
        Assert.Equal((2u, 2), (m_frames.RecvedRunFrameId, m_frames.FrameCountInQueue));
        Run(1);
        Assert.Equal(3u, m_frames.RecvedRunFrameId);
        Assert.False(m_frames.CanRunNextFrame(4));
        Run(2);
        Assert.Equal(4u, m_frames.RecvedRunFrameId);
        Run(3);
        Run(4);
        Assert.Equal(0, m_frames.FrameCountInQueue);
    }

    [Fact]
    public void FramesOfNoBattleAreNotKept()
    {
        Receive(1_000_000);
        for (uint frame = 1; frame < 10; frame++)
        {
            Receive(frame);
            Run(frame);
        }
        Assert.Equal(9u, m_frames.RecvedRunFrameId);
    }

    private void Receive(params uint[] frames)
    {
        foreach (uint frame in frames)
            m_frames.ProcessFrameData(new CSRelaySyncOneFrameData { FrameID = frame });
    }

    private void Run(uint frame)
    {
        Assert.True(m_frames.CanRunNextFrame(frame));
        Assert.Equal(frame, m_frames.GetFrameData(frame).FrameID);
        m_frames.EndFrame(frame);
    }
}
