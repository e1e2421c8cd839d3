namespace GameLogic;

/// <summary>An interval that its owner polls.</summary>
public sealed class GameTimerTick
{
    public delegate void OnTick();

    OnTick m_handle;
    float m_lastTime;
    float m_interval;
    bool m_resetInterval = true;

    public GameTimerTick(float interval, OnTick tickHandle)
    {
        m_interval = interval;
        m_handle = tickHandle;
    }

    public void Init(float interval, bool immeditate, bool resetInterval, OnTick tickHandle)
    {
        m_interval = interval;
        m_handle = tickHandle;
        m_resetInterval = resetInterval;
        if (!immeditate)
            m_lastTime = GameTime.time;
    }

    public void OnUpdate()
    {
        if (GameTime.time <= m_lastTime + m_interval)
            return;
        m_lastTime = m_resetInterval || m_lastTime == 0 ? GameTime.time : m_lastTime + m_interval;
        m_handle();
    }
}

/// <summary>Remembers the wall clock at its start.</summary>
public sealed class GameTickWatcher
{
    public long m_startTick = DateTime.Now.Ticks;

    public void Refresh() => m_startTick = DateTime.Now.Ticks;
}
