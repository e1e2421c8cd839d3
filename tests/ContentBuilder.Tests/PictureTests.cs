using System.Text.Json;
using ContentBuilder.Core;
using ContentBuilder.Pictures;

namespace ContentBuilder.Tests;

public sealed class PictureTests : FolderTest
{
    const string Plate = """
        <svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 40 20" data-shadow="2" data-slice="12 6 12 4">
        <path class="gold b3" fill="#e9b44c" d="M2 2H38V18H2Z"/>
        </svg>
        """;

    static Drawing Read(string svg) => SvgFile.Read("plate.svg", svg, Relief.Materials);

    string Bake(Action<Output> write)
    {
        string folder = Path.Combine(Folder, Path.GetRandomFileName());
        write(new Output(folder));
        return folder;
    }

    /// <summary>Sizes that fill no whole vector, and shapes that are sparse, dense or missing.</summary>
    [Theory]
    [InlineData(1, 5, 0.5f, 100)]
    [InlineData(21, 13, 0.02f, 100)]
    [InlineData(21, 13, 0.98f, 100)]
    [InlineData(37, 24, 0.01f, 4)]
    [InlineData(9, 9, 0, 6)]
    public void DistancesAreThoseToTheNearestPixelBeyondTheOutline(int width, int height, float dense, float reach)
    {
        var random = new Random(3);
        var shape = new Field(width, height);
        for (int i = 0; i < shape.Values.Length; i++)
            shape[i] = random.NextSingle() < dense ? 1 : 0;
        Field signed = shape.SignedDistance(reach),
            inside = shape.Inside(reach);
        for (int i = 0; i < shape.Values.Length; i++)
        {
            float nearest = reach;
            for (int j = 0; j < shape.Values.Length; j++)
                if (shape[i] != shape[j])
                    nearest = MathF.Min(nearest, float.Hypot(i % width - j % width, i / width - j / width));
            Assert.Equal(shape[i] > 0 ? nearest - 0.5f : 0.5f - nearest, signed[i], 0.001f);
            Assert.Equal(shape[i] > 0 ? nearest : 0, inside[i], 0.001f);
        }
    }

    [Fact]
    public void ABlurSpreadsAPointEvenlyAndLeavesAnEvenGroundAlone()
    {
        const int width = 43,
            middle = 21;
        var point = new Field(width, width);
        point[middle * width + middle] = 1;
        var even = new Picture(width, 9);
        even.Values.Fill(0.25f);

        var soft = point.Blur(3);
        even.Blur(3);

        Assert.Equal(1, soft.Values.ToArray().Sum(), 0.001f);
        float square = 0;
        for (int i = 0; i < soft.Values.Length; i++)
        {
            square += soft[i] * (i % width - middle) * (i % width - middle);
            Assert.Equal(soft[i], soft[i % width * width + i / width], 0.00001f);
        }
        Assert.Equal(3, MathF.Sqrt(square), 0.2f);
        Assert.All(even.Values.ToArray(), value => Assert.Equal(0.25f, value, 0.0001f));
    }

    [Fact]
    public void ArraysThatServeAgainAreEmptyAndNobodyElseHoldsThem()
    {
        const int length = 30_000;
        using (Scratch.Open())
            Array.Fill(Scratch.Take(length), 1);
        using var work = Scratch.Open();
        float[] outer = Scratch.Take(length);
        Assert.DoesNotContain(1f, outer[..length]); // it may be longer
        using (Scratch.Open())
            Assert.NotSame(outer, Scratch.Take(length));
        Assert.NotSame(outer, Scratch.Take(length));
    }

    [Fact]
    public void EqualDrawingsGiveEqualBytes()
    {
        string[] folders =
        [
            Bake(o => new DrawnAtlas([Read(Plate)]).Write(o, "UI/Test")),
            Bake(o => new DrawnAtlas([Read(Plate)]).Write(o, "UI/Test")),
        ];
        foreach (string file in (string[])["Test.atlas", "Test-1x.png", "Test-2x.png"])
        {
            byte[][] bytes = [.. folders.Select(f => File.ReadAllBytes(Path.Combine(f, "Resources/UI", file)))];
            Assert.NotEmpty(bytes[0]);
            Assert.Equal(bytes[0], bytes[1]);
        }
    }

    [Fact]
    public void AnAtlasTellsRectangleBorderAndRoomOfTheSingleSize()
    {
        string folder = Bake(o => new DrawnAtlas([Read(Plate)]).Write(o, "UI/Test"));
        using var json = JsonDocument.Parse(File.ReadAllText(Path.Combine(folder, "Resources/UI/Test.atlas")));
        var plate = json.RootElement.GetProperty("sprites").GetProperty("plate");
        int[] Numbers(string name) => [.. plate.GetProperty(name).EnumerateArray().Select(n => n.GetInt32())];
        Assert.Equal([40, 20], Numbers("rect")[2..]);
        Assert.Equal([12, 6, 12, 4], Numbers("border"));
        Assert.Equal([5, 5, 5, 5], Numbers("room"));

        int[] size = [.. json.RootElement.GetProperty("size").EnumerateArray().Select(n => n.GetInt32())];
        using var twice = SkiaSharp.SKBitmap.Decode(Path.Combine(folder, "Resources/UI/Test-2x.png"));
        Assert.Equal((size[0] * 2, size[1] * 2), (twice.Width, twice.Height));
        var corner = Numbers("rect");
        Assert.Equal(255, twice.GetPixel(corner[0] * 2 + 10, corner[1] * 2 + 10).Alpha);
        Assert.True(
            twice.GetPixel((corner[0] + 20) * 2, (corner[1] + 20) * 2 + 2).Alpha is > 0 and < 255,
            "the shadow lies in the room below"
        );
    }

    [Fact]
    public void AFaintPartWithoutRoomStaysFaint()
    {
        var faint = Read("<svg viewBox=\"0 0 9 9\"><path class=\"flat\" fill=\"#204060\" fill-opacity=\".5\" d=\"M0 0H9V9H0Z\"/></svg>");
        string folder = Bake(o => new DrawnAtlas([faint]).Write(o, "UI/Test"));
        using var picture = SkiaSharp.SKBitmap.Decode(Path.Combine(folder, "Resources/UI/Test-1x.png"));
        Assert.InRange(picture.GetPixel(6, 6).Alpha, 126, 129); // two pixels of gap, then the part
    }

    [Theory]
    [InlineData("<path class=\"velvet b3\" d=\"M0 0H9V9Z\"/>", 2, "'velvet b3' is no look")]
    [InlineData("<path d=\"M0 0H9V9Z\"/>\n<path fill=\"reddish\" d=\"M0 0H9V9Z\"/>", 3, "'reddish' is no colour")]
    [InlineData("<use href=\"#roof\"/>", 2, "nothing is called 'roof'")]
    [InlineData("<path d=\"M0 0H9V9Z\">", 3, "")]
    public void AFaultInADrawingNamesItsPlace(string shapes, int line, string message)
    {
        var e = Assert.Throws<ContentException>(() => Read($"<svg viewBox=\"0 0 9 9\">\n{shapes}\n</svg>"));
        Assert.Equal(("plate.svg", line), (e.File, e.Line));
        Assert.Contains(message, e.Message);
    }

    [Theory]
    [InlineData("gold M0 0H9V9Z", 1)]
    [InlineData("=a\ngold b3", 2)]
    [InlineData("=a\ngold @o 4 4\n", 2)]
    [InlineData("=a\ngold M0 0H9V9Z\n=b :a silver>gold", 3)]
    [InlineData("=a\ngold M0 0H9V9Z\n=a", 3)]
    public void AFaultInAnIconNamesItsPlace(string text, int line)
    {
        var e = Assert.Throws<ContentException>(() => IconText.Read("icons.txt", text.Split('\n')));
        Assert.Equal(("icons.txt", line), (e.File, e.Line));
    }

    [Fact]
    public void IconsUseThoseOfOtherFilesAndEachFileIsAPageOfItsOwn()
    {
        (string, string[])[] files =
        [
            (
                "a.txt",
                [
                    "=big 20",
                    "gold @b 0 0 96 96 0",
                    "put coin 72 72 .5",
                    "=bite",
                    "gap @b 0 0 48 96 0",
                    "=half :coin gold>jade",
                    "put bite 48 48 1",
                ]
            ),
            ("b.txt", ["=coin", "gold @o 48 48 40"]),
        ];
        var icons = new IconText(files);
        Assert.Equal(["big", "half"], icons.Draw("a.txt").Select(d => d.Name));
        Assert.Contains("gold @o 48 48 40", icons.Source("a.txt")); // a new coin is a new page a
        Assert.DoesNotContain("jade", icons.Source("b.txt"));

        string folder = Bake(o =>
        {
            var atlas = new DrawnAtlas(icons.Draw(), true);
            atlas.WriteIndex(o, "UI/Icons", "UI/Icons");
            atlas.WritePictures(o, "UI/Icons");
        });
        using var json = JsonDocument.Parse(File.ReadAllText(Path.Combine(folder, "Resources/UI/Icons.atlas")));
        var pages = json
            .RootElement.GetProperty("pages")
            .EnumerateArray()
            .ToDictionary(p => p.GetProperty("picture").GetString()!, p => p.GetProperty("sprites"));
        Assert.Equal(["Icons-a-1x", "Icons-b-1x"], pages.Keys);
        int[] rect = [.. pages["Icons-a-1x"].GetProperty("half").GetProperty("rect").EnumerateArray().Select(n => n.GetInt32())];
        using var picture = SkiaSharp.SKBitmap.Decode(Path.Combine(folder, "Resources/UI/Icons-a-1x.png"));
        Assert.True(
            picture.GetPixel(rect[0] + 16, rect[1] + 32).Alpha < 10 && picture.GetPixel(rect[0] + 48, rect[1] + 32).Alpha == 255,
            "the left half is bitten off"
        );

        Assert.Throws<ContentException>(() => new IconText([("a.txt", ["=a", "put b 48 48 1", "=b", "put a 48 48 1"])]).Source("a.txt"));
    }

    [Fact]
    public void SpriteNamesFindTheirHoldersAndUnknownOnesStopTheBuild()
    {
        var parts = new DrawnAtlas([Read(Plate)]);
        var icons = new DrawnAtlas(IconText.Read("icons.txt", ["=coin", "gold @o 48 48 40"]));
        const string names = "name,picture,tint\nCom_btn_001,Parts/plate\nGold,Icons/coin\nCom_btn_002,Parts/plate,#ff0000";
        string folder = Bake(o =>
            SpriteNames.Read("sprites.csv", names, parts, icons).Check([("Gold", "shop.csv", 2), ("coin", "shop.csv", 3)]).Write(o)
        );

        var holders = JsonSerializer.Deserialize<Dictionary<string, string>>(
            File.ReadAllText(Path.Combine(folder, "Resources/Config/SpriteConfig/SpriteCfg.txt"))
        )!;
        Assert.Equal(
            new Dictionary<string, string>
            {
                ["Com_btn_001"] = "parts",
                ["Gold"] = "icons",
                ["Com_btn_002"] = "tinted",
            },
            holders
        );
        foreach (string holder in holders.Values)
            Assert.True(File.Exists(Path.Combine(folder, $"Resources/Config/SpriteConfig/{holder}.node")));

        folder = Bake(o =>
            SpriteNames.Read("sprites.csv", names, parts, icons).Tinted("moods.csv", "mood,plate\ndusk,#8a3f9a\nplain,").Write(o)
        );
        holders = JsonSerializer.Deserialize<Dictionary<string, string>>(
            File.ReadAllText(Path.Combine(folder, "Resources/Config/SpriteConfig/SpriteCfg.txt"))
        )!;
        Assert.Equal("tinted", holders["plate-dusk"]);
        Assert.DoesNotContain("plate-plain", holders); // it stays as it is drawn

        var faults = Assert.Throws<ContentFaults>(() =>
            SpriteNames.Read("sprites.csv", "name,picture,tint\na,Parts/none\nb,Icons/coin,blueish\nc", parts, icons)
        );
        Assert.Equal([2, 3, 4], faults.Faults.Select(f => f.Line));
        faults = Assert.Throws<ContentFaults>(() =>
            SpriteNames.Read("sprites.csv", names, parts, icons).Check([("Gold", "shop.csv", 2), ("eq_1", "shop.csv", 3)])
        );
        Assert.Equal(("shop.csv", 3), faults.Faults.Select(f => (f.File, f.Line)).Single());
    }

    [Fact]
    public void AChangedDrawingMakesOnlyItsOwnPicturesAnew()
    {
        void Put(string file, string text)
        {
            string full = Path.Combine(Folder, "content/art", file);
            Directory.CreateDirectory(Path.GetDirectoryName(full)!);
            File.WriteAllText(full, text);
        }
        Dictionary<string, string> Make()
        {
            var log = new StringWriter();
            Assert.True(new Build(new(Folder), Path.Combine(Folder, "out"), log).Run([new PictureRoom()]), log.ToString());
            using var manifest = JsonDocument.Parse(File.ReadAllText(Path.Combine(Folder, "out/manifest.json")));
            return manifest.RootElement.EnumerateObject().ToDictionary(job => job.Name, job => job.Value.GetProperty("Hash").GetString()!);
        }
        const string wheel = "<svg viewBox=\"0 0 210 210\"><path class=\"flat\" fill=\"#204060\" d=\"M0 0H{0}V9H0Z\"/></svg>";
        Put("ui/parts/plate.svg", Plate);
        Put("ui/parts/wheel.svg", string.Format(wheel, 9));
        Put("ui/icons/coins.txt", "=coin\ngold @o 48 48 40\n=bead\njade @o 48 48 9");
        Put("sprites/all.csv", "name,picture,tint\nred,Icons/coin,#ff0000");
        Put("moods.csv", "mood,plate,wheel\ndusk,#8a3f9a,#8a3f9a");
        Put("qualities.csv", "quality,plate\n1,#8a97a4");
        var first = Make();

        Put("ui/parts/wheel.svg", string.Format(wheel, 8));
        var second = Make();
        string[] always = ["Pictures asked for", "Pictures names"];
        Assert.Equal(
            [.. always, "Pictures UI/Parts", "Pictures UI/Parts page-wheel", "Pictures UI/Tinted page-wheel"],
            Changed(first, second)
        );

        Put("ui/icons/coins.txt", "=coin\ngold @o 48 48 40\n=bead\njade @o 48 48 8");
        var third = Make();
        Assert.Equal([.. always, "Pictures UI/Icons", "Pictures UI/Icons coins"], Changed(second, third));

        Put("ui/icons/coins.txt", "=coin\ngold @o 48 48 30\n=bead\njade @o 48 48 8");
        Put("moods.csv", "mood,plate,wheel\ndusk,#8a3f9a,#8a3f9b");
        Assert.Equal(
            [.. always, "Pictures UI/Icons", "Pictures UI/Icons coins", "Pictures UI/Tinted page", "Pictures UI/Tinted page-wheel"],
            Changed(third, Make())
        );

        static IEnumerable<string> Changed(Dictionary<string, string> old, Dictionary<string, string> now) =>
            now.Where(job => old[job.Key] != job.Value).Select(job => job.Key).Order(StringComparer.OrdinalIgnoreCase);
    }

    [Fact]
    public void WindowsAskForPicturesWithFileAndLine()
    {
        File.WriteAllText(Path.Combine(Folder, "looks.ui"), "// Looks: @name\n@plate @panel 20x\n@small f14\n");
        File.WriteAllText(Path.Combine(Folder, "shop.ui"), "ShopUI @plate\n  m_imgA @coin // @gone\n  m_textB @small \"write @me\"\n");
        Assert.Equal(
            [("panel", "looks.ui", 2), ("coin", "shop.ui", 2)],
            WindowPictures.Find(new(Folder), ".").Select(f => (f.Name, Path.GetFileName(f.File), f.Line))
        );
    }
}
