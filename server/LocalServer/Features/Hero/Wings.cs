using LocalServer.Players;

namespace LocalServer.Features;

/// <summary>Wings: their levels, stages and awakening, and whether they are worn.</summary>
static class Wings
{
    /// <summary>
    /// What the second awakening brings back from the days when they were Kite Wings, and the third from Bronze Feathers.
    /// </summary>
    static readonly (uint Awakening, uint Skill)[] s_gifts = [(2, 6931), (3, 6932)];

    public static readonly Climb Climb = new(
        FashionType.WingFashionType,
        ResSoulType.SOUL_RES_WING,
        tables => Ladder.Of(tables.Rows<WingLevelConfig>(), tables.Rows<WingStageConfig>(), tables.Rows<WingAwakeConfig>()),
        role => role.Wings
    );

    public static void Register(Game game)
    {
        game.Open(FuncType.FUNC_TYPE_WING, FuncType.FUNC_TYPE_WING_SOUL, FuncType.FUNC_TYPE_WING_FASION, FuncType.FUNC_TYPE_WING_AWAKE);
        Climb.Register(game, Tell);
        var rules = new Growth(game, FuncType.FUNC_TYPE_WING, Tell);
        rules.On<CSWingLevelUpReq, CSWingLevelUpRes>((tables, role, _, _) => Climb.LevelUp(tables, role));
        rules.On<CSWingStageUpReq, CSWingStageUpRes>((tables, role, _, _) => Climb.Break(tables, role));
        rules.On<CSWingAwakeLevelUpReq, CSWingAwakeLevelUpRes>((tables, role, _, _) => Climb.Awaken(tables, role));
        rules.On<CSWingEquipReq, CSWingEquipRes>((_, role, _, _) => Climb.Use(role, true));
        rules.On<CSWingEquipUnloadReq, CSWingEquipUnloadRes>((_, role, _, _) => Climb.Use(role, false));
    }

    static void Tell(Player player)
    {
        var wings = player.Role!.Wings;
        player.Push(
            new CSWingData
            {
                Stage = wings.Stage,
                Level = wings.Level,
                AwakeLevel = wings.Awakening,
                FightVal = Climb.Fight(player),
            }
        );
        player.Push(new CSNotifyHorseIsEquip { IsEquip = (byte)(wings.IsUsed ? 1 : 0) });
    }

    public static IEnumerable<ResAttrImpactData> Bonuses(Role role, Tables tables) => Climb.Gives(role, tables);

    public static IEnumerable<uint> BattleSkills(Role role, Tables tables) =>
        role.Wings.IsUsed ? s_gifts.Where(gift => gift.Awakening <= role.Wings.Awakening).Select(gift => gift.Skill) : [];
}
