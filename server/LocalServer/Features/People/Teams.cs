using LocalServer.Players;

namespace LocalServer.Features;

/// <summary>Teams for chapters that two can fight together: who is asked, who comes, and which chapter they look at.</summary>
static class Teams
{
    const int Places = 2;

    /// <summary>Seconds that a resident thinks about it, and that he leaves to players who were asked with him.</summary>
    const double Thought = 0.6,
        Courtesy = 15;

    public static void Register(Game game)
    {
        game.Open(FuncType.FUNC_TYPE_TEAM_CARD);
        Answer<CSCreateBattleRoomReq, CSCreateBattleRoomRes>(game, (side, q) => new() { Result = Is(Aim(side, q.Chapter)) });
        Answer<CSTeamChangeSelectChapterReq, CSTeamChangeSelectChapterRes>(game, (side, q) =>
            new() { Result = Is(side.Team == null ? Goal(side, side.Me, q.Chapter) : Aim(side, q.Chapter)) }
        );
        Answer<CSInviteFriendBattleReq, CSInviteFriendBattleRes>(game, (side, q) => new() { Result = Is(Invite(side, q)) });
        Answer<CSAccpetInviteBattleReq, CSAccpetInviteBattleRes>(game, (side, q) => new() { Result = Is(Accept(side, q)) });
        Answer<CSKickBattleTeamPlayerReq, CSKickBattleTeamPlayerRes>(game, (side, q) => new() { Result = Is(Kick(side, q.RoleID)) });
        Answer<CSLeaveBattleTeamReq, CSLeaveBattleTeamRes>(game, (side, _) =>
        {
            Leave(side, side.Me.Id);
            return new();
        });
        game.On<CSRefuseInviteBattleReq>((player, q, _) => In(player, side =>
                {
                    if (side.Book.Of(q.InviteRoleID) is { } team && team.Invited.Remove(side.Me.Id))
                        side.PlayerOf(q.InviteRoleID)
                            ?.Push(new CSNotifyRefuseInviteBattle { RefuseRoleID = side.Me.Id, RefuseRoleName = side.Me.Name });
                }));
        game.On<CSUrgeBattleStartReq>((player, _, _) => In(player, side =>
                {
                    // nobody waits for a leader who has gone
                    if (!DropLost(side) && side.Team is { } team && team.Leader != side.Me.Id)
                        side.PlayerOf(team.Leader)?.Push(new CSNotifyUrgeBattleStart());
                }));
        game.Entered += player => In(player, side =>
            {
                if (side.Team is { } team)
                    Tell(side, team, side.Me.Id);
                else
                    player.Push(new CSNotifyTeamPlayerData()); // he may still wait for a leader who has gone on without him
            });
        game.Noticed += (server, role) =>
        {
            if (server.PlayerOf(role.Id) is { } there)
                Tell(there);
        };
    }

    /// <summary>The player of a request, with access to all teams.</summary>
    sealed class Side(Player player, Role me)
    {
        public Server Server => player.Server;
        public Role Me => me;
        public TeamBook Book => Server.Teams;
        public Team? Team => Book.Of(me.Id);

        public Player? PlayerOf(ulong role) => Server.PlayerOf(role);

        public bool IsResident(ulong role) => Server.People.IsResident(role);

        /// <summary>Offers an interrupted chapter again.</summary>
        public void AskForChapter() => Chapters.TellOpenChapter(player);
    }

    static void In(Player player, Action<Side> what)
    {
        if (player.Role is not { } me)
            return;
        lock (player.Server.Teams.Lock)
            what(new(player, me));
    }

    static void Answer<Q, R>(Game game, Func<Side, Q, R> answer)
        where Q : class, IRequest<R>
        where R : class, IMessage<R>, new() =>
        game.On<Q, R>(
            (player, q) =>
            {
                R? reply = null;
                player.Server.Accounts.Share(); // his partner knows of it: a full disk cannot undo it for him alone
                In(player, side => reply = answer(side, q));
                return reply;
            }
        );

    /// <summary>Online members of the team that this role leads, himself first; null when another leads.</summary>
    public static Player[]? Led(Player player)
    {
        Player[]? led = [player];
        In(player, side =>
        {
            if (side.Team is not { } team)
                return;
            led = team.Leader != side.Me.Id ? null : [player, .. team.Members.Skip(1).Select(side.PlayerOf).OfType<Player>()];
        });
        return led;
    }

    /// <summary>Takes partners without a connection out of the team. True: there were some, and the player sees that he is alone.</summary>
    public static bool DropLost(Player player)
    {
        bool any = false;
        In(player, side => any = DropLost(side));
        return any;
    }

    static bool DropLost(Side side)
    {
        ulong[] lost = [.. side.Team?.Members.Where(id => id != side.Me.Id && !side.IsResident(id) && side.PlayerOf(id) == null) ?? []];
        foreach (ulong id in lost)
            Leave(side, id);
        return lost.Length > 0;
    }

    /// <summary>Residents (NPCs) in the team.</summary>
    public static Role[] Companions(Player player)
    {
        Role[] all = [];
        In(player, side =>
            all = side.Team == null ? [] : [.. side.Team.Members.Where(side.IsResident).Select(side.Server.People.Find).OfType<Role>()]
        );
        return all;
    }

    /// <summary>What keeps one of them from this chapter.</summary>
    public static Refusal WhyNot(Player[] led, ChapterConfig row)
    {
        if (led[0].Server.Accounts.Refuses)
            return Refusal.NotKept; // it could be undone for him, not for his partners
        var goal = led[0].Asks;
        if (!IsOpen(led[0].Role!, led[0].Server, goal))
            return Refusal.Locked;
        var tables = led[0].Server.Tables;
        int doubled = led[0].Role!.RecordOf(row.ChapterID, row.Difficult).Doubled;
        foreach (var player in led.Skip(1))
        {
            if (player.Role is not { } role)
                return Refusal.PartnerLost;
            if (!IsOpen(role, led[0].Server, goal))
                return Refusal.Locked;
            if (IsFighting(player, role))
                return Refusal.PartnerFights;
            if (RoleBlocks.Picture(role, tables).Stma < row.StartCostStma || !Hell.CanPay(role, tables, row, doubled))
                return Refusal.PartnerLacks;
        }
        return Refusal.None;
    }

    static bool IsFighting(Player player, Role role) => role.Run is { IsOver: false } || player.Server.Duels.IsIn(player);

    /// <summary>Opens the team with a public call.</summary>
    public static void Call(Player player, ChapterInfo goal) => In(player, side =>
        {
            if (Aim(side, goal) == Refusal.None)
                side.Team!.IsOpen = true;
        });

    // ---- the chapter
    static bool IsTower(Side side, ChapterInfo goal) =>
        Story.Row(side.Server.Tables, goal.ChapterID, goal.Difficult)?.ChapterType == (int)ChapterType.CHAPTER_TYPE_ELEMENT_TEAM;

    public static bool IsOpen(Role role, Server server, ChapterInfo goal) =>
        server.Game.TeamGoals.TryGetValue(
            (ChapterType)(Story.Row(server.Tables, goal.ChapterID, goal.Difficult)?.ChapterType ?? 0),
            out var isOpen
        )
            ? isOpen(role, server, goal)
            : Story.IsOpen(role, server.Tables, goal);

    static Refusal Goal(Side side, Role role, ChapterInfo goal) => IsOpen(role, side.Server, goal) ? Refusal.None : Refusal.Locked;

    static Refusal Aim(Side side, ChapterInfo goal)
    {
        if (Goal(side, side.Me, goal) is not Refusal.None and var closed)
            return closed;
        var team = side.Book.Found(side.Me.Id, goal);
        if (team.Leader != side.Me.Id)
            return Refusal.NotAllowed;
        team.Goal = goal;
        // partners without access to the chapter stay behind
        foreach (
            ulong id in team
                .Members.Skip(1)
                .Where(id =>
                    !side.IsResident(id) && (side.Server.Accounts.RoleById(id) is not { } other || Goal(side, other, goal) != Refusal.None)
                )
                .ToArray()
        )
            Leave(side, id);
        if (team.Members.Count > 1)
            TellAll(side, team);
        return Refusal.None;
    }

    // ---- invitations
    static Refusal Invite(Side side, CSInviteFriendBattleReq q)
    {
        if (Aim(side, q.Chapter) is not Refusal.None and var closed)
            return closed;
        var team = side.Team!;
        if (side.Book.IsFull(team))
            return Refusal.NoRoom;
        var last = Refusal.None;
        int asked = 0;
        // players first: a resident would have taken the place before they have read the question
        foreach (ulong id in q.RoleList.Take(q.RoleCnt).Select(entry => entry.RoleID).OrderBy(side.IsResident))
            if (
                (last = side.IsResident(id) ? AskResident(side, team, id, letsOthersFirst: asked > 0) : Ask(side, team, id)) == Refusal.None
            )
                asked++;
        return asked > 0 || q.RoleCnt == 0 ? Refusal.None : last;
    }

    static Refusal Ask(Side side, Team team, ulong id)
    {
        if (id == side.Me.Id || side.PlayerOf(id) is not { Role: { } other } there)
            return Refusal.NobodyFree;
        if (IsFighting(there, other))
            return Refusal.PartnerFights;
        if (side.Book.Of(id) is { Members.Count: > 1 })
            return Refusal.PartnerTaken;
        if (Goal(side, other, team.Goal) != Refusal.None)
            return Refusal.Locked;
        if (IsTower(side, team.Goal) && ElementTeam.AreTooFarApart(side.Me, other, side.Server.Tables))
            return Refusal.NotAllowed;
        if (Math.Abs(other.Level - side.Me.Level) > side.Server.Tables.Param(FuncIdDef.FriendBattleLevelMaxDiff))
            return Refusal.NotAllowed;
        lock (side.Server.People.Lock)
        {
            var contacts = side.Server.People.Of(id);
            if (contacts.RefusesInvites || contacts.Blocked.Contains(side.Me.Id))
                return Refusal.NotWanted;
        }
        team.Invited.Add(id);
        there.Push(
            new CSNotifyInviteBattle
            {
                InviteRoleBaseData = RoleBlocks.Picture(side.Me, side.Server.Tables),
                Chapter = team.Goal,
                RedoubleCnt = Doubled(side, team),
            }
        );
        return Refusal.None;
    }

    /// <summary>A resident accepts unless he is in a team already; he does not wait for a partner who has lost his connection.</summary>
    static Refusal AskResident(Side side, Team team, ulong id, bool letsOthersFirst)
    {
        if (side.Book.Of(id)?.Members.Exists(member => side.PlayerOf(member) != null) == true)
            return Refusal.PartnerTaken;
        Leave(side, id);
        team.Invited.Add(id);
        _ = Come(side, team, id, letsOthersFirst ? Courtesy : 0);
        return Refusal.None;
    }

    /// <param name="courtesy">Seconds that players have to answer before him.</param>
    static async Task Come(Side side, Team team, ulong id, double courtesy)
    {
        for (double waited = Thought; ; waited += Thought)
        {
            await Task.Delay(TimeSpan.FromSeconds(Thought));
            lock (side.Book.Lock)
            {
                if (side.Team != team || side.Book.IsFull(team))
                    return;
                if (waited < courtesy && team.Invited.Any(asked => side.PlayerOf(asked) != null))
                    continue;
                if (side.Book.Join(team, id))
                    TellAll(side, team);
                return;
            }
        }
    }

    static Refusal Accept(Side side, CSAccpetInviteBattleReq q)
    {
        if (side.Book.Of(q.RoleID) is not { } team || team == side.Team || side.PlayerOf(team.Leader) == null)
            return Refusal.TooLate; // an old call of somebody who has gone
        if (side.Me.Run is { IsOver: false })
        {
            side.AskForChapter();
            return Refusal.Unfinished;
        }
        if (Goal(side, side.Me, team.Goal) != Refusal.None)
            return Refusal.Locked;
        if (side.Book.IsFull(team))
            return Refusal.NoRoom;
        if (!team.IsOpen && !team.Invited.Contains(side.Me.Id))
            return Refusal.TooLate;
        Leave(side, side.Me.Id);
        side.Book.Join(team, side.Me.Id);
        TellAll(side, team);
        return Refusal.None;
    }

    static Refusal Kick(Side side, ulong id)
    {
        if (side.Team is not { } team || team.Leader != side.Me.Id || id == side.Me.Id || !team.Members.Contains(id))
            return Refusal.NotAllowed;
        Leave(side, id);
        return Refusal.None;
    }

    /// <summary>Leaves the team on a logout; a lost connection keeps its place.</summary>
    public static void Part(Player player) => In(player, side => Leave(side, side.Me.Id));

    static void Leave(Side side, ulong id)
    {
        if (side.Book.Leave(id) is not { } team)
            return;
        if (team.Members.TrueForAll(side.IsResident))
            foreach (ulong resident in team.Members.ToArray())
                side.Book.Leave(resident);
        TellAll(side, team);
        side.PlayerOf(id)?.Push(new CSNotifyTeamPlayerData { Chapter = team.Goal });
    }

    // ---- what they hear
    /// <summary>Sends changed data of a member to the team.</summary>
    public static void Tell(Player player) => In(player, side =>
        {
            if (side.Team is { Members.Count: > 1 } team)
                TellAll(side, team);
        });

    static int Doubled(Side side, Team team)
    {
        if (side.Server.Accounts.RoleById(team.Leader) is not { } leader)
            return 0;
        return
            Story.Row(side.Server.Tables, team.Goal.ChapterID, team.Goal.Difficult)?.ChapterType == (int)ChapterType.CHAPTER_TYPE_BEAST_TIDE
            ? (int)leader.TideTimes
            : leader.Chapters.GetValueOrDefault(Role.RecordKey(team.Goal.ChapterID, team.Goal.Difficult))?.Doubled ?? 0;
    }

    static void TellAll(Side side, Team team)
    {
        foreach (ulong id in team.Members)
            Tell(side, team, id);
    }

    static void Tell(Side side, Team team, ulong to)
    {
        CSBattleTeamPlayerEntry[] players =
        [
            .. team
                .Members.Select(side.Server.People.Find)
                .OfType<Role>()
                .Select(role => new CSBattleTeamPlayerEntry
                {
                    RoleBaseData = RoleBlocks.Picture(role, side.Server.Tables),
                    IsCaptain = (byte)(role.Id == team.Leader ? 1 : 0),
                }),
        ];
        side.PlayerOf(to)
            ?.Push(
                new CSNotifyTeamPlayerData
                {
                    Chapter = team.Goal,
                    TeamPlayerData = players,
                    RedoubleCnt = Doubled(side, team),
                }
            );
    }

    public static TeamBook NewBook() => new(Places);
}
