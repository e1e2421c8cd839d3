namespace GameLogic;

/// <summary>Pages of the main window.</summary>
public enum GameMainButton
{
    BtnJiangHu = 0, // 1 FUNC_TYPE_JIANGHU
    BtnShop = 1, // 6 FUNC_TYPE_MAIN_SHOP
    BtnRole = 2, // 2 FUNC_TYPE_JUESE
    BtnChallenge = 3, // 3 FUNC_TYPE_TIAOZHAN
    BtnWuXue = 4, // 4 FUNC_TYPE_WUXUE
    BtnMenPai = 5, // 5 FUNC_TYPE_MENPAI
    BtnChannelMiniGame = 6,
    BtnMax = 7,
}
