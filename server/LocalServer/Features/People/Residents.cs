using LocalServer.Players;

namespace LocalServer.Features;

/// <summary>What residents do by themselves when somebody comes on a new day: they ask to be friends, greet, and bring stamina.</summary>
static class Residents
{
    /// <param name="Asks">The day of his life here on which a hero is asked to be friends; 0: never.</param>
    /// <param name="Gives">Portions of stamina for a friend, each day.</param>
    /// <param name="Greets">What a friend hears first, each day.</param>
    /// <param name="Answers">Replies to private messages, in turn.</param>
    public sealed record Habit(ulong Who, string[] Answers, int Asks = 0, int Gives = 0, string Greets = "");

    public static void Register(Game game)
    {
        game.Entered += Come;
        game.Entered += player => LookUp(player.Server);
    }

    public static Habit? HabitOf(Server server, ulong who) =>
        server.Authored.List<Habit>("Habits").FirstOrDefault(habit => habit.Who == who);

    /// <summary>The ablest of them learn how far the best players have come.</summary>
    static void LookUp(Server server)
    {
        ulong blow;
        lock (server.Leagues.Lock)
            blow = server.Leagues.All.Select(league => LeagueTrials.BestOfPlayers(server, league)).DefaultIfEmpty().Max();
        lock (server.People.Lock)
            server.People.Leaders.Keep(before =>
            {
                foreach (var role in server.People.AllSeen.Where(role => role.Uin != 0))
                {
                    var look = RoleBlocks.Picture(role, server.Tables);
                    before = before with
                    {
                        Level = Math.Max(before.Level, (int)look.Level),
                        Power = Math.Max(before.Power, look.FightVal),
                        Realm = Math.Max(before.Realm, role.RealmBest),
                        Floor = Math.Max(before.Floor, ElementTeam.Best(role, server.Tables)),
                        Ladder = Math.Max(before.Ladder, Pvp.Score(role)),
                    };
                }
                return before with { Blow = Math.Max(before.Blow, blow) };
            });
    }

    public static void Come(Player player)
    {
        var (server, role) = (player.Server, player.Role!);
        lock (server.People.Lock)
        {
            var contacts = server.People.Of(role.Id);
            if (contacts.MetOn == Clock.Day)
                return;
            contacts.MetOn = Clock.Day;
            foreach (var resident in server.People.Residents)
            {
                if (HabitOf(server, resident.Id) is not { } habit || contacts.Blocked.Contains(resident.Id))
                    continue;
                if (!contacts.Friends.Contains(resident.Id))
                {
                    if (habit.Asks > 0 && role.Age >= habit.Asks && contacts.AskedBy.Add(resident.Id))
                        contacts.Applicants.Add(resident.Id);
                    continue;
                }
                if (habit.Gives > 0)
                    contacts.Gifts[resident.Id] = contacts.Gifts.GetValueOrDefault(resident.Id) + habit.Gives;
                if (habit.Greets != "")
                    Chat.Keep(server, role, resident, new(false, Clock.Now, habit.Greets));
            }
            server.People.Save(role.Id, isAlone: true); // hundreds may log in at once
            // a login requests the whole list
            if (player.HeardAt != 0)
                Friends.Tell(player);
        }
    }
}
