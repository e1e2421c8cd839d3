namespace GameLogic;

// The hero himself on the stage, dressed as he is or in what he tries on.
public sealed partial class FigureStage
{
    const uint Hero = uint.MaxValue;
    const float HeroSize = 1.12f;

    public void SetHero(
        string name,
        string rank,
        ColorQuality quality,
        long fight,
        uint weapon = 0,
        uint cloth = 0,
        uint wing = 0,
        float size = HeroSize
    )
    {
        Describe(name, rank, quality, fight);
        m_figure.UpdateMainPlayerModel(weapon, cloth, wingID: wing, treasures: wing == 0); // they would hide the wings
        Stand(Hero, size);
    }

    /// <summary>The player under his own name, with the title that he wears.</summary>
    public void SetSelf(string rank, float size = HeroSize)
    {
        SetHero(Game.Me?.roleName ?? "", rank, ColorQuality.COLOR_GOLD, (long)(Game.Me?.FightVal ?? 0), size: size);
        m_title.InitSelfTitle(false);
    }

    /// <summary>Anybody else, as he was last seen.</summary>
    public void SetHero(CSRoleBaseShowData who, string rank, ColorQuality quality)
    {
        Describe(Ui.SafeName(who.RoleName), rank, quality, (long)who.FightVal);
        m_title.InitTitle(who.TitleID, false);
        m_figure.UpdatePlayerModel(
            (RoleBodyType)who.BodyType,
            (uint)who.ClothID,
            (uint)who.WeaponID,
            equipSuitStarLv: who.EquipSuitStarLv,
            wingID: who.WingID,
            faBaoIDLeft: who.WearFaBaoList.ElementAtOrDefault(0),
            faBaoIDRight: who.WearFaBaoList.ElementAtOrDefault(1)
        );
        Stand(Hero, HeroSize);
    }

    /// <summary>Whoever leads today. While nobody does, the player himself stands there, without a rank.</summary>
    public void SetTopOfToday(CSPlayerRankData? top)
    {
        string rank = top == null ? "" : UiCaptions.Translate("今日榜首|Top today");
        if (top == null || ActorHelper.IsSelfRoleId(top.BaseData.RoleID))
            SetSelf(rank);
        else
            SetHero(top.BaseData, rank, ColorQuality.COLOR_GOLD);
    }
}
