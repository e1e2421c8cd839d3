namespace GameLogic;

/// <summary>
/// The first steps of a new player: a hand draws the stick until he
/// walks, then he learns when he strikes and where the way leads on.
/// </summary>
public sealed partial class FightGuide : UIWindowWidget
{
    const float WalkedEnough = 0.7f,
        Pull = 52,
        Seconds = 1.3f;

    float m_walked;
    bool m_walks,
        m_isGateOpen;

    protected override void RegisterEvent()
    {
        On(IBattleLogic_Event.StartMove, () => m_walks = true);
        On(IBattleLogic_Event.StopMove, () => m_walks = false);
        On(IBattleLogic_Event.OnOpenGate, open => m_isGateOpen = open);
    }

    protected override void OnCreate()
    {
        m_hand.LetTouchesThrough();
        m_goHint.LetTouchesThrough();
        Tween.Run(m_hand, Seconds, t => m_hand.MoveTo(0, Pull * t)).Ease(Engine.Ease.InOutQuad).Repeat(-1, pingPong: true);
    }

    protected override void OnUpdate()
    {
        if (m_walks)
            m_walked += GameTime.deltaTime;
        bool knowsWalking = m_walked > WalkedEnough;
        m_hand.Show(!knowsWalking && !m_walks);
        m_textWalk.Show(!knowsWalking && !m_isGateOpen);
        m_textStrike.Show(knowsWalking && !m_isGateOpen);
        m_textGate.Show(m_isGateOpen);
    }

    void OnClickSkipBtn() => Skip();

    public void Skip() => BattleSys.Instance.StopBattle(true);
}
