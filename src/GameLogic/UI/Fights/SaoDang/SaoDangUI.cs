namespace GameLogic;

/// <summary>The rewards of the sweeps just made, one after the other, and the next ones.</summary>
public sealed partial class SaoDangUI() : StallWindow(Mood.Hunt, new())
{
    const float NextCard = 0.3f;

    int m_shown;

    static SaoDangDataMgr Sweeps => SaoDangDataMgr.Instance;
    static LevelDifficultType Difficult => SelectChapterDataMgr.Instance.CurSelectDiffcult;
    static ChapterConfig? Chapter => LevelCfgMgr.Instance.GetChapterCfg(Game.Me?.GetSaoDangChapter(Difficult) ?? 0, Difficult);

    /// <summary>As many as the stamina allows, one at least.</summary>
    static int Most(ChapterConfig chapter)
    {
        int most = ParamConfigMgr.Instance.GetIntParam(FuncIdDef.SaoDangMaxCount);
        return chapter.StartCostStma <= 0 ? most : Math.Clamp((int)(Game.Me?.Stma ?? 0) / chapter.StartCostStma, 1, Math.Max(1, most));
    }

    protected override void RegisterEvent()
    {
        RefreshOn(IActorLogicEvent_Event.OnMainPlayerCurrencyChange);
        On(ICommUI_Event.RefreshSaoDang, Reveal);
    }

    protected override void OnCreate() => Reveal();

    public override void Refresh()
    {
        m_cards.Fill(Sweeps.SaoDangAwardList, (card, awards, i) =>
        {
            card.m_goAnimatin.Show(i < m_shown);
            card.m_textTitle.Set(ID_LABEL_SAODANG_SORTTITLE, i + 1);
            card.m_awards.FillAwards(awards);
        });
        m_textNone.Show(m_cards.Count == 0);
        if (Chapter is not { } chapter)
            return;
        Say(
            UiCaptions.Translate(
                m_cards.Count == 0
                    ? "老路。\n闭着眼也能走。|An old road.\nI could walk it blind."
                    : "扫过了。\n灰尘里还有铜钱。|Swept.\nThere were coins in the dust."
            )
        );
        m_btnSaoAll.SetLabel(UiCaptions.Translate($"扫荡{Most(chapter)}次|Sweep {Most(chapter)} times"));
        m_costOne.m_textCost.Set($"x{chapter.StartCostStma}");
        m_costAll.m_textCost.Set($"x{Most(chapter) * chapter.StartCostStma}");
    }

    /// <summary>Once every sweep of the batch has its answer.</summary>
    void Reveal()
    {
        m_shown = 0;
        RefreshLater();
        if (Sweeps.Waiting == 0)
            RunSteps(Cards(Sweeps.SaoDangAwardList.Count));
    }

    IEnumerable<float> Cards(int count)
    {
        while (m_shown < count && count == Sweeps.SaoDangAwardList.Count)
        {
            m_shown++;
            RefreshLater();
            m_cards.ScrollTo(m_shown - 1);
            yield return NextCard;
        }
    }

    void OnClickSaoOneBtn() => Sweep(_ => 1);

    void OnClickSaoAllBtn() => Sweep(Most);

    static void Sweep(Func<ChapterConfig, int> times)
    {
        if (
            Chapter is { } chapter
            && !Ui.Refuse((Game.Me?.Stma ?? 0) < times(chapter) * chapter.StartCostStma, ID_LABEL_SAODANG_STARMENOUGH)
        )
            Sweeps.Sweep(chapter, times(chapter));
    }
}
