using static ProtoBase.PbError.ErrorType;

public class BufferTests
{
    static string Hex(PbWriteBuf buf) => Convert.ToHexString(buf.beginPtr!, 0, buf.position);

    [Theory]
    [InlineData("abc", 4, PB_NO_ERROR, "0000000461626300")]
    [InlineData("abcd", 4, PB_ERR_STR_LEN_TOO_BIG, "")]
    [InlineData(null, 0, PB_NO_ERROR, "0000000100")]
    [InlineData("\u4e2d", 4, PB_NO_ERROR, "00000004E4B8AD00")]
    [InlineData("\u4e2d", 3, PB_ERR_STR_LEN_TOO_BIG, "")]
    [InlineData("ab\0", 3, PB_NO_ERROR, "00000003616200")]
    public void Texts_travel_counted_and_closed(string? text, int max, ErrorType expected, string bytes)
    {
        var buf = new PbWriteBuf(32);
        Assert.Equal(expected, buf.writeString(text, max));
        Assert.Equal(bytes, Hex(buf));
    }

    [Fact]
    public void A_text_needs_room_for_all_of_it()
    {
        var buf = new PbWriteBuf(7);
        Assert.Equal(PB_ERR_WRITE_BUFF_INSUFFIX, buf.writeString("abc", 64));
        buf.clearUsedData();
        Assert.Equal(PB_NO_ERROR, buf.writeString("ab", 64));
        Assert.Equal(PB_ERR_WRITE_BUFF_INSUFFIX, new PbWriteBuf().writeString("abc", 64));
        Assert.Equal(PB_ERR_ARG_IS_NULL, new PbWriteBuf().writeInt32(1));
    }

    [Fact]
    public void Numbers_past_the_end_read_as_zero()
    {
        var buf = new PbReadBuf([7, 8, 9], 3);
        Assert.Equal(PB_NO_ERROR, buf.readInt32(out int number));
        Assert.Equal((0, 0), (number, buf.getUsedSize()));
        Assert.Equal(PB_NO_ERROR, buf.readUInt8(out byte first));
        Assert.Equal(7, first);
        Assert.Equal(PB_ERR_STR_LEN_TOO_SMALL, buf.readString(out _, 64));
        buf.setUsedSize(3);
        Assert.Equal(1, buf.getUsedSize());
        Assert.Equal(PB_ERR_ARG_IS_NULL, new PbReadBuf().readFloat(out _));
    }

    [Theory]
    [InlineData("0000000100", PB_NO_ERROR, "")]
    [InlineData("00000000", PB_ERR_STR_LEN_TOO_SMALL, "")]
    [InlineData("00000041", PB_ERR_STR_LEN_TOO_BIG, "")]
    [InlineData("000000056162", PB_ERR_STR_LEN_TOO_BIG, "")] // says more than there is
    [InlineData("00000003616200", PB_NO_ERROR, "ab")]
    public void Only_sound_texts_are_read(string bytes, ErrorType expected, string text)
    {
        var data = Convert.FromHexString(bytes);
        Assert.Equal(expected, new PbReadBuf(data, data.Length).readString(out string read, 64));
        Assert.Equal(text, read);
    }

    /// <summary>Servers cut long names by bytes. Whoever keeps or passes on what came packs it again.</summary>
    [Theory]
    [InlineData("00000005E4B8ADE400", "\u4e2d?")]
    [InlineData("00000005FFFEFDFC00", "????")]
    [InlineData("00000005EFBFBD6100", "\ufffda")]
    public void A_text_with_broken_letters_is_no_longer_than_it_was(string bytes, string text)
    {
        var data = Convert.FromHexString(bytes);
        Assert.Equal(PB_NO_ERROR, new PbReadBuf(data, data.Length).readString(out string read, 5));
        Assert.Equal(text, read);
        Assert.Equal(PB_NO_ERROR, new PbWriteBuf(32).writeString(read, 5));
    }

    [Fact]
    public void A_ring_gives_bytes_back_in_order()
    {
        var ring = new RingBuffer(8, false);
        byte[] source = [.. Enumerable.Range(1, 11).Select(i => (byte)i)],
            into = new byte[16];
        Assert.True(ring.PushData(source, 0, 6));
        Assert.Equal(4, ring.FetchData(into, 0, 4));
        Assert.True(ring.PushData(source, 6, 5));
        Assert.False(ring.PushData(source, 0, 1));
        Assert.Equal(7, ring.FetchData(into, 0, 10));
        Assert.Equal(source[4..], into[..7]);

        var growing = new RingBuffer(8, true);
        growing.PushData(source, 0, 5);
        Assert.True(growing.PushData(source, 5, 4));
        Assert.Equal(15, growing.GetCapacity());
        Assert.Equal(9, growing.FetchData(into, 0, 16));
        Assert.Equal(source[..9], into[..9]);
    }

    [Fact]
    public void A_frame_head_has_ten_bytes()
    {
        var frame = new net.CSSecPkgPart();
        frame.create();
        (frame.Body.Crc, frame.Body.Seq) = (258, 5);
        var buf = new PbWriteBuf(16);
        Assert.Equal(PB_NO_ERROR, frame.pack(buf, 0, new PbStack()));
        Assert.Equal("32450000000001020005", Hex(buf));
    }
}
