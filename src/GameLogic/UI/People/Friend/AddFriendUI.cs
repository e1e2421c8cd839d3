namespace GameLogic;

/// <summary>Where new friends are found: among those whom the world names, or by name.</summary>
public sealed partial class AddFriendUI : PanelWindow
{
    /// <summary>null: nobody was looked for since the last recommendations.</summary>
    List<ContactsData>? m_found;

    protected override void RegisterEvent()
    {
        RefreshOn(IFriendUI_Event.UpdateFriendData);
        On(IFriendUI_Event.UpdateRecommonFriend, () => List(null));
        On(IFriendUI_Event.UpdateSearchData, found => List(found.DataList));
    }

    protected override void OnCreate()
    {
        m_inputName.Limit = ParamConfigMgr.Instance.GetIntParam(FuncIdDef.RoleNameMaxLen);
        m_inputName.Ended.Add(end =>
        {
            if (end.ByEnter)
                OnClickFindBtn();
        });
    }

    void List(List<ContactsData>? found)
    {
        m_found = found;
        m_rows.ScrollTo(0);
        RefreshLater();
    }

    public override void Refresh()
    {
        var people = m_found ?? FriendMgr.Instance.GetFindData();
        m_textFriendCnt.Set(ID_LABEL_FRIEND_FRIEND_COUNT, FriendMgr.Instance.GetFriendCnt(), FriendCfgMgr.Instance.GetFriendMaxLimitCnt());
        m_rows.Fill(people, (row, who) => row.InitAddFriend(who));
        m_textEmpty.Show(m_found is { Count: 0 });
    }

    void OnClickFindBtn()
    {
        if (m_inputName.Value != "")
            FriendNetMsgMgr.Instance.FriendSearchReq(m_inputName.Value);
    }

    void OnClickReshchBtn() => FriendNetMsgMgr.Instance.FriendReCommendReq();
}
