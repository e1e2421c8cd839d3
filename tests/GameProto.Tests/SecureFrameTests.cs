using ProtoBase;

namespace GameProto.Tests;

public class SecureFrameTests
{
    static readonly byte[] s_packet = Convert.FromHexString("324307d1001000000000000100000000");

    static SecureFrame Frame(uint simpleKey = 0)
    {
        var frame = new SecureFrame();
        frame.SetEncryptKey("demo-key-0123456");
        frame.SetSimpleEncKey(simpleKey);
        return frame;
    }

    [Fact]
    public void TheFrameIsWhatServersExpect()
    {
        var bytes = new byte[100];
        int length = Frame().Write(s_packet, bytes, simple: false);
        Assert.Equal("32450024a92b9aa93927f308dfc3e82ab611ec7edbaad95cf8ec09ef77c60c9a2844f98e", Convert.ToHexStringLower(bytes[..length]));
    }

    [Theory]
    [InlineData(16, false, 36)]
    [InlineData(10, false, 20)]
    [InlineData(16, true, 28)]
    public void LengthsAreRoundedToTheCipher(int packet, bool simple, int expected) =>
        Assert.Equal(expected, Frame().Write(new byte[packet], new byte[200], simple));

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void APeerReadsWhatWasWritten(bool simple)
    {
        var bytes = new byte[200];
        int length = Frame(0x01020304).Write(s_packet, bytes, simple);
        for (int held = 0; held < length; held++)
            Assert.Equal(FrameState.Partial, Frame(0x01020304).Read(bytes.AsSpan(0, held).ToArray(), 1000, out _));
        Assert.Equal(FrameState.Good, Frame(0x01020304).Read(bytes, 1000, out int read));
        Assert.Equal(length, read);
        Assert.Equal(s_packet, bytes.AsSpan(SecureFrame.PrefixSize, s_packet.Length).ToArray());
        Assert.Equal(2001, SecureFrame.CmdOf(bytes));
    }

    [Fact]
    public void DamagedFramesAreRefused()
    {
        byte[] Written(Action<byte[]> damage)
        {
            var bytes = new byte[200];
            Frame().Write(s_packet, bytes, simple: false);
            damage(bytes);
            return bytes;
        }
        FrameState Read(Action<byte[]> damage) => Frame().Read(Written(damage), 1000, out _);
        Assert.Equal(FrameState.BadMagic, Read(b => b[1] = 0));
        Assert.Equal(FrameState.BadLength, Read(b => b[3] = 10));
        Assert.Equal(FrameState.BadLength, Read(b => b[2] = 200));
        Assert.Equal(FrameState.BadChecksum, Read(b => b[20] ^= 1));
        Assert.Equal(0, Frame().Write(new byte[65515], new byte[70000], simple: false));
        Assert.NotEqual(0, Frame().Write(new byte[65514], new byte[70000], simple: false));

        // a frame too short for a packet, with a checksum of 0
        byte[] tiny = [0x32, 0x46, 0, 12, 0, 0, 0, 0, 0, 0, 0, 0];
        Assert.Equal(FrameState.BadChecksum, Frame().Read(tiny, 1000, out _));
    }
}
