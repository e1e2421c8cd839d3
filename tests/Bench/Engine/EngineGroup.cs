using System.Collections;
using System.Numerics;
using Engine;
using Raylib_cs;

namespace Bench;

static class EngineGroup
{
    const int Quads = 3000,
        Texts = 2000;

    public static void Run(Action<string> print)
    {
        var report = new Report();
        report.Row("process start to first frame", FirstFrame.Measure(), "ms");
        using var folder = new Folder();
        App.Run(folder.Options, () =>
        {
            App.FrameRate = 100_000;
            Routine.Start(null, Play(report, folder));
        });
        report.Print(print);
    }

    static IEnumerator Play(Report report, Folder folder)
    {
        var stage = new Stage();
        (string Name, Func<Node> Build)[] scenes =
        [
            ("5,000 nodes, still", () => Scenes.Widgets(changing: false)),
            ("5,000 nodes, all changing", () => Scenes.Widgets(changing: true)),
            ("battle: 20 figures, 100 bullets, 15 effects", () => Scenes.Battle(20, 100, 15)),
            ("battle: 40 figures, 200 bullets, 30 effects", () => Scenes.Battle(40, 200, 30)),
        ];
        foreach (var (name, build) in scenes)
        {
            yield return stage.Play(build);
            report.Row(name, stage.Milliseconds, "ms a frame");
            report.Row($"{name}, allocated", stage.Bytes, "bytes a frame");
        }

        var dot = Raylib.LoadTexture(folder.Dot);
        // as smooth as the engine's small pictures, or two kinds of drawing would be compared
        Raylib.GenTextureMipmaps(ref dot);
        Raylib.SetTextureFilter(dot, TextureFilter.Bilinear);
        yield return stage.Play(Scenes.Window, () => Straight(dot));
        var straight = stage.Milliseconds;
        yield return stage.Play(() => Scenes.Pictures(Quads));
        report.Row($"{Quads} pictures, against the window library alone", stage.Milliseconds, "ms a frame", straight);
        Raylib.UnloadTexture(dot);

        Measure(report);
        App.Quit();
    }

    /// <summary>The same pictures by the library's own calls.</summary>
    static void Straight(Texture2D dot)
    {
        for (var i = 0; i < Quads; i++)
        {
            var at = Scenes.Place(i) + new Vector2(320 - 14, 569 - 10);
            Raylib.DrawTexturePro(dot, new(0, 0, 64, 64), new(at, 28, 20), default, 0, Raylib_cs.Color.White);
        }
        Rlgl.DrawRenderBatchActive();
    }

    static void Measure(Report report)
    {
        var ui = Scenes.Window();
        var text = Scenes.Label(ui, "", 0, 0, 20);
        var words = Enumerable.Range(0, Texts).Select(i => $"Jade and ink {i}").ToArray();
        var chinese = Enumerable.Range(0, Texts).Select(i => $"墨玉行青石镇 {i}").ToArray();
        var font = Raylib.GetFontDefault();
        var straight = Clock.Time(() =>
        {
            foreach (var word in words)
                Raylib.MeasureTextEx(font, word, 20, 1);
        });
        const double each = 1000.0 / Texts;
        report.Row("measuring a text, Latin, against the window library", Clock.Time(() => All(words)) * each, "us", straight * each);
        report.Row("measuring a text, Chinese", Clock.Time(() => All(chinese)) * each, "us");
        report.Row(
            "setting an equal text",
            Clock.Time(() =>
            {
                foreach (var _ in words)
                    text.Content = words[^1];
            }) * each,
            "us"
        );
        EngineObject.Destroy(ui);

        void All(string[] texts)
        {
            foreach (var word in texts)
            {
                text.Content = word;
                _ = text.PreferredWidth;
            }
        }
    }
}
