using System.Text;
using ProtoBase;

namespace GameProto.Tests;

public class Crc32Tests
{
    /// <summary>Shorter than a step, a step and a rest, whole steps.</summary>
    [Theory]
    [InlineData("", 0u)]
    [InlineData("abc", 0x352441C2u)]
    [InlineData("123456789", 0xCBF43926u)]
    [InlineData("The quick brown fox jumps over the lazy dog", 0x414FA339u)]
    public void TheChecksumIsTheOneOfZipFiles(string text, uint expected) =>
        Assert.Equal(expected, Crc32.Of(Encoding.ASCII.GetBytes(text)));
}
