namespace GameLogic;

/// <summary>Short lines over everything, one after the other.</summary>
public sealed partial class TipUI : UIWindow
{
    enum TipUIStatus
    {
        Init = 0,
        Show = 1,
        Cool = 2,
    }

    const float ShowTime = 1,
        LetterTime = 0.06f,
        CoolTime = 0.2f;
    const int LongTip = 21,
        BreakAfter = 15,
        AboveHeads = 144,
        AtFeet = -340;

    readonly List<string> m_waitTip = [];
    TipUIStatus m_status;
    float m_statusTime;
    string m_shown = "";
    long m_shownFrame;

    public override bool IsOnlySeen => true;

    protected override void OnCreate()
    {
        Become(TipUIStatus.Init);
        m_goTip.LetTouchesThrough();
        m_goTip.Show(false);
    }

    /// <summary>A tip that waits already, or came on screen in this very frame, is not repeated.</summary>
    public void ShowNewTip(string tip)
    {
        if (m_waitTip.Contains(tip) || m_status == TipUIStatus.Show && m_shownFrame == Time.Frame && m_shown == tip)
            return;
        m_waitTip.Add(tip);
        Step();
    }

    protected override void OnUpdate() => Step();

    void Step()
    {
        float passed = GameTime.unscaledTime - m_statusTime;
        switch (m_status)
        {
            case TipUIStatus.Init when m_waitTip.Count > 0:
                Display(m_waitTip[0]);
                break;
            case TipUIStatus.Show when passed > ReadingTime:
                m_goTip.Show(false);
                if (m_waitTip.Count == 0)
                    UISys.Mgr.CloseWindow(this);
                else
                    Become(TipUIStatus.Cool);
                break;
            case TipUIStatus.Show:
                FindPlace();
                break;
            case TipUIStatus.Cool when passed > CoolTime:
                Become(TipUIStatus.Init);
                if (m_waitTip.Count == 0)
                    UISys.Mgr.CloseWindow(this);
                break;
        }
    }

    /// <summary>A Chinese letter says as much as two others.</summary>
    float ReadingTime => Math.Max(ShowTime, m_shown.Length * LetterTime * (ClientTables.Instance.English ? 1 : 2));

    void Display(string tip)
    {
        m_waitTip.RemoveAt(0);
        (m_shown, m_shownFrame) = (tip, Time.Frame);
        m_textTip.Set(tip.Length > LongTip && !ClientTables.Instance.English ? tip.Insert(BreakAfter, "\n") : tip);
        FindPlace();
        m_goTip.Show(true);
        UiMotion.Float(m_goTip);
        Become(TipUIStatus.Show);
    }

    /// <summary>It hides nobody's face, and nothing of a popup that opens under it.</summary>
    void FindPlace() =>
        m_goPlace.MoveTo(
            0,
            NewsRoom.InUse switch
            {
                GameMainUI or OfferWindow => AboveHeads,
                GrowthWindow or HeadSettingUI => AtFeet,
                _ => 0,
            }
        );

    void Become(TipUIStatus status) => (m_status, m_statusTime) = (status, GameTime.unscaledTime);
}
