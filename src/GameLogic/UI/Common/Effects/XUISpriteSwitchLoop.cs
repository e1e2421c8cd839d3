namespace GameLogic;

/// <summary>Shows its pictures one after the other; at rest the last one.</summary>
public sealed partial class XUISpriteSwitchLoop : UIWindowWidget
{
    const float SwitchTime = 0.15f;

    float m_next;
    int m_curIndex;

    public bool state { get; set; }

    protected override void OnCreate() => Rest();

    protected override void OnUpdate()
    {
        if (!state)
            Rest();
        else if (GameTime.time >= m_next)
        {
            m_next = GameTime.time + SwitchTime;
            Show(m_curIndex);
            m_curIndex = (m_curIndex + 1) % Root.Children.Count;
        }
    }

    void Rest()
    {
        Show(Root.Children.Count - 1);
        m_curIndex = 0;
    }

    void Show(int index)
    {
        for (int i = 0; i < Root.Children.Count; i++)
            Root.Children[i].Active = i == index;
    }
}
