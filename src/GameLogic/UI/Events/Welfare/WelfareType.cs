namespace GameLogic;

/// <summary>Pages of the benefits.</summary>
public enum WelfareType
{
    Welfare_LimitTimeCharge = 0, // LimitChargUI
    Welfare_LianXuCharge = 1, // LianXuChargeUI
    Welfare_SuperGift = 2, // SuperGiftUI
    Welfare_ContinueLogin = 3, // ContinuouLoginUI
    Welfare_TotalCharge = 4, // TotalChargGiftUI
    Welfare_CollectWords = 5, // CollectWordsUI
    Welfare_IslandGift = 6, // IslandGiftUI
    Welfare_SuperCashGift = 7, // SuperCashGiftUI
    Welfare_MergeServer = 8, // MergeServerUI
    Welfare_SuccessiveTotalCharge = 9, // SuccessiveDayChargeUI
    Welfare_TianTianChargeAct = 10, // TianTianChargeActUI
    Welfare_SeniorLianXuCharge = 11, // SeniorLianXuChargeUI
    Welfare_JoinQQGroup = 12, // AddQQGroupUI
    Welfare_DailySuperValueGiftGroup = 13, // DailySuperValueGiftUI
    Welfare_WeekendShop = 14, // WeekendShopUI
}
