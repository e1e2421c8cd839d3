namespace Engine;

/// <summary>Plays clips on the nodes below, by the states of a controller or one by one.</summary>
public sealed class Animator : Component, IMoved
{
    /// <summary>More than this at once is a jump to the end.</summary>
    const float Jump = 10;
    const float MixSeconds = 0.1f;

    readonly Dictionary<int, float> values = [];
    readonly HashSet<int> triggers = [];
    AnimController? controller;
    AnimController.State? state;
    AnimPose? pose;
    AnimClip? clip;
    IReadOnlyList<AnimClip> clips = [];
    float time,
        clipSpeed = 1,
        mix = 1;
    bool posed,
        fresh,
        ended;
    int turn;

    public AnimController? Controller
    {
        get => controller;
        set
        {
            if (ReferenceEquals(controller, value))
                return;
            controller = value;
            (state, clip, ended) = (null, null, false);
        }
    }

    public IReadOnlyList<AnimClip> Clips
    {
        get => clips;
        set
        {
            clips = value;
            if (state is not null)
                clip = Clip(state.Clip);
        }
    }

    public float Speed { get; set; } = 1;
    bool IMoved.Late => false;

    public float? Length(string clip) => Clip(clip)?.Length;

    public void Rebind()
    {
        pose?.Reset();
        (posed, fresh) = (false, true);
    }

    /// <summary>Others know nothing of what was set here.</summary>
    internal override void Renew()
    {
        Rebind();
        values.Clear();
        triggers.Clear();
        turn++;
        (state, clip, ended) = (null, null, false);
    }

    public void Set(int id, bool v) => values[id] = v ? 1 : 0;

    public void Set(int id, int v) => values[id] = v;

    public void Set(int id, float v) => values[id] = v;

    public void Trigger(int id) => triggers.Add(id);

    public void ResetTrigger(int id) => triggers.Remove(id);

    public void Play(int state, bool restart = true)
    {
        if (controller?.Find(state) is not { } found || !restart && ReferenceEquals(found, this.state))
            return;
        Enter(found);
    }

    /// <summary>Speed below 0: backwards.</summary>
    public void Play(AnimClip clip, float speed = 1, float at = 0)
    {
        state = null;
        Begin(clip, speed, at);
        mix = 1;
    }

    public void Stop()
    {
        turn++;
        (state, clip, ended) = (null, null, true);
    }

    /// <summary>This component alone, whatever the time scale.</summary>
    public void Advance(float seconds)
    {
        if (clip is null && !ended && controller is { States: [var first, ..] })
            Enter(first);
        if (clip is null || seconds <= 0 && !fresh)
            return;
        if (seconds > Jump)
        {
            time = clip.Loop ? 0 : clip.Length;
            (mix, ended) = (1, !clip.Loop);
            Pose();
            return;
        }
        var before = turn;
        Run(seconds * Speed * StateSpeed);
        if (before == turn)
            TakeMove();
        mix = MathF.Min(1, mix + seconds / MixSeconds);
        Pose();
    }

    float StateSpeed => state is { SpeedParam: not 0 } ? Value(state.SpeedParam) : clipSpeed;

    void Run(float seconds)
    {
        var playing = clip!;
        var left = seconds;
        if (left < 0)
        {
            time += left;
            if (time < 0)
                (time, ended) = playing.Loop ? (time % playing.Length + playing.Length, false) : (0, true);
            return;
        }
        var started = turn;
        while (left > 0 && !ended)
        {
            var to = MathF.Min(time + left, playing.Length);
            left -= to - time;
            var from = time;
            time = to;
            Raise(playing, from, to);
            if (turn != started)
                return;
            if (to < playing.Length)
                return;
            if (!playing.Loop)
                ended = true;
            else
            {
                time = 0;
                if (AtEndOfLoop())
                    return;
            }
        }
    }

    /// <summary>A looping clip has an end too, each time it comes round.</summary>
    bool AtEndOfLoop()
    {
        ended = true;
        var moved = TakeMove();
        if (!moved)
            ended = false;
        return moved;
    }

    void Raise(AnimClip playing, float from, float to)
    {
        var started = turn;
        foreach (var (at, id) in playing.Events)
        {
            if (at < from || at >= to && !(at == to && to == playing.Length))
                continue;
            foreach (var c in Node.Parts)
            {
                if (c is not IAnimEvents listener || !c.Alive)
                    continue;
                try
                {
                    listener.OnAnimEvent(id);
                }
                catch (Exception e)
                {
                    Log.Fault(e, $"{c.GetType().Name}.{nameof(IAnimEvents.OnAnimEvent)} on '{Node.Path}'");
                }
            }
            if (turn != started)
                return;
        }
    }

    bool TakeMove()
    {
        if (controller is null || state is null)
            return false;
        foreach (var move in controller.Moves)
        {
            if (move.From == 0 ? move.To == state.Id : move.From != state.Id)
                continue;
            if (move.AtEnd && !ended || !Holds(move))
                continue;
            foreach (var condition in move.If)
                triggers.Remove(condition.Param);
            if (controller.Find(move.To) is not { } next)
                continue;
            Enter(next);
            return true;
        }
        return false;
    }

    bool Holds(AnimController.Move move)
    {
        foreach (var condition in move.If)
            if (!condition.Holds(Value(condition.Param)))
                return false;
        return true;
    }

    float Value(int id)
    {
        if (triggers.Contains(id))
            return 1;
        return values.TryGetValue(id, out var value) ? value : controller?.Defaults.GetValueOrDefault(id) ?? 0;
    }

    void Enter(AnimController.State next)
    {
        state = next;
        if (Clip(next.Clip) is { } found)
            Begin(found, next.Speed, 0);
        else
            (clip, ended, turn) = (null, true, turn + 1);
    }

    void Begin(AnimClip next, float speed, float at)
    {
        turn++;
        pose ??= new(Node);
        pose.Hold();
        (mix, fresh) = (posed ? 0 : 1, true);
        (clip, clipSpeed, ended) = (next, speed, false);
        time = speed < 0 && at == 0 ? next.Length : Math.Clamp(at, 0, next.Length);
    }

    void Pose()
    {
        if (clip is null)
            return;
        (posed, fresh) = (true, false);
        pose!.Apply(clip, time, mix);
    }

    /// <summary>The model's own clips, else files beside the controller.</summary>
    AnimClip? Clip(string name)
    {
        foreach (var own in clips)
            if (own.Name == name)
                return own;
        return controller is null ? null : Assets.Load<AnimClip>(controller.FileOf(name));
    }
}
