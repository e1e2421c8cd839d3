using System.Buffers.Binary;

namespace Engine;

/// <summary>Plain wave files of 8 or 16 whole, or 32 broken bits.</summary>
static class Wave
{
    public static (short[] Samples, int Rate)? Read(ReadOnlySpan<byte> file)
    {
        int kind = 0,
            channels = 0,
            rate = 0,
            bits = 0;
        for (var at = 12; at + 8 <= file.Length; )
        {
            var name = file.Slice(at, 4);
            var size = BinaryPrimitives.ReadInt32LittleEndian(file[(at + 4)..]);
            if (size < 0)
                return null;
            var body = file.Slice(at + 8, Math.Min(size, file.Length - at - 8));
            if (name.SequenceEqual("fmt "u8) && body.Length >= 16)
            {
                kind = BinaryPrimitives.ReadUInt16LittleEndian(body);
                channels = BinaryPrimitives.ReadUInt16LittleEndian(body[2..]);
                rate = BinaryPrimitives.ReadInt32LittleEndian(body[4..]);
                bits = BinaryPrimitives.ReadUInt16LittleEndian(body[14..]);
            }
            else if (name.SequenceEqual("data"u8))
                return channels > 0 && rate > 0 && Convert(body, kind, channels, bits) is { } samples ? (samples, rate) : null;
            at += 8 + size + (size & 1);
        }
        return null;
    }

    static short[]? Convert(ReadOnlySpan<byte> data, int kind, int channels, int bits)
    {
        var known = (kind, bits) is (1 or 0xFFFE, 8 or 16) or (3, 32);
        if (!known)
            return null;
        var width = bits / 8;
        var frames = data.Length / (width * channels);
        var samples = new short[frames * 2];
        for (var i = 0; i < frames; i++)
        for (var side = 0; side < 2; side++)
        {
            var sample = data[((i * channels + Math.Min(side, channels - 1)) * width)..];
            samples[i * 2 + side] = width switch
            {
                1 => (short)((sample[0] - 128) << 8),
                2 => BinaryPrimitives.ReadInt16LittleEndian(sample),
                _ => SoundClip.Short(BinaryPrimitives.ReadSingleLittleEndian(sample)),
            };
        }
        return samples;
    }
}
