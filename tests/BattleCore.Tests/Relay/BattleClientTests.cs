using System.Net;
using System.Net.Sockets;
using BattleCore.Tests.Base;
using BattleCore.Tests.Frame;
using ProtoBase;
using Xunit;

namespace BattleCore.Tests.Relay;

/// <summary>The client against a real socket on this machine, with a clock that the test moves.</summary>
public sealed class BattleClientTests : IDisposable
{
    private readonly TestHost m_host = TestHost.Register();
    private readonly Socket m_server = new(AddressFamily.InterNetwork, SocketType.Dgram, ProtocolType.Udp);
    private readonly RelayFrameDataSet m_frames = new();
    private readonly BattleClient m_client = new();
    private EndPoint m_clientAddress = new IPEndPoint(IPAddress.Any, 0);

    public BattleClientTests()
    {
        m_server.Bind(new IPEndPoint(IPAddress.Loopback, 0));
        m_server.ReceiveTimeout = 5000;
        m_host.Time = 100;
        int port = ((IPEndPoint)m_server.LocalEndPoint!).Port;
        Assert.True(m_client.Connect(1 / 60.0, m_frames, "127.0.0.1", port, 7, 3, 1000, 2));
    }

    public void Dispose()
    {
        m_client.Close(false);
        m_server.Dispose();
    }

    [Theory]
    [InlineData(50, BattleClientStatus.StatusBattle)]
    [InlineData(51, BattleClientStatus.StatusWaitTraceReady)]
    public void ReadyWithinFiftyFramesGoesStraightIntoBattle(uint serverFrame, BattleClientStatus expected)
    {
        Assert.Equal("420100140000000700000003" + "00000000000003E8", Convert.ToHexString(Receive()));
        Join(serverFrame);
        Assert.Equal(expected, m_client.Status);
        Assert.Equal(1, m_client.PlayerId);
    }

    [Fact]
    public void CatchingUpEndsTwentyFramesBehind()
    {
        Receive();
        Join(200);
        for (uint frame = 1; frame <= 100; frame++)
        {
            m_frames.ProcessFrameData(new CSRelaySyncOneFrameData { FrameID = frame });
            m_frames.GetFrameData(frame);
            m_frames.EndFrame(frame);
        }
        Broadcast(120);
        Assert.Equal(BattleClientStatus.StatusWaitTraceReady, m_client.Status);
        Broadcast(119);
        Assert.Equal(BattleClientStatus.StatusBattle, m_client.Status);
    }

    [Fact]
    public void ABattleFarBehindRunsFiftyFramesACall()
    {
        Receive();
        Join(200);
        using Started battle = StartBattle();
        Queue(1, 120);
        Assert.Equal([50u, 100u, 120u, 120u], Enumerable.Range(0, 4).Select(_ => battle.Update()));
    }

    [Fact]
    public void ABacklogRunsDownToItsWindow()
    {
        Receive();
        Join(0);
        using Started battle = StartBattle();
        Queue(1, 12);
        m_host.Time += 1;
        Assert.Equal((4u, 8), (battle.Update(), m_frames.FrameCountInQueue));
        Assert.Equal(4u, battle.Update());
        m_host.Time += 0.04;
        Assert.Equal(5u, battle.Update());
    }

    [Fact]
    public void StrangersAndCutPacketsChangeNothing()
    {
        Receive();
        Join(0);
        byte[] packet = Pack(FrameOf(1, 9000));
        using (var stranger = new Socket(AddressFamily.InterNetwork, SocketType.Dgram, ProtocolType.Udp))
        {
            stranger.SendTo(packet, ClientOnLoopback());
        }
        m_server.SendTo(packet[..^1], m_clientAddress);
        byte[] claimsLess = [.. packet[..^2]];
        claimsLess[3] -= 2;
        m_server.SendTo(claimsLess, m_clientAddress);
        Pump();
        Assert.Equal(0u, m_frames.RecvedRunFrameId);

        m_server.SendTo(packet, m_clientAddress);
        Pump();
        Assert.Equal(1u, m_frames.RecvedRunFrameId);
        Assert.Equal(9000, m_frames.GetFrameData(1).PlayerFrameData[0].FrameCmdData[0].Data.Move!.MoveDegree);
    }

    [Fact]
    public void AnUploadCarriesTheLatestOfEachKind()
    {
        Receive();
        Join(0);
        BattleFrameCmd move = FProtoUtil.BuildFrameCmdData(FrameCmdType.FRAME_CMD_MOVE);
        move.Data.Move!.MoveDegree = 1;
        m_client.SendFrameCmdData(move);
        move.Data.Move.MoveDegree = 2;
        m_client.SendFrameCmdData(move);
        m_client.SendFrameCmdData(FProtoUtil.BuildFrameCmdData(FrameCmdType.FRAME_CMD_SKILL));
        Assert.Equal([0, 3], Upload());

        m_client.SendFrameCmdData(move);
        m_client.SendFrameCmdData(FProtoUtil.BuildFrameCmdData(FrameCmdType.FRAME_CMD_STOP_MOVE));
        Assert.Equal([4], Upload());

        FrameCmdType[] others = Enum.GetValues<FrameCmdType>().Where(t => t != FrameCmdType.FRAME_CMD_STOP_MOVE).ToArray();
        Assert.Equal(8, others.Count(type => m_client.SendFrameCmdData(FProtoUtil.BuildFrameCmdData(type))));
    }

    [Fact]
    public void SilenceLeadsToReadyAgainAndThenOffline()
    {
        Receive();
        Join(0);
        m_host.Time += 2.1;
        m_client.Update();
        Assert.True(m_client.IsOfflineAndAutoConnecting);
        m_client.Update();
        Assert.Equal(6, Receive()[1]);
        m_host.Time += 2.1;
        m_client.Update();
        Assert.True(m_client.IsOfflined);
        m_client.TryReReadyFromOffline();
        Assert.Equal(BattleClientStatus.StatusWaitBattle, m_client.Status);
    }

    private sealed record Started(Battle Battle, BattleRelayStep Step) : IDisposable
    {
        public uint Update()
        {
            Step.UpdateStep();
            return Step.CurrFrameId;
        }

        public void Dispose() => BattleCoreMgr.DestroyBattle(Battle);
    }

    private Started StartBattle()
    {
        var input = new BattleRelayInput();
        input.BindSource(m_client, m_frames);
        var step = new BattleRelayStep();
        step.BindSource(m_client, m_frames);
        Battle battle = BattleCoreMgr.CreateBattle(BattleCoreMgr.CreateContext(30, 1, 0))!;
        Assert.True(battle.StartLevel(CrowdLevel.Param(0, 0), input, step));
        return new Started(battle, step);
    }

    private void Queue(uint first, uint last)
    {
        for (uint frame = first; frame <= last; frame++)
            m_frames.ProcessFrameData(new CSRelaySyncOneFrameData { FrameID = frame });
    }

    private static CSRelayPkg FrameOf(uint frame, ushort degree)
    {
        CSRelayPkg pkg = FProtoUtil.CreateRelayPkg(RelayCmd.Frames);
        CSRelayBroadcastFrameData body = pkg.Body.RelayBroadcastFrameData!;
        SetRoom(body.RoomInfo);
        body.SvrFrameId = frame;
        body.FrameCount = 1;
        body.FrameList[0].FrameID = frame;
        body.FrameList[0].PlayerCount = 1;
        body.FrameList[0].PlayerFrameData[0].PlayerID = 1;
        body.FrameList[0].PlayerFrameData[0].FrameCmdCount = 1;
        BattleFrameCmd move = FProtoUtil.BuildFrameCmdData(FrameCmdType.FRAME_CMD_MOVE);
        move.Data.Move!.MoveDegree = degree;
        body.FrameList[0].PlayerFrameData[0].FrameCmdData[0] = move;
        return pkg;
    }

    private static void SetRoom(CSRelayRoomInfo room) => (room.RoomID, room.RoomSeq) = (7, 3);

    private static byte[] Pack(CSRelayPkg pkg)
    {
        var buffer = new PbWriteBuf(2048);
        Assert.Equal(0, (int)pkg.pack(buffer, 1, new PbStack()));
        return buffer.getBeginPtr()![..buffer.getUsedSize()];
    }

    private IPEndPoint ClientOnLoopback() => new(IPAddress.Loopback, ((IPEndPoint)m_clientAddress).Port);

    private void Join(uint serverFrame)
    {
        CSRelayPkg login = FProtoUtil.CreateRelayPkg(RelayCmd.Entered);
        SetRoom(login.Body.RelayLoginRoomRes!.RoomInfo);
        login.Body.RelayLoginRoomRes.AllPlayerInfo.PlayerCount = 1;
        login.Body.RelayLoginRoomRes.AllPlayerInfo.PlayerInfo[0].RoleID = 1000;
        login.Body.RelayLoginRoomRes.AllPlayerInfo.PlayerInfo[0].PlayId = 1;
        Answer(login);
        Assert.Equal(BattleClientStatus.StatusConnected, m_client.Status);

        Assert.True(m_client.SendReadyBattleData(0));
        Assert.Equal(17, Receive().Length);
        CSRelayPkg ready = FProtoUtil.CreateRelayPkg(RelayCmd.Begins);
        SetRoom(ready.Body.ReadyBattleRes!.RoomInfo);
        ready.Body.ReadyBattleRes.Status = 3;
        ready.Body.ReadyBattleRes.ServerFrameId = serverFrame;
        Answer(ready);
    }

    private void Broadcast(uint serverFrame)
    {
        CSRelayPkg pkg = FProtoUtil.CreateRelayPkg(RelayCmd.Frames);
        SetRoom(pkg.Body.RelayBroadcastFrameData!.RoomInfo);
        pkg.Body.RelayBroadcastFrameData.SvrFrameId = serverFrame;
        Answer(pkg);
    }

    private void Answer(CSRelayPkg pkg)
    {
        m_server.SendTo(Pack(pkg), m_clientAddress);
        Pump();
    }

    private void Pump()
    {
        for (int i = 0; i < 20; i++)
        {
            m_client.LateUpdate();
            Thread.Sleep(1);
        }
    }

    private byte[] Receive()
    {
        byte[] buffer = new byte[2048];
        return buffer[..m_server.ReceiveFrom(buffer, ref m_clientAddress)];
    }

    private int[] Upload()
    {
        m_host.Time += 0.1;
        m_client.Update();
        byte[] bytes = Receive();
        var pkg = new CSRelayPkg();
        Assert.Equal(0, (int)pkg.unpack(new PbReadBuf(bytes, bytes.Length), 1, new PbStack()));
        CSRelayOnePlayerFrameCmd sent = pkg.Body.RelaySyncFrameDataReq!.FrameData;
        return Enumerable.Range(0, sent.FrameCmdCount).Select(i => (int)sent.FrameCmdData[i].Type).ToArray();
    }
}
