namespace GameLogic;

/// <summary>Lies dark over a button until it is ready again, and counts the seconds.</summary>
public sealed partial class BattleCoolDown : UIWindowWidget
{
    float m_left,
        m_full;
    int m_shownSeconds;

    protected override void OnCreate() => (m_imgCD.Kind, m_imgCD.Way) = (ImageKind.Filled, FillWay.Clockwise);

    /// <param name="part">What is left of the whole time, 0 to 1.</param>
    public void Run(float part, float seconds)
    {
        (m_left, m_full, m_shownSeconds) = (part * seconds, seconds, -1);
        Draw();
    }

    protected override void OnUpdate()
    {
        m_left -= GameTime.deltaTime;
        Draw();
    }

    void Draw()
    {
        Show(m_left > 0);
        if (m_left <= 0)
            return;
        m_imgCD.Fill = Ui.Ratio(m_left, m_full);
        if ((int)m_left == m_shownSeconds)
            return;
        m_shownSeconds = (int)m_left;
        m_textCD.Set($"{m_shownSeconds}S");
    }
}
