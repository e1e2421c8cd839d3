using System.Collections.Concurrent;

namespace ContentBuilder.Sounds;

/// <summary>Turns a piece into sound: every voice alone, brought to equal loudness, mixed by its settings, then room and master.</summary>
static class Music
{
    public static float[][] Render(Piece p)
    {
        int n = (int)Math.Round((p.Seconds + (p.Loop ? 0 : p.RoomSeconds + 2.5)) * Dsp.Rate),
            next = 0;
        float[][] x = [Buffers.Take(n), Buffers.Take(n)],
            send = [Buffers.Take(n), Buffers.Take(n)];
        var tracks = new Track?[p.Voices.Count];
        // in turn and by few: a track that waits for those before it holds some 70 MB
        var inTurn = Partitioner.Create(Enumerable.Range(0, tracks.Length), EnumerablePartitionerOptions.NoBuffering);
        Parallel.ForEach(inTurn, new ParallelOptions { MaxDegreeOfParallelism = 4 }, i =>
        {
            var track = Play(p.Voices[i], n, p.Loop);
            lock (tracks) // always added in the same order, so every build gives the same bytes
            {
                tracks[i] = track;
                for (; next < tracks.Length && tracks[next] is { } done; next++)
                {
                    Add(done.Both, x, send, (float)p.Voices[next].Get("room", .3));
                    Buffers.Give(done.Both);
                }
            }
        });
        Room.Add(x, send, p.RoomSeconds, p.Wet * 3, p.Loop);
        Buffers.Give(send);
        if (!p.Loop)
            x = Ends.Trim(x);
        Master.Finish(x, p.Loop, p.Lufs, music: true);
        if (!p.Loop)
            Ends.Fade(x, .25);
        return x;
    }

    /// <summary>A voice alone, as loud as its settings want it.</summary>
    public static Track Play(Voice voice, int length, bool loop)
    {
        var track = new Track(length, loop);
        if (voice.Notes.Count == 0)
            return track;
        Instruments.Play(track, voice);
        Dsp.Gain(track.Both, -20 - Loudness.OfMusic(track.Both, loop) + voice.Get("vol", 0));
        return track;
    }

    static void Add(float[][] voice, float[][] x, float[][] send, float room)
    {
        for (int side = 0; side < 2; side++)
        {
            Dsp.Add(x[side], voice[side], 1);
            Dsp.Add(send[side], voice[side], room);
        }
    }
}

/// <summary>Start and end of sounds that do not loop.</summary>
static class Ends
{
    /// <summary>Cuts the silence behind a sound and puts 3 ms before it: the packer smears a hard start over a few samples.</summary>
    public static float[][] Trim(float[][] x)
    {
        const int lead = 144;
        float least = x.Max(side => side.Max(Math.Abs)) * .0006f;
        int end = Math.Max(0, x.Max(side => Array.FindLastIndex(side, value => Math.Abs(value) >= least)));
        return
        [
            .. x.Select(side =>
            {
                var cut = new float[lead + Math.Min(side.Length, end + 200)];
                Array.Copy(side, 0, cut, lead, cut.Length - lead);
                return cut;
            }),
        ];
    }

    public static void Fade(float[][] x, double seconds = .015)
    {
        int n = x[0].Length,
            last = Math.Min(n * 2 / 3, (int)(seconds * Dsp.Rate));
        foreach (float[] side in x)
        {
            for (int i = 0; i < last; i++)
                side[n - 1 - i] *= (float)Dsp.Smooth(i / (double)last);
            for (int i = 0; i < 24 && i < n; i++)
                side[i] *= i / 24f;
        }
    }
}
