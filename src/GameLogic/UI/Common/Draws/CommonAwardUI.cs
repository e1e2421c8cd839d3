namespace GameLogic;

/// <summary>What a draw gave: cards turn up one after the other, the best one last; then the player may go on.</summary>
public sealed partial class CommonAwardUI : UIWindow
{
    const int PerLine = 5,
        MostDealt = 10;
    const uint Rays = 74;
    const float Between = 0.06f;

    public override Mood Mood => Mood.Stars;

    Action? m_again;
    DrawPrice m_price;
    uint m_turnCnt;
    CSBootyAwardItem m_award = new();
    CSBootyAwardItem? m_great;
    bool m_isGrand;

    protected override void RegisterEvent() =>
        RefreshOn(IActorLogicEvent_Event.OnMainPlayerEquipChange, IActorLogicEvent_Event.OnMainPlayerCurrencyChange);

    public void SetValue(CSBootyAwardList awards, CSBootyAwardItem? great = null)
    {
        m_great = great;
        var shown = awards
            .AwardItem.Take(awards.AwardItemCnt)
            .Select(award => (Award: award, What: BootyHelper.GetBaseShowData(award)!))
            .Where(one => one.What != null)
            .OrderByDescending(one => one.What.Quality)
            .ToList();
        m_best.Show(shown.Count > 0);
        if (shown.Count > 0)
            ShowBest(shown[0].Award, shown[0].What);
        var others = shown.Skip(1).Select(one => one.What).ToList();
        bool dealt = others.Count <= MostDealt;
        m_upper.Fill(dealt ? others.Take(PerLine) : [], (card, what) => card.SetShown(what));
        m_lower.Fill(dealt ? others.Skip(PerLine) : [], (card, what) => card.SetShown(what));
        m_more.Root.Show(!dealt);
        m_more.Fill(dealt ? [] : others, (card, what) => card.SetShown(what));
        m_btnAgain.Show(false);
        RunSteps(Deal());
    }

    void ShowBest(CSBootyAwardItem award, BootyBaseShowData what)
    {
        m_imgBest.SetQuality("card", what.Quality > ColorQuality.COLOR_LAN ? what.Quality : ColorQuality.COLOR_LAN);
        m_imgBestIcon.Set(what.Icon);
        m_textBest.Set(what.ItemName);
        m_textBestNum.Set("x" + ItemCard.Count(what));
        (m_award, m_isGrand) = (award, what.Quality >= ColorQuality.COLOR_CHEN);
    }

    IEnumerable<float> Deal()
    {
        SetEffect(m_rays, 0u);
        AudioSys.GameMgr.PlayUISoundEffect(SysEffectSoundID.SysSoundPopWindow);
        foreach (float wait in UiMotion.Deal([.. m_upper.Concat(m_lower).Select(card => card.Root), m_best], Between))
            yield return wait;
        SetEffect(m_rays, Rays);
        AudioSys.GameMgr.PlayUISoundEffect(m_isGrand ? SysEffectSoundID.SysSoundBestPrize : SysEffectSoundID.SysSoundGetRewardUI);
    }

    /// <summary>So many more draws at once.</summary>
    public void SetCostBtn(DrawPrice price, uint count, Action again)
    {
        (m_price, m_turnCnt, m_again) = (price, count, again);
        m_btnAgain.Show(true);
        m_textAgain.Set(UiCaptions.Translate(count == 1 ? "再来一次|Once more" : $"再来{count}次|{count} more"));
        RefreshLater();
    }

    /// <summary>Tickets go first, one a draw; money pays for the others.</summary>
    public override void Refresh()
    {
        if (m_turnCnt > 0)
            m_price.Show(m_costAgain, m_turnCnt);
    }

    void OnClickBestBtn() => Ui.ShowItem(m_award);

    void OnClickAgainBtn()
    {
        Close();
        m_again?.Invoke();
    }

    void OnClickGetBtn() => Dismiss();

    /// <summary>However the prizes are taken, the great one is shown after them.</summary>
    public override void Dismiss()
    {
        Close();
        if (m_great != null)
            GameEvent.Get<ICommUI>().ShowGetBigPrizeUI(m_great);
    }
}
