namespace Engine;

/// <summary>Mixes what sounds now. The sound device asks from its own thread; loops close on the exact sample.</summary>
sealed class Voices(int rate)
{
    /// <summary>What the far ear still hears of a sound at the very side.</summary>
    const float FarEar = 0.35f;
    const float Ceiling = 0.98f,
        RampSeconds = 0.01f,
        ReleaseSeconds = 0.25f;
    const int Most = 100;

    sealed class Voice(int id, SoundClip clip, bool loop, float from, float pace)
    {
        public readonly int Id = id;
        public readonly SoundClip Clip = clip;
        public readonly bool Loop = loop;
        public readonly float Pace = pace;
        public double At = from * (double)clip.Rate;
        public float Volume,
            Wanted = 1,
            Side;
        public bool Begun,
            Ending;
    }

    readonly Lock gate = new();
    readonly List<Voice> voices = [];
    float gain = 1;
    int last;

    public int Play(SoundClip clip, bool loop, float from = 0, float pace = 1)
    {
        lock (gate)
        {
            // a device that is missing or has gone asks for nothing, and what nobody hears must not pile up
            if (voices.Count >= Most)
                voices.RemoveAt(Math.Max(0, voices.FindIndex(static voice => voice.Ending || !voice.Loop)));
            voices.Add(new(++last, clip, loop, from, pace));
            return last;
        }
    }

    public void Adjust(int id, float volume, float side = 0)
    {
        lock (gate)
            if (Find(id) is { Ending: false } voice)
                (voice.Wanted, voice.Side) = (volume, side);
    }

    public bool Playing(int id)
    {
        lock (gate)
            return Find(id) is { Ending: false };
    }

    /// <summary>Fades for a moment, as a cut would click.</summary>
    public void Stop(int id)
    {
        lock (gate)
            if (Find(id) is { } voice)
                (voice.Ending, voice.Wanted) = (true, 0);
    }

    /// <summary>Left, right, left, right.</summary>
    public void Mix(Span<float> into)
    {
        into.Clear();
        lock (gate)
            for (var i = voices.Count - 1; i >= 0; i--)
                if (!Add(voices[i], into))
                    voices.RemoveAt(i);
        Limit(into);
    }

    Voice? Find(int id)
    {
        foreach (var voice in voices)
            if (voice.Id == id)
                return voice;
        return null;
    }

    bool Add(Voice voice, Span<float> into)
    {
        const float unit = 1f / 32768;
        var clip = voice.Clip;
        var samples = clip.Samples;
        var (frames, ready) = (clip.Frames, clip.Ready);
        var step = (double)clip.Rate / rate * voice.Pace;
        var ramp = 1 / (RampSeconds * rate);
        var (left, right) = (1 - (1 - FarEar) * MathF.Max(0, voice.Side), 1 + (1 - FarEar) * MathF.Min(0, voice.Side));
        // a loop holds the tail of its own end, so it fades in
        if (!voice.Begun)
            (voice.Begun, voice.Volume) = (true, voice.Loop ? 0 : voice.Wanted);
        for (var i = 0; i < into.Length; i += 2)
        {
            var frame = (int)voice.At;
            if (frame >= frames)
            {
                if (!voice.Loop || frames == 0)
                    return false;
                voice.At -= frames;
                frame = (int)voice.At;
            }
            if (frame >= ready)
                return true; // still being decoded
            voice.Volume += Math.Clamp(voice.Wanted - voice.Volume, -ramp, ramp);
            if (voice.Ending && voice.Volume <= 0)
                return false;
            var next =
                frame + 1 < frames ? frame + 1
                : voice.Loop ? 0
                : frame;
            var part = (float)(voice.At - frame);
            var volume = voice.Volume * unit;
            into[i] += (samples[frame * 2] + (samples[next * 2] - samples[frame * 2]) * part) * volume * left;
            into[i + 1] += (samples[frame * 2 + 1] + (samples[next * 2 + 1] - samples[frame * 2 + 1]) * part) * volume * right;
            voice.At += step;
        }
        return true;
    }

    /// <summary>Turns the whole sum down at once where it would clip, and up again slowly.</summary>
    void Limit(Span<float> mixed)
    {
        var up = 1 / (ReleaseSeconds * rate);
        for (var i = 0; i + 1 < mixed.Length; i += 2)
        {
            var loud = MathF.Max(MathF.Abs(mixed[i]), MathF.Abs(mixed[i + 1]));
            gain = MathF.Min(1, gain + up);
            if (loud * gain > Ceiling)
                gain = Ceiling / loud;
            mixed[i] *= gain;
            mixed[i + 1] *= gain;
        }
    }
}
