using BattleCore;
using BattleReplay;
using LocalServer.Features;

namespace LocalServer.Relay;

/// <summary>How a fight of several players stands, or how it has ended.</summary>
/// <param name="IsDecided">Nothing that happens later changes it.</param>
sealed record Outcome(bool IsDecided, BattleRuntimeCheckSnap Snap, CSBattlePlayerRunCheckData End)
{
    public CSBattlePlayerRunData? Of(ulong role) => End.PlayerRunData.Take(End.PlayerCount).FirstOrDefault(player => player.RoleID == role);

    /// <summary>Whether a client has seen the same fight.</summary>
    public bool IsSame(CSBattlePlayerRunCheckData told) => IsDecided && ReplayCheck.Compare(Snap, told) == CSBattleCheckResult.CS_BATTLE_CHECK_OK;
}

/// <summary>Fights along with the players of a room, from the frames that they get: what they tell need not be believed.</summary>
sealed class Referee : IDisposable
{
    readonly RelayFrameDataSet m_source = new();
    readonly CSRelaySyncOneFrameData m_frame = new();
    readonly PbStack m_stack = new();
    readonly Watcher m_watcher = new();
    readonly BattleRunner m_fight;

    public Referee(CSBattleLevelStartParam start, IReadOnlyList<CSRelayRoomPlayerInfo> players)
    {
        var input = new BattleRelayInput();
        input.BindSource(new(), m_source);
        m_source.UpdateListPlayer(players.Count, players);
        lock (BattleCheck.Lock)
            m_fight = BattleRunner.Start(BattleHelper.CreateBattleParam(start), input, start.RandomSeed, start.Fps, start.MonsterHpWeakenRatio) ?? throw new InvalidOperationException($"level {start.LevelID} does not start");
    }

    public uint Frame => m_fight.Frame;

    public void Run(byte[] frames)
    {
        var read = new PbReadBuf(frames, frames.Length);
        lock (BattleCheck.Lock)
            while (read.getLeftSize() > 0 && m_frame.unpack(read, 1, m_stack) == 0)
            {
                m_source.ProcessFrameData(m_frame);
                m_fight.RunFrame();
            }
    }

    public Outcome Judge()
    {
        var end = new CSBattlePlayerRunCheckData();
        lock (BattleCheck.Lock)
        {
            var snap = m_fight.Battle.GetCurrSnap();
            BattleRecord.FillEnd(snap, end);
            return new(m_fight.IsFinished, snap, end);
        }
    }

    /// <summary>Where a good player would go now, in hundredths of a degree; below 0: he stands and strikes.</summary>
    public int Way(ulong role)
    {
        lock (BattleCheck.Lock)
            return m_fight.Battle.Context.actorMgr.FindPlayerEntityByRoleId(role) is { IsDied: false } hero ? m_watcher.Choose(m_fight.Battle.Context, hero) * 36000 / Watcher.Directions : -1;
    }

    public void Dispose()
    {
        lock (BattleCheck.Lock) m_fight.Dispose();
    }
}
