using BattleCore;
using BattleReplay;
using LocalServer.Features;
using ZylFixLib;

namespace LocalServer.Relay;

/// <summary>How a fight of several players stands, or how it has ended.</summary>
/// <param name="IsDecided">Nothing that happens later changes it.</param>
sealed record Outcome(bool IsDecided, BattleRuntimeCheckSnap Snap, CSBattlePlayerRunCheckData End)
{
    public CSBattlePlayerRunData? Of(ulong role) => End.PlayerRunData.Take(End.PlayerCount).FirstOrDefault(player => player.RoleID == role);

    /// <summary>Whether a client has seen the same fight.</summary>
    public bool IsSame(CSBattlePlayerRunCheckData told) =>
        IsDecided && ReplayCheck.Compare(Snap, told) == CSBattleCheckResult.CS_BATTLE_CHECK_OK;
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
        m_fight = BattleRunner.Start(BattleHelper.CreateBattleParam(start), input, start.RandomSeed, start.Fps, start.MonsterHpWeakenRatio)
            ?? throw new InvalidOperationException($"level {start.LevelID} does not start");
    }

    public uint Frame => m_fight.Frame;

    public void Run(byte[] frames)
    {
        var read = new PbReadBuf(frames, frames.Length);
        while (read.getLeftSize() > 0 && m_frame.unpack(read, 1, m_stack) == 0)
        {
            m_source.ProcessFrameData(m_frame);
            m_fight.RunFrame();
        }
    }

    public Outcome Judge()
    {
        var end = new CSBattlePlayerRunCheckData();
        var snap = m_fight.Battle.GetCurrSnap();
        BattleRecord.FillEnd(snap, end);
        BattleRecord.CountPaid(snap, end);
        return new(m_fight.IsFinished, snap, end);
    }

    /// <summary>Direction of an automatic player, in hundredths of a degree; below 0: stand and strike.</summary>
    public int Way(ulong role)
    {
        var context = m_fight.Battle.Context;
        if (context.actorMgr.FindPlayerEntityByRoleId(role) is not { IsDied: false } hero)
            return -1;
        return Find(context, hero) is { } way
            ? (int)(way * 36000 / Math.Tau)
            : m_watcher.Choose(context, hero) * 36000 / Watcher.Directions;
    }

    /// <summary>The way to an item that lies nearer than any enemy in reach.</summary>
    static double? Find(BattleContext context, ActorEntity hero)
    {
        const double tempting = 6,
            touching = 0.3;
        if (context.logic is not GrowthModeLogic mode)
            return null;
        double nearest = tempting;
        double? way = null;
        foreach (var item in mode.CollectItems.Items)
            if (
                item.ItemState != CollectItemState.Collected
                && Away(hero, item.transform.position) is var to
                && to.Distance < nearest
                && mode.CheckActorCanCollect(hero, item)
            )
                (nearest, way) = to;
        bool isCrowded = context
            .actorMgr.GetPlayerEntityList()
            .Exists(other => other != hero && !other.IsDied && Away(hero, other.Position).Distance < nearest);
        return nearest < touching || isCrowded ? null : way;
    }

    /// <summary>The angle counts from the right to the left, 0 to a full circle.</summary>
    static (double Distance, double Angle) Away(ActorEntity hero, TSVector place)
    {
        double x = (double)(place.x - hero.Position.x),
            z = (double)(place.z - hero.Position.z);
        return (Math.Sqrt(x * x + z * z), (Math.Atan2(z, x) + Math.Tau) % Math.Tau);
    }

    /// <summary>Picks the first offered skill; null while there is no offer.</summary>
    public BattleFrameCmd? Choose(ulong role)
    {
        if (m_fight.Battle.Context.logic?.OfferTo(role) is not { SkillList: [var skill, ..] } offer)
            return null;
        var choice = FProtoUtil.BuildFrameCmdData(FrameCmdType.FRAME_CMD_SELECT_RANDOM_SKILL);
        (choice.Data.SelectRandomSkill!.EventGID, choice.Data.SelectRandomSkill.SkillID) = (offer.GID, skill);
        return choice;
    }

    public void Dispose() => m_fight.Dispose();
}
