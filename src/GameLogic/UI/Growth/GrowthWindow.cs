namespace GameLogic;

/// <summary>Somebody or something that grows. The window hears what changes; its pages only draw.</summary>
/// <param name="hears">What the feature's data raises.</param>
public abstract partial class GrowthWindow(Mood mood, params AnyEvent[] hears) : SceneWindow(mood, GoldAndDiamonds)
{
    const int PagesTall = 390,
        StripTall = 84;

    protected override void RegisterEvent() =>
        RefreshOn([
            .. hears,
            IActorLogicEvent_Event.OnMainPlayerEquipChange,
            IActorLogicEvent_Event.OnMainPlayerCurrencyChange,
            IActorLogicEvent_Event.OnMainPlayerLevelChange,
            ICommUI_Event.UpdateRedData,
        ]);

    /// <summary>A look that is only tried on; 0: none.</summary>
    protected uint Tried { get; private set; }

    internal void TryOn(uint look)
    {
        Tried = look;
        RefreshLater();
    }

    /// <summary>Who stands on the stage, and the ways beside him.</summary>
    protected abstract void DrawStage();

    /// <summary>The others that could stand there, over all pages but those that are about nobody in particular.</summary>
    protected virtual IEnumerable<FormView> Forms => [];

    public sealed override void Refresh()
    {
        m_goSkills.Show(false);
        m_stage.m_goPower.Show(true);
        DrawStage();
        m_forms.Set(Pages!.Shown is { ForAll: true } ? [] : Forms);
        m_goPages.Get<UiBox>()!.SetHeight(PagesTall - (m_forms.Visible ? StripTall : 0));
        Pages.RefreshDots();
        Pages.RefreshCurrentChildPage();
    }

    /// <summary>Each kind grows with a sound of its own.</summary>
    protected virtual SysEffectSoundID Growing => 0;

    internal void Cheer()
    {
        m_stage.Cheer();
        AudioSys.GameMgr.PlayUISoundEffect(Growing);
    }

    /// <summary>Places for skills on both sides of the figure, in place of the ways.</summary>
    /// <param name="tells">Locked places can be tapped, too.</param>
    internal void ShowSkills(IReadOnlyList<SkillPlace> places, int chosen, Action<int> choose, bool tells = false)
    {
        m_goSkills.Show(true);
        m_stage.m_goPower.Show(false);
        m_stage.SetWays();
        int left = (places.Count + 1) / 2;
        m_left.Fill(left, Draw);
        m_right.Fill(places.Count - left, (disc, i) => Draw(disc, i + left));

        void Draw(SkillDisc disc, int i)
        {
            var place = places[i];
            disc.Selected = i == chosen;
            disc.m_imgFrame.Set(UICommonCfg.GetSkillQualityImgName(place.Quality));
            disc.m_imgIcon.Set(place.Icon);
            disc.m_textLevel.Set(place.Line);
            disc.m_goLocked.Show(place.Locked);
            disc.m_dot.Show(place.Red);
            disc.Click(place.Locked && !tells ? null : () => choose(i));
        }
    }
}
