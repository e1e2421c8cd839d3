using static GameLogic.UiCaptions;

namespace GameLogic;

public sealed class GalaxyUIController : UiController
{
    public override void RegUIMessage()
    {
        On(IGalaxyUI_Event.ShowGalaxyUI, () => Ui.Open<GalaxyUI>());
        On(IGalaxyUI_Event.ShowGalaxyBaseUI, id => Ui.Open<GalaxyBaseUI>(w => w.SetCurShowGalaxyID(id)));
        On(IGalaxyUI_Event.ShowCopoundTipsUI, type => Ui.Open<ItemCompoundTipsUI>(w => w.Init((ComposeType)type)));
        On(IGalaxyUI_Event.OnMultyItemCompound, () => AudioSys.GameMgr.PlayUISoundEffect(SysEffectSoundID.SysSoundStoneCombound));
        On(IGalaxyUI_Event.ShowRuleUI, text => Ui.Open<ZevevOvavRuleUI>(w => w.InitContent(text)));
    }
}

/// <summary>The sky over the dome with its seven constellations.</summary>
public sealed partial class GalaxyUI() : SceneWindow(Mood.Dome, GoldAndDiamonds)
{
    const float Approach = 0.8f,
        Near = 2.3f,
        Below = 110,
        SkyNear = 0.12f;

    GalaxyUIItem[] m_items = [];
    Tween? m_approach;

    static GalaxyDataMgr Data => GalaxyDataMgr.Instance;

    protected override void RegisterEvent()
    {
        RefreshOn(IGalaxyUI_Event.OnGalaxyChanged, IActorLogicEvent_Event.OnMainPlayerEquipChange);
        On(IGalaxyUI_Event.CloseEffect_GuoChang, StepBack);
    }

    protected override void OnCreate()
    {
        m_items = [m_star1, m_star2, m_star3, m_star4, m_star5, m_star6, m_star7];
        GameEvent.Get<ICommUI>().ShowEquipPageModel(false);
    }

    protected override void OnDestroy() => GameEvent.Get<ICommUI>().ShowEquipPageModel(true);

    public override void Refresh()
    {
        m_textFight.Set(Data.GetFightVal());
        foreach (var (item, info) in m_items.Zip(Data.All))
        {
            item.Set(info);
            item.Click(() =>
            {
                if (m_approach != null)
                    return;
                if (Data.IsCanOpen(info.GalaxyID, out string first))
                    GoTo(item, info.GalaxyID);
                else
                    UISys.Mgr.ShowTipMsg(first);
            });
        }
    }

    /// <summary>The glass moves in on one of them; the others fade.</summary>
    void GoTo(GalaxyUIItem item, uint galaxy)
    {
        var way = m_star2.Root.LocalPosition - item.Root.LocalPosition; // the one that stands in the middle
        m_approach = Tween
            .Run(Root, Approach, t =>
            {
                item.Root.MoveTo(way.X * t, (way.Y - Below) * t);
                Draw(t, item);
            })
            .Ease(Ease.OutCubic)
            .Real()
            .Then(() => GameEvent.Get<IGalaxyUI>().ShowGalaxyBaseUI(galaxy));
    }

    void StepBack()
    {
        m_approach?.Stop();
        m_approach = null;
        foreach (var item in m_items)
        {
            item.Root.MoveTo(0, 0);
            Draw(0, item);
        }
    }

    void Draw(float near, GalaxyUIItem chosen)
    {
        float size = 1 + (Near - 1) * near,
            sky = 1 + SkyNear * near;
        chosen.Root.LocalScale = new(size, size, 1);
        m_imgPlace.Node.LocalScale = new(sky, sky, 1);
        foreach (var item in m_items)
            item.Root.Need<Group>().Alpha = item == chosen ? 1 : 1 - near;
    }
}

/// <summary>A constellation: a star burns for each of its stages.</summary>
public sealed partial class GalaxyUIItem : UIWindowWidget
{
    const uint Burns = 203101;

    static readonly Color s_locked = UICommonCfg.ParseColor("5A6AA0"),
        s_open = UICommonCfg.ParseColor("9CC8FF"),
        s_done = UICommonCfg.ParseColor("FFD88A"),
        s_far = UICommonCfg.ParseColor("B4C2EC");

    /// <summary>Where its stars stand, in the measures of its lines.</summary>
    static readonly (int X, int Y)[][] s_places =
    [
        [(14, 92), (60, 124), (124, 124), (176, 86), (96, 18)],
        [(20, 60), (62, 40), (128, 40), (142, 116), (54, 116)],
        [(95, 132), (95, 84), (36, 46), (95, 16), (156, 46)],
        [(14, 40), (72, 66), (104, 26), (170, 52), (98, 122)],
        [(95, 10), (150, 54), (95, 98), (40, 54), (120, 138)],
        [(95, 10), (146, 46), (132, 106), (58, 106), (44, 46)],
        [(14, 110), (54, 62), (98, 98), (138, 44), (180, 72)],
    ];

    const float Between = 0.25f;

    Node[] m_stars = [];
    GalaxyInfo? m_info;
    int m_shown = int.MaxValue,
        m_run;

    /// <summary>The window says which one it is.</summary>
    internal bool IsAlone { get; set; }

    protected override void OnCreate() => m_stars = [m_star1, m_star2, m_star3, m_star4, m_star5];

    /// <summary>Its stars light up one after the other.</summary>
    internal void LightUp() => RunSteps(Lighting());

    IEnumerable<float> Lighting()
    {
        int run = ++m_run;
        try
        {
            // a later run takes over, so that an earlier one can neither skip its stars nor end it
            for (int shown = 0; shown <= m_stars.Length && run == m_run; shown++)
            {
                m_shown = shown;
                if (m_info != null)
                    Set(m_info);
                yield return Between;
            }
        }
        finally
        {
            if (run == m_run)
                m_shown = int.MaxValue;
        }
    }

    internal void Set(GalaxyInfo info)
    {
        m_info = info;
        if (info.Row is not { } row)
            return;
        bool open = GalaxyDataMgr.Instance.IsCanOpen(info.GalaxyID, out _),
            done = info.IsMaxStageAndLevel();
        m_imgLines.Set(row.GalaxyBlueIcon);
        m_imgSign.Set(row.GalaxyGoldIcon);
        m_imgLines.Color =
            done ? s_done
            : open ? s_open
            : s_locked;
        m_textName.Set(IsAlone ? "" : row.GalaxyName);
        m_textName.Color = open ? Color.White : s_far;
        m_dot.Show(!IsAlone && open && (GalaxyDataMgr.Instance.HasRed(info.GalaxyID) || GalaxyDataMgr.Instance.IsCanBlend()));
        var places = s_places[(int)Math.Clamp(info.GalaxyID, 1, (uint)s_places.Length) - 1];
        int burning =
            !open ? 0
            : done ? m_stars.Length
            : (int)info.Stage;
        for (int i = 0; i < m_stars.Length; i++)
        {
            m_stars[i].MoveTo(places[i].X, -places[i].Y);
            bool lit = i < burning && i < m_shown;
            foreach (var star in m_stars[i].AllBelow<Image>())
                star.Set(lit ? "star" : "star-unlit");
            // the one that is being worked on shines, but does not burn yet
            SetEffect(m_stars[i], lit && (done || i + 1 < info.Stage) ? Burns : 0u);
        }
    }
}

/// <summary>One constellation in the glass, with pages for its levels, its stones and their blending.</summary>
public sealed partial class GalaxyBaseUI() : SceneWindow(Mood.Stars, GoldAndDiamonds)
{
    const uint Lit = 203102;
    const int Blend = 2;

    static GalaxyDataMgr Data => GalaxyDataMgr.Instance;

    uint m_curShowGalaxyID = 1;

    internal GalaxyInfo? Shown => Data.GetGalaxyInfo(m_curShowGalaxyID);

    protected override void RegisterEvent() =>
        RefreshOn(
            IGalaxyUI_Event.OnGalaxyChanged,
            IActorLogicEvent_Event.OnMainPlayerEquipChange,
            IActorLogicEvent_Event.OnMainPlayerGoldChange
        );

    protected override void OnCreate()
    {
        SetTabs(
            m_goPages,
            0,
            new Tab<GalaxyLevelPage>(0, ID_LABEL_GALAXY_BASE, Red: () => Data.IsCanUpLevelOrUpStage(m_curShowGalaxyID), Icon: "func_245"),
            new Tab<GalaxyStonePage>(
                1,
                ID_LABEL_GALAXY_STAR_STONE,
                Red: () => Data.IsGalaxyCanInlayStarStone(m_curShowGalaxyID),
                Icon: "star-stone-1"
            ),
            new Tab<GalaxyBlendPage>(Blend, ID_LABEL_GALAXY_BLEND, Red: Data.IsCanBlend, Icon: "star-stone-4")
        );
        m_item.IsAlone = true;
        GameEvent.Get<IGalaxyUI>().CloseEffect_GuoChang();
    }

    protected override void OnFirstVisible()
    {
        UiMotion.Rise(m_goSky);
        m_item.LightUp();
    }

    public void SetCurShowGalaxyID(uint id)
    {
        m_curShowGalaxyID = id;
        RefreshLater();
    }

    public override void Refresh()
    {
        if (Shown is not { } info)
            return;
        SetTitle(info.Row?.GalaxyName ?? "");
        m_item.Set(info);
        Pages!.RefreshDots();
        Pages.RefreshCurrentChildPage();
        SetRule(Pages.GetCurShowType() == Blend ? ID_LABEL_GALAXY_RULE_STARSTONE_COMPOUND : 0);
    }

    /// <summary>One star more burns.</summary>
    internal void LightUp()
    {
        Cheer();
        m_item.LightUp();
    }

    internal void Cheer()
    {
        SetEffect(m_tfEffect, 0u);
        SetEffect(m_tfEffect, Lit);
        AudioSys.GameMgr.PlayUISoundEffect(SysEffectSoundID.SysSoundStarUp);
    }
}

/// <summary>Ten levels light the next star.</summary>
public sealed partial class GalaxyLevelPage : ChildPageBase
{
    public override void Refresh()
    {
        var window = (GalaxyBaseUI)OwnerWindow!;
        if (window.Shown is not { } info)
            return;
        m_growth.m_textStage.Set(ID_TEXT_WZ_DESC_18, info.Stage, info.Level);
        m_growth.m_textExtra.Set($"{Translate("战力|Power")} {Ui.Number((long)GalaxyDataMgr.Instance.GetFightVal())}");
        m_growth.m_stars.Show(true);
        m_growth.m_stars.SetStar((int)info.Level, ParamConfigMgr.Instance.GetIntParam(FuncIdDef.GalaxyMaxLevel), 1);
        m_growth.m_btnRule.Show(true);
        m_growth.m_btnRule.Click(() => Ui.ShowRule(ID_LABEL_GALAXY_RULE_BASE));
        m_growth.m_stats.FillAttrs(info.LevelRow?.AttrList, info.NextRow?.AttrList);
        bool stage = info.IsUpStage();
        m_growth.m_foot.Set(
            info.Next,
            () =>
            {
                if (stage)
                    GalaxyNetMgr.Instance.GalaxyUpStageReq((int)info.GalaxyID, window.LightUp);
                else
                    GalaxyNetMgr.Instance.GalaxyUpLevelReq((int)info.GalaxyID, window.Cheer);
            },
            Ui.GetText(stage ? ID_LABEL_GALAXY_UPSTAGE : ID_LABEL_GALAXY_UPLEVEL),
            Ui.GetText(ID_LABEL_WUXUE_NEED_ROLE_LV, info.LevelRow?.MinRoleLevel ?? 0)
        );
    }
}
