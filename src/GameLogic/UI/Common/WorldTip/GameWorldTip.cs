namespace GameLogic;

/// <summary>
/// News of the world pass by, each twice, and wait during fights and while anything else is
/// being read. What has waited for minutes is no news. The last one takes the banner with it.
/// </summary>
public sealed partial class GameWorldTip : UIWindow
{
    const float Speed = 150;
    const int Passes = 2,
        Fresh = 180;

    readonly Queue<(CSBroadcastNotifyRes News, float At)> m_msgQueue = [];
    int m_passesLeft;
    float m_way,
        m_moveTime;

    public override bool IsFixedUI() => true;

    public override bool IsCanClear() => false;

    public override bool IsOnlySeen => true;

    protected override void OnCreate()
    {
        m_strip.Need<ClipArea>();
        Root.LetTouchesThrough();
        RunSteps(MakeRoom());
    }

    IEnumerable<float> MakeRoom()
    {
        const float each = 0.25f;
        while (true)
        {
            m_goTip.Show(NewsRoom.HasTime);
            m_goTip.MoveTo(0, -NewsRoom.Top);
            yield return each;
        }
    }

    public void AddMessage(CSBroadcastNotifyRes msg) => m_msgQueue.Enqueue((msg, GameTime.realtimeSinceStartup));

    /// <summary>In real time: a battle that stands still does not stop the news.</summary>
    protected override void OnUpdate()
    {
        if (!m_goTip.Active)
        {
            m_moveTime += Engine.Time.RealDelta;
            return;
        }
        if (m_passesLeft > 0 && Moved > m_way)
        {
            m_passesLeft--;
            m_moveTime = GameTime.realtimeSinceStartup;
        }
        if (m_passesLeft == 0)
        {
            while (m_msgQueue.TryPeek(out var old) && GameTime.realtimeSinceStartup - old.At > Fresh)
                m_msgQueue.Dequeue();
            if (!m_msgQueue.TryDequeue(out var next))
            {
                Ui.Close<GameWorldTip>();
                return;
            }
            Prepare(next.News);
        }
        m_textTip.MoveTo(m_way / 2 - Moved, 0);
    }

    float Moved => (GameTime.realtimeSinceStartup - m_moveTime) * Speed;

    void Prepare(CSBroadcastNotifyRes message)
    {
        m_textTip.Set(Text(message));
        m_way = m_textTip.PreferredWidth + m_strip.Rect.W;
        (m_passesLeft, m_moveTime) = (Passes, GameTime.realtimeSinceStartup);
    }

    internal static string Text(CSBroadcastNotifyRes message)
    {
        if (message.FormatMsg.ParamCnt == 0)
            return message.Msg;
        try
        {
            return string.Format(message.Msg, [.. message.FormatMsg.Params.Take(message.FormatMsg.ParamCnt)]);
        }
        catch (FormatException)
        {
            return message.Msg;
        }
    }
}
