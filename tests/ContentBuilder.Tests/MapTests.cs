using ContentBuilder.Core;
using ContentBuilder.Maps;

namespace ContentBuilder.Tests;

public class MapTests
{
    [Theory]
    [InlineData("rock at=1,2", 1, "'ground' is missing")]
    [InlineData("ground\nrock", 2, "where does it stand?")]
    [InlineData("ground\nrock at=1", 2, "at=x,row")]
    [InlineData("ground\nrock at=1,b", 2, "'b' is no number")]
    [InlineData("ground colour=ffffff", 1, "knows no 'colour'")]
    [InlineData("ground stones=cheese", 1, "no ground is laid with 'cheese'")]
    [InlineData("ground\nrock item=stone at=0,0\npillar item=stone at=0,0", 3, "two items 'stone'")]
    public void AFaultInAMapNamesItsPlace(string text, int line, string message)
    {
        var e = Assert.Throws<ContentException>(() => MapRoom.Read("map.txt", text.Split('\n')));
        Assert.Equal(("map.txt", line), (e.File, e.Line));
        Assert.Contains(message, e.Message);
    }

    [Fact]
    public void APropIsCutToItsPictureAndStandsOnItsFoot()
    {
        var (_, props, _) = MapRoom.Read("map.txt", ["ground", "pillar at=1,2"]);
        var picture = new PropPicture(props[0].Name, props[0].Line);
        using var bitmap = picture.Paint();
        Assert.Equal((picture.Part.Width, picture.Part.Height), (bitmap.Width, bitmap.Height));
        Assert.InRange(picture.Middle.X, -0.02f, 0.02f);
        Assert.Equal(255, bitmap.GetPixel(bitmap.Width / 2, bitmap.Height / 2).Alpha);
        Assert.Equal(0, bitmap.GetPixel(1, 1).Alpha);
    }
}
