namespace GameLogic;

/// <summary>The mailbox: the headers fetched so far and the letters opened. The server keeps the rest.</summary>
public sealed class MailDataMgr : DataCenterModule<MailDataMgr>
{
    const int MostAtOnce = 50;

    sealed class State
    {
        public uint LatestTime;
        public readonly List<CSMailListData> Headers = [];
        public readonly Dictionary<ulong, CSMailData> Letters = [];
    }

    static State Current => PerRole<State>.Now;
    static IMailUI UI => GameEvent.Get<IMailUI>();

    public override void Init()
    {
        GameClient.Instance.RegCmdHandle(Net.Id<CSMailQueryNewNumRes>(), OnNewMail);
        GameClient.Instance.RegCmdHandle(Net.Id<CSMailQueryListRes>(), OnQueryMailList);
    }

    // ---- questions

    /// <summary>Newest first.</summary>
    public List<CSMailListData> GetMailList() => Current.Headers;

    /// <summary>Null until it has been opened.</summary>
    public CSMailData? GetMailData(ulong mailID) => Current.Letters.GetValueOrDefault(mailID);

    public int GetUnReadMailCnt() => Current.Headers.Count(mail => mail.ReadTime == 0);

    public bool HasGifts => Current.Headers.Exists(HoldsGift);

    static bool HoldsGift(CSMailListData mail) => mail.HaveAttach != 0 && mail.AttachFetched == 0;

    // ---- requests

    /// <summary>Asks for what is newer than the newest mail held.</summary>
    public void QueryMailList() => QueryMailList(true);

    void QueryMailList(bool wait) => Ask(new CSMailQueryListReq { LatestTime = Current.LatestTime }, null, wait);

    public void QueryMailDetail(ulong MailID) => Ask(new CSMailQueryDetailReq { MailID = MailID }, OnQueryMailDetail);

    public void FetchMailAttach(ulong mailID) => Ask(new CSMailGetAttachReq { MailID = mailID }, OnFetchMailAttach);

    public void FetchAllMailAttach()
    {
        ulong[] open = [.. Current.Headers.Where(HoldsGift).Take(MostAtOnce).Select(mail => mail.MailID)];
        Ask(new CSMailGetAllAttachReq { MailCount = open.Length, AllMailID = open }, OnFetchAllMailAttach);
    }

    static void Ask<R>(IRequest<R> request, CSMsgDelegate? answered, bool wait = true)
        where R : class, IMessage<R>, new() => GameClient.Instance.SendCSMsg(ProtoUtil.BuildCSMsg(request), R.Id, answered, wait);

    // ---- answers

    public void OnNewMail(CSMsgResult result, CSPkg? pkg) => QueryMailList(wait: false);

    public void OnQueryMailList(CSMsgResult result, CSPkg? pkg)
    {
        if (Answer<CSMailQueryListRes>(result, pkg, ID_MAIL_QUERY_MAIL_LIST_ERROR) is not { } reply)
            return;
        foreach (var mail in reply.MailListData.Take(reply.MailCount))
        {
            // the next letter of a kind has the number of the one before it
            if (Current.Headers.Find(held => held.MailID == mail.MailID) is { } before)
            {
                if (before.SendTime >= mail.SendTime)
                    continue;
                Current.Headers.Remove(before);
                Current.Letters.Remove(mail.MailID);
            }
            Current.Headers.Add(mail);
            Current.LatestTime = Math.Max(Current.LatestTime, mail.SendTime);
        }
        Current.Headers.Sort((a, b) => (b.SendTime, b.MailID).CompareTo((a.SendTime, a.MailID)));
        UI.RefreshMailList();
        UI.UpdateMail();
    }

    void OnQueryMailDetail(CSMsgResult result, CSPkg? pkg)
    {
        if (Answer<CSMailQueryDetailRes>(result, pkg, ID_MAIL_QUERY_MAIL_DETAIL_ERROR) is not { } reply || Net.Refuses(reply))
            return;
        Keep(reply.MailData);
        UI.RefreshMailData(reply.MailData);
        UI.UpdateMail();
    }

    void OnFetchMailAttach(CSMsgResult result, CSPkg? pkg)
    {
        if (Answer<CSMailGetAttachRes>(result, pkg, ID_MAIL_FETCH_MAIL_ATTACH_ERROR) is not { } reply || Net.Refuses(reply))
            return;
        Keep(reply.MailData);
        UI.GetReward(reply.MailData.MailID);
        ShowGains(reply.MailData.AttachData);
        LookForMore();
    }

    void OnFetchAllMailAttach(CSMsgResult result, CSPkg? pkg)
    {
        if (Answer<CSMailGetAllAttachRes>(result, pkg, ID_MAIL_FETCH_MAIL_ATTACH_ERROR) is not { } reply)
            return;
        var gains = new List<CSBootyAwardItem>();
        foreach (var entry in reply.MailGetAllAttach.Take(reply.MailCount))
        {
            if (entry.Result.Ret != 0)
            {
                UISys.Mgr.ShowTipMsg(entry.Result);
                continue;
            }
            Keep(entry.MailData);
            gains.AddRange(entry.MailData.AttachData.AwardItem.Take(entry.MailData.AttachData.AwardItemCnt));
        }
        UI.GetAllReward();
        UI.UpdateMail();
        CSBootyAwardItem[] shown = [.. Awards.Join(gains)];
        ShowGains(new() { AwardItemCnt = shown.Length, AwardItem = shown });
        LookForMore();
    }

    /// <summary>The server lists so many at once: older ones may still hold something.</summary>
    void LookForMore()
    {
        if (HasGifts || Current.Headers.Count < MostAtOnce)
            return;
        Current.LatestTime = 0;
        QueryMailList(wait: false);
    }

    /// <summary>Null, and the player knows it, when the server could not be reached.</summary>
    static R? Answer<R>(CSMsgResult result, CSPkg? pkg, TextDefine fault)
        where R : class, IMessage<R>, new()
    {
        if (result == CSMsgResult.NoError)
            return (R?)(pkg?.Body.Message as R)?.Keep();
        Ui.Tip(fault, (int)result);
        return null;
    }

    static void ShowGains(CSBootyAwardList gains) => GameEvent.Get<ICommUI>().ShowGetRewardUI(gains, false, false, AdType.AD_TYPE_SIGN);

    void Keep(CSMailData mail)
    {
        Current.Letters[mail.MailID] = mail;
        UpdateMailListData(mail);
    }

    public void UpdateMailListData(CSMailData mailData)
    {
        foreach (var mail in Current.Headers)
            if (mail.MailID == mailData.MailID)
                (mail.ReadTime, mail.AttachFetched) = (mailData.ReadTime, mailData.AttachFetched);
    }
}
