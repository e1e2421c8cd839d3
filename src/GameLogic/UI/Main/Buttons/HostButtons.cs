namespace GameLogic;

using static ActivityType;
using static Door;
using static FuncType;
using static LevelPageButton;

/// <summary>
/// Entrances that only some hosts have: app stores, chat apps, adverts.
/// They stay hidden where the host has no such thing, as on a desktop.
/// </summary>
static class HostButtons
{
    static WelfareDataMgr Welfare => WelfareDataMgr.Instance;

    public static LevelPageButton Review =>
        new("MainLvPingLunBtn", FUNC_TYPE_PINGLUN_ACT, Ask(IPingLunActUI_Event.ShowPingLunActUI))
        {
            ShowIf = () => PingLunActNetMgr.Instance.CheckPingLunActOpen() && PingLunActNetMgr.Instance.GetAwardTime < 1,
            RedIf = () => PingLunActNetMgr.Instance.CanGetAward(),
            Hears = [IPingLunActUI_Event.RefreshPingLunActUI],
        };

    public static LevelPageButton BindAccount =>
        new("MainLvBindAccountBtn", FUNC_TYPE_BIND_ACCOUNT, Ask(IBindAccountActUI_Event.ShowBindAccountActUI))
        {
            ShowIf = () => BindAccountActNetMgr.Instance.IsBindActOpen && !BindAccountActNetMgr.Instance.IsGetAwasrd(),
            RedIf = () => true,
            Hears = [IBindAccountActUI_Event.RefreshBindAccountActUI],
        };

    public static LevelPageButton ShareOnce =>
        new("MainLvPageFBActBtn", FUNC_TYPE_FB_ACT, Ask(IWeChatShareActUI_Event.ShowWeChatShareActUI))
        {
            ShowIf = () => FBActNetMgr.Instance.IsFBActOpen && KnowsShares(BaseConfigInfo.AppVer) && !Edition.Is("NoShareActivity"),
            RedIf = () => FBActNetMgr.Instance.HaveRedNode(),
            Hears = [IWeChatShareActUI_Event.RefreshWeChatShareActUI],
        };

    public static LevelPageButton Survey =>
        new("MainLvPageQuestionBtn", FUNC_TYPE_QUESTIONNAIRE, new(() => GameEvent.IsHeard(IWelfareUI_Event.ShowQuestionUI), AskQuestions))
        {
            ShowIf = () =>
                Game.IsOpen(ACTIVITY_TYPE_QUESTIONNAIRE) && !Welfare.IsDoneQuestionAward() && Welfare.GetQuestionnaireCfg() != null,
            RedIf = () => Welfare.IsShowQuestionRed,
            Hears = [IWelfareUI_Event.UpdateQuestuionData],
        };

    public static LevelPageButton Share =>
        new("MainLevelPageShareBtn", FUNC_TYPE_SHARED_AWARD, None)
        {
            WithoutFunc = true,
            ShowIf = () => !DPlatform.IsInstantGame() && Game.IsOpen(ACTIVITY_TYPE_SHARED_AWARD),
            RedIf = () => ShareDataMgr.Instance.CheckHaveShareCount(SharePlatformType.SHARE_PLATFORM_TYPE_FACEBOOK),
            Hears = [IShareUI_Event.UpdateShareData],
            Chimes = true,
            Make = As<MainLevelPageShareBtn>,
        };

    public static LevelPageButton Adverts =>
        new("MainLvPageAdPlatformBtn", FUNC_TYPE_ADVIDEO, None)
        {
            ShowIf = () => Game.IsOpen(ACTIVITY_TYPE_AD_VIDEO) && Game.IsOpen(ACTIVITY_TYPE_WATCH_AD),
        };

    public static LevelPageButton GameClub =>
        new("MainLvPageGameClubBtn", FUNC_TYPE_WX_GAME_CIRCLE, To<GameClubMainUI>() with { Open = OpenGameClub })
        {
            ShowIf = () => Game.IsOpenOrLingers(ACTIVITY_TYPE_WX_GAME_CIRCLE) && MiniGameLib.IsMiniGame() && Edition.Is("GameClub"),
            RedIf = () => GameClubDataMgr.Instance.CheckHaveTaskIsComplete() || GameClubDataMgr.Instance.EntranceRedState,
            Clicked = GameClubDataMgr.Instance.Look,
        };

    public static LevelPageButton Invite =>
        new("MainLvShareActivityBtn", FUNC_TYPE_WECHAT_INVITE, Ask(IWelfareUI_Event.ShowShareActivityUI))
        {
            ShowIf = () => (MiniGameLib.IsMiniGame() || Edition.Is("ShareInvitations")) && Game.IsOpen(ACTIVITY_TYPE_WECHAT_INVITE),
            RedIf = () => WechatInviteDataMgr.Instance.ShowHomeBtnRed(),
            Hears = [IWelfareUI_Event.OnShareActivityDataChange],
        };

    public static LevelPageButton PartnerGift =>
        new("MainLvPageYsdkGiftBtn", FUNC_TYPE_YSDK_GIFT, Ask(IYYBActUI_Event.ShowYYBActUI))
        {
            ShowIf = () => DZylLib.IsYsdkChannel() && YYBActNetMgr.Instance.IsYYBActOpen,
            RedIf = () => YYBActNetMgr.Instance.ActState != 2,
            Hears = [IYYBActUI_Event.RefreshYYBActUI],
        };

    public static LevelPageButton Forum =>
        new("MainLvPageOppoForumBtn", FUNC_TYPE_OPPO_FORUM, new(DZylLib.IsOppoChannelWithForum, DZylLib.OpenOppoForum))
        {
            ShowIf = () => Game.IsOpen(ACTIVITY_TYPE_OPPO_FORUM),
        };

    public static LevelPageButton WebGame =>
        new(
            "MainLvPageH5ActBtn",
            FUNC_TYPE_H5_GAME,
            new(() => Welfare.H5GameUrl != "", () => DWebView.OpenH5GameWebView(Welfare.H5GameUrl, _ => DWebView.CloseWebView()))
        )
        {
            ShowIf = () => Game.IsOpen(ACTIVITY_TYPE_H5_GAME),
        };

    public static LevelPageButton BindPhone =>
        new("MainLvMobileBindAwardBtn", FUNC_TYPE_MOBILE_BIND, Ask(IMobileBindAwardUI_Event.OnShowMobileBindAwardUI))
        {
            ShowIf = () =>
                MobileBindAwardDataMgr.Instance is { IsShowThis: true, IsReceivedReward: false }
                && Game.IsOpen(ACTIVITY_TYPE_MOBILE_BIND)
                && !Edition.Is("NoMobileBinding"),
            RedIf = () => MobileBindAwardDataMgr.Instance.CheckRedPoint(),
            Hears = [IMobileBindAwardUI_Event.UpdateMobileBindData],
        };

    public static LevelPageButton GroupBuying =>
        new(
            "MainLvPageWeChatGroupBuyBtn",
            FUNC_TYPE_WECHAT_GROUP_BUYING,
            new(() => GameEvent.IsHeard(IWelfareUI_Event.ShowGroupActivityUI), OpenGroupBuying)
        )
        {
            ShowIf = () => Game.IsOpen(ACTIVITY_TYPE_WECHAT_GROUP_BUYING) && MiniGameLib.IsMiniGame(),
            RedIf = () => WeChatGroupBuyDataMgr.Instance.CheckCanReceiveReward(),
            Hears = [IWelfareUI_Event.OnGroupBuyActivityDataChange],
        };

    /// <summary>Versions of two parts know it from the fourth on, all others do.</summary>
    internal static bool KnowsShares(string version) =>
        version.Split('.') is not [_, var second] || int.TryParse(second, out int number) && number > 3;

    static void AskQuestions()
    {
        if (Welfare.GetQuestionnaireCfg() is not { } questions || Game.Me is not { } me)
            return;
        GameEvent
            .Get<IWelfareUI>()
            .ShowQuestionUI(questions.Title, $"{questions.Url}{me.roleid};{DataCenterSys.Instance.DirMgr.LoginWorldId}", 0, false);
        Welfare.IsShowQuestionRed = false;
    }

    static void OpenGroupBuying()
    {
        if (WeChatGroupBuyDataMgr.Instance.CaptainRoleId == 0)
        {
            GameEvent.Get<IWelfareUI>().ShowGroupActivityUI();
            return;
        }
        WeChatGroupBuyDataMgr.Instance.IsBtnClickOpenUI = true;
        WeChatGroupBuyNetMgr.Instance.GroupBuyDataReq();
    }

    static void OpenGameClub()
    {
        if (Ui.Refuse(!GameClubDataMgr.Instance.CheckWXSDKVersion(), ID_LABEL_GAME_CLUB_VERSION_LOW))
            return;
        GameClubDataMgr.Instance.DownloadGameClubData();
        Ui.Open<GameClubMainUI>();
    }
}
