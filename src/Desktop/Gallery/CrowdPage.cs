/*
 * Fills a page with a dense grid of images and texts and measures what it costs per frame. Build
 * lays out the cells, then adds a Meter and hands it the crowd node and a label. Meter times the
 * gap between updates, writes a result after each 60 gaps, and animates the crowd while the button
 * has Moving on.
 */
using System.Diagnostics;
using System.Numerics;
using Engine;

namespace Desktop.Gallery;

/// <summary>As much as a window may ever show: 5,000 nodes, 1,500 pictures, 200 texts, still or all changing.</summary>
sealed class CrowdPage : IPage
{
    public string Name => "众";

    public void Build(Node page)
    {
        var crowd = Make.Box(page, "crowd", 0, 60, 528, 800);
        // Twenty cells of 26.4 fill the 528 of width, and 25 rows of 31 take 775 of the 800.
        for (var i = 0; i < 500; i++)
        {
            var cell = Make.Part(
                crowd,
                "quality-"
                    + (
                        i % 3 == 0 ? "green"
                        : i % 3 == 1 ? "blue"
                        : "purple"
                    ),
                i % 20 * 26.4f,
                i / 20 * 31,
                25,
                25
            ).Node;
            Make.Icon(cell, i % 2 == 0 ? "gem" : "pill", 3, 3, 19);
            Make.Part(cell, "red-dot", 18, 0, 7, 7);
            for (var k = 0; k < 6; k++)
                new Node("part", cell) { HasRect = true };
            if (i % 5 < 2)
                Make.Text(cell, $"{i}", 0, 13, 25, 14, 10, Make.Cream);
        }
        var meter = page.Add<Meter>();
        meter.Crowd = crowd;
        meter.Label = Make.Text(page, "", 200, 0, 328, 50, 17, Make.Ink, Align.MiddleRight);
        Make.Button(page, "primary", "动 Move", 0, 0, 180, 56, () => meter.Moving = !meter.Moving);
    }
}

sealed class Meter : Component
{
    readonly List<double> frames = [];
    IReadOnlyList<Image> images = [];
    /// <summary>
    /// Timestamp of the previous update. 0 means there is none, so the time a page spends hidden is
    /// not taken for one long frame.
    /// </summary>
    long last;

    public Node? Crowd { get; set; }
    public Text? Label { get; set; }
    public bool Moving { get; set; }

    /// <summary>
    /// Collected once: images added to the crowd later stay out of the wave. Crowd must be set
    /// before this runs.
    /// </summary>
    protected override void OnStart() => images = Crowd!.AllBelow<Image>();

    protected override void OnUpdate()
    {
        var now = Stopwatch.GetTimestamp();
        if (last != 0)
            frames.Add(Stopwatch.GetElapsedTime(last, now).TotalMilliseconds);
        last = now;
        if (frames.Count == 60)
        {
            // Sorting puts the median near index 30 and the slowest frame last.
            frames.Sort();
            var text = $"{frames[30]:0.0} ms, 最慢 worst {frames[^1]:0.0} ms";
            Label!.Content = text;
            Log.Info($"{(Moving ? "moving" : "still")}: {text}");
            frames.Clear();
        }
        if (!Moving)
            return;
        // Scale swings between 0.96 and 1, and the blue channel between 0 and 1, one radian apart
        // from image to image. Turning Moving off leaves the last values standing.
        var wave = (float)Time.Real * 3;
        Crowd!.LocalScale = Vector3.One * (0.98f + 0.02f * MathF.Sin(wave));
        for (var i = 0; i < images.Count; i++)
            images[i].Color = new(1, 1, 0.5f + 0.5f * MathF.Sin(wave + i));
    }

    protected override void OnDisable() => last = 0;
}
