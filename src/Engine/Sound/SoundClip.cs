using NVorbis;

namespace Engine;

/// <summary>Sound as samples of two channels. A long piece is decoded on a worker while its beginning already plays.</summary>
public sealed class SoundClip : Asset
{
    const float LongSeconds = 2;
    int ready;

    public float Length { get; private init; }

    internal int Rate { get; private init; } = 44100;
    /// <summary>Left, right, left, right.</summary>
    internal short[] Samples { get; private init; } = [];
    internal int Frames => Samples.Length / 2;
    /// <summary>How many frames are decoded.</summary>
    internal int Ready => Volatile.Read(ref ready);

    internal static SoundClip? Read(byte[] bytes, string path)
    {
        if (bytes.AsSpan().StartsWith("RIFF"u8)) return Wave.Read(bytes) is var (samples, rate) ? Of(samples, rate) : Damaged(path);
        if (!bytes.AsSpan().StartsWith("OggS"u8)) return Damaged(path);
        var reader = new VorbisReader(new MemoryStream(bytes));
        var clip = new SoundClip
        {
            Length = (float)reader.TotalTime.TotalSeconds,
            Rate = reader.SampleRate,
            Samples = Devices.Sounds ? new short[reader.TotalSamples * 2] : [],
        };
        if (clip.Samples.Length == 0) reader.Dispose();
        else if (clip.Length <= LongSeconds) clip.Decode(reader);
        else Task.Run(() => clip.Decode(reader));
        return clip;
    }

    internal static SoundClip Of(short[] samples, int rate) => new() { Samples = samples, Rate = rate, Length = samples.Length / 2 / (float)rate, ready = samples.Length / 2 };

    static SoundClip? Damaged(string path)
    {
        Log.Error($"'{path}' is no sound that can be read");
        return null;
    }

    void Decode(VorbisReader reader)
    {
        using (reader)
        {
            var channels = reader.Channels;
            var buffer = new float[4096 * channels];
            var at = 0;
            while (at < Samples.Length && reader.ReadSamples(buffer) is > 0 and var got)
            {
                for (var i = 0; i + channels <= got && at < Samples.Length; i += channels)
                {
                    Samples[at++] = Short(buffer[i]);
                    Samples[at++] = Short(buffer[i + (channels > 1 ? 1 : 0)]);
                }
                Volatile.Write(ref ready, at / 2);
            }
        }
        Volatile.Write(ref ready, Frames);
    }

    internal static short Short(float v) => (short)(Math.Clamp(v, -1, 1) * short.MaxValue);
}
