using System.Net;
using System.Net.Sockets;
using net;

namespace Game.Tests;

/// <summary>A fight of several players whose server does not answer.</summary>
[Collection("game")]
public class SharedFightTests
{
    /// <summary>Its clock flies like that of all tests.</summary>
    sealed class Host(string content) : BattleCore.BattleFileDriver(content)
    {
        public override double GetEngineRealTime() => Time.Real;
    }

    [Fact]
    public void A_silent_fight_is_given_up_and_a_late_answer_changes_nothing()
    {
        GameRun.Enter("lonely");
        new Host(Files.Content).Register();
        using var silent = new UdpClient(new IPEndPoint(IPAddress.Loopback, 0));
        GameRun.Push(
            new CSLevelNotifyEnterStage
            {
                Chapter = new() { ChapterID = 1, Difficult = 1 },
                MapID = 1101,
                PlayerCnt = 1,
                IsHaveRelayRoomInfo = 1,
                RelayRoomInfo = new()
                {
                    RoomID = 7,
                    RoomSeq = 3,
                    RelaySvrHost = "127.0.0.1",
                    RelaySvrPort = ((IPEndPoint)silent.Client.LocalEndPoint!).Port,
                },
            }
        );
        double asked = Time.Real;
        GameRun.UntilLater(() => UISys.Mgr.CheckWindowValid<ButtonTipTitleConfirmUI>(true), "the end of patience", 12);
        Assert.InRange(Time.Real - asked, 7.9, 8.5);
        IPEndPoint? client = null;
        Assert.Equal(20, silent.Receive(ref client).Length);
        GameRun.Click("m_btnSelf");
        GameRun.Until(() => !BattleSys.Instance.IsInBattle() && UISys.Mgr.CheckWindowValid<GameMainUI>(true), "home");
        silent.Send(
            Convert.FromHexString("4202001C" + "00000000" + "0000000700000003" + "01" + "00000000000003E8" + "0100" + "00"),
            client
        );
        Dev.Step(30);
        Assert.Null(BattleCoreUtil.CurrBattle);
        new BattleCoreDriver(Files.Content).Register();
        GameRun.Leave();
    }
}
