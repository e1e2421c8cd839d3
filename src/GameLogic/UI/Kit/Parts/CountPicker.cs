namespace GameLogic;

/// <summary>How many: a tap changes it by one, holding runs on and ever faster.</summary>
public sealed partial class CountPicker : UIWindowWidget
{
    const float FirstWait = 0.16f,
        ShortestWait = 0.03f,
        Faster = 0.88f;

    int m_min = 1,
        m_max = 1,
        m_held;
    Action<int>? m_changed;

    public int Value { get; private set; } = 1;

    protected override void OnCreate()
    {
        m_btnLess.Hold(held => Run(held ? -1 : 0));
        m_btnMore.Hold(held => Run(held ? 1 : 0));
    }

    public void Set(int min, int max, int value, Action<int>? changed = null)
    {
        (m_min, m_max, m_changed) = (min, Math.Max(min, max), changed);
        Take(value);
    }

    void OnClickLessBtn() => Change(Value - 1);

    void OnClickMoreBtn() => Change(Value + 1);

    void OnClickMostBtn() => Change(m_max);

    void Run(int by)
    {
        m_held = by;
        if (by != 0)
            RunSteps(Steps(by));
    }

    IEnumerable<float> Steps(int by)
    {
        for (float wait = FirstWait; m_held == by && Change(Value + by); wait = Math.Max(ShortestWait, wait * Faster))
            yield return wait;
    }

    bool Change(int value)
    {
        int before = Value;
        Take(value);
        if (Value == before)
            return false;
        m_changed?.Invoke(Value);
        return true;
    }

    void Take(int value)
    {
        Value = Math.Clamp(value, m_min, m_max);
        m_textCount.Set(Value);
        m_btnLess.Gray(Value == m_min);
        m_btnMore.Gray(Value == m_max);
        m_btnMost.Gray(Value == m_max);
    }
}
