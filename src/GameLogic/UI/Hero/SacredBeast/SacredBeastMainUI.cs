using static GameLogic.SacredBeastUIPageType;

namespace GameLogic;

/// <summary>One sacred beast on its stage; the others are a tap away.</summary>
public sealed partial class SacredBeastMainUI()
    : GrowthWindow(Mood.Island, ISacredBeastUI_Event.OnSacredBeastDataUpdate, ISoulLogic_Event.OnSoulDataChange)
{
    static readonly ColorQuality[] s_qualities =
    [
        ColorQuality.COLOR_BAI,
        ColorQuality.COLOR_LV,
        ColorQuality.COLOR_LAN,
        ColorQuality.COLOR_HONG,
        ColorQuality.COLOR_ZI,
    ];

    static SacredBeastDataMgr Beasts => SacredBeastDataMgr.Instance;
    static SacredBeastCfgMgr Tables => SacredBeastCfgMgr.Instance;

    internal int Beast { get; private set; } = (int)SacredBeastType.DRAGON;

    protected override SysEffectSoundID Growing => SysEffectSoundID.SysSoundBeastUp;

    protected override void OnCreate()
    {
        SetTabs(
            m_goPages,
            (int)BASIC,
            Page<SacredBeastBasePage>(BASIC, ID_LABEL_SACRED_BEAST_BASIC, "tiger"),
            Page<SacredBeastRealmPage>(REALM, ID_LABEL_SACRED_BEAST_REALM, "spirit-energy"),
            Page<SacredBeastWakeUpPage>(WAKEUP, ID_LABEL_SACRED_BEAST_WAKE_UP, "soul-red")
        );
        GameEvent.Get<ICommUI>().ShowEquipPageModel(false);
    }

    Tab Page<P>(SacredBeastUIPageType page, TextDefine name, string icon)
        where P : ChildPageBase, new() =>
        new Tab<P>((int)page, name, Red: () => Beasts.CheckPageRedPoint(page, (SacredBeastType)Beast), Icon: icon);

    protected override void OnDestroy() => GameEvent.Get<ICommUI>().ShowEquipPageModel(true);

    public void OnInit(SacredBeastType beast, SacredBeastUIPageType page)
    {
        Choose((int)beast);
        ShowPage((int)page);
    }

    void Choose(int beast)
    {
        Beast = Math.Clamp(beast, (int)SacredBeastType.DRAGON, (int)SacredBeastType.TORTOISE);
        RefreshLater();
    }

    protected override void DrawStage()
    {
        if (Tables.GetSacredBaseCfgById(Beast) is not { } row)
            return;
        var entry = Beasts.GetSacredBeastEntryById(Beast);
        m_stage.Set(
            (uint)row.SpineModelID,
            row.Name,
            entry == null ? UiCaptions.Translate("沉睡|Asleep") : Ui.GetText(ID_LABEL_SACRED_BEAST_LV, entry.Level),
            s_qualities[Beast],
            entry?.FightVal ?? 0
        );
        m_stage.SetWays(new Way("quest", UiCaptions.Translate("规则|Rules"), () => Ui.ShowRule(ID_LABEL_SACRED_BEAST_RULE_TIPS)));
    }

    protected override IEnumerable<FormView> Forms =>
        Enumerable
            .Range(1, 4)
            .Select(id => new FormView(
                Tables.GetSacredBaseCfgById(id)?.BeastHeadFrame ?? "",
                s_qualities[id],
                id == Beast,
                !Beasts.IsSacredBeastActive(id),
                Red: Beasts.CheckBeastRedPoint(id),
                Choose: () => Choose(id)
            ));
}

/// <summary>Wakes it, then raises its level.</summary>
public sealed class SacredBeastBasePage : GrowthPage
{
    static SacredBeastDataMgr Beasts => SacredBeastDataMgr.Instance;
    static SacredBeastNetMgr Asks => SacredBeastNetMgr.Instance;

    public override void Refresh()
    {
        int id = ((SacredBeastMainUI)Window).Beast,
            level = Math.Max(1, Beasts.GetSacredBeastLv(id));
        var next = SacredBeastCfgMgr.Instance.GetSacredLvUpCfgByLevel(id, level + 1);
        bool awake = Beasts.IsSacredBeastActive(id);
        Draw(
            Ui.GetText(ID_LABEL_SACRED_BEAST_LV, level),
            "",
            SacredBeastCfgMgr.Instance.GetSacredLvUpCfgByLevel(id, level)?.AttrList,
            awake ? next?.AttrList : null
        );
        if (awake)
            DrawStep(
                Beasts.NextLevel(id),
                grown => Asks.OnSacredBeastLvUpReq(id, grown),
                Ui.GetText(ID_LABEL_WUXUE_NEED_ROLE_LV, next?.MinRoleLv ?? 0)
            );
        else
            DrawStep(Beasts.Waking(id), grown => Asks.OnSacredBeastActiveReq(id, grown), verb: "唤醒|Wake it");
    }
}

/// <summary>What its realm does in a fight, and what the next one needs.</summary>
public sealed class SacredBeastRealmPage : GrowthPage
{
    public override void Refresh()
    {
        var (id, cfg) = (((SacredBeastMainUI)Window).Beast, SacredBeastCfgMgr.Instance);
        var beast = SacredBeastDataMgr.Instance.GetSacredBeastEntryById(id);
        int level = beast?.FieldLevel ?? 1;
        if (cfg.GetSacredBeastRealmCfg((uint)id, (uint)level) is not { } row)
            return;
        var next = cfg.GetSacredBeastRealmCfg((uint)id, (uint)level + 1);
        Draw(
            $"{row.SkillName} {level}",
            next == null ? "" : row.NextEffect,
            [row.AttrList],
            next == null ? null : [next.AttrList],
            line: row.SkillDesc
        );
        DrawStep(
            SacredBeastDataMgr.Instance.NextRealm(id),
            grown => SacredBeastNetMgr.Instance.OnSacredBeastRealmLvUpReq(id, grown),
            Ui.GetText(ID_LABEL_SACRED_BEAST_REALM_LV_TIPS, next?.MinSacredBeastLevel ?? 0),
            "升境|Deepen",
            beast == null ? UiCaptions.Translate("先把它唤醒|Wake it first") : null
        );
    }
}

public sealed class SacredBeastWakeUpPage() : SoulPage(0)
{
    /// <summary>The other beasts stand above it.</summary>
    internal override int Room => 166;

    protected override ResSoulType Kind => SacredBeastDataMgr.Instance.GetSacredBeastSoulType(((SacredBeastMainUI)OwnerWindow!).Beast);
}
