using System.Buffers.Binary;
using System.Text;

namespace ProtoBase;

public enum FrameState
{
    /// <summary>Whole and sound: the packet stands deciphered in the buffer.</summary>
    Good,

    /// <summary>More bytes must arrive first.</summary>
    Partial,
    BadMagic,
    BadLength,
    BadBodyLength,
    BadChecksum,
}

/// <summary>
/// The enciphered frame around every packet between client and game server: magic, length, checksum, running number.
/// Each side of a connection has one.
/// </summary>
public sealed class SecureFrame
{
    public const ushort CipherMagic = 0x3245,
        SimpleMagic = 0x3246;

    /// <summary>Bytes before the packet.</summary>
    public const int PrefixSize = 10;

    /// <summary>No packet makes a longer frame.</summary>
    public const int Largest = 65532;
    const int HeadSize = 4,
        LeastSize = 11,
        CrcAt = 4,
        SeqAt = 8,
        CmdAt = 12,
        InnerLengthAt = 14,
        InnerHeadSize = 6;

    /// <summary>Anybody can write frames that are only scrambled, as long as no key for them has been agreed on.</summary>
    public bool TakesSimple { get; init; } = true;

    uint[] m_encKey = [];
    readonly byte[] m_simpleEncKey = new byte[4];
    ushort m_encSeq;

    public void SetEncryptKey(string key) => m_encKey = FastXXTEA.ToUInt32Array(Encoding.UTF8.GetBytes(key), false);

    public void SetSimpleEncKey(uint key) => BinaryPrimitives.WriteUInt32BigEndian(m_simpleEncKey, key);

    /// <summary>Each connection counts from 0.</summary>
    public void Restart() => m_encSeq = 0;

    /// <summary>Writes the frame and answers its length; 0 when the packet is too long for a frame or for the buffer.</summary>
    public int Write(ReadOnlySpan<byte> packet, Span<byte> frame, bool simple)
    {
        int group = simple ? 4 : 16,
            region = (packet.Length + InnerHeadSize + group - 1) / group * group,
            length = region + HeadSize;
        if (length > Largest || length > frame.Length)
            return 0;
        BinaryPrimitives.WriteUInt16BigEndian(frame, simple ? SimpleMagic : CipherMagic);
        BinaryPrimitives.WriteUInt16BigEndian(frame[2..], (ushort)length);
        BinaryPrimitives.WriteUInt32BigEndian(frame[CrcAt..], Crc32.Of(packet));
        BinaryPrimitives.WriteUInt16BigEndian(frame[SeqAt..], m_encSeq++);
        packet.CopyTo(frame[PrefixSize..]);
        frame[(PrefixSize + packet.Length)..length].Clear();
        var body = frame[HeadSize..length];
        if (simple)
            Scramble(body);
        else
            FastXXTEA.Encipher(body, m_encKey);
        return length;
    }

    /// <summary>Looks at the frame at the start of the bytes; a whole one is deciphered in place.</summary>
    /// <param name="limit">A frame of this length or more is refused.</param>
    /// <param name="length">Of the whole frame, as it says itself.</param>
    public FrameState Read(Span<byte> bytes, int limit, out int length)
    {
        length = 0;
        if (bytes.Length < LeastSize)
            return FrameState.Partial;
        ushort magic = BinaryPrimitives.ReadUInt16BigEndian(bytes);
        if (magic != CipherMagic && !(magic == SimpleMagic && TakesSimple))
            return FrameState.BadMagic;
        length = BinaryPrimitives.ReadUInt16BigEndian(bytes[2..]);
        if (length < LeastSize || length >= limit)
            return FrameState.BadLength;
        if (bytes.Length < length)
            return FrameState.Partial;
        var body = bytes[HeadSize..length];
        if (magic == CipherMagic)
            FastXXTEA.Decipher(body, m_encKey);
        else if (length % 4 != 0)
            return FrameState.BadBodyLength;
        else
            Scramble(body);
        return IsSound(bytes[..length]) ? FrameState.Good : FrameState.BadChecksum;
    }

    /// <summary>The message id of a frame that has been read.</summary>
    public static int CmdOf(ReadOnlySpan<byte> frame) =>
        frame.Length < CmdAt + 2 ? 0 : BinaryPrimitives.ReadUInt16BigEndian(frame[CmdAt..]);

    static bool IsSound(ReadOnlySpan<byte> frame) => SumOf(frame) == BinaryPrimitives.ReadUInt32BigEndian(frame[CrcAt..]);

    /// <summary>
    /// The checksum of the packet in a frame that has been read. It says its own length, and what follows it is filling; null when it
    /// cannot be one.
    /// </summary>
    public static uint? SumOf(ReadOnlySpan<byte> frame)
    {
        if (frame.Length < InnerLengthAt + 2)
            return null;
        int inner = BinaryPrimitives.ReadUInt16BigEndian(frame[InnerLengthAt..]);
        return frame.Length >= inner + PrefixSize && inner >= InnerHeadSize ? Crc32.Of(frame.Slice(PrefixSize, inner)) : null;
    }

    void Scramble(Span<byte> body)
    {
        for (int i = 0; i < body.Length; i++)
            body[i] ^= m_simpleEncKey[i & 3];
    }
}
