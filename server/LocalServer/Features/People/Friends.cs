using LocalServer.Players;

namespace LocalServer.Features;

/// <summary>Friends and their gifts of stamina, applications, blocked players, and whom one could meet.</summary>
static class Friends
{
    const int MostGifts = 30,
        MostApplicants = 50,
        MostFound = 20;
    const int RefuseAll = (int)ApplyProcEnum.APPLY_PROC_ALLREFUSE,
        PassAll = (int)ApplyProcEnum.APPLY_PROC_ALLPASS,
        Pass = (int)ApplyProcEnum.APPLY_PROC_PASS;

    public static void Register(Game game)
    {
        game.Open(FuncType.FUNC_TYPE_FIREND);
        Answer<CSFriendDataReq, CSFriendDataRes>(game, (side, _) => List(side, [.. side.Own.Friends], isAll: true));
        Answer<CSFriendRecommendReq, CSFriendRecommendRes>(game, (side, _) => Recommend(side));
        Answer<CSFriendTiLiListReq, CSFriendTiLiListRes>(game, (side, _) => Gifts(side));
        Answer<CSFriendApplyListReq, CSFriendApplyListRes>(game, (side, _) => Applicants(side, [.. side.Own.Applicants], isAll: true));
        Answer<CSQueryBlackListDataReq, CSQueryBlackListDataRes>(game, (side, _) => Blocked(side));
        Answer<CSFriendSearchReq, CSFriendSearchRes>(game, Search);
        Answer<CSFriendApplyReq, CSFriendApplyRes>(game, (side, q) => new() { Result = Is(Apply(side, q.ApplyRoleID)) });
        Answer<CSFriendApplyProcReq, CSFriendApplyProcRes>(game, Decide);
        Answer<CSFriendDelReq, CSFriendDelRes>(game, Part);
        Answer<CSFriendSendTiLiReq, CSFriendSendTiLiRes>(game, (side, q) =>
            new() { Result = Is(Send(side, q.IsOneClick != 0 ? [.. side.Own.Friends] : [q.RoleID])) }
        );
        Answer<CSFriendGetTiLiReq, CSFriendGetTiLiRes>(game, Take);
        Answer<CSAddBlackListReq, CSAddBlackListRes>(game, (side, q) => new() { Result = Is(Block(side, q.RoleID, true)) });
        Answer<CSDelBlackListReq, CSDelBlackListRes>(game, (side, q) => new() { Result = Is(Block(side, q.RoleID, false)) });
        Answer<CSRefreshOnlineListReq, CSRefreshOnlineListRes>(game, (side, q) =>
        {
            var online = side.Shown(
                side.Others.Where(role => side.MayJoin(role, q.Chapter)).OrderBy(role => side.People.IsResident(role.Id)).Take(MostFound)
            );
            return new() { OnlineList = online };
        });
        Answer<CSFriendInviteDataReq, CSFriendInviteDataRes>(game, (side, q) =>
        {
            var online = side.Shown(side.Own.Friends.Select(side.People.Find).OfType<Role>().Where(role => side.MayJoin(role, q.Chapter)));
            return new() { InviteData = online };
        });
        Answer<CSSetNotAcceptInviteReq, CSSetNotAcceptInviteRes>(game, (side, q) =>
        {
            side.Own.RefusesInvites = q.IsSetAccept == 0;
            side.People.Save(side.Me.Id);
            return Invites(side);
        });
        game.Entered += player =>
        {
            lock (player.Server.People.Lock)
                player.Push(Invites(new(player, player.Role!)));
        };
        game.Noticed += (server, role) =>
        {
            lock (server.People.Lock)
                foreach (ulong id in server.People.Of(role.Id).Friends)
                    if (server.PlayerOf(id) is { Role: { } friend } there)
                        there.Push(List(new(there, friend), [role.Id], isAll: false));
        };
    }

    /// <summary>The player of a request, with access to the others.</summary>
    sealed class Side(Player player, Role me)
    {
        public Player Player => player;
        public Role Me => me;
        public bool HasEarned { get; set; }
        public People People => player.Server.People;
        public Contacts Own => People.Of(me.Id);
        public FriendConfig Limits => player.Server.Tables.Rows<FriendConfig>()[0];
        public IEnumerable<Role> Others => People.All.Where(role => role.Id != me.Id);

        public Player? PlayerOf(ulong id) => player.Server.PlayerOf(id);

        public bool IsOnline(Role role) => People.IsResident(role.Id) || PlayerOf(role.Id) != null;

        public CSRoleBaseShowData Look(Role role) => RoleBlocks.Picture(role, player.Server.Tables);

        /// <summary>Online, and the chapter is open to him; residents may go anywhere.</summary>
        public bool MayJoin(Role role, ChapterInfo goal) =>
            IsOnline(role) && (goal.ChapterID == 0 || People.IsResident(role.Id) || Teams.IsOpen(role, player.Server, goal));

        public CSOneFriendData[] Shown(IEnumerable<Role> roles) =>
            [
                .. roles.Select(role => new CSOneFriendData
                {
                    RoleBaseData = Look(role),
                    IsOnline = (byte)(IsOnline(role) ? 1 : 0),
                    IsBattle = (byte)(role.Run is { IsOver: false } ? 1 : 0),
                    SendCnt = (ushort)Own.Sent.GetValueOrDefault(role.Id),
                }),
            ];

        public CSOneFriendData[] Shown(IEnumerable<ulong> ids) => Shown(ids.Select(People.Find).OfType<Role>());
    }

    static void Answer<Q, R>(Game game, Func<Side, Q, R> answer)
        where Q : class, IRequest<R>
        where R : class, IMessage<R>, new() =>
        game.On<Q, R>(
            (player, q) =>
            {
                if (player.Role is not { } me)
                    return new R();
                var side = new Side(player, me);
                R reply;
                lock (player.Server.People.Lock)
                    reply = answer(side, q);
                if (side.HasEarned)
                    player.PushChanges(); // what follows takes other locks, whose holders may wait for this one
                return reply;
            }
        );

    // ---- lists; each answer about friends carries the day's counters

    static CSFriendDataRes List(Side side, ulong[] ids, bool isAll)
    {
        var friends = side.Shown(ids);
        return new()
        {
            IsAll = (byte)(isAll ? 1 : 0),
            SendTotalCnt = (ushort)side.Own.Sent.Values.Sum(),
            GetTiLiVal = (ushort)side.Own.TakenToday,
            FriendData = friends,
        };
    }

    static CSFriendApplyListRes Applicants(Side side, ulong[] ids, bool isAll)
    {
        var applicants = side.Shown(ids);
        return new() { IsAll = (byte)(isAll ? 1 : 0), ApplyList = applicants };
    }

    static CSFriendTiLiListRes Gifts(Side side)
    {
        CSFriendTiLiData[] gifts =
        [
            .. side
                .Own.Gifts.Take(MostGifts)
                .Select(gift => (Role: side.People.Find(gift.Key), gift.Value))
                .Where(gift => gift.Role != null)
                .Select(gift => new CSFriendTiLiData
                {
                    RoleBaseData = side.Look(gift.Role!),
                    IsOnline = (byte)(side.IsOnline(gift.Role!) ? 1 : 0),
                    RecvCnt = (ushort)gift.Value,
                }),
        ];
        return new() { IsAll = 1, FriendList = gifts };
    }

    /// <summary>A new day: gifts may be sent and taken again.</summary>
    public static void Tell(Player player)
    {
        var side = new Side(player, player.Role!);
        player.Push(List(side, [.. side.Own.Friends], isAll: true));
        player.Push(Gifts(side));
        player.Push(Applicants(side, [.. side.Own.Applicants], isAll: true));
    }

    static CSQueryBlackListDataRes Blocked(Side side)
    {
        var blocked = side.Shown(side.Own.Blocked);
        return new() { BlackList = blocked };
    }

    static CSFriendRecommendRes Recommend(Side side)
    {
        Role[] strangers = [.. side.Others.Where(role => !side.Own.Friends.Contains(role.Id) && !side.Own.Blocked.Contains(role.Id))];
        Random.Shared.Shuffle(strangers);
        var found = side.Shown(strangers.Take((int)side.Limits.RecommendPlayerCnt));
        return new() { RecommendFriendList = found };
    }

    static CSFriendSearchRes Search(Side side, CSFriendSearchReq q)
    {
        string name = q.Name.Trim();
        var found =
            name == ""
                ? []
                : side.Shown(side.Others.Where(role => role.Name.Contains(name, StringComparison.OrdinalIgnoreCase)).Take(MostFound));
        return new() { Result = Is(found.Length > 0 ? Refusal.None : Refusal.NobodyFound), SearchList = found };
    }

    static CSSetNotAcceptInviteRes Invites(Side side) => new() { IsNotAccept = (byte)(side.Own.RefusesInvites ? 1 : 0) };

    // ---- friendship

    static Refusal Apply(Side side, ulong id)
    {
        if (id == side.Me.Id || side.People.Find(id) is not { } other)
            return Refusal.NobodyFound;
        if (side.Own.Friends.Contains(id))
            return Refusal.FriendsAlready;
        if (IsFull(side, id) || IsFull(side, side.Me.Id))
            return Refusal.NoRoom;
        var theirs = side.People.Of(id);
        if (theirs.Blocked.Contains(side.Me.Id))
            return Refusal.NotWanted;
        if (side.Own.Blocked.Remove(id)) // whom he asks he has forgiven
        {
            side.People.Save(side.Me.Id);
            side.Player.Push(Blocked(side));
        }
        // residents accept at once, and so does a player who has sent a request himself
        if (side.People.IsResident(id) || side.Own.Applicants.Contains(id))
        {
            Befriend(side, id);
            side.Player.Push(Applicants(side, [.. side.Own.Applicants], isAll: true)); // that request no longer waits for him
            return Refusal.None;
        }
        if (theirs.Applicants.Count >= MostApplicants)
            return Refusal.NoRoom;
        if (!theirs.Applicants.Add(side.Me.Id))
            return Refusal.None;
        side.People.Save(id);
        if (side.PlayerOf(id) is { } there)
            there.Push(Applicants(new(there, other), [side.Me.Id], isAll: false));
        return Refusal.None;
    }

    /// <summary>The table holds half the size of the list.</summary>
    static bool IsFull(Side side, ulong id) => side.People.Of(id).Friends.Count >= 2 * side.Limits.FriendCntLimit;

    static void Befriend(Side side, ulong id)
    {
        foreach (var (one, other) in ((ulong, ulong)[])[(side.Me.Id, id), (id, side.Me.Id)])
        {
            var contacts = side.People.Of(one);
            contacts.Friends.Add(other);
            contacts.Applicants.Remove(other);
            side.People.Save(one);
            if (side.People.Find(one) is { Uin: not 0 } role)
                side.Player.Server.Change(role, known => known.Did(Deed.Friend));
            if (side.PlayerOf(one) is { } there)
                there.Push(List(new(there, side.People.Find(one)!), [other], isAll: false));
        }
    }

    static CSFriendApplyProcRes Decide(Side side, CSFriendApplyProcReq q)
    {
        bool all = q.Proc is RefuseAll or PassAll;
        ulong[] applicants = all ? [.. side.Own.Applicants] : [q.RoleID];
        var refusal = Refusal.None;
        foreach (ulong id in applicants.Where(side.Own.Applicants.Contains))
        {
            bool passes = q.Proc is PassAll or Pass;
            if (passes && (IsFull(side, id) || IsFull(side, side.Me.Id)))
                refusal = Refusal.NoRoom;
            else if (passes && side.People.Of(id).Blocked.Contains(side.Me.Id))
                refusal = Refusal.NotWanted; // he has thought better of it
            else if (passes)
                Befriend(side, id);
            side.Own.Applicants.Remove(id);
        }
        side.People.Save(side.Me.Id);
        if (all)
            side.Player.Push(Applicants(side, [], isAll: true));
        return new()
        {
            Result = Is(refusal),
            Proc = q.Proc,
            RoleID = all ? 0 : q.RoleID,
        };
    }

    static CSFriendDelRes Part(Side side, CSFriendDelReq q)
    {
        if (!Part(side, q.DelRoleID))
            return new() { Result = Is(Refusal.NobodyFound) };
        side.People.Save(side.Me.Id);
        return new() { DelFriendID = q.DelRoleID };
    }

    static bool Part(Side side, ulong id)
    {
        if (!side.Own.Friends.Remove(id))
            return false;
        side.People.Of(id).Friends.Remove(side.Me.Id);
        side.People.Save(id);
        side.PlayerOf(id)?.Push(new CSFriendDelRes { IsPassive = 1, DelFriendID = side.Me.Id });
        return true;
    }

    static Refusal Block(Side side, ulong id, bool block)
    {
        if (id == side.Me.Id || side.People.Find(id) == null)
            return Refusal.NobodyFound;
        if (block && side.Own.Blocked.Count >= side.Limits.BlackCntLimit)
            return Refusal.NoRoom;
        if (!block)
            side.Own.Blocked.Remove(id);
        else if (side.Own.Blocked.Add(id) && (Part(side, id) | side.Own.Applicants.Remove(id)))
            Tell(side.Player);
        side.People.Save(side.Me.Id);
        side.Player.Push(Blocked(side));
        return Refusal.None;
    }

    // ---- gifts

    static Refusal Send(Side side, ulong[] to)
    {
        var own = side.Own;
        ulong[] open =
        [
            .. to.Where(id => own.Friends.Contains(id) && own.Sent.GetValueOrDefault(id) < side.Limits.SendOnePlayerTiLiLimit)
                .Take((int)side.Limits.DailyTiLiCntLimit - own.Sent.Values.Sum()),
        ];
        if (open.Length == 0)
            return Refusal.NoneLeft;
        foreach (ulong id in open)
        {
            own.Sent[id] = own.Sent.GetValueOrDefault(id) + 1;
            // a resident gives back what it gets
            var (receiver, giver) = side.People.IsResident(id) ? (side.Me.Id, id) : (id, side.Me.Id);
            var gifts = side.People.Of(receiver).Gifts;
            gifts[giver] = gifts.GetValueOrDefault(giver) + 1;
            side.People.Save(receiver);
            if (side.PlayerOf(receiver) is { } there)
                there.Push(Gifts(new(there, side.People.Find(receiver)!)));
        }
        side.People.Save(side.Me.Id);
        side.Player.Push(List(side, open, isAll: false));
        side.Me.Did(Deed.SendStamina);
        side.HasEarned = true;
        return Refusal.None;
    }

    static CSFriendGetTiLiRes Take(Side side, CSFriendGetTiLiReq q)
    {
        var own = side.Own;
        int left = (int)side.Limits.DailyTiLiMaxCnt - own.TakenToday,
            taken = 0;
        if (left <= 0)
            return new() { Result = Is(Refusal.NoneLeft) };
        foreach (ulong giver in q.IsOneClick != 0 ? [.. own.Gifts.Keys] : (ulong[])[q.RoleID])
        {
            int count = Math.Min(own.Gifts.GetValueOrDefault(giver), left - taken);
            if (count <= 0)
                continue;
            taken += count;
            if ((own.Gifts[giver] -= count) == 0)
                own.Gifts.Remove(giver);
        }
        if (taken == 0)
            return new() { Result = Is(Refusal.TakenAlready) };
        own.TakenToday += taken;
        side.People.Save(side.Me.Id);
        side.Me.Earn(CurrencyType.CURRENCY_STMA, (uint)taken * side.Limits.SendTiLiVal);
        side.HasEarned = true;
        side.Player.Push(Gifts(side));
        side.Player.Push(List(side, [], isAll: false));
        return new() { GetedRoleID = q.IsOneClick != 0 || own.Gifts.ContainsKey(q.RoleID) ? 0 : q.RoleID };
    }
}
