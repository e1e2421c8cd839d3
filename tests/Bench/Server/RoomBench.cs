using System.Diagnostics;
using BattleCore;
using LocalServer.Relay;
using net;

namespace Bench;

/// <summary>Many fights of several players at once: do their frames still come evenly?</summary>
static class RoomBench
{
    const int Fights = 100,
        Players = 4,
        Seconds = 3;

    sealed class Player
    {
        readonly BattleFrameCmd m_move = FProtoUtil.BuildFrameCmdData(FrameCmdType.FRAME_CMD_MOVE);
        readonly RelayFrameDataSet m_frames = new();
        readonly BattleClient m_client = new();
        uint m_frame;
        long m_last;

        public Player(Room room, ulong role)
        {
            var door = room.For(role);
            m_client.Connect(1 / 60.0, m_frames, door.RelaySvrHost, door.RelaySvrPort, door.RoomID, door.RoomSeq, role, 2);
        }

        public List<double> Gaps { get; } = [];

        public void Update()
        {
            m_client.Update();
            if (m_client.Status == BattleClientStatus.StatusConnected)
                m_client.SendReadyBattleData(0);
            m_client.SendFrameCmdData(m_move);
            while (m_frames.CanRunNextFrame(m_frame + 1))
            {
                m_frames.GetFrameData(++m_frame);
                m_frames.EndFrame(m_frame);
                long now = Stopwatch.GetTimestamp();
                if (m_last != 0)
                    Gaps.Add(Stopwatch.GetElapsedTime(m_last, now).TotalMilliseconds);
                m_last = now;
            }
        }

        public void Close() => m_client.Close(false);
    }

    public static void Run(Action<string> print)
    {
        new BattleFileDriver(Path.GetFullPath(Path.Combine(AppContext.BaseDirectory, "../../../content"))).Register();
        long held = GC.GetTotalMemory(true);
        using var rooms = new Rooms(0, new("bench"));
        var players = new List<Player>();
        for (int i = 0; i < Fights; i++)
        {
            var start = new CSBattleLevelStartParam { PlayerCount = Players };
            for (int k = 0; k < Players; k++)
                start.PlayerData[k].BaseData.RoleID = (ulong)(k + 1);
            var room = rooms.Open(start);
            for (int k = 0; k < Players; k++)
                players.Add(new(room, (ulong)(k + 1)));
        }
        var worked = Process.GetCurrentProcess().TotalProcessorTime;
        var began = Stopwatch.StartNew();
        while (began.Elapsed.TotalSeconds < Seconds)
        {
            foreach (var player in players)
                player.Update();
            Thread.Sleep(1);
        }
        worked = Process.GetCurrentProcess().TotalProcessorTime - worked;
        held = GC.GetTotalMemory(true) - held;
        double[] gaps = [.. players.SelectMany(player => player.Gaps).Order()];
        var report = new Report();
        report.Part($"{Fights} fights of {Players} at once");
        report.Row("frames a second, slowest player", players.Min(player => player.Gaps.Count) / (double)Seconds, "", isMuch: true);
        report.Row("from frame to frame, middle", gaps[gaps.Length / 2], "ms");
        report.Row("from frame to frame, slowest of 100", gaps[gaps.Length * 99 / 100], "ms");
        report.Row("processors busy, with rooms and players", worked.TotalSeconds / began.Elapsed.TotalSeconds, "");
        report.Row("memory of a fight, with its players", held / 1024.0 / Fights, "KB");
        report.Print(print);
        players.ForEach(player => player.Close());
    }
}
