using LocalServer.Network;
using LocalServer.Players;

namespace LocalServer.Features;

/// <summary>Letters of the world to its people. Each comes once: when its chapter has been passed, or its function has opened.</summary>
static class Mail
{
    const int MostListed = 50;
    const uint Lasts = 30 * Clock.DaySeconds;

    sealed class Plan
    {
        /// <summary>0: at once.</summary>
        public int AfterChapter { get; set; }
        /// <summary>0: any.</summary>
        public FuncType AfterFunction { get; set; }
        public CSMailData Letter { get; set; } = new();
    }

    public static void Register(Router router)
    {
        router.On<CSMailQueryListReq, CSMailQueryListRes>(List);
        router.On<CSMailQueryDetailReq, CSMailQueryDetailRes>((player, q) =>
        {
            if (Find(player, q.MailID) is not { } mail) return new() { Result = Is(Refusal.Failed) };
            Read(mail.Letter);
            player.Save();
            return new() { MailData = Whole(mail) };
        });
        router.Rule<CSMailGetAttachReq, CSMailGetAttachRes>((player, _, q, reply) =>
        {
            (var refusal, reply.MailData) = Take(player, q.MailID);
            return refusal;
        });
        router.On<CSMailGetAllAttachReq, CSMailGetAllAttachRes>((player, q) =>
        {
            MailGetAttachEntry[] taken = [.. q.AllMailID.Take(q.MailCount).Select(id => Take(player, id)).Select(one => new MailGetAttachEntry { Result = Is(one.refusal), MailData = one.mail })];
            player.PushChanges();
            return new() { MailCount = taken.Length, MailGetAllAttach = taken };
        });
    }

    static IReadOnlyList<Plan> Plans(Player player) => player.Server.Authored.List<Plan>("Letters");

    static CSMailQueryListRes List(Player player, CSMailQueryListReq q)
    {
        if (player.Role is not { } role) return new();
        Deliver(player, role);
        // one of the same second may be new: the client drops those that it has
        CSMailListData[] mails = [.. Plans(player).Select(plan => Find(player, plan.Letter.MailID)).OfType<(Plan Plan, Letter Letter)>()
            .Where(mail => mail.Letter.SentAt >= q.LatestTime).OrderByDescending(mail => mail.Letter.SentAt).Take(MostListed).Select(Header)];
        return new() { MailCount = mails.Length, MailListData = mails };
    }

    static void Deliver(Player player, Role role)
    {
        Plan[] due = [.. Plans(player).Where(plan => !role.Letters.ContainsKey(plan.Letter.MailID) && (plan.AfterChapter == 0 || role.Chapters.TryGetValue(plan.AfterChapter, out var chapter) && chapter.Wins > 0)
            && (plan.AfterFunction == 0 || Functions.IsOpen(role, player.Server, plan.AfterFunction)))];
        foreach (var plan in due) role.Letters[plan.Letter.MailID] = new() { SentAt = Clock.Now };
        if (due.Length > 0) player.Save();
    }

    /// <summary>Null for one that has not come, or has had its time.</summary>
    static (Plan Plan, Letter Letter)? Find(Player player, ulong id)
        => player.Role?.Letters.GetValueOrDefault(id) is { } letter && letter.SentAt + Lasts > Clock.Now && Plans(player).FirstOrDefault(plan => plan.Letter.MailID == id) is { } plan ? (plan, letter) : null;

    static void Read(Letter letter)
    {
        if (letter.ReadAt == 0) letter.ReadAt = Clock.Now;
    }

    static (Refusal refusal, CSMailData mail) Take(Player player, ulong id)
    {
        if (Find(player, id) is not { } mail) return (Refusal.Failed, new());
        if (mail.Letter.IsTaken) return (Refusal.TakenAlready, new());
        mail.Letter.IsTaken = true;
        Read(mail.Letter);
        Rewards.Give(player.Role!, player.Server.Tables, mail.Plan.Letter.AttachData.AwardItem);
        return (Refusal.None, Whole(mail));
    }

    static CSMailListData Header((Plan Plan, Letter Letter) mail)
    {
        var (own, awards) = (mail.Plan.Letter, mail.Plan.Letter.AttachData);
        bool pays = awards.AwardItemCnt > 0;
        return new()
        {
            MailID = own.MailID, SenderName = own.SenderName, Title = own.Title, SendTime = mail.Letter.SentAt, ReadTime = mail.Letter.ReadAt,
            HaveAttach = (byte)(pays ? 1 : 0), AttachFetched = (byte)(mail.Letter.IsTaken ? 1 : 0), AnnexData = pays ? awards.AwardItem[0] : new(),
        };
    }

    static CSMailData Whole((Plan Plan, Letter Letter) mail) => new()
    {
        MailID = mail.Plan.Letter.MailID, SenderName = mail.Plan.Letter.SenderName, Title = mail.Plan.Letter.Title, Content = mail.Plan.Letter.Content, AttachData = mail.Plan.Letter.AttachData,
        SendTime = mail.Letter.SentAt, ExpireTime = mail.Letter.SentAt + Lasts, ReadTime = mail.Letter.ReadAt, AttachFetched = (byte)(mail.Letter.IsTaken ? 1 : 0),
    };
}
