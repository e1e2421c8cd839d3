namespace GameLogic;

/// <summary>A wish to run a bar from one part of its length to another, perhaps several times through its end.</summary>
public sealed class ProgressBarAnimeParam
{
    /// <summary>A run of the same bar that this one goes on with; 0: none.</summary>
    public uint LastId;
    public Image? PBarImage;
    public float BeginValue,
        TargetValue,
        SumTime = 1;

    /// <summary>How often the bar passes its full mark; below 0 it runs backwards.</summary>
    public int Count;

    /// <summary>Also while the battle stands.</summary>
    public bool isUnscale;
    public Action<uint>? CB,
        CBWhenNext;
}

/// <summary>Runs bars: a level gained is one pass of the full mark.</summary>
public sealed class ProgressBarAnime : Singleton<ProgressBarAnime>
{
    const float Step = 0.02f;

    sealed class Bar
    {
        public required ProgressBarAnimeParam Wish;
        public float Begun,
            From,
            Way;
        public int Passed;
        public bool Stopped;

        public float Now => Wish.isUnscale ? GameTime.unscaledTime : GameTime.time;

        public void Begin(float from, float to)
        {
            Begun = Now;
            From = from;
            Passed = 0;
            Stopped = false;
            Way = to - from + Wish.Count;
            Show(from);
        }

        public void Show(float part)
        {
            if (Wish.PBarImage is { } image)
                image.Fill = part;
        }
    }

    readonly Dictionary<uint, Bar> m_pBarAnimeDatas = [];
    readonly List<uint> m_running = [];
    uint m_countAnime = 1;

    public ProgressBarAnime() => GameTimerMgr.Instance.CreateUnscaleLoopTimer(nameof(ProgressBarAnime), Step, Check);

    public uint StartProgressBarAnime(ProgressBarAnimeParam param)
    {
        float from = Math.Clamp(param.BeginValue, 0, 1);
        uint id = param.LastId;
        if (id != 0 && m_pBarAnimeDatas.TryGetValue(id, out var known))
        {
            from = Part(known);
            param.Count += known.Wish.Count - known.Passed;
            known.Wish = param;
        }
        else
            m_pBarAnimeDatas.Add(id = m_countAnime++, known = new() { Wish = param });
        known.Begin(from, Math.Clamp(param.TargetValue, 0, 1));
        return id;
    }

    static float Part(Bar bar)
    {
        float at = bar.From + Done(bar) * bar.Way;
        return at - MathF.Floor(at);
    }

    static float Done(Bar bar) => bar.Wish.SumTime > 0 ? Math.Clamp((bar.Now - bar.Begun) / bar.Wish.SumTime, 0, 1) : 1;

    /// <summary>Without a word to whoever waits for its end.</summary>
    public void StopProgressBarAnime(uint id)
    {
        if (m_pBarAnimeDatas.TryGetValue(id, out var bar))
            bar.Stopped = true;
    }

    void Check()
    {
        if (m_pBarAnimeDatas.Count == 0)
            return;
        m_running.Clear();
        m_running.AddRange(m_pBarAnimeDatas.Keys);
        foreach (uint id in m_running)
        {
            var bar = m_pBarAnimeDatas[id];
            if (bar.Stopped || Move(id, bar))
                m_pBarAnimeDatas.Remove(id);
        }
    }

    /// <summary>True at its end. Whoever counts levels hears of each pass, however many one step brings.</summary>
    static bool Move(uint id, Bar bar)
    {
        var wish = bar.Wish;
        float done = Done(bar);
        if (wish.SumTime > 0)
        {
            int passed = (int)MathF.Floor(bar.From + done * bar.Way + 1e-4f);
            bar.Show(Part(bar));
            int passes = Math.Abs(passed - bar.Passed);
            bar.Passed = passed;
            for (int i = 0; i < passes; i++)
                wish.CBWhenNext?.Invoke(id);
        }
        if (done < 1)
            return false;
        wish.CB?.Invoke(id);
        return bar.Wish == wish; // the listener may have gone on with it
    }
}
