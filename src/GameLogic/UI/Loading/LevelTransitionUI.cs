namespace GameLogic;

/// <summary>Fades the screen out and in again between two levels, also while the game's time stands still.</summary>
public sealed partial class LevelTransitionUI : UIWindow
{
    const float SpeedOut = 0.05f,
        Turn = 0.6f;

    Action? m_loadAction;
    Tween? m_fade;
    float m_speed;

    public override bool IsCanClear() => false;

    public override bool IsFixedUI() => true;

    public override bool IsSpecUI() => true;

    public override bool HoldsNews => true;

    protected override void OnCreate()
    {
        m_speed = DPlatform.IsPcPlatform() ? SpeedOut : ParamConfigMgr.Instance.GetFloatParam(FuncIdDef.LevelTransitionSpeed);
        Tween.Value(m_goImage, 0, -720, Turn, angle => m_goImage.LocalEuler = new(0, 0, angle)).Repeat().Real();
    }

    public void Init(Action? action)
    {
        m_loadAction = action ?? m_loadAction;
        Fade(0, 1, m_speed, () =>
        {
            m_goTips.Show(true);
            m_loadAction?.Invoke();
        });
    }

    public void OnLevelLoaded()
    {
        m_goTips.Show(false);
        Fade(1, 0, SpeedOut, () => UISys.Mgr.CloseWindow(this));
    }

    void Fade(float from, float to, float seconds, Action done)
    {
        m_fade?.Stop();
        m_imgBg.Color = m_imgBg.Color with { A = from };
        m_fade = Tween.Value(m_imgBg, from, to, seconds, alpha => m_imgBg.Color = m_imgBg.Color with { A = alpha }).Real().Then(done);
    }
}
