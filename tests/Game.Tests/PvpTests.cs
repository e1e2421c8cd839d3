using System.Net;
using System.Net.Sockets;
using net;

namespace Game.Tests;

[Collection("game")]
public class PvpTests : IDisposable
{
    public PvpTests() => GameRun.Enter("climber");

    public void Dispose() => GameRun.Leave();

    /// <summary>The result of the fight would hide it.</summary>
    [Fact]
    public void A_new_rung_is_announced_on_the_ladder_and_only_once()
    {
        PvpDataMgr.Instance.HandPvpAwarGetInfo(new() { DivisionID = 1, BestDivisionID = 1 });
        PvpDataMgr.Instance.HandPvpAwarGetInfo(new() { DivisionID = 3, BestDivisionID = 3 });
        Assert.False(UISys.Mgr.CheckWindowValid<PvpDivisionUpUI>(false));
        Ui.Open<PvpMainUI>();
        GameRun.Until<PvpDivisionUpUI>();
        Ui.Close<PvpDivisionUpUI>();
        PvpDataMgr.Instance.HandPvpAwarGetInfo(new() { DivisionID = 2, BestDivisionID = 3 });
        PvpDataMgr.Instance.HandPvpAwarGetInfo(new() { DivisionID = 3, BestDivisionID = 3 });
        PvpDataMgr.Instance.TellNewDivision();
        Assert.False(UISys.Mgr.CheckWindowValid<PvpDivisionUpUI>(false));
    }

    /// <summary>His clock may be a little ahead of the world's.</summary>
    [Fact]
    public void Whoever_asks_in_the_last_second_of_his_ban_reads_that_he_waits()
    {
        GameRun.Push(
            new CSPvpStartMatchRes
            {
                Result = new() { Ret = 5910 },
                PunishEndTime = (uint)TimeUtil.GetServerSeconds(),
            }
        );
        GameRun.Until<TipUI>();
        Assert.Contains(
            Ui.GetText(TextDefine.ID_LABEL_PVP_CHENGFA_TIME_TIP, 1),
            UISys.Mgr.GetWindow<TipUI>()!.Root.AllBelow<Text>().Select(text => text.Content)
        );
    }

    /// <summary>The world was away when the duel ended for him, and has forgotten it since.</summary>
    [Fact]
    public void Whoever_leaves_a_duel_without_a_connection_is_at_home_once_it_stands_again()
    {
        using var silent = new UdpClient(new IPEndPoint(IPAddress.Loopback, 0));
        GameRun.Push(
            new CSPvpNotifyEnterBattle
            {
                MapID = 104001,
                PlayerData = [new()],
                RelayRoomInfo = new()
                {
                    RoomID = 7,
                    RoomSeq = 3,
                    RelaySvrHost = "127.0.0.1",
                    RelaySvrPort = ((IPEndPoint)silent.Client.LocalEndPoint!).Port,
                },
            }
        );
        Assert.True(BattleSys.Instance.IsInBattle());
        GameRun.Fault("gone");
        GameRun.Until(() => !GameClient.Instance.IsEntered, "the loss");
        BattleSys.Instance.StopBattle(true);
        Dev.Step(60);
        Assert.True(BattleSys.Instance.IsInBattle());
        GameRun.Fault("well");
        GameRun.Until(() => !BattleSys.Instance.IsInBattle() && UISys.Mgr.CheckWindowValid<PvpMainUI>(true), "the ladder", 60);
    }
}
