using BattleCore;
using BattleReplay;

namespace LocalServer.Tests;

/// <summary>One client in a fight of several: it hears frames, runs them and steers its own hero.</summary>
sealed class Fighter : IDisposable
{
    const int Reaction = 6;

    readonly RelayFrameDataSet m_frames = new();
    readonly BattleRelayInput m_input = new();
    readonly BattleRelayStep m_step = new();
    readonly Watcher m_watcher = new();
    readonly StartLevelParam m_start;
    readonly ulong m_role;
    int m_way = -1;

    public Fighter(CSBattleLevelStartParam start, CSRoomInfo room, ulong role, RoughSocket line)
    {
        (m_role, Line) = (role, line);
        BattleSockectFactory.SetCreateFunc(() => line);
        Assert.True(Client.Connect(1 / 60.0, m_frames, room.RelaySvrHost, room.RelaySvrPort, room.RoomID, room.RoomSeq, role, 2));
        BattleSockectFactory.SetCreateFunc(null);
        m_input.BindSource(Client, m_frames);
        m_step.BindSource(Client, m_frames);
        m_start = BattleHelper.CreateBattleParam(start);
        m_start.m_needRecordInputSet = true;
        Battle = BattleCoreMgr.CreateBattle(BattleCoreMgr.CreateContext(30, start.RandomSeed, 0))!;
        Assert.True(Battle.StartLevel(m_start, m_input, m_step));
        m_step.SetLateStepAction(_ => Hashes.Add(BattleStateHash.Of(Battle)));
    }

    public BattleClient Client { get; } = new();
    public Battle Battle { get; }
    public RoughSocket Line { get; }

    /// <summary>He stands there and does nothing.</summary>
    public bool IsIdle { get; init; }

    /// <summary>Of the whole fight after each frame.</summary>
    public List<ulong> Hashes { get; } = [];
    public bool HasWon => Battle.Context.IsBattleFinish;

    /// <summary>So have all others.</summary>
    public bool HasFallen => Battle.Context.actorMgr.GetPlayerEntityList().TrueForAll(hero => hero.IsDied);

    /// <summary>As often as the game does it.</summary>
    public void Update()
    {
        if (Client.Status == BattleClientStatus.StatusConnected)
            Client.SendReadyBattleData(0);
        if (Client.IsOfflined)
            Client.TryReReadyFromOffline();
        Client.LateUpdate();
        m_step.UpdateStep();
        if (Battle.Context.actorMgr.FindPlayerEntityByRoleId(m_role) is { IsDied: false } hero)
        {
            if (Hashes.Count % Reaction == 0)
                m_way = IsIdle ? -1 : m_watcher.Choose(Battle.Context, hero);
            if (Hashes.Count % Reaction == 0 && Battle.Context.logic!.OfferTo(m_role) is { } offer)
                m_input.SendSelectRandomSkillCmd(hero, offer.GID, offer.SkillList[0]);
            m_input.SetInputMoveCmd(hero, m_way >= 0, (uint)(Math.Max(m_way, 0) * 36000 / Watcher.Directions));
        }
        m_input.LateUpdate();
        Client.Update();
    }

    public CSLevelFinStageClientData Report()
    {
        var data = new CSLevelFinStageClientData { BattleVersion = StageFight.Version };
        Assert.True(BattleRecord.Fill(Battle, m_start, data));
        return data;
    }

    public void Dispose()
    {
        Client.Close(false);
        BattleCoreMgr.DestroyBattle(Battle);
    }
}
