using System.Buffers.Binary;
using NVorbis;

namespace Engine;

/// <summary>Sound as samples of two channels. A piece is decoded on a worker while its beginning already plays.</summary>
public sealed class SoundClip : Asset
{
    int ready;

    public float Length { get; private init; }

    internal int Rate { get; private init; } = 44100;

    /// <summary>Left, right, left, right.</summary>
    internal short[] Samples { get; private init; } = [];
    internal int Frames => Samples.Length / 2;

    /// <summary>How many frames are decoded.</summary>
    internal int Ready => Volatile.Read(ref ready);

    internal static SoundClip? Read(byte[] bytes, string path) => Read(bytes, path, Devices.Sounds);

    /// <param name="heard">Nobody decodes what no device plays.</param>
    internal static SoundClip? Read(byte[] bytes, string path, bool heard)
    {
        if (bytes.AsSpan().StartsWith("RIFF"u8))
            return Wave.Read(bytes) is var (samples, pace) ? Of(samples, pace) : Damaged(path);
        if (Measure(bytes) is not var (rate, frames))
            return Damaged(path);
        var clip = new SoundClip
        {
            Length = (float)frames / rate,
            Rate = rate,
            Samples = heard ? new short[frames * 2] : [],
        };
        if (clip.Samples.Length > 0)
            Task.Run(() => clip.Decode(bytes, path));
        return clip;
    }

    /// <summary>From the first page and the last: opening the decoder takes milliseconds, and a fight loads dozens of sounds.</summary>
    static (int Rate, int Frames)? Measure(ReadOnlySpan<byte> ogg)
    {
        const int rateAt = 12,
            framesAt = 6;
        var (head, last) = (ogg.IndexOf("\u0001vorbis"u8), ogg.LastIndexOf("OggS"u8));
        if (!ogg.StartsWith("OggS"u8) || head < 0 || head + rateAt + 4 > ogg.Length || last + framesAt + 8 > ogg.Length)
            return null;
        var rate = BinaryPrimitives.ReadInt32LittleEndian(ogg[(head + rateAt)..]);
        var frames = BinaryPrimitives.ReadInt64LittleEndian(ogg[(last + framesAt)..]);
        return rate > 0 && frames is > 0 and < int.MaxValue / 2 ? (rate, (int)frames) : null;
    }

    internal static SoundClip Of(short[] samples, int rate) =>
        new()
        {
            Samples = samples,
            Rate = rate,
            Length = samples.Length / 2 / (float)rate,
            ready = samples.Length / 2,
        };

    static SoundClip? Damaged(string path)
    {
        Log.Error($"'{path}' is no sound that can be read");
        return null;
    }

    void Decode(byte[] file, string path)
    {
        try
        {
            using var reader = new VorbisReader(new MemoryStream(file));
            var channels = reader.Channels;
            var buffer = new float[4096 * channels];
            var at = 0;
            // asked for more than the last packet holds, the decoder may never return
            int Wanted() => Math.Min(buffer.Length, (Samples.Length - at) / 2 * channels);
            while (at < Samples.Length && reader.ReadSamples(buffer.AsSpan(0, Wanted())) is > 0 and var got)
            {
                for (var i = 0; i + channels <= got; i += channels)
                {
                    Samples[at++] = Short(buffer[i]);
                    Samples[at++] = Short(buffer[i + (channels > 1 ? 1 : 0)]);
                }
                Volatile.Write(ref ready, at / 2);
            }
        }
        catch (Exception e)
        {
            Log.Fault(e, $"decoding '{path}'");
        }
        Volatile.Write(ref ready, Frames);
    }

    internal static short Short(float v) => (short)(Math.Clamp(v, -1, 1) * short.MaxValue);
}
