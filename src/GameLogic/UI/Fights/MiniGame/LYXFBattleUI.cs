/*
 * Shows the time and the kicks left over a ball game and passes the player's input on to it. Logic
 * is looked up anew at each use and may be null, in which case the display rests and a kick does
 * nothing. The kicks are read once in OnCreate and then follow an event, while the time and the
 * kick button are polled in OnUpdate. Two LYXFMiniAdjustItem buttons turn the player to either
 * side.
 */
namespace GameLogic;

public sealed class LYXFUIController : UiController
{
    public override void RegUIMessage()
    {
        On(IMiniBattleLogic_Event.OnStartLevel, () => Ui.Open<LYXFBattleUI>());
        On(IMiniBattleLogic_Event.OnLeaveBattle, () => Ui.Close<LYXFBattleUI>());
    }
}

/// <summary>What is seen over the green while the ball is played.</summary>
public sealed partial class LYXFBattleUI : UIWindow
{
    const int HurryFrom = 10;

    static readonly Color s_calm = UICommonCfg.ParseColor("ffe9a6"),
        s_hurry = UICommonCfg.ParseColor("ff8a7a");

    /// <summary>
    /// Starts at -1 so that the first time of zero or more counts as new and is drawn.
    /// </summary>
    int m_shownTime = -1;

    static LvYinXfMiniBattleLogic? Logic => MiniBattleSys.Instance.CurLogic;

    public override bool IsFullScreen => true;
    public override bool HoldsNews => true;
    public override Button MainButton => m_btnKick;

    protected override void RegisterEvent() => On(IBattleUI_Event.RefreshLYXFShootCnt, (_, left) => m_textBalls.Set(left));

    protected override void OnCreate()
    {
        m_btnLeft.Init(isLeftBtn: true);
        m_btnRight.Init(isLeftBtn: false);
        m_textBalls.Set(Logic?.KicksLeft ?? 0);
        if (Logic is { IsGuide: true })
            RunSteps(ShowGuide());
    }

    IEnumerable<float> ShowGuide()
    {
        m_goGuide.Show(true);
        yield return LYXFConfigMgr.Instance.GetSingleFuncParam(LYXFFuncArg.LYXFARG_GUIDESHOWTIME);
        m_goGuide.Show(false);
    }

    protected override void OnUpdate()
    {
        if (Logic is not { } logic)
            return;
        // Set before the early return, because whether he can kick may change while the shown time
        // stays the same.
        m_btnKick.Interactable = logic.CanKick;
        if (m_shownTime == logic.TimeLeft)
            return;
        m_shownTime = logic.TimeLeft;
        m_textTime.Set(m_shownTime);
        m_textTime.Color = m_shownTime <= HurryFrom ? s_hurry : s_calm;
    }

    void OnClickKickBtn() => Logic?.OnKickBall();

    void OnClickGiveUpBtn() => Dismiss();

    public override void Dismiss() =>
        Ui.Confirm(
            UiCaptions.Translate("现在放弃，这关就算没过。|Give up now, and this stage is lost."),
            () => MiniBattleSys.Instance.OnGameOver(false),
            "JieMiUIExitGame"
        );
}

/// <summary>Turns the player by one step; held, by one after the other.</summary>
public sealed partial class LYXFMiniAdjustItem : UIWindowWidget
{
    /// <summary>
    /// A press must last PressSeconds to count as held; Between then allows at most 20 steps a
    /// second.
    /// </summary>
    const float PressSeconds = 0.4f,
        Between = 0.05f;

    /// <summary>
    /// m_lyxfAngle carries its sign, negative for the left button. m_next is the earliest unscaled
    /// time for another held step.
    /// </summary>
    float m_lyxfAngle,
        m_next;
    bool m_isPressing;

    public void Init(bool isLeftBtn)
    {
        m_lyxfAngle = LYXFConfigMgr.Instance.GetSingleFloatFuncParam(LYXFFuncArg.LYXFARG_MINIADJUST) * (isLeftBtn ? -1 : 1);
        if (!isLeftBtn)
            m_imgArrow.Set("arrow-right");
        // A click turns by one step at once; holding only sets the flag, and OnUpdate makes the
        // repeated steps.
        Click(Turn);
        Hold(held => m_isPressing = held, PressSeconds);
    }

    void Turn() => MiniBattleSys.Instance.CurLogic?.Player.Turn(m_lyxfAngle);

    protected override void OnUpdate()
    {
        if (!m_isPressing || GameTime.unscaledTime < m_next)
            return;
        // Counted from now, so a slow frame yields one step and the missed ones are not made up.
        m_next = GameTime.unscaledTime + Between;
        Turn();
    }
}
