namespace GameLogic;

/// <summary>A tab of a window's table; a closed function gets none.</summary>
public abstract record Tab(int Id, TextDefine Text, FuncType Func, Func<bool>? Red, string Icon)
{
    /// <summary>In place of the text.</summary>
    public string? Name { get; init; }

    /// <summary>With this the operator takes it away.</summary>
    public FuncMaskIdDef Mask { get; init; }

    /// <summary>It is there before its function opens, and tells when that will be.</summary>
    public bool Waits { get; init; }

    /// <summary>In a window where one chooses somebody: it is about all of them.</summary>
    public bool ForAll { get; init; }

    internal bool IsOpen => Func == 0 || Game.IsOpen(Func);

    /// <summary>Not looked at yet: a quiet mark until its page is shown.</summary>
    internal News? News { get; init; }

    internal abstract void Bind(SwitchPageMgr pages);
}

/// <param name="Icon">For the bar at the foot of a window; all tabs of a table have one or none.</param>
public sealed record Tab<P>(int Id, TextDefine Text = 0, FuncType Func = 0, Func<bool>? Red = null, string Icon = "")
    : Tab(Id, Text, Func, Red, Icon)
    where P : ChildPageBase, new()
{
    internal override void Bind(SwitchPageMgr pages) => pages.BindChildPage<P>(Id, Name ?? Ui.GetText(Text), null);
}

/// <summary>A window's tabs from one table. Made in OnCreate.</summary>
public sealed class Tabs : SwitchPageMgr
{
    readonly Tab[] m_tabs;

    public Tabs(UIWindowBase owner, Node tabs, Node pages, int first, params Tab[] table)
        : base(tabs, pages, owner)
    {
        m_tabs =
        [
            .. table.Where(tab => (tab.IsOpen || tab.Waits) && (tab.Mask == 0 || !FuncMaskConfigMgr.Instance.GetFuncMaskState(tab.Mask))),
        ];
        foreach (var tab in m_tabs)
            tab.Bind(this);
        if (m_tabs.Length > 0)
        {
            int shown = (Array.Find(m_tabs, tab => tab.Id == first && tab.IsOpen) ?? Array.Find(m_tabs, tab => tab.IsOpen) ?? m_tabs[0]).Id;
            if (m_tabs[0].Icon == "")
                CreatTabByType<SwitchTabItem>(shown);
            else
                CreatTabByType<IconTab>(shown);
        }
        foreach (var tab in m_tabs)
            (GetSwitchTabItem(tab.Id) as IconTab)?.SetIcon(tab.Icon);
        AddSwitchAction((_, shown) => Look(shown));
        Look(GetCurShowType());
        RefreshDots();
    }

    void Look(int shown)
    {
        if (Array.Find(m_tabs, tab => tab.Id == shown)?.News is not { } news || !news.IsNew())
            return;
        news.Look();
        RefreshDots();
    }

    public Tab? Shown => Array.Find(m_tabs, tab => tab.Id == GetCurShowType());

    protected override bool MayEnter(int id) =>
        Array.Find(m_tabs, tab => tab.Id == id) is not { Waits: true } tab || Game.IsOpen(tab.Func, tip: true);

    public void RefreshDots()
    {
        foreach (var tab in m_tabs)
        {
            if (tab.Red != null || tab.News != null)
                GetSwitchTabItem(tab.Id)?.SetRedNote(tab.IsOpen && tab.Red?.Invoke() == true, tab.IsOpen ? tab.News : null);
            if (tab.Waits)
                GetSwitchTabItem(tab.Id)?.SetClosed(!tab.IsOpen);
        }
    }
}
