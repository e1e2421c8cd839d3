using static GameLogic.FriendUITabType;

namespace GameLogic;

/// <summary>Somebody in a list: who he is, whether he is there, and what can be done for him in this list.</summary>
public sealed partial class FriendItem : PersonRow
{
    const int Minute = 60,
        Hour = 3600,
        Day = 86400;

    static FriendNetMsgMgr Requests => FriendNetMsgMgr.Instance;

    ContactsData? m_data;
    FriendUITabType m_tabType;
    Color m_plain;

    protected override void OnCreate()
    {
        m_plain = m_textName.Color;
        m_head.BinkAction(OnHeadClick);
    }

    public void Init(ContactsData data, FriendUITabType tabType, bool showDelete)
    {
        m_tabType = tabType;
        ShowButtons(
            tabType switch
            {
                MyFriend or WXFriend => [showDelete ? m_btnDelete : m_btnMySend],
                GetTili => [m_btnMyGet],
                ApplyList => [m_btnjujue, m_btnApply],
                BlankFriend => [m_btnDelete],
                _ => [],
            }
        );
        m_btnMySend.Gray(data.sendCnt >= FriendCfgMgr.Instance.GetMaxSendTiLiCnt());
        m_btnSendCnt.Set($"X{FriendCfgMgr.Instance.GetSendTiLiVal() * data.sendCnt}");
        InitCommData(data);
    }

    public void InitAddFriend(ContactsData data)
    {
        ShowButtons(FriendMgr.Instance.IsFriend(data.roleId) || ActorHelper.IsSelfRoleId(data.roleId) ? [] : [m_btnAdd]);
        InitCommData(data);
    }

    void ShowButtons(Button[] shown)
    {
        foreach (var button in (Button[])[m_btnMySend, m_btnMyGet, m_btnDelete, m_btnjujue, m_btnApply, m_btnAdd])
            button.Show(shown.Contains(button));
    }

    void InitCommData(ContactsData data)
    {
        m_data = data;
        string state = data.isOnline ? Here(m_textLine, ID_LABEL_COMM_ONLINE) : DisplayOffLineTime(data.LastLoginOutTime),
            power = UiCaptions.Translate("战力|Power") + $" {data.fightVal}";
        Set(
            Ui.SafeName(TextConfigMgr.Instance.SetPlayerNameFormat(data.roleName, data.worldID)),
            m_tabType == ApplyList ? $"{state}\n{power}" : $"{state}   {power}"
        );
        m_textName.Gild(data.HaveXiaKeLing || data.HaveWarToken, m_plain);
        SetAway(!data.isOnline);
        m_head.SetValue(data, true);
        m_imgSex.Show(true);
        m_imgSex.Set(UICommonCfg.GetSexIcon(data.BodyType));
    }

    public static string DisplayOffLineTime(uint lastLoginOutTime) =>
        (TimeUtil.GetServerSeconds() - (long)lastLoginOutTime) switch
        {
            < 0 => Ui.GetText(ID_LABEL_COMM_OFFLINE),
            <= 10 * Minute => Ui.GetText(ID_LABEL_FRIEND_OFFLINE_TIPS_ONE),
            <= Hour and var away => Ui.GetText(ID_LABEL_FRIEND_OFFLINE_TIPS_TWO, away / Minute),
            <= Day and var away => Ui.GetText(ID_LABEL_FRIEND_OFFLINE_TIPS_THREE, away / Hour),
            <= 10 * Day and var away => Ui.GetText(ID_LABEL_FRIEND_OFFLINE_TIPS_FOUR, away / Day),
            _ => Ui.GetText(ID_LABEL_FRIEND_OFFLINE_TIPS_FIVE),
        };

    void OnClickMySendBtn() => Ask(who => Requests.FriendSendTiliReq(who.roleId, false, who.worldID));

    void OnClickMyGetBtn() => Ask(who => Requests.FriendGetTiliReq(who.roleId, false, who.worldID));

    void OnClickjujueBtn() => Ask(who => Requests.HandleFriendAddReq(who.roleId, ApplyProcEnum.APPLY_PROC_REFUSE, who.worldID));

    void OnClickApplyBtn() => Ask(who => Requests.HandleFriendAddReq(who.roleId, ApplyProcEnum.APPLY_PROC_PASS, who.worldID));

    void OnClickAddBtn() => Ask(who => Requests.FriendAddReq(who.roleId, who.worldID));

    void OnHeadClick() =>
        Ask(who =>
        {
            if (Game.Me != null && !ActorHelper.IsSelfRoleId(who.roleId))
                GameEvent.Get<IChatUI>().ShowPlayerDetail(who.roleId, who.roleName, who.worldID);
        });

    void OnClickDeleteBtn() =>
        Ask(who =>
        {
            if (m_tabType != MyFriend)
            {
                Requests.FriendDelBlackReq(who.roleId, who.worldID);
                return;
            }
            var question = new ButtonTipTitleConfirmUIParam
            {
                m_title = Ui.GetText(ID_LABEL_FRIEND_BTN_DELETE),
                m_content = Ui.GetText(ID_LABEL_FRIEND_CONFIRM_DELETE, who.roleName),
                m_pivotType = Engine.Align.MiddleLeft,
            };
            question.SetClickAction(1, () => Requests.FriendDelReq(who.roleId, who.worldID));
            GameEvent.Get<IConfirmUI>().ShowTipTitleConfirmUI(question);
        });

    void Ask(Action<ContactsData> about)
    {
        if (m_data != null)
            about(m_data);
    }
}
