using BattleCore;
using BattleReplay;
using LocalServer.Features;

namespace LocalServer.Relay;

/// <summary>How a fight of several players has gone, by what the server has heard of them.</summary>
/// <param name="IsDecided">Nothing that happens later changes it.</param>
sealed record Outcome(bool IsDecided, BattleRuntimeCheckSnap Snap, CSBattlePlayerRunCheckData End)
{
    public CSBattlePlayerRunData? Of(ulong role) => End.PlayerRunData.Take(End.PlayerCount).FirstOrDefault(player => player.RoleID == role);

    /// <summary>Whether a client has seen the same fight.</summary>
    public bool IsSame(CSBattlePlayerRunCheckData told) => IsDecided && ReplayCheck.Compare(Snap, told) == CSBattleCheckResult.CS_BATTLE_CHECK_OK;

    public static Outcome Of(CSBattleLevelStartParam start, byte[] frames, CSRelayRoomPlayerInfo[] players)
    {
        lock (BattleCheck.Lock)
        {
            var (source, input) = (new RelayFrameDataSet(), new BattleRelayInput());
            source.UpdateListPlayer(players.Length, players);
            input.BindSource(new(), source);
            using var fight = BattleRunner.Start(BattleHelper.CreateBattleParam(start), input, start.RandomSeed, start.Fps, start.MonsterHpWeakenRatio) ?? throw new InvalidOperationException($"level {start.LevelID} does not start");
            var (read, frame, stack) = (new PbReadBuf(frames, frames.Length), new CSRelaySyncOneFrameData(), new PbStack());
            while (!fight.IsFinished && read.getLeftSize() > 0 && frame.unpack(read, 1, stack) == 0)
            {
                source.ProcessFrameData(frame);
                fight.RunFrame();
            }
            var (snap, end) = (fight.Battle.GetCurrSnap(), new CSBattlePlayerRunCheckData());
            BattleRecord.FillEnd(snap, end);
            return new(fight.IsFinished, snap, end);
        }
    }
}
