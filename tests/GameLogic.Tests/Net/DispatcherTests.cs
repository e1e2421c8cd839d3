using GameBase;
using GameLogic;
using Xunit;

[Collection("log")]
public class DispatcherTests
{
    const int Reply = 2002;

    readonly MsgDispatcher m_dispatcher = new();
    readonly List<string> m_heard = [];

    public DispatcherTests() => Senders.Ready();

    CSMsgDelegate Say(string who) => (result, _) => m_heard.Add($"{who} {result}");

    void Arrive(uint echo, int cmd = Reply)
    {
        var packet = ProtoUtil.BuildCSMsg(cmd);
        packet.Head.Echo = echo;
        m_dispatcher.NotifyMsg(packet);
    }

    [Fact]
    public void A_reply_reaches_listeners_before_the_one_who_asked_and_him_once()
    {
        m_dispatcher.RegSeqHandle(7, Reply, Say("asker"));
        m_dispatcher.RegCmdHandle(Reply, Say("listener"));
        Arrive(7, Reply + 2);
        Arrive(7 + 256);
        Assert.Equal(["listener NoError"], m_heard);
        Arrive(7);
        Arrive(7);
        Assert.Equal(["listener NoError", "listener NoError", "asker NoError", "listener NoError"], m_heard);
    }

    [Fact]
    public void An_asker_hears_of_silence_soon_after_its_time_and_no_late_reply()
    {
        m_dispatcher.SetTimeout(5);
        m_dispatcher.RegSeqHandle(9, Reply, Say("asker"));
        Clock.Pass(4.9f);
        for (int i = 0; i < 26; i++)
            m_dispatcher.Update();
        Assert.Empty(m_heard);
        Clock.Pass(0.2f);
        for (int i = 0; i < 26; i++)
            m_dispatcher.Update();
        Arrive(9);
        Assert.Equal(["asker MsgTimeOut"], m_heard);
    }

    [Fact]
    public void The_oldest_open_request_gives_way()
    {
        for (uint echo = 1; echo <= 257; echo++)
            m_dispatcher.RegSeqHandle(echo, Reply, Say($"{echo}"));
        Assert.Equal(["1 MsgTimeOut"], m_heard);
        Arrive(1);
        Arrive(257);
        Assert.Equal(["1 MsgTimeOut", "257 NoError"], m_heard);
    }

    [Fact]
    public void Handlers_may_raise_leave_and_ask_again_in_their_call()
    {
        var twice = Say("twice");
        CSMsgDelegate? leaving = null;
        leaving = (_, _) =>
        {
            m_dispatcher.RmvCmdHandle(Reply, leaving!);
            throw new InvalidOperationException("on purpose");
        };
        m_dispatcher.RegCmdHandle(Reply, leaving);
        m_dispatcher.RegCmdHandle(Reply, twice);
        m_dispatcher.RegCmdHandle(Reply, twice);
        m_dispatcher.RegSeqHandle(3, Reply, (_, _) => m_dispatcher.RegSeqHandle(3 + 256, Reply, Say("again")));
        Arrive(3);
        Arrive(3 + 256);
        Assert.Equal(["twice NoError", "twice NoError", "again NoError"], m_heard);
    }
}
