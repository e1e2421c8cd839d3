namespace GameLogic;

/// <summary>A window over the whole screen in a place of its own: title, way back, counters of money, tabs at the foot.</summary>
/// <param name="money">Bits of the counters; 0: none.</param>
public abstract partial class SceneWindow(Mood mood, int money = 0) : UIWindow
{
    /// <summary>Gold and diamonds.</summary>
    public const int GoldAndDiamonds =
        1 << (int)TopDisplayItemType.TOP_DIS_ITEM_TYPE_GOLD | 1 << (int)TopDisplayItemType.TOP_DIS_ITEM_TYPE_DIAMOND;

    Vector2 m_kept;
    TextDefine m_rule;

    protected internal Tabs? Pages { get; private set; }
    public sealed override Mood Mood => mood;
    public override bool IsFullScreen => true;
    internal bool HasCounters => money != 0;

    /// <summary>Whatever lies over the hub sounds like the place it shows.</summary>
    protected override void OnVisible()
    {
        if (!BattleSys.Instance.IsInBattle())
            AudioSys.GameMgr.PlayWantedBgm(mood.Song);
    }

    protected override void BindMemberProperty()
    {
        m_imgPlace.Set(mood.Place);
        if (mood.Room)
            Furnish();
        Drift(m_tfAir, mood.Air);
        SetEffect(m_tfLight, mood.Light);
        m_goTop.Show(money != 0);
        if (money != 0)
            m_counters.SetShowType(money);
        SetTitle(Caption);
    }

    /// <summary>Its things stay where the window needs them. On tall screens its floor goes on below, as in a mirror.</summary>
    void Furnish()
    {
        m_imgPlace.Node.Get<UiBox>()!.SetHeight((int)UISys.Design.Y);
        m_imgFloor.Show(UISys.ScreenHeight * UISys.Design.X > UISys.ScreenWidth * UISys.Design.Y);
        m_imgFloor.Set(mood.Place);
        m_imgFloor.MoveTo(0, -UISys.Design.Y);
        m_imgFloor.Node.LocalScale = new(1, -1, 1);
    }

    /// <summary>The name of what is shown; the window's own then stands in the corner.</summary>
    internal void SetTitle(string title)
    {
        m_textTitle.Set(title);
        m_ribbon.Show(title != "");
        m_textCaption.Show(title != Caption);
        m_textCaption.Set(Caption);
    }

    /// <summary>A "?" beside the title. 0: none.</summary>
    protected void SetRule(TextDefine rule)
    {
        m_rule = rule;
        m_btnQuest.Show(rule != 0);
    }

    /// <summary>Pages behind the icons at the foot. In OnCreate.</summary>
    protected void SetTabs(Node pages, int first, params Tab[] table)
    {
        m_goFoot.Show(true);
        Pages = new(this, m_goTabs, pages, first, table);
        Pages.AddSwitchAction(
            (_, _) =>
            {
                RefreshLater();
                ShowTab();
            }
        );
        m_scrollTabs.Scrolled.Add(_ => ShowMoreTabs());
        ShowTab();
    }

    void ShowMoreTabs()
    {
        const float some = 20;
        float passed = m_scrollTabs.Offset.X;
        m_imgTabsBefore.Show(passed > some);
        m_imgTabsAfter.Show(passed < m_scrollTabs.Range.X - some);
    }

    /// <summary>Of a long row, the tab whose page is seen stands in the middle.</summary>
    void ShowTab()
    {
        if (Pages?.GetSwitchTabItem(Pages.GetCurShowType()) is not { } tab)
            return;
        Engine.Layout.Now(Root);
        var (row, place) = (m_scrollTabs.Node, m_scrollTabs.Node.ToLocal(tab.Root.Position));
        m_scrollTabs.Stop();
        m_scrollTabs.Step = tab.Root.Rect.W; // no name is cut at the edge
        m_scrollTabs.Offset = new(Math.Clamp(m_scrollTabs.Offset.X + place.X - row.Rect.X - row.Rect.W / 2, 0, m_scrollTabs.Range.X), 0);
        ShowMoreTabs();
    }

    internal void ShowPage(int id) => Pages?.SwichPage(id);

    /// <summary>The picture grows with the screen; what stands somewhere in it goes along. In OnUpdate.</summary>
    protected void KeepInPlace(Node spots)
    {
        var room = new Vector2(spots.Rect.W, spots.Rect.H);
        if (m_kept == room)
            return;
        m_kept = room;
        float more = Math.Max(room.X / UISys.Design.X, room.Y / UISys.Design.Y) - 1;
        foreach (var spot in spots.Children)
            if (spot.Get<UiBox>()?.Style is { } at)
                spot.MoveTo(at.X * more, at.Y * more);
    }

    protected void OnClickQuestBtn() => Ui.ShowRule(m_rule);

    protected void OnClickReturnBtn() => Dismiss();
}
