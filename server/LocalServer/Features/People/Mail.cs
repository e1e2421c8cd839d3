using LocalServer.Players;

namespace LocalServer.Features;

/// <summary>
/// Letters of the world to its people. Each comes once: when its chapter
/// has been passed, or its function has opened. Some are sent by a feature.
/// </summary>
static class Mail
{
    const int MostListed = 50;
    const uint Lasts = 30 * Clock.DaySeconds;

    /// <summary>Letters of one kind lie side by side: the first has the number of its row, the next ones so much more.</summary>
    const uint Apart = 1_000_000;
    const uint AfterChapter = 100,
        AfterFunction = 1000,
        FromFeatures = 5000;

    public static void Register(Game game)
    {
        game.Open(FuncType.FUNC_TYPE_MAIL);
        game.On<CSMailQueryListReq, CSMailQueryListRes>(List);
        game.On<CSMailQueryDetailReq, CSMailQueryDetailRes>(
            (player, q) =>
            {
                if (Find(player, q.MailID) is not { } mail)
                    return new() { Result = Is(Refusal.Failed) };
                Read(mail.Letter);
                player.Save();
                return new() { MailData = Whole(mail) };
            }
        );
        game.Rule<CSMailGetAttachReq, CSMailGetAttachRes>(
            (player, _, q, reply) =>
            {
                (var refusal, reply.MailData) = Take(player, q.MailID);
                return refusal;
            }
        );
        game.On<CSMailGetAllAttachReq, CSMailGetAllAttachRes>(
            (player, q) =>
            {
                MailGetAttachEntry[] taken =
                [
                    .. q
                        .AllMailID.Take(q.MailCount)
                        .Select(id => Take(player, id))
                        .Select(one => new MailGetAttachEntry { Result = Is(one.refusal), MailData = one.mail }),
                ];
                player.PushChanges();
                return new() { MailGetAllAttach = taken };
            }
        );
    }

    /// <summary>For gifts of several letters, which the disk has not taken: only each letter's part can say so.</summary>
    public static IMessage RefuseAll() => new CSMailGetAllAttachRes { MailGetAllAttach = [new() { Result = Is(Refusal.NotKept) }] };

    static IReadOnlyList<LetterConfig> Rows(Player player) => player.Server.Tables.Rows<LetterConfig>();

    static CSMailQueryListRes List(Player player, CSMailQueryListReq q)
    {
        if (player.Role is not { } role)
            return new();
        Deliver(player, role);
        // one of the same second may be new: the client drops those that it has. Gifts that wait are never left out
        CSMailListData[] mails =
        [
            .. role
                .Letters.Keys.Select(id => Find(player, id))
                .OfType<(ulong Id, LetterConfig Row, Letter Letter)>()
                .Where(mail => mail.Letter.SentAt >= q.LatestTime)
                .OrderBy(mail => mail.Letter.IsTaken)
                .ThenByDescending(mail => mail.Letter.SentAt)
                .Take(MostListed)
                .Select(Header),
        ];
        return new() { MailListData = mails };
    }

    static IEnumerable<LetterConfig> Due(Player player, Role role) =>
        Rows(player).Where(row => !role.Letters.ContainsKey(row.MailID) && IsDue(player, role, row.MailID));

    /// <summary>Notifies an online player of new mail.</summary>
    public static void Knock(Player player)
    {
        if (player.Role is { } role && Due(player, role).Any())
            player.Push(new CSMailQueryNewNumRes { NewMailNum = 1 });
    }

    static void Deliver(Player player, Role role)
    {
        LetterConfig[] due = [.. Due(player, role)];
        foreach (var row in due)
            role.Letters[row.MailID] = new() { SentAt = Clock.Now, IsTaken = Gifts(row).Count == 0 };
        if (due.Length > 0)
            player.Save();
    }

    /// <summary>Its number tells what a letter waits for.</summary>
    static bool IsDue(Player player, Role role, uint id) =>
        id switch
        {
            > FromFeatures => false,
            > AfterFunction => FuncOpen.IsOpen(role, player.Server, (FuncType)(id - AfterFunction)),
            > AfterChapter => role.Chapters.TryGetValue((int)(id - AfterChapter), out var chapter) && chapter.Wins > 0,
            _ => true,
        };

    /// <summary>Nothing is sent without a gift.</summary>
    public static void Send(Player player, uint kind, int booty)
    {
        if (booty != 0)
            Add(player, kind, new() { Booty = booty });
    }

    public static void Send(Player player, uint kind, List<CSBootyAwardItem> gifts)
    {
        if (gifts.Count > 0)
            Add(player, kind, new() { Gifts = gifts });
    }

    /// <summary>With the gifts of its row.</summary>
    public static void Send(Player player, uint kind) => Add(player, kind, new());

    /// <summary>To somebody who may be away.</summary>
    public static void Send(Server server, Role role, uint kind, List<CSBootyAwardItem> gifts)
    {
        if (gifts.Count > 0)
            server.Change(
                role,
                own => Add(own, kind, new() { Gifts = gifts }),
                there => there.Push(new CSMailQueryNewNumRes { NewMailNum = 1 })
            );
    }

    static void Add(Player player, uint kind, Letter letter)
    {
        Add(player.Role!, kind, letter);
        player.Save();
        player.Push(new CSMailQueryNewNumRes { NewMailNum = 1 });
    }

    static void Add(Role role, uint kind, Letter letter)
    {
        var letters = role.Letters;
        ulong id = kind;
        while (letters.GetValueOrDefault(id) is { } before && !IsOver(before))
            id += Apart;
        letter.SentAt = Clock.Now;
        letters[id] = letter;
    }

    /// <summary>
    /// Gifts that have waited for a month go into the latest letter of their kind. Some never open any, and all that waits is written
    /// with each request.
    /// </summary>
    public static void JoinOld(Player player)
    {
        var letters = player.Role!.Letters;
        var waiting = letters
            .Where(one => !one.Value.IsTaken)
            .Select(one => Find(player, one.Key))
            .OfType<(ulong Id, LetterConfig, Letter Letter)>();
        foreach (var kind in waiting.GroupBy(mail => mail.Id % Apart))
        {
            var latest = kind.MaxBy(mail => mail.Letter.SentAt);
            foreach (var old in kind.Where(mail => mail.Id != latest.Id && mail.Letter.SentAt + Lasts <= Clock.Now))
            {
                var gifts = Rewards.Join(Gifts(latest).Concat(Gifts(old)));
                if (gifts.Count > Rewards.MostListed)
                    break;
                latest.Letter.Gifts = gifts;
                letters.Remove(old.Id);
            }
        }
    }

    /// <summary>Gifts wait until they are taken, however long somebody stays away.</summary>
    static bool IsOver(Letter letter) => letter.IsTaken && letter.SentAt + Lasts <= Clock.Now;

    /// <summary>Null for one that has not come, or has had its time.</summary>
    static (ulong Id, LetterConfig Row, Letter Letter)? Find(Player player, ulong id) =>
        player.Role?.Letters.GetValueOrDefault(id) is { } letter
        && !IsOver(letter)
        && player.Server.Tables.Find<LetterConfig>((int)(id % Apart)) is { } row
            ? (id, row, letter)
            : null;

    static void Read(Letter letter)
    {
        if (letter.ReadAt == 0)
            letter.ReadAt = Clock.Now;
    }

    static (Refusal refusal, CSMailData mail) Take(Player player, ulong id)
    {
        if (Find(player, id) is not { } mail)
            return (Refusal.Failed, new());
        if (mail.Letter.IsTaken)
            return (Refusal.TakenAlready, new());
        mail.Letter.IsTaken = true;
        Read(mail.Letter);
        Rewards.Give(player.Role!, player.Server.Tables, Gifts(mail));
        return (Refusal.None, Whole(mail));
    }

    static List<CSBootyAwardItem> Gifts((ulong Id, LetterConfig Row, Letter Letter) mail) =>
        mail.Letter.Gifts.Count > 0 ? mail.Letter.Gifts
        : mail.Letter.Booty != 0 ? Rewards.Of(mail.Letter.Booty)
        : Gifts(mail.Row);

    public static List<CSBootyAwardItem> Gifts(LetterConfig row) =>
        [
            .. row
                .Gifts.Where(gift => gift.Type != 0)
                .Select(gift => new CSBootyAwardItem
                {
                    AwardItemType = gift.Type,
                    AwardItemID = (int)gift.ID,
                    AwardItemCnt = gift.Count,
                }),
        ];

    static CSMailListData Header((ulong Id, LetterConfig Row, Letter Letter) mail)
    {
        var (row, gifts) = (mail.Row, Gifts(mail));
        return new()
        {
            MailID = mail.Id,
            SenderName = row.SenderName,
            Title = row.Title,
            SendTime = mail.Letter.SentAt,
            ReadTime = mail.Letter.ReadAt,
            HaveAttach = (byte)(gifts.Count > 0 ? 1 : 0),
            AttachFetched = (byte)(mail.Letter.IsTaken ? 1 : 0),
            AnnexData = gifts.FirstOrDefault() ?? new(),
        };
    }

    static CSMailData Whole((ulong Id, LetterConfig Row, Letter Letter) mail) =>
        new()
        {
            MailID = mail.Id,
            SenderName = mail.Row.SenderName,
            Title = mail.Row.Title,
            Content = mail.Row.Content,
            AttachData = Rewards.List(Gifts(mail)),
            SendTime = mail.Letter.SentAt,
            ExpireTime = mail.Letter.SentAt + Lasts,
            ReadTime = mail.Letter.ReadAt,
            AttachFetched = (byte)(mail.Letter.IsTaken ? 1 : 0),
        };
}
