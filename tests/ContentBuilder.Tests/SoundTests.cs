using ContentBuilder.Core;
using ContentBuilder.Sounds;

namespace ContentBuilder.Tests;

public class SoundTests
{
    const string Header = "piece tea loop\ntempo 240\nmeter 4\nroom .3 .2\nvoice lute lute\n";

    [Fact]
    public void EqualTextsGiveEqualBytes()
    {
        byte[] Render()
        {
            var piece = Piece.Read("tea.txt", Header + "section A\n lute: 1 2~ [3 5] - |\n | 6% - - - |\nplay A").Single();
            return OggFile.Write(Music.Render(piece), piece.Loop);
        }
        byte[] once = Render();
        Assert.Equal("OggS"u8, once.AsSpan(0, 4));
        Assert.Equal(once, Render());
    }

    [Theory]
    [InlineData("section A\n lute: 1 2 3 | 5 - - - |\nplay A", 8, "3 steps instead of 4")]
    [InlineData("section A\n lute: 1 2 3 8\nplay A", 8, "cannot read '8'")]
    [InlineData("section A\n flute: 1 2 3 5\nplay A", 8, "no voice flute")]
    [InlineData("section A\n lute: Verse\nplay A", 8, "no phrase Verse")]
    [InlineData("play B", 6, "no section B")]
    public void AFaultInMusicNamesItsPlace(string text, int row, string message)
    {
        var e = Assert.Throws<ContentException>(() => Piece.Read("tea.txt", Header + text));
        Assert.Equal(("tea.txt", row), (e.File, e.Line));
        Assert.Contains(message, e.Message);
    }

    [Theory]
    [InlineData("effect tap loud", 1)]
    [InlineData("effect tap ui\n trumpet 440", 2)]
    [InlineData("effect tap ui\n wood 880\n play lute 9", 3)]
    public void AFaultInAnEffectNamesItsPlace(string text, int row)
    {
        var e = Assert.Throws<ContentException>(() => Effect.Read("fx.txt", text).Single().Render());
        Assert.Equal(("fx.txt", row), (e.File, e.Line));
    }

    [Fact]
    public void AnEffectHasTheLoudnessOfItsRole()
    {
        float[][] x = Effect.Read("fx.txt", "effect tap ui\n wood 880 env=0/0/60\n glass 1760 env=0/0/130 vol=-7").Single().Render();
        Assert.InRange(Loudness.OfEffect(x), -20.5, -19.5);
        Assert.True(x.Max(side => side.Max(Math.Abs)) < 0.9);
    }

    [Fact]
    public void ALoopGoesOnWhereItEnds()
    {
        var piece = Piece
            .Read(
                "tea.txt",
                "piece tea loop\ntempo 100\nroom 2.4 .9\nvoice organ organ room=1\nsection A\n organ: 1'+5' - - . | .*4\nplay A"
            )
            .Single();
        foreach (float[] side in Music.Render(piece))
        {
            double Step(int i) => Math.Abs(side[(i + side.Length) % side.Length] - side[(i - 1 + side.Length) % side.Length]);
            Assert.True(Step(0) <= Enumerable.Range(1, 400).Max(i => Math.Max(Step(i), Step(-i))) * 1.05);
        }
    }
}
