namespace GameLogic;

/// <summary>Takes all touches at once and shows its sign after a second; gives up after ten.</summary>
public abstract class WaitWindow : UIWindow
{
    const float ShowAfter = 1,
        GiveUpAfter = 10,
        Turn = 0.9f;

    float m_uiLastShowTime;

    public override bool IsFixedUI() => true;

    public override bool IsSpecUI() => true;

    protected abstract Node Sign { get; }
    protected abstract Node Wheel { get; }
    protected virtual bool Patient => false;

    protected override void OnCreate() => Tween.Value(Wheel, 0, -360, Turn, angle => Wheel.LocalEuler = new(0, 0, angle)).Repeat().Real();

    protected override void OnVisible() => m_uiLastShowTime = GameTime.unscaledTime;

    protected override void OnUpdate()
    {
        float passed = GameTime.unscaledTime - m_uiLastShowTime;
        if (passed > ShowAfter)
            Sign.Show(true);
        if (passed > GiveUpAfter && !Patient)
            UISys.Mgr.CloseWindow(this);
    }
}
