namespace GameLogic;

public static partial class UICommonCfg
{
    // one picture for each awakening of a piece, from none to the last
    static readonly string[] s_equipStars =
    [
        "Com_img_011",
        "zb_sj_icon_mu",
        "zb_sj_icon_shui",
        "zb_sj_icon_tu",
        "zb_sj_icon_jin",
        "zb_sj_icon_huo",
    ];
    static readonly string[] s_dragonStars = ["di", "bai", "lv", "lan", "zi", "huang", "hong", "cai"];

    // one for each five stars
    static readonly string[] s_tiers = ["Com_img_011", "Com_img_010", "Com_img_22", "Com_img_52", "Com_img_53"];

    public static string GetEquipStarImageName(uint wakeUpLv) => wakeUpLv < s_equipStars.Length ? s_equipStars[wakeUpLv] : s_equipStars[1];

    public static string GetEquipStarBottomName(uint wakeUpLv) =>
        "zb_sj_icon_bk0"
        + wakeUpLv switch
        {
            2 => 3,
            3 => 2,
            4 => 4,
            5 => 5,
            _ => 1,
        };

    public static string GetLongHunStarImageName(uint wakeUpLv) =>
        "ys_icon_cuilian" + s_dragonStars[wakeUpLv < s_dragonStars.Length ? wakeUpLv : 0];

    public static string GetFashionDefaultStarImageName(int curStar) => s_tiers[Math.Clamp((curStar - 1) / 5, 0, s_tiers.Length - 1)];

    public static string GetFashionStarImageName(int curStar) => s_tiers[Math.Clamp((curStar - 1) / 5, 0, s_tiers.Length - 2) + 1];

    public static string GetStarStoneImageName() => s_tiers[1];

    public static string GetDefaultStoneStarImageName() => s_tiers[0];

    /// <summary>The stars of the present awakening.</summary>
    public static void SetEquipStar(GoodsInfo info, FashionStarNode node)
    {
        uint from = info.EquipWakeUpMinStarLv;
        node.SetScale(1);
        Set(
            node,
            (int)(info.EquipStarLv - from),
            (int)(info.EquipWakeUpMaxStarLv - from),
            GetEquipStarBottomName(info.EquipWakeUpLv),
            GetEquipStarImageName(info.EquipWakeUpLv),
            0
        );
    }

    /// <summary>Each five stars begin a new row over the last one.</summary>
    public static void SetFashionStar(int curStar, int maxStar, FashionStarNode node, int spacing)
    {
        int lit = curStar <= maxStar || maxStar == 0 ? curStar : (curStar - 1) % maxStar + 1;
        Set(node, lit, maxStar, GetFashionDefaultStarImageName(curStar), GetFashionStarImageName(curStar), spacing);
    }

    public static void SetGalaxyStar(int curStar, int maxStar, FashionStarNode node, int spacing) =>
        Set(node, curStar, maxStar, GetDefaultStoneStarImageName(), GetStarStoneImageName(), spacing);

    static void Set(FashionStarNode node, int lit, int all, string unlitPicture, string litPicture, int spacing)
    {
        node.SetDefaultImage(unlitPicture);
        node.SetCurImage(litPicture);
        node.SetSpacing(spacing);
        node.SetStar(lit, all, lit);
    }
}
