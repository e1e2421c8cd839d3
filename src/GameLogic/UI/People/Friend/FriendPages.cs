namespace GameLogic;

/// <summary>How many friends there are and may be, and what can be done with all of them.</summary>
public sealed partial class MyFriendPage : UIWindowWidget
{
    Action<bool>? m_deleteClick;
    bool m_delete;

    protected override void RegisterEvent() => RefreshOn(IFriendUI_Event.UpdateFriendData);

    public void Init(Action<bool> click, bool isdelet)
    {
        (m_deleteClick, m_delete) = (click, isdelet);
        RefreshLater();
    }

    public override void Refresh()
    {
        var (friends, limits) = (FriendMgr.Instance, FriendCfgMgr.Instance);
        m_textSendCnt.Set(ID_LABEL_FRIEND_TODAY_SENDCNT, FriendPages.Left(limits.GetSendMaxCnt(), friends.todaySendCount));
        m_textFriendCnt.Set(ID_LABEL_FRIEND_FRIEND_COUNT, friends.GetFriendCnt(), limits.GetFriendMaxLimitCnt());
        m_btnSend.Allow(friends.CanSendTiLiCnt() > 0);
        m_btnDelete.SetLabel(Ui.GetText(m_delete ? ID_LABEL_FRIEND_BTN_CANNEL_DELETE : ID_LABEL_FRIEND_BTN_DELETE));
        m_btnDelete.Allow(m_delete || friends.GetFriendCnt() > 0);
    }

    void OnClickDeleteBtn() => m_deleteClick?.Invoke(!m_delete);

    void OnClickAddBtn() => Ui.Open<AddFriendUI>();

    void OnClickSendBtn() => FriendNetMsgMgr.Instance.FriendSendTiliReq(0, true, 0);
}

/// <summary>How much stamina may still be taken today.</summary>
public sealed partial class GetTiliPage : UIWindowWidget
{
    protected override void RegisterEvent() => RefreshOn(IFriendUI_Event.UpdateFriendData);

    public override void Refresh()
    {
        m_textGetCnt.Set(
            ID_LABEL_FRIEND_TODAY_GET_CNT,
            FriendPages.Left(FriendCfgMgr.Instance.GetMaxGetTiLi(), FriendMgr.Instance.todayGetLitiVal)
        );
        m_btnYiGet.Allow(FriendMgr.Instance.GetFriendData(FriendUITabType.GetTili).Count > 0);
    }

    void OnClickYiGetBtn() => FriendNetMsgMgr.Instance.FriendGetTiliReq(0, true, 0);
}

/// <summary>One answer to all who would like to become friends.</summary>
public sealed partial class ApplyListPage : UIWindowWidget
{
    protected override void RegisterEvent() => RefreshOn(IFriendUI_Event.UpdateFriendData);

    public override void Refresh()
    {
        bool any = FriendMgr.Instance.GetFriendData(FriendUITabType.ApplyList).Count > 0;
        m_btnalljujue.Allow(any);
        m_btnallTongguo.Allow(any);
    }

    void OnClickalljujueBtn() => FriendNetMsgMgr.Instance.HandleFriendAddReq(0, ApplyProcEnum.APPLY_PROC_ALLREFUSE, 0);

    void OnClickallTongguoBtn() => FriendNetMsgMgr.Instance.HandleFriendAddReq(0, ApplyProcEnum.APPLY_PROC_ALLPASS, 0);
}

/// <summary>How many are blocked and may be.</summary>
public sealed partial class BlankFriendPage : UIWindowWidget
{
    protected override void RegisterEvent() => RefreshOn(IFriendUI_Event.UpdateFriendData);

    public override void Refresh() =>
        m_textFriendCnt.Set(ID_LABEL_FRIEND_BLACK_CNT, FriendMgr.Instance.GetBlackFriendCnt(), FriendCfgMgr.Instance.GetBlackMaxLimitCnt());
}

static class FriendPages
{
    /// <summary>Never below 0: the limit may have been lowered since.</summary>
    public static long Left(uint limit, uint used) => Math.Max(0, (long)limit - used);

    /// <summary>A button that does nothing now looks so.</summary>
    public static void Allow(this Button button, bool allow)
    {
        button.Interactable = allow;
        button.Gray(!allow);
    }
}
