namespace GameLogic;

/// <summary>A pass: how far the player has come, what each level holds, and what the pass adds to it.</summary>
/// <param name="more">What the green button says.</param>
public abstract partial class PassPage(
    IPass pass,
    ActivityType activity,
    TextDefine rule,
    string more,
    Mood mood,
    Who who,
    params AnyEvent[] news
) : ActivityPage(activity, rule, TimeLeft.Auto, mood, who)
{
    uint m_seen;

    protected static string Say(string text) => UiCaptions.Translate(text);

    protected override void RegisterEvent() => RefreshOn([.. news, IShopLogicEvent_Event.OnShopDataChange]);

    protected override void OnCreate()
    {
        base.OnCreate();
        ShopDataMgr.Instance.UpdateDataFromSrv();
        m_textPass.Set(Caption);
        m_textMore.Set(Say(more));
    }

    /// <summary>Percent off what the pass holds; 0: nobody has counted.</summary>
    protected virtual int Saved => 0;

    /// <summary>The green button has something for the player.</summary>
    protected virtual bool MoreRed => false;
    protected abstract void OnClickMoreBtn();
    protected abstract void Offer();

    public override void Refresh()
    {
        var data = pass.Data;
        PassBar.Draw(data.Road, data.Level, data.Exp, m_textLevel, m_textProgress, m_imgProgress);
        uint need = data.Road.Levels.FirstOrDefault(row => row.Level == data.Level)?.Exp ?? 0;
        m_textStep.Set(
            data.Level < data.Road.Last
                ? Say($"距下一级还差 {need - Math.Min(need, data.Exp)}|{need - Math.Min(need, data.Exp)} to the next level")
                : ""
        );
        m_btnAdd.Show(data.Most(pass.Portion.Exp) > 0);
        m_goLock.Show(!data.IsBuy);
        m_btnUnLock.Show(!data.IsBuy);
        m_goHeld.Show(data.IsBuy);
        m_textUnLock.Set(ID_LABLE_WARTOKEN_BTN_UNLOCK, Ui.PriceText(pass.Goods, 0));
        m_goCut.Show(Saved > 0);
        m_textCut.Set($"-{Saved}%");
        m_dotMore.Show(MoreRed);
        m_rows.Fill(data.Road.Levels, (row, level) => row.Set(pass, level));
        m_goBest.Show(data.Road.Last > 0);
        if (data.Road.Last == 0)
            return;
        m_best.Set(pass, data.Road.Levels[^1], goal: true);
        // what waits comes first; else where he stands
        uint first = data.FirstToTake is > 0 and var waits ? waits : data.Level;
        if (first != m_seen)
            m_rows.ScrollTo((int)Math.Max(1, m_seen = first) - 1);
    }

    void OnClickAddBtn() => Ui.Open<PassExpUI>(w => w.Init(pass));

    void OnClickUnLockBtn() => Offer();
}

/// <summary>The same bar on the page and where experience is sold.</summary>
static class PassBar
{
    public static void Draw(PassRoad road, uint level, uint exp, Text at, Text progress, Image bar)
    {
        uint need = road.Levels.FirstOrDefault(row => row.Level == level)?.Exp ?? 0;
        at.Set(level);
        progress.Set(level < road.Last ? $"{exp}/{need}" : Ui.GetText(ID_LABLE_WARTOKEN_MAX));
        bar.Fill = level < road.Last ? Ui.Ratio(exp, need) : 1;
    }
}

/// <summary>A level: one award for everybody, two with the pass.</summary>
public sealed partial class PassRow : UIWindowWidget
{
    /// <param name="goal">What is worth the way shines from afar.</param>
    public void Set(IPass pass, PassLevel level, bool goal = false)
    {
        bool reached = level.Level <= pass.Data.Level;
        m_textLevel.Set(level.Level);
        m_imgRoad.Set(reached ? "road-lit" : "road");
        m_imgStep.Set(reached ? "milestone-lit" : "milestone");
        m_free.Show(level.Free.AwardItem.Count > 0);
        if (level.Free.AwardItem is [var free, ..])
            m_free.Set(pass, level.Level, free, more: false, goal);
        m_more.Fill(level.More.AwardItem, (cell, award) => cell.Set(pass, level.Level, award, more: true, goal));
    }
}

/// <summary>An award on the road. A tap takes it, or tells what it is.</summary>
public sealed partial class PassCell : RewardItemEx
{
    public void Set(IPass pass, uint level, CSBootyAwardItem award, bool more, bool goal = false)
    {
        bool ready = pass.Data.CanTake(level, more),
            taken = pass.Data.IsTaken(level, more);
        this.SetAward(award);
        Click(ready ? () => pass.Take(level, more) : () => Ui.ShowItem(award));
        m_goReady.Show(ready);
        m_dot.Show(ready);
        m_goDark.Show(taken || !ready && !goal);
        m_goTaken.Show(taken);
        m_goLock.Show(more && !pass.Data.IsBuy);
    }
}
