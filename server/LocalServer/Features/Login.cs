using System.Security.Cryptography;
using LocalServer.Network;
using LocalServer.Players;

namespace LocalServer.Features;

/// <summary>Account login, role login, logout.</summary>
static class Login
{
    const int Refused = 20080016,
        Maintenance = 20080032;

    public static void Register(Game game)
    {
        game.On<CSRoleLoginReq, CSRoleLoginRes>(EnterWorld);
        game.On<CSHeatBeatReq, CSHeatBeatRes>(
            (player, q) =>
            {
                TellTime(player);
                if (player.Role is { } role && Rewards.Rest(role, player.Server.Tables, Clock.Now))
                    player.PushChanges();
                Chat.GoOn(player);
                GuaJi.Tick(player);
                return new CSHeatBeatRes { HeatEchoTime = q.HeatEchoTime };
            }
        );
        // accounts have a name and a password from the start: there is nothing to bind
        game.Rule<CSGetAccountBindActAwardReq, CSGetAccountBindActAwardRes>((_, _, _, _) => Refusal.NotAllowed);
        game.On<CSActLogoutReq, CSActLogoutRes>(Leave);
        game.On<CSFinGuideReq, CSFinGuideRes>(
            (player, _) =>
            {
                if (player.Role is not { IsNovice: true } role)
                    return new();
                role.IsNovice = false;
                Rewards.Give(role, player.Server.Tables, Rewards.Of((int)player.Server.Tables.Param(FuncIdDef.GuideEventBootyID)));
                player.PushChanges();
                return new();
            }
        );
        game.Entered += player =>
        {
            foreach (var (type, value) in player.Role!.Purse)
                if (RoleBlocks.PushMoney(type, value) is { } message)
                    player.Push(message);
        };
    }

    /// <summary>The only request of a connection without a player. A wrong key gets an answer, but no way in.</summary>
    public static void Enter(Server server, Connection connection, CSActLoginReq q, uint echo)
    {
        bool isKnown = server.Accounts.IsKeyOf(q.Uin, q.LoginKey);
        if (!isKnown && q.Reconnect != 0 && !server.Faults.IsClosed)
        {
            // the session key was replaced by a newer login: the client must not retry
            connection.Dismiss();
            return;
        }
        if (!isKnown || server.Faults.IsClosed)
        {
            connection.Send(new CSActLoginRes { Result = new() { Ret = server.Faults.IsClosed ? Maintenance : Refused } }, echo);
            return;
        }
        server.Rehearse();
        var player = server.Sessions.Of(q.Uin);
        if (connection.Player != player)
            connection.Player?.Left(connection);
        lock (player.Lock)
        {
            // a program that starts anew counts its requests from 1 again and remembers nothing
            bool resumes = q.Reconnect != 0 && player.Role != null;
            if (!resumes)
            {
                server.Game.Close(player);
                player.ForgetAnswers();
            }
            player.Joined(connection, isElsewhere: q.Reconnect == 0);
            var role = server.Accounts.RoleOf(q.Uin);
            if (q.Reconnect == 0 && role != null)
                role.Result = null;
            connection.Send(
                new CSActLoginRes
                {
                    UinInfo = new() { Uin = q.Uin, RoleID = role?.Id ?? 0 },
                    Reconnect = (byte)(resumes ? 1 : 0),
                    SimpleEncKey = BitConverter.ToUInt32(RandomNumberGenerator.GetBytes(4)),
                    IsHaveRole = (byte)(role != null ? 1 : 0),
                    SvrTime = Clock.Now,
                    SvrOpenTime = Clock.Now - Clock.DaySeconds,
                },
                echo
            );
            player.TimeTold = 0;
            TellTime(player);
            if (!resumes)
                return;
            // whatever was told while the connection died has not arrived
            player.Push(Welcome(player, player.Role!));
            Chapters.TellStage(player);
            server.Game.Enter(player);
        }
        player.EmptyInbox();
    }

    /// <summary>
    /// The client counts on from the time that it was told. It must hear it again when the machine has slept, its clock was set, or
    /// summer has begun: else today's events are closed for it.
    /// </summary>
    static void TellTime(Player player)
    {
        const int same = 2;
        long told = Clock.Now + Clock.Offset - Environment.TickCount64 / 1000;
        if (Math.Abs(told - player.TimeTold) < same)
            return;
        player.TimeTold = told;
        player.Push(new CSNotifySvrTime { SvrTime = Clock.Now, tz_minuteswest = Clock.Offset });
    }

    /// <summary>Whatever happens to a player first after midnight is of the new day, and the old one is settled before.</summary>
    public static void KeepDay(Player player)
    {
        if (player is { Role: not null, IsArriving: false } && player.Day != Clock.Day)
            BeginDay(player);
    }

    /// <summary>Midnight for online players: pushes the daily resets that a login would bring.</summary>
    public static void BeginDay(Player player)
    {
        player.Server.Game.Enter(player);
        Chapters.TellProgress(player);
        player.Role!.HasGearChanged = true; // salvage has its daily limit
        player.PushChanges();
    }

    static CSRoleLoginRes EnterWorld(Player player, CSRoleLoginReq q)
    {
        if (player.Server.Accounts.RoleOf(player.Uin) is not { } role || role.Id != q.RoleID)
            return new CSRoleLoginRes { Result = new() { Ret = Refused } };
        if (player.Server.Accounts.Refuses)
            return new CSRoleLoginRes { Result = new() { Ret = (int)Refusal.NotKept } };
        (player.Role, player.IsArriving) = (role, true);
        return Welcome(player, role);
    }

    static CSRoleLoginRes Welcome(Player player, Role role)
    {
        role.ForgetFuture(Clock.Now, Clock.Day);
        Leagues.BeginDay(player); // looks at when he was last here
        Rewards.Rest(role, player.Server.Tables, Clock.Now);
        var strength = new Attributes(role, player.Server.Tables);
        var (data, away) = (RoleBlocks.All(role, player.Server.Tables, strength), role.LastLogoutTime);
        player.Show(role, strength); // kept once all has been told: what has come of idle hours only follows from the clock
        player.HeardAt = 0;
        return new CSRoleLoginRes
        {
            UinInfo = new() { Uin = player.Uin, RoleID = role.Id },
            LastLogoutTime = away,
            RoleData = data,
        };
    }

    /// <summary>
    /// Packs for nobody what the first player is told on his way into the world and into a fight: tables are read and code is
    /// compiled while he still looks at the list of worlds.
    /// </summary>
    public static void Rehearse(Tables tables)
    {
        var role = new Role { BodyType = (byte)RoleBodyType.ROLE_BODY_MALE };
        Connection.Pack(new CSRoleLoginRes { RoleData = RoleBlocks.All(role, tables, new(role, tables)) });
        Connection.Pack(Chapters.Rehearse(role, tables));
    }

    static CSActLogoutRes Leave(Player player, CSActLogoutReq q)
    {
        player.SecondsHere(); // when the connection ends, nobody plays any more
        player.Save();
        Teams.Part(player);
        player.Server.Game.Close(player);
        return new CSActLogoutRes { GameReason = (int)LogoutReason.OwnLogout };
    }
}
