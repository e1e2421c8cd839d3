namespace GameLogic;

using static ActivityType;
using static Door;
using static FuncType;
using static LevelPageButton;
using static RedNodeType;
using static TargetGiftType;

/// <summary>All entrances of the level page, by area and in the order in which they stand there.</summary>
static class LevelPageButtons
{
    static ActivityDataMgr Activities => ActivityDataMgr.Instance;
    static HolidayActDataMgr Holiday => HolidayActDataMgr.Instance;
    static ImmortalCelebrationDataMgr Celebration => ImmortalCelebrationDataMgr.Instance;
    static RedNodeDataMgr Marks => RedNodeDataMgr.Instance;
    static SpringActivityDataMgr Spring => SpringActivityDataMgr.Instance;
    static WelfareDataMgr Welfare => WelfareDataMgr.Instance;

    static bool OpenOrDelayed(ActivityType type) => Activities.IsActivtyOpenAndDelay((int)type);

    static bool OpenOrLingering(ActivityType type) => Ui.IsOpen(type) || Lingers(type);

    /// <summary>It is over, but whoever has still something to fetch there may do so.</summary>
    static bool Lingers(ActivityType type) => Activities.IsActivityDelayDisappear((int)type);

    public static readonly LevelPageButton[] Left =
    [
        new("MainLvPageHorseBtn", FUNC_TYPE_HORSE, Ask(IHorseUI_Event.ShowHorseMainUI, EnumHorseMainUITabType.TYPE_BASE_INFO))
        {
            RedIf = () => HorseSys.Instance.CheckAllPageRed(),
            Hears =
            [
                IHorseLogic_Event.OnHorseDataChange,
                IHorseLogic_Event.OnHorseSkillDataChange,
                ISoulLogic_Event.OnSoulDataChange,
                IActorLogicEvent_Event.OnMainPlayerEquipChange,
            ],
        },
        new("MainLvPageBraveRoadBtn", FUNC_TYPE_BRAVE_ROAD, Window("BraveRoadMainUI"))
        {
            ShowIf = () => OpenOrDelayed(ACTIVITY_TYPE_BRAVE_ROAD),
            RedIf = () =>
                BraveRoadDataMgr.Instance.CheckActiveRed()
                || BraveRoadDataMgr.Instance.CheckTokenRed()
                || BraveRoadDataMgr.Instance.CheckTrailRoadRed(),
            Hears =
            [
                IBraveRoadUI_Event.BraveDataUpdate,
                IBraveRoadUI_Event.BraveRoadTaskDataUpdate,
                IBraveRoadUI_Event.BraveTokenDataUpdate,
            ],
        },
        new("MainLvPageXiaKeRoadBtn", FUNC_TYPE_XIAKE_VALUE, Window("XiaKeRoadUI")) { News = News.Daily(FUNC_TYPE_XIAKE_VALUE) },
        new("MainLvPageOnlineTimeGiftBtn", FUNC_TYPE_NEWBIE_ONLINE_ACT, Ask(IOnlineTimeGiftUI_Event.ShowOnlineTimeGiftUI))
        {
            ShowIf = () => OpenOrDelayed(ACTIVITY_TYPE_NEWBIE_ONLINE_ACT) && !OnlineTimeGiftDataMgr.Instance.IsGetAllAward(),
            RedIf = () => OnlineTimeGiftDataMgr.Instance.IsHaveAward(),
            Hears = [IOnlineTimeGiftUI_Event.OnOnlineTimeDataChange, IOnlineTimeGiftUI_Event.RefreshRedDot, ICommUI_Event.UpdateRedData],
        },
        new("MainLvXiaKeXingBtn", FUNC_TYPE_XIA_KE_XING, Ask(IXiaKeXingUI_Event.ShowXiaKeXingMainUI))
        {
            ShowIf = () =>
                XiaKeXingDataMgr.Instance.IsXiaKeXingOpen()
                && !Welfare.IsShieldCharge
                && DataCenterSys.Instance.DirMgr.GetWorldInfo(DataCenterSys.Instance.DirMgr.LoginWorldId)?.IsNotCanShowShop != true,
            RedIf = () => XiaKeXingDataMgr.Instance.GetFristCanGet() != -1,
            Hears = [IXiaKeXingLogic_Event.OnXiaKeXingDataChange],
            GoldName = true,
        },
        TargetGift("MainLvPageLoseChapterTargetGiftBtn", FUNC_TYPE_TARGETGIFT_LOSE_CHAPTER, TARGET_GIFT_TYPE_LOSE_CHAPTER),
        TargetGift("MainLvPageLevelTargetGiftBtn", FUNC_TYPE_TARGETGIFT_LEVEL, TARGET_GIFT_TYPE_ROLE_LEVEL),
        TargetGift("MainLvPageChapterTargetGiftBtn", FUNC_TYPE_TARGETGIFT_CHAPTER, TARGET_GIFT_TYPE_CHAPTER),
        TargetGift("MainLvPageNewbieFashionTargetGiftBtn", FUNC_TYPE_TARGETGIFT_FASHION, TARGET_GIFT_TYPE_NEWBIE_FASHION),
        TargetGift("MainLvPageGrowthTargetGiftBtn", FUNC_TYPE_TARGETGIFT_GROWTH, TARGET_GIFT_TYPE_GROWTH),
        TargetGift("MainLvPageRankTargetGiftBtn", FUNC_TYPE_TARGETGIFT_RANK, TARGET_GIFT_TYPE_RANK) with
        {
            Chimes = false,
        },
        new("MainLvPingLunBtn", FUNC_TYPE_PINGLUN_ACT, Ask(IPingLunActUI_Event.ShowPingLunActUI))
        {
            ShowIf = () => PingLunActNetMgr.Instance.CheckPingLunActOpen() && PingLunActNetMgr.Instance.GetAwardTime < 1,
            RedIf = () => PingLunActNetMgr.Instance.CanGetAward(),
            Hears = [IPingLunActUI_Event.RefreshPingLunActUI],
        },
        new("MainLvBindAccountBtn", FUNC_TYPE_BIND_ACCOUNT, Ask(IBindAccountActUI_Event.ShowBindAccountActUI))
        {
            ShowIf = () => BindAccountActNetMgr.Instance.IsBindActOpen && !BindAccountActNetMgr.Instance.IsGetAwasrd(),
            RedIf = () => true,
            Hears = [IBindAccountActUI_Event.RefreshBindAccountActUI],
        },
        new("MainLvPageFBActBtn", FUNC_TYPE_FB_ACT, Ask(IWeChatShareActUI_Event.ShowWeChatShareActUI))
        {
            ShowIf = () => FBActNetMgr.Instance.IsFBActOpen && KnowsShares(BaseConfigInfo.AppVer) && !Edition.Is("NoShareActivity"),
            RedIf = () => FBActNetMgr.Instance.HaveRedNode(),
            Hears = [IWeChatShareActUI_Event.RefreshWeChatShareActUI],
        },
        new("MainLvPageXianJunBaoKuBtn", FUNC_TYPE_XIANJUNBAOKU, Window("XianJunBaoKuUI"))
        {
            ShowIf = () => OpenOrDelayed(ACTIVITY_TYPE_XIANJUN_ACT),
            RedIf = () => XianJunBaoKuDataMgr.Instance.IsFreeTurn() || XianJunBaoKuDataMgr.Instance.HasCumuAwardCanTake(),
            Hears = [IWelfareUI_Event.OnXianJunBaoKuActDataChange],
            Chimes = true,
        },
        new("MainLvPageShouWeiShanJiBtn", FUNC_TYPE_SHOUWEISHANJI, Window("ShouWeiShanJiUI"))
        {
            News = new(() => !ShouWeiShanJiDataMgr.Instance.IsTodayFirstClick(), ShouWeiShanJiNetMgr.Instance.ShowWeiTodayFirstClickReq),
            Caption = "守山令|The Watch",
            ShowIf = () => OpenOrDelayed(ACTIVITY_TYPE_SHOUWEISHANJI),
            RedIf = () => ShouWeiShanJiDataMgr.Instance.IsShouWeiScoreAwardRed() || ShouWeiShanJiDataMgr.Instance.IsShouWeiBaoKuAwardRed(),
            Hears = [IShouWeiShanJiUI_Event.ShouWeiShanJiDataChange],
            Highlight = true,
        },
        new("MainLvPageSpringActivityBtn", FUNC_TYPE_SPRINGFESTIVAL, Ask(ISpringActivityUI_Event.ShowSpringActivityUI))
        {
            ShowIf = () =>
                Ui.IsOpen(ACTIVITY_TYPE_XINCHUN_JIZI)
                || Ui.IsOpen(ACTIVITY_TYPE_XINCHUN_LIMIT_GIFT)
                || OpenOrDelayed(ACTIVITY_TYPE_XINCHUN_WISH)
                || Spring.GetGetXinChunWeekCardData() is { EndTime: not 0 and var end } && end > TimeUtil.GetServerSeconds(),
            RedIf = () => Spring.CheckNeedReceive() || Spring.IsNeedFestivalSignRed() || Spring.CheckCanGetFestivalExchange(),
            Hears =
            [
                ISpringActivityUI_Event.SpringActivityDataChange,
                IWelfareUI_Event.UpdataFestivalSignData,
                IWelfareUI_Event.UpdataCollectWordData,
                IActorLogicEvent_Event.OnMainPlayerEquipChange,
            ],
            Chimes = true,
            Highlight = true,
            GoldName = true,
        },
        new("MainLvPageQuestionBtn", FUNC_TYPE_QUESTIONNAIRE, new(() => GameEvent.IsHeard(IWelfareUI_Event.ShowQuestionUI), AskQuestions))
        {
            ShowIf = () =>
                Ui.IsOpen(ACTIVITY_TYPE_QUESTIONNAIRE) && !Welfare.IsDoneQuestionAward() && Welfare.GetQuestionnaireCfg() != null,
            RedIf = () => Welfare.IsShowQuestionRed,
            Hears = [IWelfareUI_Event.UpdateQuestuionData],
        },
        new(
            "MainLvPageSuperMonthCardBtn",
            FUNC_TYPE_MONTH_CARD_ACT,
            new(() => GameEvent.IsHeard(ISuperMonthCardUI_Event.ShowSuperMonthCardUI), OpenMonthCard)
        )
        {
            News = new(() => !SuperMonthCardDataMgr.Instance.IsSeen, SuperMonthCardDataMgr.Instance.CheckRedPointRefreshCondition),
            WithoutFunc = true,
            ShowIf = () => SuperMonthCardDataMgr.Instance.CheckEntranceOpen(),
            RedIf = () => SuperMonthCardDataMgr.Instance.CheckRedPoint(),
            Hears =
            [
                IAchieveUI_Event.OnAchieveChanged,
                ISuperMonthCardUI_Event.UpdateSuperMonthCardData,
                ISuperMonthCardUI_Event.UpdateSuperMonthCardRedPoint,
            ],
        },
        new("MainLevelPageShareBtn", FUNC_TYPE_SHARED_AWARD, Window("ShareActiveUI"))
        {
            WithoutFunc = true,
            ShowIf = () => !DPlatform.IsInstantGame() && Ui.IsOpen(ACTIVITY_TYPE_SHARED_AWARD),
            RedIf = () => ShareDataMgr.Instance.CheckHaveShareCount(SharePlatformType.SHARE_PLATFORM_TYPE_FACEBOOK),
            Hears = [IShareUI_Event.UpdateShareData],
            Chimes = true,
            Make = As<MainLevelPageShareBtn>,
        },
        new("MainLvPageAdPlatformBtn", FUNC_TYPE_ADVIDEO, Window("AdPlatformUI"))
        {
            ShowIf = () => Ui.IsOpen(ACTIVITY_TYPE_AD_VIDEO) && Ui.IsOpen(ACTIVITY_TYPE_WATCH_AD),
        },
        new("MainLvPageGameClubBtn", FUNC_TYPE_WX_GAME_CIRCLE, Window("GameClubMainUI") with { Open = OpenGameClub })
        {
            ShowIf = () => OpenOrDelayed(ACTIVITY_TYPE_WX_GAME_CIRCLE) && MiniGameLib.IsMiniGame() && Edition.Is("GameClub"),
            RedIf = () => GameClubDataMgr.Instance.CheckHaveTaskIsComplete() || GameClubDataMgr.Instance.EntranceRedState,
            Clicked = () => GameClubDataMgr.Instance.EntranceRedState = false,
        },
        new("MainLevelPageAdvancedTreasureBtn", FUNC_TYPE_ADVANCED_TREASURE_ACT, Ask(IAdvancedTreasureUI_Event.ShowAdvancedTreasureUI))
        {
            ShowIf = () =>
                Ui.IsOpen(ACTIVITY_TYPE_ADVANCED_TREASURE_ACTIVE)
                || Lingers(ACTIVITY_TYPE_ADVANCED_TREASURE_ACTIVE) && AdvancedTreasureDataMgr.Instance.CheckHaveCanTakeBox(),
            RedIf = () => AdvancedTreasureDataMgr.Instance.CheckCanFreeTurn() || AdvancedTreasureDataMgr.Instance.CheckHaveCanTakeBox(),
            Hears = [IAdvancedTreasureUI_Event.UpdateAdTData],
        },
        new("MainLvFrostAdventureBtn", FUNC_TYPE_JIANG_HU_ADVENTURE, Ask(IFrostTreasureUI_Event.ShowFrostTreasureMainUI))
        {
            ShowIf = () => Ui.IsOpen(ACTIVITY_TYPE_JIANG_HU_ADVENTURE),
            RedIf = () =>
                FrostTreasureDataMgr.Instance is var frost
                && (frost.IsHaveChessRedPoint() || frost.IsHaveShopRedPoint() || frost.IsHaveTaskRedPoint() || frost.IsHaveGiftRedPoint()),
            Hears =
            [
                IActorLogicEvent_Event.OnMainPlayerEquipChange,
                IFrostTreasureUI_Event.OnUpdateChargeData,
                IFrostTreasureUI_Event.OnUpdateShopData,
                IFrostTreasureUI_Event.OnUpdateChessBoardData,
                IFrostTreasureUI_Event.OnUpdateEachRoundData,
                ICommUI_Event.OnActivityTaskDataUpdate,
            ],
        },
        new("MainLvPageTeamLivenessBtn", FUNC_TYPE_GROUP_ACTIVE_ACT, Ask(IWelfareUI_Event.ShowTeamLivenessUI))
        {
            News = News.InRun(ACTIVITY_TYPE_GROUP_ACTIVE),
            ShowIf = () => Ui.IsOpen(ACTIVITY_TYPE_GROUP_ACTIVE),
            RedIf = () => BraveRoadDataMgr.Instance.CanGetTeamActiveTaskAward(),
            Hears = [IWelfareUI_Event.SpecialSaleDataChange, IBraveRoadUI_Event.BraveRoadTaskDataUpdate, ICommUI_Event.UpdateRedData],
            Chimes = true,
        },
        new("MainLvShareActivityBtn", FUNC_TYPE_WECHAT_INVITE, Ask(IWelfareUI_Event.ShowShareActivityUI))
        {
            ShowIf = () => (MiniGameLib.IsMiniGame() || Edition.Is("ShareInvitations")) && Ui.IsOpen(ACTIVITY_TYPE_WECHAT_INVITE),
            RedIf = () => WechatInviteDataMgr.Instance.ShowHomeBtnRed(),
            Hears = [IWelfareUI_Event.OnShareActivityDataChange],
        },
    ];

    public static readonly LevelPageButton[] First =
    [
        new("MainLvPageSignBtn", FUNC_TYPE_WELFARE, Ask(IWelfareUI_Event.ShowSignInUI, SignInType.SignInWelfare))
        {
            News = News.Behind(WelfareDataMgr.ValueFundNews, WelfareDataMgr.GrowFundNews),
            WithoutFunc = true,
            ShowIf = () =>
                Ui.IsOpen(FUNC_TYPE_SIGN) && Ui.IsOpen(ACTIVITY_TYPE_SIGN_ACT) && !Welfare.IsSignInEnd()
                || Ui.IsOpen(FUNC_TYPE_SUPER_VALUE_FUND) && Ui.IsOpen(ACTIVITY_TYPE_SUPER_VALUE_FUND) && !Welfare.IsSuperValueFundSignEnd()
                || Ui.IsOpen(FUNC_TYPE_GROW_FUND) && Ui.IsOpen(ACTIVITY_TYPE_GROW_FUND) && !Welfare.IsGrowFundSignEnd()
                || Ui.IsOpen(FUNC_TYPE_DAILY_TASK) && Ui.IsOpen(ACTIVITY_TYPE_DAILY_TASK),
            RedIf = () =>
                Welfare.IsCanSignIn(false)
                || Welfare.CanSuperSignIn
                || Welfare.CheckCanOperateSuperValueFund()
                || Welfare.CheckCanOperateGrowFund()
                || Welfare.DailyTaskActData.CheckHaveRedNode()
                || WarTokenDataMgr.Instance.CheckHaveRedNode()
                || GalaWarTokenDataMgr.Instance.CheckHaveRedNode(),
            Hears =
            [
                IWelfareUI_Event.SignInSucc,
                IWelfareUI_Event.RefreshSuperValueFundRed,
                IWelfareUI_Event.RefreshGrowFundRed,
                IWelfareUI_Event.UpdateSuperValueFundData,
                IWelfareUI_Event.UpdateGrowFundData,
                IWelfareUI_Event.UpdateDailyTaskData,
                ICommUI_Event.OnActivityOpenChg,
                IBraveRoadUI_Event.BraveRoadTaskDataUpdate,
                IWarTokenUI_Event.OnWarTokenDataChange,
                IGalaWarTokenUI_Event.OnGalaWarTokenDataChange,
            ],
        },
        new("MainLvPageActivityBtn", FUNC_TYPE_ACTIVITY, Ask(IWelfareUI_Event.ShowWelfareUI, WelfareType.Welfare_LimitTimeCharge))
        {
            News = News.Behind(WelfareDataMgr.IslandNews),
            ShowIf = () =>
                Ui.IsOpen(ACTIVITY_TYPE_CONSUME_GIFT)
                || HasLianXu
                || Ui.IsOpen(ACTIVITY_TYPE_LEVEL_LIMIT_GIFT)
                || Ui.IsOpen(ACTIVITY_TYPE_FESTIVAL_SIGN)
                || Ui.IsOpen(ACTIVITY_TYPE_FESTIVAL_EXCHANGE)
                || Ui.IsOpen(ACTIVITY_TYPE_CHARGE_GIFT)
                || Ui.IsOpen(ACTIVITY_TYPE_ISLAND_GIFT)
                || Ui.IsOpen(ACTIVITY_TYPE_CHAOZHILIBAO)
                || Ui.IsOpen(ACTIVITY_TYPE_NEW_LIANXU_CHARGE_ACT)
                || Ui.IsOpen(ACTIVITY_TYPE_TIANTIAN_CHARGE_ACTIVE)
                || Ui.IsOpen(ACTIVITY_TYPE_SENIOR_LIANXU_CHARGE_ACT)
                || Ui.IsOpen(ACTIVITY_TYPE_DAILY_SUPER_VALUE_GIFT)
                || Ui.IsOpen(ACTIVITY_TYPE_WEEKEND_CUSTOM_GIFT)
                || Ui.IsOpen(ACTIVITY_TYPE_JOIN_GROUP_ACT),
            RedIf = () =>
                Ui.IsOpen(ACTIVITY_TYPE_CONSUME_GIFT) && Welfare.IsHavaDoneActive()
                || HasLianXu && Welfare.CheckLianXuRedNode()
                || Welfare.IsNeedLevelLimitGiftRed()
                || Welfare.IsNeedFestivalSignRed()
                || Welfare.CheckCanGetFestivalExchange()
                || Welfare.CheckIsCanGetChargeEntry()
                || Welfare.CheckSuccessiveChargeDayRed()
                || Welfare.CheckDailySuperValueGiftRed()
                || Welfare.ShowJoinQQGroupRed
                || Welfare.WeekendShopIsHaveRed()
                || Welfare.CheckTianTianChargeDayRed()
                || Welfare.CheckSeniorLianXuChargeDayRed(),
            Hears =
            [
                IWelfareUI_Event.UpdataLimitChargeData,
                IWelfareUI_Event.RefreshLianXuCharge,
                IWelfareUI_Event.GetLianXuAwardSucc,
                IWelfareUI_Event.UpdataFestivalSignData,
                IWelfareUI_Event.UpdataCollectWordData,
                IWelfareUI_Event.RefreshIslandGiftRed,
                IWelfareUI_Event.UpdateIslandGiftData,
                IWelfareUI_Event.RefreshNewLianXuCharge,
                IWelfareUI_Event.RefreshTianTianCharge,
                IWelfareUI_Event.RefreshSeniorLianXuCharge,
                IWelfareUI_Event.RefreshJoinQQGroupRed,
                IWelfareUI_Event.UpdateDailySuperValueGiftData,
                IWelfareUI_Event.UpdataTotalChargeData,
                IWelfareUI_Event.OnWeekendShopDataChange,
                IActorLogicEvent_Event.OnMainPlayerEquipChange,
            ],
            Chimes = true,
        },
        new("MainLvPageRankBtn", FUNC_TYPE_RANK, Ask(IPlayerRankUI_Event.ShowPlayerRankUI, CSRankIDCommonList.RANKID_PLAYER_LEVEL, true)),
        new("MainLvPageMailBtn", FUNC_TYPE_MAIL, Window("MailUI"))
        {
            ShowIf = () => !Welfare.IsShieldCharge,
            RedIf = () => MailDataMgr.Instance.GetUnReadMailCnt() > 0,
            Hears = [IMailUI_Event.UpdateMail],
        },
    ];

    public static readonly LevelPageButton[] Offers =
    [
        new("MainLvPageSevenDayBtn", FUNC_TYPE_CUSTOM_SEVEN_DAY, Window("SevenDayHappyUI"))
        {
            ShowIf = () =>
                OpenOrDelayed(ACTIVITY_TYPE_CARNIVAL)
                && SevenDayHappyDataMgr.Instance.CheckActivityIsOpen()
                && TimeUtil.GetServerSeconds() < SevenDayHappyDataMgr.Instance.EndTime,
            RedIf = () => SevenDayHappyDataMgr.Instance.ShowRed,
            Hears = [IWelfareUI_Event.OnSevenDayDataChange, IWelfareUI_Event.CheckSevenDayEntrance],
            Chimes = true,
        },
        new("MainLvSpringActivityBtn", FUNC_TYPE_NEW_YEAR_ACT, Ask(ISpringActivityUI_Event.ShowSpringMainUI))
        {
            ShowIf = () => OpenOrLingering(ACTIVITY_TYPE_NEW_YEAR_ACT_ACTIVE),
            RedIf = () => Spring.IsHaveRedPoint(),
            Hears =
            [
                ISpringActivityUI_Event.SpringActivityDataUpdate,
                ISpringActivityUI_Event.SpringDiscountDataUpdate,
                ISpringActivityUI_Event.SpringRedPackageDataUpdate,
            ],
            Chimes = true,
        },
        new("MainLvPageSmallPkgDLBtn", FUNC_TYPE_SMALL_APK_DL, Window("SmallPkgDownloadUI"))
        {
            WithoutFunc = true,
            ShowIf = () => DSmallPackage.IsSmallPackage() && (!DSmallPackage.IsDownloadComplete() || !SmallPkgSys.Instance.IsGetReward()),
            RedIf = () => DSmallPackage.IsDownloadComplete(),
            Hears = [ISmallPkgUI_Event.OnDownloadStateChg, ISmallPkgUI_Event.OnHaveGetRewardChg],
        },
        new("MainLvPageTimeLuckBtn", FUNC_TYPE_TIME_LUCK_ACT, Ask(IDiyTreasuryUI_Event.ShowDiyTreasuryUI))
        {
            ShowIf = () => OpenOrDelayed(ACTIVITY_TYPE_TIME_LUCK_ACT),
            RedIf = () => TimeLuckDataMgr.Instance.CheckHaveAwardCanGet(),
            Hears = [IDiyTreasuryUI_Event.RefreshTimeLuckDataInfo],
            Highlight = true,
        },
        new("MainLvPageGoodSignBtn", FUNC_TYPE_LUCKY_WEEK_CARD, Ask(IGoodSignUI_Event.ShowGoodSignUI))
        {
            News = new(() => !Welfare.LuckyWeekCard.IsSeen, () => { }),
            ShowIf = () => Welfare.LuckyWeekCard.IsOpen,
            RedIf = () => Welfare.LuckyWeekCard.HasAward,
            Hears = [IWelfareUI_Event.OnLuckyWeekCardChange],
        },
        new("MainLvDiamondWeekCardBtn", FUNC_TYPE_DIAMOND_WEEK_CARD, Window("DiamondWeekCardUI"))
        {
            News = new(() => !Welfare.DiamondWeekCard.IsSeen, () => { }),
            ShowIf = () => OpenOrDelayed(ACTIVITY_TYPE_DIAMOND_WEEK_CARD) && Welfare.DiamondWeekCard.IsOpen,
            RedIf = () => Welfare.DiamondWeekCard.HasAward,
            Hears = [IWelfareUI_Event.OnDiamondWeekCardChange, IDiamondWeekCardUI_Event.RefreshBtnRedPoint],
        },
        Snatch("MainLvPageChargeSnatchTreasureBtn", FUNC_CHAREG_SNATCH_TREASURE, 1),
        Snatch("MainLvPageConsumSnatchTreasureBtn", FUNC_CONSUM_SNATCH_TREASURE, 2),
        new("MainLvPageYsdkGiftBtn", FUNC_TYPE_YSDK_GIFT, Ask(IYYBActUI_Event.ShowYYBActUI))
        {
            ShowIf = () => DZylLib.IsYsdkChannel() && YYBActNetMgr.Instance.IsYYBActOpen,
            RedIf = () => YYBActNetMgr.Instance.ActState != 2,
            Hears = [IYYBActUI_Event.RefreshYYBActUI],
        },
        new("MainLvPageOppoForumBtn", FUNC_TYPE_OPPO_FORUM, new(DZylLib.IsOppoChannelWithForum, DZylLib.OpenOppoForum))
        {
            ShowIf = () => Ui.IsOpen(ACTIVITY_TYPE_OPPO_FORUM),
        },
        new(
            "MainLevelPageLianChongBtn",
            FUNC_TYPE_ACTIVITY_XINLIANCHONG,
            Ask(IWelfareUI_Event.ShowWelfareUI, WelfareType.Welfare_SuccessiveTotalCharge)
        )
        {
            Caption = "连充|Streak",
            ShowIf = () => Ui.IsOpen(ACTIVITY_TYPE_NEW_LIANXU_CHARGE_ACT),
            RedIf = () => Welfare.CheckSuccessiveChargeDayRed(),
            Hears = [IWelfareUI_Event.RefreshNewLianXuCharge],
            Chimes = true,
        },
        new("MainLvPageFirstChargeBtn", FUNC_TYPE_FIRST_CHARGE, Ask(IWelfareUI_Event.ShowFirstChargeUI))
        {
            ShowIf = () => Ui.IsOpen(ACTIVITY_TYPE_FIRST_CHARGE) && !Welfare.HaveDrawFirCharge() && !Edition.Is("NoFirstCharge"),
            RedIf = () => Welfare.CheckIsHaveCharge(),
            Hears = [IWelfareUI_Event.RefreshFirstCharge, IShopLogicEvent_Event.OnChargeDataChange],
            Sound = SysEffectSoundID.SysSoundClickFirstCharge,
            GoldName = true,
            Highlight = true,
        },
        new("MainLvPageSuperFirstChargeBtn", FUNC_TYPE_FIRST_CHARGE_GIFT, Ask(IWelfareUI_Event.ShowFirstChargeGiftUI))
        {
            Caption = "豪华首充|Royal Gift",
            ShowIf = () =>
                Ui.IsOpen(ACTIVITY_TYPE_LUXURY_FIRST_CHARGE)
                && ShopDataMgr.Instance.GetChargeDataEntry((int)Welfare.LuxuryFirstChargeGoodsID) is null or { BuyNum: < 1 },
            Hears = [IShopLogicEvent_Event.OnChargeDataChange],
            Chimes = true,
        },
        new("MainLvPageHarvestCeremonyBtn", FUNC_TYPE_HARVEST_ALTAR, Window("HarvestCeremonyMainUI"))
        {
            News = News.Behind(HarvestCeremonyDataMgr.Market),
            ShowIf = () =>
                Ui.IsOpen(ACTIVITY_TYPE_HARVEST_ALTAR)
                || Lingers(ACTIVITY_TYPE_HARVEST_ALTAR)
                    && (HarvestCeremonyDataMgr.Instance.CheckOfferRed() || HarvestCeremonyDataMgr.Instance.CheckAegisRed()),
            RedIf = () =>
                HarvestCeremonyDataMgr.Instance is var harvest
                && (harvest.CheckOfferRed() || harvest.CheckAegisRed() || harvest.CheckEchoRed()),
            Hears =
            [
                IHarvestCeremonyUI_Event.HarvestAllDataUpdate,
                IHarvestCeremonyUI_Event.TaskDataUpdate,
                ICommUI_Event.UpdateRedData,
                IActorLogicEvent_Event.OnMainPlayerEquipChange,
            ],
        },
        new("MainLvPageSecondChargeBtn", FUNC_TYPE_SECOND_CHARGE, Ask(IWelfareUI_Event.ShowSecondChargeUI))
        {
            Caption = "次充|Next Top-Up",
            ShowIf = () =>
                (Welfare.HaveDrawFirCharge() || Edition.Is("NoFirstCharge"))
                && Ui.IsOpen(ACTIVITY_TYPE_SECOND_CHARGE)
                && !Welfare.HaveDrawSecondCharge(),
            RedIf = () => Welfare.CheckSecondChargeCanTake(),
            Hears = [IWelfareUI_Event.RefreshSecondCharge, IShopLogicEvent_Event.OnChargeDataChange],
            Chimes = true,
            GoldName = true,
            Highlight = true,
            Make = As<MainLvPageSecondChargeBtn>,
        },
        new("MainLvPageWheelBtn", FUNC_TYPE_WHEEL, Ask(ILuckWheelUI_Event.ShowLuckWheelUI))
        {
            ShowIf = () =>
                Ui.IsOpen(ACTIVITY_TYPE_TURNTABLE) || Lingers(ACTIVITY_TYPE_TURNTABLE) && LuckWheelDataMgr.Instance.CheckBoxCanGet(),
            RedIf = () => LuckWheelDataMgr.Instance.CheckBoxCanGet() || LuckWheelDataMgr.Instance.IsFreeTurnWheel(),
            Hears = [ILuckWheelUI_Event.ReFreshTableCellData, ILuckWheelUI_Event.ReFreshBoxData],
            Chimes = true,
        },
        new("MainLvPageFireworksBtn", FUNC_TYPE_FIREWORKS_CELEBRATION, Ask(IFireworksUI_Event.ShowFireworksUI))
        {
            ShowIf = () => OpenOrLingering(ACTIVITY_TYPE_YANHUA),
            RedIf = () => FireworksDataMgr.Instance.CheckCanOperate(),
            Hears = [IActorLogicEvent_Event.OnMainPlayerEquipChange, IFireworksUI_Event.FireworksDataChange],
            Chimes = true,
        },
        new("MainLvPageZhaoCaiBtn", FUNC_TYPE_ZHAOCAIMAO, Ask(IWelfareUI_Event.ShowZhaoCaiUI, true))
        {
            News = News.InRun(ACTIVITY_TYPE_ZHAOCAI),
            ShowIf = () => Ui.IsOpen(ACTIVITY_TYPE_ZHAOCAI),
            Hears = [IWelfareUI_Event.RefreshZhaoCaiMaoData],
            Chimes = true,
        },
        new(
            "MainLvPageConsumeRankBtn",
            FUNC_TYPE_CONSUME_RANK,
            Ask(IPlayerRankUI_Event.ShowConsumptionRankUI, ConsumptionRankUIRankType.TYPE_SELF_SVR)
        )
        {
            News = News.InRun(ACTIVITY_TYPE_CONSUM_RANK),
            ShowIf = () => OpenOrLingering(ACTIVITY_TYPE_CONSUM_RANK),
            Chimes = true,
        },
        new(
            "MainLvPageCrossSvrConsumeRankBtn",
            FUNC_TYPE_CROSS_SVR_CONSUME_RANK,
            Ask(IPlayerRankUI_Event.ShowConsumptionRankUI, ConsumptionRankUIRankType.type_CORSS_SVR)
        )
        {
            News = News.InRun(ACTIVITY_TYPE_CROSS_SVR_CONSUM_RANK),
            ShowIf = () => OpenOrLingering(ACTIVITY_TYPE_CROSS_SVR_CONSUM_RANK),
            Chimes = true,
        },
        new("MainLvPageFreeBuyBtn", FUNC_TYPE_FREE_BUY, Window("FreeBuyUI"))
        {
            News = News.InRun(ACTIVITY_TYPE_FREE_BUY),
            ShowIf = () => OpenOrDelayed(ACTIVITY_TYPE_FREE_BUY),
            RedIf = () => Welfare.FreeBuyNeedRed(),
            Hears = [IWelfareUI_Event.UpdateFreeBuyData],
            Chimes = true,
        },
        new("MainLvPagePersonalDiyBtn", FUNC_TYPE_PERSONAL_DIY, Window("PersonalDiyUI"))
        {
            News = News.InRun(ACTIVITY_TYPE_CUSTOM_BAG),
            ShowIf = () => Ui.IsOpen(ACTIVITY_TYPE_CUSTOM_BAG) && Welfare.PerosonalGiftOpen(),
            RedIf = () => Welfare.IsNeedPersonalGiftRed(),
            Hears = [IWelfareUI_Event.UpdatePeraonalGift],
            Chimes = true,
        },
        new("MainLvPageDiamondDiyBtn", FUNC_TYPE_PERSONAL_DIAMOND_DIY, Window("DiamondDiyUI"))
        {
            News = News.InRun(ACTIVITY_TYPE_PERSON_DIAMOND_DIY),
            ShowIf = () => Ui.IsOpen(ACTIVITY_TYPE_PERSON_DIAMOND_DIY) && Welfare.DiamondGiftOpen(),
            RedIf = () => Welfare.IsNeedDiamondGiftRed(),
            Hears = [IWelfareUI_Event.UpdateDiamondGift],
            Chimes = true,
        },
        new("MainLvImmortalCelebrationBtn", FUNC_TYPE_IMMORTAL_CELEBRATION, Ask(IImmortalCelebrationUI_Event.ShowImmortalCelebrationMainUI))
        {
            News = News.Daily(FUNC_TYPE_IMMORTAL_CELEBRATION, () => Celebration.HasMissedDay),
            ShowIf = () =>
                Celebration.IsImmortalCelebrationOpen()
                && OpenOrDelayed(ACTIVITY_TYPE_XIANJIE_ACT)
                && TimeUtil.GetServerSeconds() < Celebration.ActEndTime,
            RedIf = () =>
                Celebration.CheckSevenSignRedPoint()
                || Celebration.CheckShotArrowRedPoint()
                || Celebration.CheckTaskRedPoint()
                || Celebration.CheckGiftRedPoint(),
            Hears =
            [
                IImmortalCelebrationUI_Event.OnImmortalCelebrationSignDataChanged,
                IImmortalCelebrationUI_Event.OnImmortalCelebrationTaskDataChanged,
                IImmortalCelebrationUI_Event.OnImmortalCelebrationArcheryDataChanged,
                IImmortalCelebrationUI_Event.OnImmortalCelebrationGiftDataChanged,
                IActorLogicEvent_Event.OnMainPlayerEquipChange,
            ],
            Chimes = true,
        },
        new("MainLvPageXianYuHuiKuiBtn", FUNC_TYPE_XIANYUHUIKUI, Ask(IWelfareUI_Event.ShowXianYuHuiKuiUI))
        {
            ShowIf = () => OpenOrLingering(ACTIVITY_TYPE_RETURN_DIAMOND_ACT),
            RedIf = () => XianYuHuiKuiDataMgr.Instance.CheckCanTake(),
            Hears = [IWelfareUI_Event.OnXianYuHuiKuiChange],
            Chimes = true,
        },
        new("MainLvPageDongFuXunBaoBtn", FUNC_TYPE_CAVE_TREASURE, Ask(IDongFuXunBaoUI_Event.ShowDongFuXunBaoUI))
        {
            ShowIf = () => OpenOrDelayed(ACTIVITY_TYPE_CAVE_TREASURE),
            RedIf = () => DongFuXunBaoDataMgr.Instance.RefreshRedPoint(),
            Hears = [IDongFuXunBaoUI_Event.DongFuXunBaoDataChange],
            Chimes = true,
        },
        new(
            "MainLvPageH5ActBtn",
            FUNC_TYPE_H5_GAME,
            new(() => Welfare.H5GameUrl != "", () => DWebView.OpenH5GameWebView(Welfare.H5GameUrl, _ => DWebView.CloseWebView()))
        )
        {
            ShowIf = () => Ui.IsOpen(ACTIVITY_TYPE_H5_GAME),
        },
        new("MainLvPageYongPanBtn", FUNC_TYPE_PEAK_ACT, Ask(IWelfareUI_Event.ShowYongPanUI))
        {
            ShowIf = () => OpenOrDelayed(ACTIVITY_TYPE_PEAK_ACT),
            Make = As<MainLvPageYongPanBtn>,
        },
        new("MainLvSpecialSaleBuyBtn", FUNC_TYPE_RES_SPECIAL_SALE, Ask(IWelfareUI_Event.ShowSpecialSaleUI))
        {
            WithoutFunc = true,
            ShowIf = () => Welfare.CheckSpecialSaleGiftOpen(),
            Hears = [IWelfareUI_Event.SpecialSaleDataChange],
            Chimes = true,
            Highlight = true,
        },
        new("MainLevelPageTianJiangHongFuBtn", FUNC_TYPE_BLISS_ACT, Ask(ITianJiangHongFuUI_Event.ShowTJHFMainUI))
        {
            ShowIf = () =>
                Ui.IsOpen(ACTIVITY_TYPE_BLISS_ACT) || Lingers(ACTIVITY_TYPE_BLISS_ACT) && TJHFActivityDataMgr.Instance.CanExchange(),
            News = News.Marked(RedNodeTypeBlissAct),
            Hears = [ICommUI_Event.UpdateRedData],
        },
        new("MainLevelPageSingleChargeBtn", FUNC_TYPE_SINGLE_CHARGE, Ask(IWelfareUI_Event.ShowSingleChargeUI))
        {
            News = News.InRun(ACTIVITY_TYPE_SINGLE_CHARGE),
            ShowIf = () => Ui.IsOpen(ACTIVITY_TYPE_SINGLE_CHARGE),
            RedIf = () => Welfare.SingleChargeActData.CheckHasRedNode(),
            Hears =
            [
                ICommUI_Event.UpdateRedData,
                IShopLogicEvent_Event.OnChargeDataChange,
                IShopLogicEvent_Event.OnShopDataChange,
                IWelfareUI_Event.OnSingleChargeDataChange,
            ],
        },
        new("MainLvMobileBindAwardBtn", FUNC_TYPE_MOBILE_BIND, Ask(IMobileBindAwardUI_Event.OnShowMobileBindAwardUI))
        {
            ShowIf = () =>
                MobileBindAwardDataMgr.Instance is { IsShowThis: true, IsReceivedReward: false }
                && Ui.IsOpen(ACTIVITY_TYPE_MOBILE_BIND)
                && !Edition.Is("NoMobileBinding"),
            RedIf = () => MobileBindAwardDataMgr.Instance.CheckRedPoint(),
            Hears = [IMobileBindAwardUI_Event.UpdateMobileBindData],
        },
        new(
            "MainLvPageWeChatGroupBuyBtn",
            FUNC_TYPE_WECHAT_GROUP_BUYING,
            new(() => GameEvent.IsHeard(IWelfareUI_Event.ShowGroupActivityUI), OpenGroupBuying)
        )
        {
            ShowIf = () => Ui.IsOpen(ACTIVITY_TYPE_WECHAT_GROUP_BUYING) && MiniGameLib.IsMiniGame(),
            RedIf = () => WeChatGroupBuyDataMgr.Instance.CheckCanReceiveReward(),
            Hears = [IWelfareUI_Event.OnGroupBuyActivityDataChange],
        },
    ];

    public static readonly LevelPageButton[] Festivals =
    [
        new("MainLvPageJinaghuTreasureBtn", FUNC_TYPE_JIANGHU_ACT, Ask(IWelfareUI_Event.ShowMysticalTreasureUI))
        {
            News = News.InRun(ACTIVITY_TYPE_JIANGHU_ACT),
            ShowIf = () => Ui.IsOpen(ACTIVITY_TYPE_JIANGHU_ACT) && MysticalTreasureDataMgr.Instance.IsConfigNull(),
            Hears =
            [
                IMysticalTreasureUI_Event.OnTreasureDataChanged,
                IActorLogicEvent_Event.OnMainPlayerCurrencyChange,
                IActorLogicEvent_Event.OnMainPlayerEquipChange,
            ],
            Chimes = true,
        },
        new("MainLvPageAstrologyActBtn", FUNC_TYPE_ASTROLOGY_ACT, Window("AstrologyActMainUI"))
        {
            ShowIf = () =>
                Ui.IsOpen(ACTIVITY_TYPE_ASTROLOGY_ACT)
                || Lingers(ACTIVITY_TYPE_ASTROLOGY_ACT)
                    && (Welfare.AstrologyActData.CheckHasCanGetAwardTask() || Welfare.AstrologyActData.CheckCanExchange()),
            RedIf = () =>
                Welfare.AstrologyActData is var stars
                && (
                    stars.HasCoins
                    || stars.CheckHasCanGetAwardRechargeDangci()
                    || stars.CheckHasCanGetAwardConsumeDangci()
                    || stars.CheckHasCanGetAwardTask()
                    || stars.CheckCanExchange()
                ),
            Hears =
            [
                IAstrologyActUI_Event.UpdateActData,
                IAstrologyActUI_Event.OnCountDataUpdate,
                IAstrologyActUI_Event.OnRechargeDataUpdate,
                IAstrologyActUI_Event.OnConsumeDataUpdate,
                IAstrologyActUI_Event.OnTaskDataUpdate,
                IAstrologyActUI_Event.OnBoxDataUpdate,
            ],
        },
        new(
            "MainLvPageHolidayActBtn",
            FUNC_TYPE_HOLIDAY_ACT,
            Ask(IHolidayActUI_Event.ShowHolidayActUI, HolidayActType.HolidayAct_FESTIVAL_EXCHANGE)
        )
        {
            ShowIf = () =>
                Ui.IsOpen(ACTIVITY_TYPE_FEST_CUMU_CHARGE)
                || Ui.IsOpen(ACTIVITY_TYPE_FEST_CUMU_CONSUME)
                || Ui.IsOpen(ACTIVITY_TYPE_FEST_LIANXU_CHARGE)
                || Ui.IsOpen(ACTIVITY_TYPE_FEST_LEVEL_LIMIT_GIFT)
                || Ui.IsOpen(ACTIVITY_TYPE_FESTIVAL_JIZI),
            RedIf = () =>
                Ui.IsOpen(ACTIVITY_TYPE_FEST_CUMU_CONSUME) && Holiday.IsHavaDoneActive()
                || Ui.IsOpen(ACTIVITY_TYPE_FEST_LIANXU_CHARGE) && Holiday.CheckLianXuRedNode()
                || Holiday.IsNeedLevelLimitGiftRed()
                || Holiday.CheckCanGetFestivalExchange()
                || Holiday.CheckIsCanGetChargeEntry()
                || GalaWarTokenDataMgr.Instance.CheckHaveRedNode(),
            Hears =
            [
                IGalaWarTokenUI_Event.OnGalaWarTokenDataChange,
                IHolidayActUI_Event.UpdataLimitChargeData,
                IHolidayActUI_Event.RefreshLianXuCharge,
                IHolidayActUI_Event.GetLianXuAwardSucc,
                IHolidayActUI_Event.UpdataCollectWordData,
                IHolidayActUI_Event.UpdataTotalChargeData,
                IActorLogicEvent_Event.OnMainPlayerEquipChange,
            ],
            Chimes = true,
            Make = As<MainLvPageHolidayActBtn>,
        },
        new("MainLvTribalCarnivalBtn", FUNC_TYPE_TRIBAL_CARNIVAL, Ask(ITribalCarnivalUI_Event.ShowTribalCarnivalMainUI))
        {
            News = News.Behind(TribalCarnivalDataMgr.Packs),
            ShowIf = () => OpenOrDelayed(ACTIVITY_TYPE_TRIBAL_CARNIVAL_ACT),
            RedIf = () =>
                TribalCarnivalDataMgr.Instance is var tribe
                && (tribe.CheckSevenLoginRedPoint() || tribe.HaveExchangeReward() || tribe.HaveLotteryRed()),
            Hears =
            [
                ITribalCarnivalUI_Event.OnTribalCarnivalLoginDataChanged,
                ITribalCarnivalUI_Event.OnTribalCarnivalLotteryDataChanged,
                ITribalCarnivalUI_Event.OnTribalCarnivalExchangeInfoChanged,
                ITribalCarnivalUI_Event.OnTribalCarnivalGiftDataChanged,
                IActorLogicEvent_Event.OnMainPlayerEquipChange,
            ],
            Chimes = true,
        },
        new("MainLevelPageThemeShopBtn", FUNC_TYPE_THEME_EXCHANGE_MALL, Window("ThemeShopMainUI"))
        {
            ShowIf = () => OpenOrDelayed(ACTIVITY_TYPE_THEME_EXCHANGE_MALL),
            RedIf = () => ThemeShopDataMgr.Instance is { EntranceRed: true } shop && shop.CheckCanExchange(),
            Clicked = () => ThemeShopDataMgr.Instance.EntranceRed = false,
        },
    ];

    public static readonly LevelPageButton[] Feast =
    [
        new("MainLvPageFullRiceActBtn", FUNC_TYPE_RICE_FULL_ACT, Window("FullRiceActUI"))
        {
            News = News.Daily(FUNC_TYPE_RICE_FULL_ACT),
            ShowIf = () =>
                Ui.IsOpen(ACTIVITY_TYPE_RICE_FULL_ACT)
                || Lingers(ACTIVITY_TYPE_RICE_FULL_ACT) && Welfare.FullRiceActData.CheckGetAwardRed(),
            RedIf = () => Welfare.FullRiceActData.CheckGetAwardRed(),
            Hears = [IFullRiceUI_Event.UpdateActCfg, IFullRiceUI_Event.UpdateActData],
        },
    ];

    public static readonly LevelPageButton[] Guests =
    [
        new("MainLvPageSuperVipGiftBtn", FUNC_TYPE_SUPER_VIP, Ask(IWelfareUI_Event.ShowSuperVipUI))
        {
            ShowIf = () => Ui.IsOpen(ACTIVITY_TYPE_VIP_SERVICE) && SuperVipDataMgr.Instance.CurVipCfg != null && !Edition.Is("NoSuperVip"),
            Chimes = true,
        },
        new("MainLvPageDjqBtn", FUNC_TYPE_COUPON, Window("QuickBuyDJQUI"))
        {
            ShowIf = () => Ui.IsOpen(ACTIVITY_TYPE_COUPON),
            Chimes = true,
        },
    ];

    public static readonly LevelPageButton[] Bottom =
    [
        new("MainLvPagChallengeActivityBtn", FUNC_TYPE_CHALLENGE_ACTIVITY, Ask(ICommUI_Event.ShowMainActivityUI))
        {
            RedIf = ChallengeRed.Any,
            News = ChallengeRed.All,
            Hears = ChallengeRed.Changes,
        },
    ];

    // ---- rows that differ by a number
    static LevelPageButton TargetGift(string name, FuncType func, TargetGiftType type) =>
        new(name, func, Ask(IWelfareUI_Event.ShowTargetGiftUI, type))
        {
            ShowIf = () => Welfare.CheckTargetGiftOpen(type),
            Hears = [IWelfareUI_Event.TargetGiftDataChange],
            Chimes = true,
        };

    /// <param name="kind">Both share one activity, whose entry says which of them it is: 1 stakes charges, 2 stakes what was spent.</param>
    static LevelPageButton Snatch(string name, FuncType func, int kind) =>
        new(name, func, Ask(ISnatchTreasureUI_Event.ShowSnatchTreasureUI, func))
        {
            ShowIf = () =>
                Activities.GetDelayActivityEntry((int)ACTIVITY_TYPE_SNATCH_TREASURE)?.ActivityTypeParam == kind
                || Ui.IsOpen(ACTIVITY_TYPE_SNATCH_TREASURE)
                    && Activities.GetActivityEntry(ACTIVITY_TYPE_SNATCH_TREASURE)?.ActivityTypeParam == kind,
            RedIf = () => SnatchTreasureDataMgr.Instance.CheckCanOperate(),
            Hears = [ISnatchTreasureUI_Event.OnSnatchTreasureDataChange],
            Chimes = true,
        };

    // ---- conditions and clicks too long for a row
    static bool HasLianXu => Ui.IsOpen(ACTIVITY_TYPE_LIANXU_CHARGE) && !Welfare.ChargeDays.IsEmpty;

    /// <summary>Versions of two parts know it from the fourth on, all others do.</summary>
    internal static bool KnowsShares(string version) =>
        version.Split('.') is not [_, var second] || int.TryParse(second, out int number) && number > 3;

    static void AskQuestions()
    {
        if (Welfare.GetQuestionnaireCfg() is not { } questions || Ui.Me is not { } me)
            return;
        GameEvent
            .Get<IWelfareUI>()
            .ShowQuestionUI(questions.Title, $"{questions.Url}{me.roleid};{DataCenterSys.Instance.DirMgr.LoginWorldId}", 0, false);
        Welfare.IsShowQuestionRed = false;
    }

    static void OpenMonthCard()
    {
        var card = SuperMonthCardDataMgr.Instance;
        if (card.IsQueryGoodsFinish)
        {
            GameEvent.Get<ISuperMonthCardUI>().ShowSuperMonthCardUI();
            return;
        }
        card.IsStartQueryGood = true; // the window opens with the answer
        ShopNetMsgMgr.Instance.QueryGoodsInfoReq();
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
        Window("GameClubMainUI").Open();
    }
}
