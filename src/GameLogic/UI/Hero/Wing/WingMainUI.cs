using static GameLogic.ClimberPage;
using static ResDef.FuncType;

namespace GameLogic;

public sealed partial class WingMainUI()
    : ClimberWindow(
        Mood.Dawn,
        WingDataMgr.Instance,
        "wing",
        "穿上|Put on",
        "卸下|Take off",
        IWingUI_Event.OnWingDataChange,
        IWingUI_Event.OnWingStateChange
    )
{
    protected override SysEffectSoundID Growing => SysEffectSoundID.SysSoundWingUp;

    protected override void OnCreate() =>
        SetTabs(
            Page<WingMainUIBaseInfoPage>(Levels, ID_LABEL_WING_MAIN_TAB_INFO, "wing"),
            Page<WingMainUIWakeUpPage>(Awakening, ID_LABEL_HORSE_UI_TAB_WAKEUP, "urn", FUNC_TYPE_WING_AWAKE) with
            {
                Mask = FuncMaskIdDef.WingAwaken,
            },
            Page<WingMainUISoulPage>(Souls, ID_LABEL_WING_MAIN_TAB_HUAYU, "feather", FUNC_TYPE_WING_SOUL) with
            {
                Mask = FuncMaskIdDef.WingFeather,
            },
            Page<WingMainUIFashionPage>(Looks, ID_LABEL_WING_MAIN_TAB_FASHION, "robe", FUNC_TYPE_WING_FASION)
        );

    protected override string Picture(uint look) => $"w{WingCfgMgr.Instance.GetWingModelCfgByFashionID(look)}";

    protected override void Stand(uint look, string name, string rank, ColorQuality quality) =>
        m_stage.SetHero(name, rank, quality, Climber.Fight, wing: look, size: 1.05f);
}

public sealed class WingMainUIBaseInfoPage : ClimberLevelPage
{
    protected override void OnCreate() => SetRule(ID_LABEL_WING_MAIN_HELP_CONTENT);
}

public sealed class WingMainUIWakeUpPage() : ClimberAwakenPage(ID_TIPS_WING_LV_NOT_ENOUGH_TO_WAKEUP, ID_TIPS_WING_WAKEUP_RULE);

public sealed class WingMainUISoulPage() : SoulPage(ResSoulType.SOUL_RES_WING);

public sealed class WingMainUIFashionPage() : LooksPage(FashionType.WingFashionType);

public sealed class WingUIController : UiController
{
    public override void RegUIMessage() =>
        On(IWingUI_Event.ShowWingMainUI, tab => Ui.Open<WingMainUI>(w => w.ShowPage((int)tab), wait: true));
}
