namespace GameLogic;

/// <summary>
/// An entrance on the level page: icon, name and red dot of one
/// function of the game, shown while there is something behind it.
/// </summary>
partial class MainLevelPageBtnBase : Entrance
{
    const uint Highlight = 31;

    LevelPageButton m_row = null!;
    FuncOpenConfig? m_cfg;

    public FuncType FType => m_row.Func;

    public void Init(LevelPageButton row)
    {
        m_row = row;
        m_cfg = FuncOpenCfgMgr.Instance.GetFuncOpenCfg((uint)row.Func);
        Root.Name = row.Name;
        if (m_cfg != null)
        {
            InitIcon(m_cfg.FuncIcon);
            InitName(row.Caption is { } own ? UiCaptions.Translate(own) : m_cfg.FuncName);
        }
        if (row.GoldName)
            m_textName.Gild(true, m_textName.Color);
        if (row.Highlight)
            SetEffect(m_tfEffect, Highlight);
        OnAny(row.Hears, Check);
        Root.Click(Onclick, () => AudioSys.GameMgr.PlayUISoundEffect(row.Sound));
        OnInit();
    }

    protected virtual void OnInit() { }

    protected void InitIcon(string iconName) => m_imgIcon.Set(iconName);

    protected void InitName(string name) => m_textName.Set(name);

    /// <summary>The page asks all its entrances: functions or activities have changed.</summary>
    public virtual void CheckFuncOpen() => Check();

    protected virtual bool ShowIf => m_row.ShowIf?.Invoke() ?? true;
    protected virtual bool RedIf => m_row.RedIf?.Invoke() ?? false;

    /// <summary>At once, not with the next drawing: what is hidden is never drawn, and could not come back.</summary>
    public virtual void Check()
    {
        bool shown = m_row.Opens.Exists() && (m_row.WithoutFunc || Game.IsOpen(FType)) && ShowIf;
        Root.Show(shown);
        if (shown)
            m_dot.Show(RedIf, m_row.News);
    }

    protected virtual void Onclick()
    {
        m_row.Opens.Open();
        m_row.Clicked?.Invoke();
        m_row.News?.Look();
        Check();
    }
}
