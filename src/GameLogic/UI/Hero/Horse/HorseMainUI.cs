using static GameLogic.ClimberPage;
using static ResDef.FuncType;

namespace GameLogic;

public sealed partial class HorseMainUI()
    : ClimberWindow(
        Mood.Dusk,
        HorseSys.Instance,
        "mount",
        "骑乘|Ride",
        "下马|Dismount",
        IHorseLogic_Event.OnHorseDataChange,
        IHorseLogic_Event.OnHorseRideStateChange,
        IHorseLogic_Event.OnHorseSkillDataChange
    )
{
    internal static LevelPageButton Entrance =>
        new("MainLvPageHorseBtn", FuncType.FUNC_TYPE_HORSE, Door.Ask(IHorseUI_Event.ShowHorseMainUI, EnumHorseMainUITabType.TYPE_BASE_INFO))
        {
            RedIf = () => HorseSys.Instance.CheckAllPageRed(),
            Hears =
            [
                IHorseLogic_Event.OnHorseDataChange,
                IHorseLogic_Event.OnHorseSkillDataChange,
                ISoulLogic_Event.OnSoulDataChange,
                IActorLogicEvent_Event.OnMainPlayerEquipChange,
            ],
        };

    protected override SysEffectSoundID Growing => SysEffectSoundID.SysSoundMountUp;

    protected override void OnCreate() =>
        SetTabs(
            Page<HorseMainUIBaseInfoPage>(Levels, ID_LABEL_HORSE_UI_TAB_BASE, "mount"),
            Page<HorseMainUIWakeUpPage>(Awakening, ID_LABEL_HORSE_UI_TAB_WAKEUP, "urn", FUNC_TYPE_HORSE_AWAKE) with
            {
                Waits = true,
                Mask = FuncMaskIdDef.HorseAwaken,
            },
            Page<HorseMainUISoulPage>(Souls, ID_LABEL_HORSE_UI_TAB_SOUL, "soul-red") with
            {
                Mask = FuncMaskIdDef.HorseWraithstone,
            },
            Page<HorseMainUIFashionPage>(Looks, ID_LABEL_HORSE_UI_TAB_FASHION, "robe", FUNC_TYPE_HORSE_FASHION) with
            {
                Waits = true,
            },
            Page<HorseMainUISkillPage>(Skills, ID_LABEL_HORSE_UI_TAB_SKILL, "scroll", FUNC_TYPE_HORSESKILL) with
            {
                Waits = true,
            }
        );

    internal static uint ModelOf(uint look) => HorseCfgMgr.Instance.GetHorseFashionExCfg(look)?.ModelID ?? 0;

    protected override string Picture(uint look) => $"h{ModelOf(look)}";

    protected override void Stand(uint look, string name, string rank, ColorQuality quality)
    {
        const uint firstModel = 5101;
        m_stage.Voice = SysEffectSoundID.SysSoundFirstMount + (int)(ModelOf(look) - firstModel);
        m_stage.Set(
            ModelOf(look),
            name,
            rank,
            quality,
            Climber.Fight,
            lift: HorseCfgMgr.Instance.GetHorseFashionExCfg(look)?.UIOffset ?? 0
        );
    }
}

/// <summary>A higher stage also runs faster.</summary>
public sealed class HorseMainUIBaseInfoPage : ClimberLevelPage
{
    protected override string Note =>
        FormattableString.Invariant($"{UiCaptions.Translate("移速|Speed")} +{HorseSys.Instance.GetCurHorseStageCfg()?.AddSpeed * 100:G6}%");
}

public sealed class HorseMainUIWakeUpPage() : ClimberAwakenPage(ID_LABEL_HORSE_UI_HORSE_LV_NOT_ENOUGH, ID_LABEL_HORSE_WAKEUP_RULE);

public sealed class HorseMainUISoulPage() : SoulPage(ResSoulType.SOUL_RES_HORSE);

/// <summary>A look is only as fast as itself: what the mount already has does not come on top.</summary>
public sealed class HorseMainUIFashionPage() : LooksPage(FashionType.HorseFashionType)
{
    static float Faster(FashionInfo look) =>
        Math.Max(
            0,
            (look.FashionCfgData?.FashionUpQualityConfig?.AddSpeed ?? 0) - (HorseSys.Instance.GetCurHorseStageCfg()?.AddSpeed ?? 0)
        );

    protected override IEnumerable<ResAttrImpactData> Gives(FashionInfo look) =>
        base.Gives(look)
            .Append(AttrHelper.Data((int)ActorAttrDataType.MoveSpeed, (int)ActorAttrAddType.SUM_PERCENT_VAL, Faster(look)))
            .Where(attr => attr.Value > 0);
}
