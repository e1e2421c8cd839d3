namespace GameLogic;

public abstract partial class UIWindowBase
{
    const int MostRefreshes = 5;

    static readonly List<UIWindowBase> s_stale = [];
    static int s_round;

    readonly List<IDisposable> m_owned = [];
    readonly List<IRows> m_bound = [];
    List<Run>? m_runs;
    UiFields? m_fields;
    bool m_refresh;
    int m_refreshedIn,
        m_refreshes;

    /// <summary>The text on the first line of its .ui class.</summary>
    public string Caption { get; private set; } = "";

    void ReadFields()
    {
        m_fields = Root.Get<UiFields>();
        Caption = m_fields?.Caption ?? "";
    }

    /// <summary>For the generated ScriptGenerator: the component on a named node, a widget over it or the rows in it.</summary>
    protected T Bind<T>(string field)
        where T : class
    {
        var node = m_fields?.Find(field)
            ?? throw new InvalidOperationException($"{name} has no node {field}: build the program anew, or mend its .ui file");
        if ((node as T ?? node.Get<T>()) is { } found)
            return found;
        var part = Activator.CreateInstance<T>();
        if (part is UIWindowWidget widget)
            widget.Create(this, node, node.Active);
        else if (part is IRows rows)
        {
            rows.Over(this, node);
            m_bound.Add(rows);
        }
        else
            throw new InvalidOperationException($"{name}.{field} is no {typeof(T).Name}");
        return part;
    }

    // ---- what is heard ends with the window
    protected void On(EventId id, Action handler) => AddUIEvent(id, handler);

    protected void On<A>(EventId<A> id, Action<A> handler) => AddUIEvent(id, handler);

    protected void On<A, B>(EventId<A, B> id, Action<A, B> handler) => AddUIEvent(id, handler);

    protected void On<A, B, C>(EventId<A, B, C> id, Action<A, B, C> handler) => AddUIEvent(id, handler);

    protected void On<A, B, C, D>(EventId<A, B, C, D> id, Action<A, B, C, D> handler) => AddUIEvent(id, handler);

    /// <summary>These events ask for a refresh.</summary>
    protected void RefreshOn(params AnyEvent[] ids) => OnAny(ids, RefreshLater);

    /// <summary>For whom it does not matter what the events carry.</summary>
    protected void OnAny(AnyEvent[] ids, Action call)
    {
        foreach (var id in ids)
            AddUIEvent(id, id.Bare(call));
    }

    /// <summary>
    /// Draws everything from the managers: before the first showing and when asked for, once a frame, never while hidden.
    /// </summary>
    public virtual void Refresh() { }

    void Renew()
    {
        Refresh();
        foreach (var rows in m_bound)
            rows.Follow();
    }

    public void RefreshLater()
    {
        if (m_refresh)
            return;
        m_refresh = true;
        s_stale.Add(this);
    }

    /// <summary>With all that it lies in. What is closed is seen no more.</summary>
    protected bool Seen => m_visible && (m_parent?.Seen ?? true);

    /// <summary>
    /// After the late update, before layout. A refresh may make rows, whose turn
    /// comes in the same round; who asks again and again waits for the next one.
    /// </summary>
    internal static void RunRefreshes()
    {
        s_round++;
        for (int i = 0; i < s_stale.Count; i++)
        {
            var window = s_stale[i];
            if (window.IsFreed || window.IsDestroyed)
            {
                s_stale.RemoveAt(i--);
                continue;
            }
            if (!window.Seen || !window.MayRefresh())
                continue;
            s_stale.RemoveAt(i--);
            window.m_refresh = false;
            Guard.Call(window.Renew, window.name);
        }
    }

    bool MayRefresh()
    {
        if (m_refreshedIn != s_round)
            (m_refreshedIn, m_refreshes) = (s_round, 0);
        return m_refreshes++ < MostRefreshes;
    }

    void ShowChanged()
    {
        if (!m_visible)
        {
            EndAllRuns();
            return;
        }
        RefreshLater();
        SortingOrderChanged(); // hidden windows did not hear of it
    }

    // ---- sequences and other things that end with the window
    sealed class Run(IEnumerator<float> steps, Node? mask)
    {
        public readonly IEnumerator<float> Steps = steps;
        public readonly Node? Mask = mask;
        public float Left;
    }

    /// <summary>Disposed with the window.</summary>
    protected void Own(IDisposable thing) => m_owned.Add(thing);

    /// <summary>A sound that goes on until the window closes.</summary>
    protected void OwnSound(SysEffectSoundID loop) => Own(new Sounding(AudioSys.GameMgr.PlayUISoundEffect(loop)));

    sealed record Sounding(uint Id) : IDisposable
    {
        public void Dispose() => AudioSys.GameMgr.StopAudioClip(Id);
    }

    /// <summary>A sequence of waits in seconds; the mask is up while it runs. Ends early when the window is hidden.</summary>
    protected void RunSteps(IEnumerable<float> steps, Node? mask = null)
    {
        var run = new Run(steps.GetEnumerator(), mask);
        mask?.Show(true);
        (m_runs ??= []).Add(run);
        MarkListChanged();
        Step(run, 0);
        if (m_destroyed)
            EndRuns(); // an answer that came after it had closed
    }

    bool StepRuns()
    {
        if (m_runs is not { Count: > 0 })
            return false;
        // in real time, also over a battle that stands still; a step may end others
        for (int i = m_runs.Count - 1; i >= 0; i--)
            if (i < m_runs.Count)
                Step(m_runs[i], Time.RealDelta);
        return true;
    }

    void Step(Run run, float seconds)
    {
        run.Left -= seconds;
        try
        {
            while (run.Left <= 0)
            {
                if (!run.Steps.MoveNext())
                {
                    End(run);
                    return;
                }
                run.Left += run.Steps.Current;
            }
        }
        catch (Exception e)
        {
            Log.Fault(e, name);
            End(run);
        }
    }

    void End(Run run)
    {
        if (m_runs?.Remove(run) != true)
            return;
        run.Mask?.Show(false);
        Guard.Call(run.Steps.Dispose, name);
    }

    /// <summary>At once, each with its last words.</summary>
    protected void EndRuns()
    {
        while (m_runs is { Count: > 0 } runs)
            End(runs[^1]);
    }

    /// <summary>While all widgets are still there: the end of one's sequence may draw on others.</summary>
    void EndAllRuns()
    {
        foreach (var child in m_listChild.ToArray())
            child.EndAllRuns();
        EndRuns();
    }

    void EndOwned()
    {
        if (m_parent?.m_destroyed != true)
            EndAllRuns();
        foreach (var thing in m_owned)
            thing.Dispose();
        m_owned.Clear();
    }
}
