using System.Text;
using System.Text.RegularExpressions;
using LocalServer.Players;
using static System.Globalization.UnicodeCategory;

namespace LocalServer.Features;

/// <summary>
/// What is said: by players to all or to one, and by the residents, who talk
/// among themselves, greet and answer. Great deeds are told to everybody.
/// </summary>
static partial class Chat
{
    const uint Pause = 45,
        Breath = 10;
    const int MostInBreath = 5,
        MostKept = 40,
        MostTold = 10,
        MostTalks = 30,
        MostBytes = 255,
        FreeFar = 10;

    /// <summary>Seconds until somebody answers a greeting.</summary>
    const double Thought = 2.5;

    /// <param name="Chapter">Only who has passed it hears the line.</param>
    /// <param name="From">Hours of the day; To may lie behind midnight.</param>
    sealed record Line(ulong Who, string Text, int Chapter = 0, int From = 0, int To = 24);

    sealed record Rumour(string Of, string Text, BroadcastType Type = BroadcastType.News);

    public static void Register(Game game)
    {
        game.Entered += Enter;
        game.On<CSChatSpeakReq, CSChatSpeakRes>(
            (player, q) =>
                new() { Result = new() { Ret = player.Role is { } role ? (int)Speak(player, role, q) : (int)Refusal.WrongState } }
        );
        game.On<CSRoleDetailReq, CSRoleDetailRes>(
            (player, q) =>
                player.Server.People.Seen(q.RoleID) is { } role
                    ? new() { RoleData = Profile(player.Server, role) }
                    : new() { Result = new() { Ret = (int)Refusal.NobodyFound } }
        );
        game.On<CSChatIsRead>(
            (player, q, _) =>
            {
                if (player.Role is not { } role)
                    return;
                var people = player.Server.People;
                lock (people.Lock)
                {
                    if (people.Of(role.Id).Talks.GetValueOrDefault(q.RoleID) is not { IsRead: false } talk)
                        return;
                    talk.IsRead = true;
                    people.Save(role.Id);
                }
            }
        );
        game.On<CSChatDelReq, CSChatDelRes>(
            (player, q) =>
            {
                if (player.Role is not { } role)
                    return new();
                var people = player.Server.People;
                lock (people.Lock)
                    if (people.Of(role.Id).Talks.Remove(q.RoleID))
                        people.Save(role.Id);
                return new();
            }
        );
        game.Rule<CSChatReportReq, CSChatReportRes>(
            (player, role, q, _) =>
            {
                // reports go to the server's log for its operator; nothing is blocked automatically
                Console.WriteLine($"report {q.ReportReason} by {role.Id} about {q.ChatItemData.RoleBaseData.RoleID}");
                return Refusal.None;
            }
        );
        game.On<CSChatHiddenTeamCardReq, CSChatHiddenTeamCardRes>((player, _) => ShowCards<CSChatHiddenTeamCardRes>(player, 0));
        game.On<CSChatCancleHiddenTeamCardReq, CSChatCancleHiddenTeamCardRes>(
            (player, _) => ShowCards<CSChatCancleHiddenTeamCardRes>(player, Clock.Now)
        );
    }

    static CSPublicRoleData Profile(Server server, Role role)
    {
        var profile = RoleBlocks.Public(role, server.Tables);
        lock (server.Leagues.Lock)
            if (server.Leagues.Of(role.Id) is { } league)
                (profile.BaseData.LeagueID, profile.BaseData.LeagueName) = (league.Id, league.Name);
        return profile;
    }

    static R ShowCards<R>(Player player, uint from)
        where R : new()
    {
        if (player.Role is not { } role)
            return new();
        role.TeamCardsFrom = from;
        player.Save();
        TellLimits(player);
        return new();
    }

    static void TellLimits(Player player) =>
        player.Push(
            new CSNotifyGlobalChatData
            {
                TotalFreeChatCnt = (int)player.Role!.Counts.Today(Far),
                HiddenTeamCardMsgTime = player.Role.TeamCardsFrom,
            }
        );

    const string Far = "far talk";

    // ---- history at login
    static void Enter(Player player)
    {
        Residents.Come(player); // their greetings are told with the rest
        var people = player.Server.People;
        player.Push(new CSNotifyGlobalChatCfg { FreeGlobalChatCnt = FreeFar, GlobalChatCostItemID = (int)FarItem });
        TellLimits(player);
        if (player.HeardAt != 0)
            return; // only the day is new
        List<CSChatItemData> known = [];
        ulong league = Leagues.MembersWith(player.Server, player.Role!.Id)?.League ?? 0;
        lock (people.Lock)
        {
            foreach (var (channel, said) in people.Said)
                if (channel.League == 0 || channel.League == league)
                    known.AddRange(said);
            foreach (var (id, talk) in people.Of(player.Role!.Id).Talks)
                if (people.Find(id) is { } partner)
                    known.AddRange(talk.Lines.Select(line => Private(player.Server, partner, line, talk.IsRead)));
            foreach (var part in known.Chunk(MostTold))
                player.Push(Told(part));
            player.HeardAt = Clock.Now; // from now on he hears each line when it is said
        }
        Say(player);
    }

    static CSChatNotifySpeak Told(params CSChatItemData[] items) => new() { ChatItemData = [.. items] };

    static CSRoleBaseShowData Look(Server server, Role role) => RoleBlocks.Picture(role, server.Tables);

    static CSChatItemData Private(Server server, Role partner, PrivateLine line, bool isRead) =>
        new()
        {
            ChatType = (byte)CS_CHAT_TYPE.CS_CHAT_PRIATE,
            Time = line.Time,
            SenderRoleNO = line.IsOwn ? 0 : (uint)partner.Id,
            IsSender = (byte)(line.IsOwn ? 1 : 0),
            IsRead = (byte)(isRead ? 1 : 0),
            RoleBaseData = Look(server, partner),
            WorldID = 1,
            Text = line.Text,
        };

    // ---- players
    const uint FarItem = 200101;

    static Refusal Speak(Player player, Role role, CSChatSpeakReq q)
    {
        if (q.TextType > (byte)ChatTextType.TeamCard || Clean(q.Text) is not { Length: > 0 } text)
            return Refusal.NotSayable;
        if (IsFlooding(player))
            return Refusal.TooFast;
        (ulong, HashSet<ulong>)? league = null;
        switch ((CS_CHAT_TYPE)q.ChatType)
        {
            case CS_CHAT_TYPE.CS_CHAT_PRIATE:
                return Whisper(player, role, q.ToRoleID, text);
            case CS_CHAT_TYPE.CS_CHAT_GLOBAL:
                if (role.Counts.Today(Far) >= FreeFar && !role.Pay(FarItem, 1))
                    return Refusal.NotEnough;
                role.Counts.Add(Far);
                player.PushChanges();
                TellLimits(player);
                break;
            case CS_CHAT_TYPE.CS_CHAT_WORLD:
                break;
            case CS_CHAT_TYPE.CS_CHAT_LEAGUE when Leagues.MembersWith(player.Server, role.Id) is { } own:
                league = own;
                break;
            default:
                return Refusal.NotAllowed;
        }
        if (q.TextType == (byte)ChatTextType.TeamCard)
            Teams.Call(
                player,
                new()
                {
                    ChapterID = q.ChatTeamCardData.ChapterID,
                    Difficult = q.ChatTeamCardData.Difficult,
                    Section = q.ChatTeamCardData.Section,
                }
            );
        Call(
            player.Server,
            league,
            new()
            {
                ChatType = q.ChatType,
                Time = Clock.Now,
                SenderRoleNO = (uint)role.Id,
                RoleBaseData = Look(player.Server, role),
                WorldID = 1,
                Text = text,
                TextType = q.TextType,
                ChatTeamCardData = q.TextType == (byte)ChatTextType.TeamCard ? q.ChatTeamCardData : new(),
            }
        );
        if (q.ChatType == (byte)CS_CHAT_TYPE.CS_CHAT_WORLD && Greeting().IsMatch(text) && player.Server.People.MayGreet())
            Task.Delay(TimeSpan.FromSeconds(Thought)).ContinueWith(_ => Greet(player.Server));
        return Refusal.None;
    }

    [GeneratedRegex(
        @"^\W*((大家|各位|诸位|你们?|您|早上|上午|中午|下午|晚上)+好|早(安|啊|\W|$)|嗨|哈喽|有人[吗在]|(hello|hi|hey|good (morning|afternoon|evening))\b)",
        RegexOptions.IgnoreCase
    )]
    private static partial Regex Greeting();

    /// <summary>
    /// One line of plain characters: none that turn the writing round,
    /// none that cannot be seen, no marks piled up over other lines.
    /// </summary>
    internal static string Clean(string text)
    {
        const int mostMarks = 3;
        var clean = new StringBuilder();
        int bytes = 0,
            marks = 0;
        foreach (var rune in text.EnumerateRunes())
        {
            var kind = Rune.GetUnicodeCategory(rune);
            if (kind is Control or Format or PrivateUse or LineSeparator or ParagraphSeparator)
                continue;
            marks = kind is NonSpacingMark or EnclosingMark ? marks + 1 : 0;
            if (marks > mostMarks)
                continue;
            if ((bytes += rune.Utf8SequenceLength) > MostBytes)
                break;
            clean.Append(rune);
        }
        return clean.ToString().Trim();
    }

    static bool IsFlooding(Player player)
    {
        while (player.SpokeAt.TryPeek(out uint at) && (at + Breath <= Clock.Now || at > Clock.Now))
            player.SpokeAt.Dequeue();
        if (player.SpokeAt.Count >= MostInBreath)
            return true;
        player.SpokeAt.Enqueue(Clock.Now);
        return false;
    }

    /// <summary>Broadcast in one order for all receivers.</summary>
    /// <param name="league">null: everybody hears it.</param>
    static void Call(Server server, (ulong Id, HashSet<ulong> Members)? league, CSChatItemData item)
    {
        var people = server.People;
        lock (people.Lock)
        {
            var channel = ((CS_CHAT_TYPE)item.ChatType, league?.Id ?? 0);
            if (!people.Said.TryGetValue(channel, out var said))
                people.Said[channel] = said = [];
            if (said.Count == MostKept)
                said.Dequeue();
            said.Enqueue(item);
            Player.PushAll(
                server
                    .Sessions.AllPresent()
                    .Where(listener => listener.HeardAt != 0)
                    .Where(listener => league == null || listener.Role is { } role && league.Value.Members.Contains(role.Id)),
                Told(item)
            );
        }
    }

    static Refusal Whisper(Player player, Role role, ulong to, string text)
    {
        var (server, people) = (player.Server, player.Server.People);
        if (to == role.Id || people.Find(to) is not { } partner)
            return Refusal.NobodyFound;
        lock (people.Lock)
        {
            if (people.Of(to).Blocked.Contains(role.Id))
                return Refusal.NotWanted;
            Keep(server, role, partner, new(true, Clock.Now, text));
            if (people.IsResident(to))
                Answer(server, role, partner);
            else
                Keep(server, partner, role, new(false, Clock.Now, text));
        }
        return Refusal.None;
    }

    /// <summary>One side of a talk remembers a line, and hears it if it is there.</summary>
    public static void Keep(Server server, Role who, Role partner, PrivateLine line)
    {
        var talks = server.People.Of(who.Id).Talks;
        if (!talks.TryGetValue(partner.Id, out var talk))
        {
            if (talks.Count >= MostTalks)
                talks.Remove(talks.MinBy(old => old.Value.Lines.Count == 0 ? 0 : old.Value.Lines[^1].Time).Key);
            talks[partner.Id] = talk = new();
        }
        talk.Add(line);
        server.People.Save(who.Id, isAlone: true);
        if (server.Sessions.Present(who.Uin) is { HeardAt: not 0 } there)
            there.Push(Told(Private(server, partner, line, isRead: false)));
    }

    // ---- residents
    /// <summary>He has few things to say, and says them in turn.</summary>
    static void Answer(Server server, Role role, Role resident)
    {
        string[] answers = Residents.HabitOf(server, resident.Id)?.Answers ?? [];
        if (answers.Length == 0)
            return;
        int before = server.People.Of(role.Id).Talks.GetValueOrDefault(resident.Id)?.Lines.Count(line => !line.IsOwn) ?? 0;
        Keep(server, role, resident, new(false, Clock.Now, answers[before % answers.Length]));
    }

    /// <summary>Called whenever the client gives a sign of life.</summary>
    public static void GoOn(Player player)
    {
        if (player.Role != null && (player.HeardAt + Pause <= Clock.Now || player.HeardAt > Clock.Now))
            Say(player);
    }

    static void Say(Player player)
    {
        var (server, role) = (player.Server, player.Role!);
        long hour = (Clock.Now + Clock.Offset) % Clock.DaySeconds / 3600;
        Line[] lines =
        [
            .. server
                .Authored.List<Line>("Chat")
                .Where(line => hour >= line.From && hour < line.To || hour + 24 < line.To)
                .Where(line => line.Chapter == 0 || Story.IsPassed(role, server.Tables, line.Chapter, 1)),
        ];
        player.HeardAt = Clock.Now;
        if (Words(server, lines[Clock.Now / Pause % lines.Length]) is { } words)
            player.Push(Told(words));
    }

    static void Greet(Server server)
    {
        var answers = server.Authored.List<Line>("Greetings");
        if (Words(server, answers[(int)(Clock.Now % answers.Count)]) is { } words)
            Call(server, null, words);
    }

    static CSChatItemData? Words(Server server, Line line) =>
        server.People.Find(line.Who) is { } speaker
            ? new()
            {
                ChatType = (byte)CS_CHAT_TYPE.CS_CHAT_WORLD,
                Time = Clock.Now,
                SenderRoleNO = (uint)speaker.Id,
                RoleBaseData = Look(server, speaker),
                WorldID = 1,
                Text = line.Text,
            }
            : null;

    public static void Tell(Server server, string of, params string[] names) =>
        Player.PushAll(server.Sessions.AllPresent(), News(server, of, names));

    /// <summary>Broadcast to all but the player himself.</summary>
    public static void TellOthers(Player player, string of, params string[] names) =>
        Player.PushAll(player.Server.Sessions.AllPresent().Where(listener => listener != player), News(player.Server, of, names));

    public static CSBroadcastNotifyRes News(Server server, string of, params string[] names)
    {
        var known = server.Authored.List<Rumour>("News").First(known => known.Of == of);
        return new()
        {
            Type = (byte)known.Type,
            Msg = known.Text,
            FormatMsg = new() { Params = names },
        };
    }
}
