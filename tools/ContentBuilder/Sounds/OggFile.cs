using OggVorbisEncoder;

namespace ContentBuilder.Sounds;

static class OggFile
{
    /// <summary>
    /// The encoder swallows its first 1024 samples and guesses at the end, so it gets more on both sides: a loop
    /// its own other end, anything else silence. The last packet is then marked with the true length, where every
    /// decoder stops: the loop closes exactly.
    /// </summary>
    public static byte[] Write(float[][] sound, bool loop)
    {
        const int block = 1024,
            more = 8192;
        int n = sound[0].Length;
        float[][] padded = [.. sound.Select(side => Pad(side, loop, block, more))];
        var info = VorbisInfo.InitVariableBitRate(sound.Length, Dsp.Rate, .3f);
        var stream = new OggStream(1);
        var output = new MemoryStream(n / 4);
        void Flush(bool force)
        {
            while (stream.PageOut(out OggPage page, force))
            {
                output.Write(page.Header);
                output.Write(page.Body);
            }
        }

        stream.PacketIn(HeaderPacketBuilder.BuildInfoPacket(info));
        stream.PacketIn(HeaderPacketBuilder.BuildCommentsPacket(new Comments()));
        stream.PacketIn(HeaderPacketBuilder.BuildBooksPacket(info));
        Flush(true);
        var state = ProcessingState.Create(info);
        for (int at = 0; at + block <= padded[0].Length; at += block)
        {
            state.WriteData(padded, block, at);
            while (state.PacketOut(out OggPacket packet))
            {
                bool last = packet.GranulePosition >= n;
                stream.PacketIn(last ? new OggPacket(packet.PacketData, true, n, packet.PacketNumber) : packet);
                Flush(last);
                if (last)
                    return output.ToArray();
            }
        }
        throw new InvalidOperationException("the packer kept too much back");
    }

    static float[] Pad(float[] side, bool loop, int before, int after)
    {
        int n = side.Length;
        var padded = new float[before + n + after];
        side.CopyTo(padded, before);
        if (!loop)
            return padded;
        for (int i = 0; i < after; i++)
            padded[before + n + i] = side[i % n];
        for (int i = 0; i < before; i++)
            padded[i] = side[(n - before % n + i) % n];
        return padded;
    }
}
