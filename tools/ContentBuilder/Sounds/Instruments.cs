namespace ContentBuilder.Sounds;

static class Instruments
{
    public static void Play(Track track, Voice voice)
    {
        if (Plucked.Knows(voice.Kind))
            Plucked.Play(track, voice);
        else if (Sung.Knows(voice.Kind))
            Sung.Play(track, voice);
        else if (Held.Knows(voice.Kind))
            Held.Play(track, voice);
        else if (Struck.Knows(voice.Kind))
            Struck.Play(track, voice);
        else
            throw new FormatException($"no instrument {voice.Kind}");
    }
}
