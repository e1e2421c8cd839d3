namespace Engine;

/// <summary>Plays one clip at a time, in real time, whatever the time scale.</summary>
public sealed class SoundSource : Component
{
    static readonly List<SoundSource> sounding = [];

    float volume = 1,
        side;
    bool mute,
        started;
    double until,
        begun;
    int voice;
    MixGroup? group;

    public SoundClip? Clip { get; set; }
    public bool Loop { get; set; }

    /// <summary>1.03 is a little higher and shorter.</summary>
    public float Pace { get; set; } = 1;

    /// <summary>How many seconds of the clip are over; a loop counts from its start again.</summary>
    public float At => started && Clip is { Length: > 0 } clip ? (float)((Time.Real - begun) * Pace % clip.Length) : 0;

    /// <summary>0..2</summary>
    public float Volume
    {
        get => volume;
        set
        {
            if (volume != value)
            {
                volume = Math.Clamp(value, 0, 2);
                Adjust();
            }
        }
    }

    /// <summary>-1 left .. 1 right</summary>
    public float Side
    {
        get => side;
        set
        {
            if (side != value)
            {
                side = Math.Clamp(value, -1, 1);
                Adjust();
            }
        }
    }
    public bool Mute
    {
        get => mute;
        set
        {
            if (mute != value)
            {
                mute = value;
                Adjust();
            }
        }
    }
    public MixGroup? Group
    {
        get => group;
        set
        {
            if (group != value)
            {
                group = value;
                Adjust();
            }
        }
    }

    /// <summary>Turns false by itself at the end, with or without a sound device.</summary>
    public bool Playing => started && Time.Real < until;

    /// <param name="from">Seconds from the beginning of the clip.</param>
    public void Play(float from = 0)
    {
        Stop();
        if (Clip == null || !Running)
            return;
        started = true;
        begun = Time.Real - from / Pace;
        until = Loop ? double.PositiveInfinity : begun + Clip.Length / Pace;
        voice = Devices.Current.Play(Clip, Loop, from, Pace);
        sounding.Add(this);
        Adjust();
    }

    public void Stop()
    {
        if (!started)
            return;
        started = false;
        sounding.Remove(this);
        Devices.Current.Stop(voice);
    }

    internal static void GroupChanged(MixGroup group)
    {
        foreach (var source in sounding)
            if (source.group == group)
                source.Adjust();
    }

    void Adjust()
    {
        if (Playing)
            Devices.Current.Adjust(voice, mute ? 0 : volume * (group?.Volume ?? 1), side);
    }

    private protected override void Switched(bool on)
    {
        if (!on)
            Stop();
    }
}
