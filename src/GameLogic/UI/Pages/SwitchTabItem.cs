namespace GameLogic;

/// <summary>One tab: two looks, a name, a red dot.</summary>
public partial class SwitchTabItem
{
    static readonly Color s_on = UICommonCfg.ParseColor("ffe08a"),
        s_off = UICommonCfg.ParseColor("d8e6dc");

    public int Type { get; set; }
    public bool IsSelect
    {
        get => Selected;
        set => SetState(value);
    }

    public virtual void SetState(bool select) => Selected = select;

    public virtual void SetTabImage(int initChildID) { }

    public void UpdateTabName(string tabName)
    {
        m_textName.Set(tabName);
        m_textNameOff.Set(tabName);
    }

    public void SetRedNote(bool show) => m_dot.Show(show);

    /// <summary>It can be seen, but not entered yet.</summary>
    public void SetClosed(bool closed) => Root.Gray(closed);

    internal void SetRedNote(bool show, News? news) => m_dot.Show(show, news);

    protected void OnDark() => (m_textName.Color, m_textNameOff.Color) = (s_on, s_off);
}

/// <summary>A tab with a picture, for the bar at the foot of a window.</summary>
public sealed partial class IconTab : SwitchTabItem
{
    protected override void OnCreate()
    {
        OnDark();
        m_goPlate.Show(false);
        m_dot.Root.MoveTo(3, -24);
        m_textName.FitMax = m_textNameOff.FitMax = 16;
    }

    public void SetIcon(string icon) => m_imgIcon.Set(icon);
}

/// <summary>A tab that chooses what a list shows.</summary>
public sealed partial class FilterTab : SwitchTabItem
{
    protected override void OnCreate()
    {
        OnDark();
        m_imgOn.Set("seg-on");
        m_imgOff.Enabled = false;
        m_textNameOff.Bold = true;
    }
}

static class TabRows
{
    /// <summary>Tabs without pages: the window shows the chosen part of its list. The first is chosen to begin with.</summary>
    public static void SetTabs<T>(this Rows<T> tabs, IReadOnlyList<string> names, Action<int> chosen, Func<int, bool>? red = null)
        where T : SwitchTabItem, new()
    {
        if (tabs.Chosen < 0)
            tabs.Chosen = 0;
        tabs.Fill(names, (tab, name) =>
        {
            tab.UpdateTabName(name);
            tab.SetRedNote(false);
        });
        tabs.OnChoose(chosen);
        tabs.Follow(red == null ? null : (tab, i) => tab.SetRedNote(red(i)));
    }
}
