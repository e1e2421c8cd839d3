namespace GameLogic;

using static FuncType;
using static TargetGiftType;

/// <summary>Order of the entrances on the level page, by area. Each is declared by the window that it opens.</summary>
static class LevelPageButtons
{
    public static readonly LevelPageButton[] Left =
    [
        HorseMainUI.Entrance,
        BraveRoadMainUI.Entrance,
        XiaKeRoadUI.Entrance,
        OnlineTimeGiftUI.Entrance,
        XiaKeXingMainUI.Entrance,
        TargetGiftUI.EntranceOf("MainLvPageLoseChapterTargetGiftBtn", FUNC_TYPE_TARGETGIFT_LOSE_CHAPTER, TARGET_GIFT_TYPE_LOSE_CHAPTER),
        TargetGiftUI.EntranceOf("MainLvPageLevelTargetGiftBtn", FUNC_TYPE_TARGETGIFT_LEVEL, TARGET_GIFT_TYPE_ROLE_LEVEL),
        TargetGiftUI.EntranceOf("MainLvPageChapterTargetGiftBtn", FUNC_TYPE_TARGETGIFT_CHAPTER, TARGET_GIFT_TYPE_CHAPTER),
        TargetGiftUI.EntranceOf("MainLvPageNewbieFashionTargetGiftBtn", FUNC_TYPE_TARGETGIFT_FASHION, TARGET_GIFT_TYPE_NEWBIE_FASHION),
        TargetGiftUI.EntranceOf("MainLvPageGrowthTargetGiftBtn", FUNC_TYPE_TARGETGIFT_GROWTH, TARGET_GIFT_TYPE_GROWTH),
        TargetGiftUI.EntranceOf("MainLvPageRankTargetGiftBtn", FUNC_TYPE_TARGETGIFT_RANK, TARGET_GIFT_TYPE_RANK) with
        {
            Chimes = false,
        },
        HostButtons.Review,
        HostButtons.BindAccount,
        HostButtons.ShareOnce,
        XianJunBaoKuUI.Entrance,
        ShouWeiShanJiUI.Entrance,
        SpringActivityUI.Entrance,
        HostButtons.Survey,
        SuperMonthCardUI.Entrance,
        HostButtons.Share,
        HostButtons.Adverts,
        HostButtons.GameClub,
        AdvancedTreasureUI.Entrance,
        FrostTreasureMainUI.Entrance,
        TeamLivenessUI.Entrance,
        HostButtons.Invite,
    ];

    public static readonly LevelPageButton[] First = [SignInUI.Entrance, WelfareUI.Entrance, PlayerRankUI.Entrance, MailUI.Entrance];

    public static readonly LevelPageButton[] Offers =
    [
        SevenDayHappyUI.Entrance,
        SpringMainUI.Entrance,
        SmallPkgDownloadUI.Entrance,
        DiyTreasuryUI.Entrance,
        GoodSignUI.Entrance,
        DiamondWeekCardUI.Entrance,
        SnatchTreasureUI.EntranceOf("MainLvPageChargeSnatchTreasureBtn", FUNC_CHAREG_SNATCH_TREASURE, SnatchTreasureUrn.Jade),
        SnatchTreasureUI.EntranceOf("MainLvPageConsumSnatchTreasureBtn", FUNC_CONSUM_SNATCH_TREASURE, SnatchTreasureUrn.Violet),
        HostButtons.PartnerGift,
        HostButtons.Forum,
        WelfareUI.StreakEntrance,
        FirstChargeUI.Entrance,
        FirstChargeGiftUI.Entrance,
        HarvestCeremonyMainUI.Entrance,
        SecondChargeUI.Entrance,
        LuckWheelUI.Entrance,
        FireworksUI.Entrance,
        ZhaoCaiUI.Entrance,
        ConsumptionRankUI.Entrance,
        ConsumptionRankUI.CrossEntrance,
        FreeBuyUI.Entrance,
        PersonalDiyUI.Entrance,
        DiamondDiyUI.Entrance,
        ImmortalCelebrationMainUI.Entrance,
        XianYuHuiKuiUI.Entrance,
        DongFuXunBaoUI.Entrance,
        HostButtons.WebGame,
        YongPanUI.Entrance,
        SpecialSaleGiftUI.Entrance,
        TianJiangHongFuMainUI.Entrance,
        SingleChargeUI.Entrance,
        HostButtons.BindPhone,
        HostButtons.GroupBuying,
    ];

    public static readonly LevelPageButton[] Festivals =
    [
        MysticalTreasureMainUI.Entrance,
        AstrologyActMainUI.Entrance,
        HolidayActUI.Entrance,
        TribalCarnivalMainUI.Entrance,
        ThemeShopMainUI.Entrance,
    ];

    public static readonly LevelPageButton[] Feast = [FullRiceActUI.Entrance];

    public static readonly LevelPageButton[] Guests = [SuperVipUI.Entrance, QuickBuyDJQUI.Entrance];

    public static readonly LevelPageButton[] Bottom = [MainActivityUI.Entrance];
}
