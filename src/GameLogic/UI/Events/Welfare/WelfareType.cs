namespace GameLogic;

/// <summary>Pages of the benefits.</summary>
public enum WelfareType
{
    Welfare_LimitTimeCharge = 0, // LimitChargUI
    Welfare_LianXuCharge = 1,
    Welfare_SuperGift = 2,
    Welfare_ContinueLogin = 3, // ContinuouLoginUI
    Welfare_TotalCharge = 4, // TotalChargGiftUI
    Welfare_CollectWords = 5, // CollectWordsUI
    Welfare_IslandGift = 6,
    Welfare_SuperCashGift = 7,
    Welfare_MergeServer = 8,
    Welfare_SuccessiveTotalCharge = 9, // SuccessiveDayChargeUI
    Welfare_TianTianChargeAct = 10,
    Welfare_SeniorLianXuCharge = 11,
    Welfare_JoinQQGroup = 12,
    Welfare_DailySuperValueGiftGroup = 13,
    Welfare_WeekendShop = 14,
}
