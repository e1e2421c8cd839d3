namespace GameLogic;

/// <summary>The people a role knows: friends, their gifts, who wants to become one, who is blocked, who could be met.</summary>
public sealed class FriendMgr : BaseLogicSys<FriendMgr>
{
    sealed class State
    {
        public readonly List<ContactsData> Friends = [],
            PlatformFriends = [],
            Gifts = [],
            Applications = [],
            Blocked = [],
            Recommended = [],
            Online = [];
        public uint SentToday,
            TakenToday;
    }

    static State Current => PerRole<State>.Now;
    static FriendCfgMgr Tables => FriendCfgMgr.Instance;
    static IFriendUI UI => GameEvent.Get<IFriendUI>();

    /// <summary>Gifts of stamina.</summary>
    public uint todaySendCount
    {
        get => Current.SentToday;
        set => Current.SentToday = value;
    }
    public uint todayGetLitiVal
    {
        get => Current.TakenToday;
        set => Current.TakenToday = value;
    }

    public override bool OnInit()
    {
        FriendNetMsgMgr.Instance.Init();
        return true;
    }

    public void OnLoginData()
    {
        var net = FriendNetMsgMgr.Instance;
        net.FriendDataReq();
        net.FriendReCommendReq();
        net.FriendTiLiListReq();
        net.FriendApplyListReq();
        net.FriendBlackListReq();
    }

    // ---- questions

    /// <summary>The list itself, as it changes.</summary>
    public List<ContactsData> GetFriendData(FriendUITabType tab) =>
        tab switch
        {
            FriendUITabType.WXFriend => Current.PlatformFriends,
            FriendUITabType.GetTili => Current.Gifts,
            FriendUITabType.ApplyList => Current.Applications,
            FriendUITabType.BlankFriend => Current.Blocked,
            FriendUITabType.OnlinePlayer => Current.Online,
            _ => Current.Friends,
        };

    public List<ContactsData> GetFindData() => Current.Recommended;

    public int GetFriendCnt() => Current.Friends.Count;

    public int GetBlackFriendCnt() => Current.Blocked.Count;

    public int CanSendTiLiCnt() => Current.Friends.Count(friend => friend.sendCnt < Tables.GetMaxSendTiLiCnt());

    public bool IsFriend(ulong roleID) => Current.Friends.Exists(friend => friend.roleId == roleID);

    public bool IsBlack(ulong roleID) => Current.Blocked.Exists(blocked => blocked.roleId == roleID);

    public bool IsInBlackList(ulong roleID) => IsBlack(roleID);

    // ---- what the server tells

    public void UpdateFriendData(CSFriendDataRes res)
    {
        if (res.IsAll == 1)
            Current.Friends.Clear();
        foreach (var data in res.FriendData.Take(res.FriendCnt))
        {
            if (res.IsAll == 1)
                Current.Friends.Add(new(data));
            else
                UpdateFriendData(data);
        }
        Current.Friends.Sort(FriendDataCompare);
        (Current.SentToday, Current.TakenToday) = (res.SendTotalCnt, res.GetTiLiVal);
        CheckAllRedNote(true);
        UI.UpdateFriendData();
    }

    public void UpdateFriendData(CSOneFriendData data)
    {
        var friend = new ContactsData(data);
        int at = Current.Friends.FindIndex(known => known.roleId == friend.roleId);
        if (at >= 0)
        {
            Current.Friends[at] = friend;
            return;
        }
        CheckAllRedNote(true);
        Current.Friends.Add(friend);
        Current.Friends.Sort(FriendDataCompare);
    }

    /// <summary>Who was it? Empty when it was no friend.</summary>
    public string DelFriendData(ulong roleID)
    {
        string name = "";
        if (Current.Friends.Find(friend => friend.roleId == roleID) is { } gone)
        {
            name = gone.roleName;
            Current.Friends.Remove(gone);
            UI.UpdateFriendData();
        }
        CheckAllRedNote(true);
        return name;
    }

    public void UpdateFriendTiLiList(CSFriendTiLiListRes res)
    {
        Merge(Current.Gifts, res.IsAll == 1, res.FriendList.Take(res.PlayerCnt).Select(data => new ContactsData(data)));
        Current.Gifts.Sort((a, b) => (a.sendCnt, a.roleId).CompareTo((b.sendCnt, b.roleId)));
        ListChanged();
    }

    public void UpdateFriendApplyList(CSFriendApplyListRes res)
    {
        Merge(Current.Applications, res.IsAll == 1, res.ApplyList.Take(res.ApplyCnt).Select(data => new ContactsData(data)));
        ListChanged();
    }

    public void UpdateFriendBlackList(CSQueryBlackListDataRes res)
    {
        Replace(Current.Blocked, res.BlackList.Take((int)res.BlackListCnt));
        ListChanged();
    }

    public void UpdateFriendReCommend(CSFriendRecommendRes res)
    {
        Replace(
            Current.Recommended,
            res.RecommendFriendList.Take(res.PlayerCnt).Where(data => !ActorHelper.IsSelfRoleId(data.RoleBaseData.RoleID))
        );
        UI.UpdateRecommonFriend();
    }

    public void UpdateOnlinePlayerList(CSRefreshOnlineListRes res)
    {
        Replace(Current.Online, res.OnlineList.Take(res.PlayerCnt));
        GameEvent.Get<ITeamLogic>().OnOnlinePlayerChange();
    }

    public void UpdateSearchData(CSFriendSearchRes res)
    {
        var found = new FriendSearchResultData();
        Replace(found.DataList, res.SearchList.Take(res.SearchCnt));
        UI.UpdateSearchData(found);
    }

    public void DelFriendTiList(ulong roleID) => Remove(Current.Gifts, roleID);

    public void DelFriendApplyList(ulong roleID) => Remove(Current.Applications, roleID);

    /// <summary>Online first, then the strongest.</summary>
    static int FriendDataCompare(ContactsData a, ContactsData b) =>
        (b.isOnline, b.fightVal, b.level, a.roleId).CompareTo((a.isOnline, a.fightVal, a.level, b.roleId));

    static void Replace(List<ContactsData> list, IEnumerable<CSOneFriendData> with)
    {
        list.Clear();
        list.AddRange(with.Select(data => new ContactsData(data)));
    }

    static void Merge(List<ContactsData> list, bool whole, IEnumerable<ContactsData> with)
    {
        if (whole)
            list.Clear();
        foreach (var contact in with)
        {
            list.RemoveAll(known => known.roleId == contact.roleId);
            list.Add(contact);
        }
    }

    void Remove(List<ContactsData> list, ulong roleID)
    {
        if (roleID == 0)
            return; // "all of them": the new list follows
        list.RemoveAll(contact => contact.roleId == roleID);
        UI.UpdateFriendData();
        CheckAllRedNote(true);
    }

    void ListChanged()
    {
        CheckAllRedNote(true);
        UI.UpdateFriendData();
    }

    // ---- red dots

    public bool CheckApplyRedNote()
    {
        bool red = Current.Applications.Count > 0;
        UI.UpdateApplyRedNote(red);
        return red;
    }

    public bool CheckGetTiLiRedNote()
    {
        uint gift = Tables.GetSendTiLiVal();
        bool red = Current.TakenToday * gift < Tables.GetMaxGetTiLi() * gift && Current.Gifts.Count > 0;
        UI.UpdateGetTiLiRedNote(red);
        return red;
    }

    /// <param name="bSendMsg">Tells the entries of the hub, too.</param>
    public bool CheckAllRedNote(bool bSendMsg)
    {
        bool red = CheckApplyRedNote() | CheckGetTiLiRedNote();
        if (bSendMsg)
        {
            UI.UpdateHomeRedNote(red);
            GameEvent.Get<IFuncOpenLogic>().UpdateEnterRedNote(FuncType.FUNC_TYPE_FIREND);
        }
        return red;
    }
}
