namespace GameLogic;

/// <summary>The chosen spirit on its stage; the others are a tap away.</summary>
public sealed partial class SpiritUI() : GrowthWindow(Mood.Moon, ISpiritUI_Event.SpiritDataChange)
{
    uint m_chosen;

    static SpiritData Spirits => Game.Me!.SpiritData;
    static SpiritNetMgr Asks => SpiritNetMgr.Instance;

    internal SpiritInfo Chosen => Spirits.GetSpiritInfo(m_chosen) ?? Spirits.GetSpiritInfos()[0];

    protected override SysEffectSoundID Growing => SysEffectSoundID.SysSoundSpiritUp;

    protected override void OnCreate()
    {
        SetTabs(
            m_goPages,
            0,
            new Tab<SpiritBasePageUI>(
                0,
                ID_LABEL_SPIRIT_INFO,
                Red: () => Game.Can(Chosen.Calling) || Game.Can(Chosen.NextLevel),
                Icon: "wisp"
            ),
            new Tab<SpiritBreakPageUI>(1, ID_LABEL_BIANSHEN_BREAK, Red: () => Game.Can(Chosen.NextStar), Icon: "star"),
            new Tab<SpiritSkillPageUI>(2, ID_LABEL_BIANSHEN_SKILL, Red: Spirits.CheckSkillPageRed, Icon: "book-spirit") { ForAll = true },
            new Tab<SpiritFormatPageUI>(3, ID_LABEL_SPIRIT_FORMAT, Red: Spirits.CheckFormationRed, Icon: "threefold") { ForAll = true }
        );
        GameEvent.Get<ICommUI>().ShowEquipPageModel(false);
    }

    protected override void OnDestroy() => GameEvent.Get<ICommUI>().ShowEquipPageModel(true);

    protected override void DrawStage()
    {
        if (Chosen is not { Base: { } row } spirit)
            return;
        m_chosen = spirit.SpiritId; // sending it along changes the order
        var quality = (ColorQuality)row.Quality;
        m_stage.Set(
            SpiritConfigMgr.ModelOf(row.SpiritID),
            row.Name,
            UICommonCfg.GetEquipQualityName(quality),
            quality,
            spirit.IsActive ? (long)Worth(spirit) : 0
        );
        Way strength = new("ranking", UiCaptions.Translate("力量|Strength"), () =>
            Ui.Open<SpiritAttrDetailUI>(window => window.Init(spirit))
        );
        if (!spirit.IsActive)
            m_stage.SetWays(strength);
        else
            m_stage.SetWays(
                spirit.IsWear
                    ? new Way("home", UiCaptions.Translate("休息|Rest"), () => Asks.UnWearSpiritReq(spirit.SpiritId))
                    : new(
                        "battle",
                        UiCaptions.Translate("出战|Fight"),
                        () => Asks.WearSpiritReq(spirit.SpiritId),
                        Spirits.CheckSpiritCanFight(spirit)
                    ),
                strength
            );
    }

    internal static double Worth(SpiritInfo spirit) =>
        AttrSum
            .Of(spirit.LevelRow?.RoleAttrList, spirit.StarRow?.RoleAttrList, spirit.IsWear ? Spirits.FormationBonus : null)
            .Sum(attr => Flat(attr) * AttrDataConfigMgr.Instance.GetFightWeight(attr.DataType));

    /// <summary>A share is one of the hero's own strength.</summary>
    static double Flat(ResAttrImpactData attr) =>
        attr.Value
        * (attr.AddType == (byte)ActorAttrAddType.ABSOLUTE_VAL ? 1 : Game.Me?.GetAttrByType((ActorAttrDataType)attr.DataType) ?? 0);

    internal static string Picture(SpiritInfo spirit) => $"s{SpiritConfigMgr.ModelOf(spirit.SpiritId)}";

    protected override IEnumerable<FormView> Forms =>
        Spirits
            .GetSpiritInfos()
            .Select(info => new FormView(
                Picture(info),
                (ColorQuality)(info.Base?.Quality ?? 1),
                info.SpiritId == m_chosen,
                !info.IsActive,
                info.IsWear,
                Spirits.HasRed(info),
                () =>
                {
                    m_chosen = info.SpiritId;
                    RefreshLater();
                }
            ));
}

/// <summary>Calls it, then raises its level.</summary>
public sealed class SpiritBasePageUI : GrowthPage
{
    static SpiritNetMgr Asks => SpiritNetMgr.Instance;

    protected override void OnCreate() => SetRule(ID_LABEL_SPIRIT_RULE_TIPS);

    public override void Refresh()
    {
        var spirit = ((SpiritUI)Window).Chosen;
        Draw(
            Ui.GetText(ID_LABEL_EQUIP_LEVEL, spirit.Level),
            spirit.IsActive ? Strikes(spirit) : spirit.Base?.GetTipDesc ?? "",
            spirit.LevelRow?.RoleAttrList,
            spirit.IsActive ? spirit.NextLevelRow?.RoleAttrList : null
        );
        if (spirit.IsActive)
            DrawStep(
                spirit.NextLevel,
                grown => Asks.SpiritUpLvReq(spirit.SpiritId, grown),
                Ui.GetText(ID_LABEL_WUXUE_NEED_ROLE_LV, spirit.LevelRow?.MinPlayerLv ?? 0)
            );
        else
            DrawStep(spirit.Calling, grown => Asks.ActivateSpiritReq(spirit.SpiritId, grown), verb: "唤来|Call it");
    }

    /// <summary>How hard, and how hard a level later.</summary>
    static string Strikes(SpiritInfo spirit)
    {
        long hero = Game.Me?.AttrData.Damage ?? 0,
            now = SpiritSteps.Strikes(hero, spirit.StarLv, spirit.LevelRow);
        return $"{UiCaptions.Translate("它自己出手 |Strikes for ")}{now}"
            + (spirit.NextLevelRow is { } next ? $" → {SpiritSteps.Strikes(hero, spirit.StarLv, next)}" : "");
    }
}

/// <summary>Stars, paid with its own light or with burnt wicks. Each strengthens what only this spirit can do.</summary>
public sealed class SpiritBreakPageUI : GrowthPage
{
    const int MostStars = 6;

    public override void Refresh()
    {
        var spirit = ((SpiritUI)Window).Chosen;
        var step = spirit.NextStar;
        string copies =
            $"{SpiritSteps.Copies(spirit.StarLv):0%}"
            + $"{(spirit.IsActive && spirit.NextStarRow != null ? $" → {SpiritSteps.Copies(spirit.StarLv + 1):0%}" : "")}";
        Draw(
            spirit.StarRow?.StarName ?? "",
            UiCaptions.Translate(spirit.IsActive ? $"学你出手，力道 {copies}|Copies your blows at {copies}" : "先唤来|Call it first"),
            spirit.StarRow?.RoleAttrList,
            spirit.IsActive ? spirit.NextStarRow?.RoleAttrList : null,
            (int)spirit.StarLv,
            MostStars,
            Trait(spirit)
        );
        DrawStep(
            step,
            grown => SpiritNetMgr.Instance.SpiritUpStarReq(spirit.SpiritId, step.Price.Item, grown),
            Ui.GetText(ID_LABEL_SPIRIT_NEED_LV_TO_BREAK, spirit.StarRow?.MinSpiritLv ?? 0),
            "升星|Add star",
            spirit.IsActive
                ? Ui.GetText(ID_LABEL_SPIRIT_MAX_STAR_LV)
                : Ui.GetText(ID_LABEL_TIANGONG_LIANXIE_NOACTIVE, spirit.Base?.Name ?? "")
        );
        if (step.Exists)
            m_growth.m_foot.SetEither(spirit.NextStarWith(own: true).Price, spirit.NextStarWith(own: false).Price);
    }

    /// <summary>What it can do with its stars; what changes with the next one stands between bars.</summary>
    static string Trait(SpiritInfo spirit)
    {
        static SpiritSkillLvUpConfig? skill(SpiritUpStarLvConfig? star) =>
            SpiritConfigMgr.Instance.GetSpiritSkillLvUpConfig((uint)(star?.SkillID ?? 0));
        return skill(spirit.StarRow) is not { } now
            ? ""
            : $"{now.SKillName}{UiCaptions.Translate("：|: ")}{now.SKillDesc.Replace("|", "")}"
                + (skill(spirit.NextStarRow) is { } next ? $" → {next.SKillDesc.Split('|').ElementAtOrDefault(1) ?? next.SKillDesc}" : "");
    }
}

public sealed class SpiritUIController : UiController
{
    public override void RegUIMessage()
    {
        On(ISpiritUI_Event.ShowSpiritUI, () => Ui.Open<SpiritUI>(wait: true));
        On(ISpiritUI_Event.ShowSpiritSkillUnlockUI, slot => Ui.Open<SpiritSkillUnlockUI>(window => window.Init(slot)));
    }
}
