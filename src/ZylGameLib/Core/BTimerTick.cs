/*
 * Calls a handler once more than the interval has passed, at most once per poll, however late the
 * poll comes.
 */
namespace ZylGameLib;

/// <summary>An interval of game time that its owner polls each frame.</summary>
public sealed class BTimerTick(float interval, BTimerTick.OnTick tickHandle)
{
    public delegate void OnTick();

    OnTick m_handle = tickHandle;
    float m_lastTime;
    float m_interval = interval;
    bool m_resetInterval = true;

    public void Init(float interval, bool immeditate, bool resetInterval, OnTick tickHandle)
    {
        (m_interval, m_resetInterval, m_handle) = (interval, resetInterval, tickHandle);
        // With immeditate the old start time stays, so a timer still at 0 fires at the first poll
        // later than one interval of game time.
        if (!immeditate)
            m_lastTime = (float)Time.Now;
    }

    public void OnUpdate()
    {
        float now = (float)Time.Now;
        if (now <= m_lastTime + m_interval)
            return;
        // With interval 1, a tick due at 11 but polled at 11.3 starts the next interval at 11.3
        // with reset, and at 11 without, which keeps the beat. A start time of 0 takes now, so no
        // backlog builds up.
        m_lastTime = m_resetInterval || m_lastTime == 0 ? now : m_lastTime + m_interval;
        m_handle();
    }
}
