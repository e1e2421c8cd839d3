namespace GameLogic;

/// <summary>Leads to something that has just opened, a press at a time. Whoever goes elsewhere is left alone.</summary>
public sealed partial class GuideHintUI : UIWindow
{
    const float Look = 0.2f,
        Patience = 4,
        LastWords = 6,
        Long = 15,
        Above = 96,
        Widest = 170;

    List<GuideStepConfig> m_steps = [];
    GameTimerTick? m_look;
    Button? m_target;
    float m_shown;
    int m_step = -1;

    public override bool IsOnlySeen => true;

    protected override void OnCreate()
    {
        m_goHint.Show(false);
        foreach (var part in m_goHint.AllBelow<Graphic>())
            if (part.Node != m_btnSkip.Node)
                part.CatchesTouches = false;
        UiMotion.Breathe(m_hand);
    }

    public void Init(FuncType type)
    {
        m_steps = GuideStepCfgMgr.Instance.StepsOf(type);
        m_look = new(Look, Point);
    }

    protected override void OnUpdate()
    {
        if (m_target is { Alive: true } && Root.ToLocal(m_target.Node.Position) is var at)
            m_goHint.MoveTo(at.X, at.Y);
        m_look?.OnUpdate(); // it may close the window
    }

    /// <summary>The furthest step whose button can be seen, and none for long.</summary>
    void Point()
    {
        int step = m_steps.Count;
        m_target = null;
        while (m_target == null && --step >= 0)
            m_target = Find(m_steps[step].Target);
        m_goHint.Show(m_target != null);
        m_shown = step == m_step ? m_shown + Look : 0;
        m_step = step;
        if (
            m_shown
            > (
                m_target == null ? Patience
                : step == m_steps.Count - 1 ? LastWords
                : Long
            )
        )
        {
            Close();
            return;
        }
        if (m_target == null)
            return;
        m_textWords.Set(m_steps[step].Words);
        var at = Root.ToLocal(m_target.Node.Position);
        m_goWords.MoveTo(Math.Clamp(at.X, -Widest, Widest) - at.X, at.Y > 0 ? -Above : Above);
    }

    static Button? Find(string target)
    {
        int bracket = target.IndexOf('['),
            before = bracket < 0 ? 0 : target[bracket + 1] - '0';
        string name = bracket < 0 ? target : target[..bracket];
        foreach (var button in UISys.Mgr.GetWindowInUse()?.Root.AllBelow<Button>(hidden: false) ?? [])
            if (button.Node.Name == name && before-- == 0)
                return button;
        return null;
    }

    void OnClickSkipBtn() => Close();
}

/// <summary>Rows of the steps, by function.</summary>
public sealed class GuideStepCfgMgr : Singleton<GuideStepCfgMgr>
{
    readonly ResDictionaryList<uint, GuideStepConfig> m_steps = new(row => row.FuncID);

    public List<GuideStepConfig> StepsOf(FuncType type) => m_steps[(uint)type] ?? [];
}

/// <summary>Once all news are told, a hand shows the way to the newest of them. It holds nobody up.</summary>
public sealed class GuideStepProgress : UnlockProgress
{
    /// <summary>Whoever gets more than this at once is no beginner.</summary>
    const int Most = 4;

    FuncType m_opened;
    int m_news;

    public override bool IsShown => false;

    public override void Init() => GameEvent.AddListener(IFuncOpenLogic_Event.OnFuncOpen, type =>
        {
            if (FuncOpenCfgMgr.Instance.GetFuncOpenCfg((uint)type) is { UseOpenHint: 1 })
                m_news++; // what opens in silence comes in any number
            if (GuideStepCfgMgr.Instance.StepsOf(type).Count > 0)
                m_opened = type;
        });

    public override void StartProgress()
    {
        var opened = m_news > Most ? 0 : m_opened;
        OnRoleLogout();
        if (opened != 0)
            Ui.Open<GuideHintUI>(hint => hint.Init(opened));
        EndProgress();
    }

    public override void OnRoleLogout() => (m_opened, m_news) = (0, 0);
}
