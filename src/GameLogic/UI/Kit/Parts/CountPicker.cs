namespace GameLogic;

/// <summary>How many: a tap changes it by one, holding runs on and ever faster.</summary>
public sealed partial class CountPicker : UIWindowWidget
{
    const float FirstWait = 0.16f,
        ShortestWait = 0.03f,
        Faster = 0.88f;
    const int MostDigits = 7;

    int m_min = 1,
        m_max = 1,
        m_held;
    Action<int>? m_changed;

    public int Value { get; private set; } = 1;

    protected override void OnCreate()
    {
        m_btnLess.Hold(held => Run(held ? -1 : 0));
        m_btnMore.Hold(held => Run(held ? 1 : 0));
        m_inputCount.Limit = MostDigits;
        m_inputCount.Ended.Add(_ => Typed());
    }

    /// <summary>When a number was typed last.</summary>
    internal static long TypedAt { get; private set; } = -1;

    /// <summary>Beyond either end it is the end, and the player is told.</summary>
    void Typed()
    {
        TypedAt = Time.Frame;
        int wanted = int.TryParse(m_inputCount.Value, out int number) ? number : Value;
        if (wanted > m_max)
            Ui.Tip(ID_LABEL_EQUIP_MAX_USE_NUM);
        else if (wanted < m_min)
            Ui.Tip(ID_LABEL_EQUIP_MIN_USE_NUM);
        if (!Change(wanted))
            Take(Value);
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
        m_inputCount.SetSilently($"{Value}");
        m_btnLess.Gray(Value == m_min);
        m_btnMore.Gray(Value == m_max);
        m_btnMost.Gray(Value == m_max);
    }
}
