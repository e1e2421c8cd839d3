using static GameLogic.UiCaptions;

namespace GameLogic;

public enum SumDisFriendType
{
    Friend = 0,
    Enemy = 1,
}

/// <summary>Friends who could use help, and those who have taken places from him.</summary>
public sealed partial class SumDispatchFriendUI : PanelWindow
{
    const int MostEnemies = 10;

    SumDisFriendType m_curDisFriendType;

    static SummonDispatchDataMgr Data => SummonDispatchDataMgr.Instance;

    protected override void RegisterEvent() => RefreshOn(ISummonDisUI_Event.UpdateSumDisRoleData, ISummonDisUI_Event.UpdateDisFriendData);

    protected override void OnCreate()
    {
        m_tabs.SetTabs(
            [Translate("好友|Friends"), Translate("对手|Rivals")],
            i =>
            {
                m_curDisFriendType = (SumDisFriendType)i;
                if (m_curDisFriendType == SumDisFriendType.Enemy)
                    Data.ReadLog();
                RefreshLater();
            },
            i => i == (int)SumDisFriendType.Enemy && Data.CheckDisLogRed()
        );
        SummonDispatchNetMgr.Instance.SumDisFriendDataReq();
    }

    protected override void OnDestroy() => Data.ClearDisFriendData();

    public override void Refresh()
    {
        bool friends = m_curDisFriendType == SumDisFriendType.Friend;
        m_textSendCnt.Set(ID_LABEL_ZHDZZ_CAN_HELP_TODAY, Data.HelpCnt, (int)SummonDispatchCfgMgr.Instance.GetParamValue(ErrandParam.Helps));
        m_textSendCnt.Show(friends);
        if (friends)
        {
            m_textCount.Set(ID_LABEL_FRIEND_FRIEND_COUNT, Data.GetDisFriendData().Count, FriendCfgMgr.Instance.GetFriendMaxLimitCnt());
            m_rows.Fill(Data.GetDisFriendData(), (row, one) =>
                row.Init(one.RoleBaseData, Ui.GetText(ID_LABEL_ZHDZZ_DIS_FRIEND_DIS_CNT, one.OccupyCnt), m_curDisFriendType)
            );
        }
        else
        {
            m_textCount.Set(ID_LABEL_ZHDZZ_ENEMY_COUNT, Data.GetEnemyList().Count, MostEnemies);
            m_rows.Fill(Data.GetEnemyList(), (row, one) => row.Init(one, Translate("战力 |Power ") + one.Fight, m_curDisFriendType));
        }
        m_textEmpty.Set(m_rows.Count > 0 ? "" : Translate(friends ? "还没有好友|No friends yet" : "没有对手|No rivals"));
    }
}

public sealed partial class SumDisFriendItem : PersonRow
{
    public void Init(CSRoleBaseMiniShowData who, string line, SumDisFriendType type)
    {
        m_head.SetValue(who, false, 0);
        Set(Ui.SafeName(who.RoleName), line);
        m_act.SetLabel(type == SumDisFriendType.Friend ? Ui.GetText(ID_LABEL_HELP_TEXT) : Translate("去看看|Visit"));
        m_act.Click(() => Ui.Open<SummonDisOtherOccupyInfoUI>(window => window.Init(who.RoleID, type)));
    }
}

/// <summary>Where somebody else's summons work: a friend's are helped, a rival's are driven out.</summary>
public sealed partial class SummonDisOtherOccupyInfoUI : PanelWindow
{
    SumDisFriendType m_curDisFriendType;
    ulong m_role;

    static SummonDispatchDataMgr Data => SummonDispatchDataMgr.Instance;

    protected override void RegisterEvent()
    {
        RefreshOn(ISummonDisUI_Event.LookOtherPointData);
        On(ISummonDisUI_Event.SummonOccupySucceed, Ask); // one of them has just been driven out
    }

    public void Init(ulong role, SumDisFriendType type)
    {
        (m_role, m_curDisFriendType) = (role, type);
        Ask();
    }

    void Ask()
    {
        if (m_role != 0)
            SummonDispatchNetMgr.Instance.GetRolePointInfoReq(m_role);
    }

    protected override void OnDestroy() => Data.ClearOccupyOtherDataCache();

    public override void Refresh()
    {
        bool helps = m_curDisFriendType == SumDisFriendType.Friend;
        m_textEmpty.Show(Data.GetOccupyOtherDataCache().Count == 0);
        m_rows.Fill(Data.GetOccupyOtherDataCache().OrderBy(entry => entry.SummonFight), (row, entry) =>
        {
            var (place, summon) = (
                Data.GetSumDisInfoByPointId((uint)entry.PointID),
                SummonCfgMgr.Instance.GetSummonBaseConfig((uint)entry.SummonID)
            );
            int help = SummonDispatchInfo.GetProHelpRateOneDisPoint(entry);
            row.m_cell.Set(new(summon?.Icon ?? "", (ColorQuality)(summon?.SummonQuality ?? 1)));
            row.m_head.SetValue(entry.RoleBaseData, false, (uint)entry.RoleLevel);
            row.m_head.LeadTo(entry.RoleBaseData.RoleID);
            row.m_textDisName.Set(place?.DisPointName ?? "");
            row.m_textWho.Set($"{Ui.SafeName(entry.RoleBaseData.RoleName)} · {summon?.Name} {Ui.Number(entry.SummonFight)}");
            row.m_textReward.Set(
                $"+{SummonDispatchMainUI.PerMinute(place?.GetProSpeedOneDisPoint(entry) ?? 0)}{(helps && help > 0 ? $"  +{help}%" : "")}"
            );
            row.m_btnAct.SetLabel(
                Ui.GetText(
                    !helps ? ID_LABEL_ZHDZZ_DIS
                    : SummonDispatchInfo.IsHelp(entry) ? ID_LABEL_HAD_HELP
                    : ID_LABEL_HELP_TEXT
                )
            );
            row.m_btnAct.Click(() =>
            {
                if (helps)
                    Help(entry, place);
                else
                    Ui.Open<SummonDisSelectUI>(window => window.InitUi((uint)entry.PointID, entry));
            });
        });
    }

    static void Help(SummonDsphOccupyEntry entry, SummonDispatchInfo? place)
    {
        if (
            !Ui.Refuse(Data.HelpCnt >= (int)SummonDispatchCfgMgr.Instance.GetParamValue(ErrandParam.Helps), ID_LABEL_HELP_TODAY_MAX)
            && !Ui.Refuse(SummonDispatchInfo.IsHelp(entry), ID_LABEL_HAD_HELP)
            && !Ui.Refuse(place?.Row?.HelpMax <= entry.HelpRoleCnt, ID_LABEL_ZHDZZ_HEKP_RATE_TIP)
        )
            SummonDispatchNetMgr.Instance.SumDisHelpReq(entry);
    }
}

/// <summary>Who has taken what from him.</summary>
public sealed partial class SummonDisLogUI : PanelWindow
{
    static SummonDispatchDataMgr Data => SummonDispatchDataMgr.Instance;

    protected override void RegisterEvent() => RefreshOn(ISummonDisUI_Event.UpdateSumDisRoleData);

    protected override void OnCreate() => Data.ReadLog();

    public override void Refresh()
    {
        m_textEmpty.Show(Data.GetSumDisLogData().Count == 0);
        m_rows.Fill(Data.GetSumDisLogData(), (row, entry) =>
        {
            row.m_head.SetValue(entry.RoleBaseData, false, 0);
            row.m_head.LeadTo(entry.RoleBaseData.RoleID);
            row.m_textName.Set(Ui.SafeName(entry.RoleBaseData.RoleName));
            row.m_textLog.Set(SummonDispatchMainUI.Words(entry));
            row.m_btnOccupy.Click(() =>
                Ui.Open<SummonDisOtherOccupyInfoUI>(window => window.Init(entry.RoleBaseData.RoleID, SumDisFriendType.Enemy))
            );
        });
    }
}
