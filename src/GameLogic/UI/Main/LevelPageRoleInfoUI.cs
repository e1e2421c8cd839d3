namespace GameLogic;

/// <summary>Who the player is: portrait, name, power, and how near the next level is.</summary>
public sealed partial class LevelPageRoleInfoUI
{
    static readonly Color s_name = UICommonCfg.ParseColor("f4ecd8");
    static readonly Door s_achievements = Door.Ask(IAchieveUI_Event.ShowAchieveUI);

    protected override void RegisterEvent() =>
        RefreshOn(
            IActorLogicEvent_Event.OnMainPlayerFightValChange,
            IActorLogicEvent_Event.OnMainPlayerNameChange,
            IActorLogicEvent_Event.OnMainPlayerLevelChange,
            IActorLogicEvent_Event.OnMainPlayerExpChange,
            IActorLogicEvent_Event.OnMainPlayerChangeSex,
            IActorLogicEvent_Event.OnMainPlayerEquipChange,
            IAchieveUI_Event.OnAchieveChanged,
            IHeadSettingUI_Event.UpdateHeadInfo,
            IHeadSettingUI_Event.HeadInfoChange,
            IHeadSettingUI_Event.RefreshRedPoint,
            IFashionUI_Event.ActiveFashionSuccessResult,
            ICommUI_Event.UpdateRedData,
            IXiaKeXingLogic_Event.OnPrivilegeDataChange,
            IWarTokenUI_Event.OnWarTokenDataChange
        );

    static readonly News s_news = News.Behind(ChangeNameUI.News, ChangeSexUI.News, EmojiEditorUI.News);

    HostProfileButton m_hostProfile = null!;

    protected override void OnCreate()
    {
        m_head.SetIconBtnCanClick(!IsReviewed);
        Own(m_hostProfile = new(m_head.Root));
    }

    /// <summary>Only while the page is in view and no window lies over it.</summary>
    public void ShowUserInfoButton(bool show) => m_hostProfile.Show(show);

    /// <summary>One edition hides the player's card from the store's testers.</summary>
    static bool IsReviewed =>
        Edition.Is("NoHeadInReview")
        && DataCenterSys.Instance.DirMgr.GetWorldInfo(DataCenterSys.Instance.DirMgr.SelectWorldId)?.IsIosPingShen != false;

    public override void Refresh()
    {
        if (Game.Me is not { } me)
            return;
        m_head.SetSelfValue();
        m_head.SetRedPoint(HeadDataMgr.Instance.HaveNews(), s_news);
        m_textName.Set(me.roleName);
        m_textName.Gild(ActorHelper.IsGolden, s_name);
        m_textFighting.Set(TextConfigMgr.Instance.GetThousandFormatStr(me.FightVal, 1000000, 1));
        m_imgExp.Fill = Ui.Ratio(me.Exp, PlayerExpConfigMgr.Instance.GetPlayerExpConfig(me.Level)?.Exp ?? 0);
        m_btnAchieve.Show(s_achievements.Exists() && !FuncMaskConfigMgr.Instance.GetFuncMaskState(FuncMaskIdDef.Achievement));
        m_itemAchieveRedNode.Show(AchieveInfoMgr.Instance.IsQuickGetAward() && Game.IsOpen(FuncType.FUNC_TYPE_ACHIEVE));
    }

    void OnClickAchieveBtn()
    {
        if (Game.IsOpen(FuncType.FUNC_TYPE_ACHIEVE, tip: true))
            s_achievements.Open();
    }
}
