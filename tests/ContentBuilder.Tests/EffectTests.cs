using System.Text.Json;
using ContentBuilder.Core;
using ContentBuilder.Effects;

namespace ContentBuilder.Tests;

public sealed class EffectTests : FolderTest
{
    string Write(string text)
    {
        EffectText.Write(new Output(Folder), "fx.txt", text.Split('\n'));
        return Path.Combine(Folder, "Resources");
    }

    [Fact]
    public void AnEffectBecomesATemplateWithOneRecipeForEachShower()
    {
        string folder = Write("effect Effect/Demo/puff ui\nsmoke #ffffff n=5 speed=1,2 up=.5\nring #00ff00 ground steady loop life=2");
        string[] nodes = File.ReadAllLines(Path.Combine(folder, "Effect/Demo/puff.node"));
        Assert.Equal("puff", nodes[0]);
        Assert.Contains("LocalScale=(100,100,100)", nodes[1]);
        Assert.EndsWith("LocalPosition=(0,.5,0) | ParticleView Recipe=@Effect/Demo/puff-1 Order=21", nodes[2]);
        Assert.EndsWith("Order=-148", nodes[3]);

        using var smoke = JsonDocument.Parse(File.ReadAllText(Path.Combine(folder, "Effect/Demo/puff-1.fx")));
        Assert.Equal("[[0,5]]", smoke.RootElement.GetProperty("bursts").GetRawText());
        Assert.Equal("#ffffff00", smoke.RootElement.GetProperty("color").EnumerateArray().Last().GetString());
        using var ring = JsonDocument.Parse(File.ReadAllText(Path.Combine(folder, "Effect/Demo/puff-2.fx")));
        Assert.Equal(2, ring.RootElement.GetProperty("duration").GetDouble());
    }

    [Theory]
    [InlineData("ring #ffffff", 1)]
    [InlineData("effect a\ncloud #ffffff", 2)]
    [InlineData("effect a\nring white", 2)]
    [InlineData("effect a\nring #ffffff\nring #ffffff sise=2", 3)]
    [InlineData("effect a\nring #ffffff size=big", 2)]
    public void AFaultNamesItsPlace(string text, int line)
    {
        var e = Assert.Throws<ContentException>(() => Write(text));
        Assert.Equal(("fx.txt", line), (e.File, e.Line));
    }
}
