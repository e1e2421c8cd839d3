using static GameLogic.FriendUITabType;

namespace GameLogic;

/// <summary>The people whom the player knows, by what they are to him.</summary>
public sealed partial class FriendUI : PanelWindow
{
    static readonly (FriendUITabType Type, TextDefine Name, TextDefine Empty)[] s_tabs =
    [
        (MyFriend, ID_LABEL_FRIEND_MY_TAB, ID_LABEL_FRIEND_EMPTY_FRIEND),
        (GetTili, ID_LABEL_FRIEND_GETTILI_TAB, ID_LABEL_FRIEND_EMPTY_TILI),
        (ApplyList, ID_LABEL_FRIEND_APPLYLIST_TAB, ID_LABEL_FRIEND_EMPTY_APPLY),
        (BlankFriend, ID_LABEL_FRIEND_BLACK_TAB, ID_LABEL_FRIEND_EMPTY_BLACK_FRIEND),
    ];

    FriendUITabType m_curTabType = MyFriend;
    bool m_showDelec;

    protected override void RegisterEvent()
    {
        RefreshOn(IFriendUI_Event.UpdateFriendData);
        On(IFriendUI_Event.UpdateApplyRedNote, show => UpdateRedNote(ApplyList, show));
        On(IFriendUI_Event.UpdateGetTiLiRedNote, show => UpdateRedNote(GetTili, show));
    }

    protected override void OnCreate()
    {
        m_tabs.SetTabs([.. s_tabs.Select(tab => Ui.GetText(tab.Name))], i => Choose(s_tabs[i].Type));
        new Who(5824).Stand(m_figure, 96, 0, Who.ToTheRight);
        AudioSys.GameMgr.PlayUISoundEffect(SysEffectSoundID.SysSoundFriendUI);
    }

    public void Init(FriendUITabType tabType)
    {
        Choose(tabType);
        FriendMgr.Instance.CheckAllRedNote(true);
        FriendNetMsgMgr.Instance.FriendDataReq(); // how strong they are by now
    }

    /// <summary>Friends are deleted one after the other, until the player has done or looks elsewhere.</summary>
    void Choose(FriendUITabType tabType)
    {
        m_curTabType = tabType;
        m_showDelec &= tabType == MyFriend;
        RefreshLater();
    }

    void ShowDelete(bool show)
    {
        m_showDelec = show;
        RefreshLater();
    }

    void UpdateRedNote(FriendUITabType tabType, bool show)
    {
        int at = Array.FindIndex(s_tabs, tab => tab.Type == tabType);
        m_tabs[at].SetRedNote(show);
    }

    public override void Refresh()
    {
        int chosen = Math.Max(0, Array.FindIndex(s_tabs, tab => tab.Type == m_curTabType));
        m_tabs.Chosen = chosen;
        UIWindowWidget[] pages = [m_goMyFriend, m_goGetTili, m_goControl, m_goHeiMingDan];
        for (int i = 0; i < pages.Length; i++)
            pages[i].Show(i == chosen);
        m_goMyFriend.Init(ShowDelete, m_showDelec);

        var people = FriendMgr.Instance.GetFriendData(m_curTabType);
        m_rows.Fill(people, (row, who) => row.Init(who, m_curTabType, m_showDelec));
        if (m_curTabType != MyFriend)
            m_rows.ScrollTo(0);
        m_goNobody.Show(people.Count == 0);
        m_textEmpty.Set(s_tabs[chosen].Empty);
    }
}
