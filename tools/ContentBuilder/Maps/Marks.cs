using ContentBuilder.Pictures;
using SkiaSharp;

namespace ContentBuilder.Maps;

/// <summary>What somebody drew large into the middle of a ground, some nine cells wide.</summary>
static class Marks
{
    /// <param name="Stroke">Width of the groove; 0: the shape is filled.</param>
    readonly record struct Line(string Path, float Stroke);

    static readonly Dictionary<string, Line[]> s_all = new()
    {
        ["kite"] =
        [
            new(
                "M0 -2.6Q.8 -2.6 1 -1.6Q2.6 -2.4 4.4 -1Q2.8 -.2 1 -.1Q1.1 1 2 2.6Q.9 2.2 0 1.4Q-.9 "
                    + "2.2 -2 2.6Q-1.1 1 -1 -.1Q-2.8 -.2 -4.4 -1Q-2.6 -2.4 -1 -1.6Q-.8 -2.6 0 -2.6Z",
                0.13f
            ),
            new("M0 -.5V1.4M-1 -1.6L-1 -.1M1 -1.6L1 -.1", 0.07f),
            new("M-1.7 2.5Q-2.6 3.6 -1.7 4.4Q-.9 5.2 -1.9 6M1.7 2.5Q.8 3.6 1.7 4.4Q2.5 5.2 1.5 6", 0.09f),
            new("M-.6 -1.6A.2 .26 0 1 0 -.2 -1.6A.2 .26 0 1 0 -.6 -1.6ZM.2 -1.6A.2 .26 0 1 0 .6 -1.6A.2 .26 0 1 0 .2 -1.6Z", 0),
        ],
        ["thread"] =
        [
            new(
                "M-4.6 -3.4C-1 -4.8 4 -3.2 3.4 -.4C2.9 2 -1.8 1.8 -1.6 -.4C-1.4 -2.6 2.4 -2.4 "
                    + "1.8 .4C1.2 3.2 -3.4 3 -3.8 .6C-4.1 -1.4 -1.9 -1.8 -.4 .2C1.1 2.2 2.8 3.9 4.5 2.8",
                0.11f
            ),
            new("M4.5 2.8L4.9 2.3M4.5 2.8L5 2.8M4.5 2.8L4.8 3.3M-4.6 -3.4L-5 -3.7M-4.6 -3.4L-5 -3.2", 0.05f),
        ],
        ["eye"] =
        [
            new("M-3.6 -.2Q-1.8 1.9 .4 1.7Q2.6 1.5 3.8 -.6", 0.24f),
            new("M-2.9 .9L-3.6 1.9M-1.7 1.7L-2.1 2.9M-.1 2L-.1 3.3M1.5 1.8L2 2.9M2.8 1L3.6 1.9", 0.13f),
            new("M-3.9 -1.6Q-1.6 -3.4 1 -2.9Q3 -2.5 4.2 -1.2", 0.16f),
        ],
        ["dial"] =
        [
            new("M-3.9 0A3.9 3.9 0 1 1 3.9 0A3.9 3.9 0 1 1 -3.9 0ZM-1 0A1 1 0 1 1 1 0A1 1 0 1 1 -1 0Z", 0.1f),
            new(
                "M0 -3.5V-2.6M0 3.5V2.6M-3.5 0H-2.6M3.5 0H2.6M1.75 -3.03L1.4 -2.42M3.03 "
                    + "-1.75L2.42 -1.4M3.03 1.75L2.42 1.4M1.75 3.03L1.4 2.42M-1.75 3.03L-1.4 "
                    + "2.42M-3.03 1.75L-2.42 1.4M-3.03 -1.75L-2.42 -1.4M-1.75 -3.03L-1.4 -2.42",
                0.16f
            ),
        ],
        ["lily"] =
        [
            new(
                "M0 -1Q1.3 -2.2 0 -3.5Q-1.3 -2.2 0 -1ZM.7 -.7Q2.5 -.7 2.5 -2.5Q.7 -2.5 .7 -.7ZM1 0Q2.2 1.3 3.5 0Q2.2 -1.3 1 0Z"
                    + "M.7 .7Q.7 2.5 2.5 2.5Q2.5 .7 .7 .7ZM0 1Q-1.3 2.2 0 3.5Q1.3 2.2 0 1ZM-.7 .7Q-2.5 .7 -2.5 2.5Q-.7 2.5 -.7 .7Z"
                    + "M-1 0Q-2.3 -1.3 -3.5 0Q-2.2 1.3 -1 0ZM-.7 -.7Q-.7 -2.5 -2.5 -2.5Q-2.5 -.7 -.7 -.7Z",
                0
            ),
            new(
                "M0 -1Q1.3 -2.2 0 -3.5Q-1.3 -2.2 0 -1ZM.7 -.7Q2.5 -.7 2.5 -2.5Q.7 -2.5 .7 -.7ZM1 0Q2.2 1.3 3.5 0Q2.2 -1.3 1 0Z"
                    + "M.7 .7Q.7 2.5 2.5 2.5Q2.5 .7 .7 .7ZM0 1Q-1.3 2.2 0 3.5Q1.3 2.2 0 1ZM-.7 .7Q-2.5 .7 -2.5 2.5Q-.7 2.5 -.7 .7Z"
                    + "M-1 0Q-2.3 -1.3 -3.5 0Q-2.2 1.3 -1 0ZM-.7 -.7Q-.7 -2.5 -2.5 -2.5Q-2.5 -.7 -.7 -.7Z",
                0.19f
            ),
            new("M-0.7 0A0.7 0.7 0 1 1 0.7 0A0.7 0.7 0 1 1 -0.7 0ZM-4.1 0A4.1 4.1 0 1 1 4.1 0A4.1 4.1 0 1 1 -4.1 0Z", 0.3f),
        ],
        ["blossom"] =
        [
            new(
                "M0 -.8Q3.2 -2.2 0 -3.7Q-3.2 -2.2 0 -.8ZM.8 -.2Q3.1 2.3 3.5 -1.1Q1.2 -3.7 .8 -.2ZM.5 .6Q-1.3 3.7 2.2 3Q3.9 -.1 .5 .6Z"
                    + "M-.5 .6Q-3.9 -.1 -2.2 3Q1.3 3.7 -.5 .6ZM-.8 -.2Q-1.2 -3.7 -3.5 -1.1Q-3.1 2.3 -.8 -.2Z",
                0
            ),
            new(
                "M0 -.8Q3.2 -2.2 0 -3.7Q-3.2 -2.2 0 -.8ZM.8 -.2Q3.1 2.3 3.5 -1.1Q1.2 -3.7 .8 -.2ZM.5 .6Q-1.3 3.7 2.2 3Q3.9 -.1 .5 .6Z"
                    + "M-.5 .6Q-3.9 -.1 -2.2 3Q1.3 3.7 -.5 .6ZM-.8 -.2Q-1.2 -3.7 -3.5 -1.1Q-3.1 2.3 -.8 -.2Z",
                0.2f
            ),
            new(
                "M.2 -.3Q.7 -.8 1 -1.4Q.5 -.9 .2 -.3ZM.4 .1Q1 .4 1.6 .5Q1 .2 .4 .1ZM0 .4Q-.1 1.1 0 1.7Q.1 1.1 0 .4Z"
                    + "M-.4 .1Q-1 .2 -1.6 .5Q-1 .4 -.4 .1ZM-.2 -.3Q-.5 -.9 -1 -1.4Q-.7 -.8 -.2 -.3Z",
                0.14f
            ),
            new("M-4.2 0A4.2 4.2 0 1 1 4.2 0A4.2 4.2 0 1 1 -4.2 0Z", 0.28f),
        ],
        ["rake"] =
        [
            new(
                "M-0.8 0A0.8 0.8 0 1 1 0.8 0A0.8 0.8 0 1 1 -0.8 0ZM-1.5 0A1.5 1.5 0 1 1 1.5 0A1.5 1.5 0 1 1 -1.5 0Z"
                    + "M-2.2 0A2.2 2.2 0 1 1 2.2 0A2.2 2.2 0 1 1 -2.2 0ZM-2.9 0A2.9 2.9 0 1 1 2.9 0A2.9 2.9 0 1 1 -2.9 0Z"
                    + "M-3.6 0A3.6 3.6 0 1 1 3.6 0A3.6 3.6 0 1 1 -3.6 0ZM-4.3 0A4.3 4.3 0 1 1 4.3 0A4.3 4.3 0 1 1 -4.3 0Z",
                0.17f
            ),
        ],
        ["peach"] =
        [
            new("M0 3.2C-3.6 2.6 -4.4 -1.4 -2.2 -2.9C-1.1 -3.6 -.2 -3.1 0 -2.4C.3 -3.1 1.3 -3.6 2.3 -2.8C4.4 -1.2 3.5 2.6 0 3.2Z", 0),
            new("M0 3.2C-3.6 2.6 -4.4 -1.4 -2.2 -2.9C-1.1 -3.6 -.2 -3.1 0 -2.4C.3 -3.1 1.3 -3.6 2.3 -2.8C4.4 -1.2 3.5 2.6 0 3.2Z", 0.16f),
            new("M0 -2.4Q-.9 -.4 .1 1.4M.1 -2.7Q.7 -4.2 2.4 -4.3Q2 -2.9 .1 -2.7Z", 0.11f),
        ],
        ["moon"] =
        [
            new(
                "M-4.2 0A4.2 4.2 0 1 1 4.2 0A4.2 4.2 0 1 1 -4.2 0ZM-2.7 -1.2A.9 .8 0 1 0 -.9 -1.2A.9 .8 0 1 0 -2.7 -1.2Z"
                    + "M.5 -2.3A.5 .45 0 1 0 1.5 -2.3A.5 .45 0 1 0 .5 -2.3ZM.6 1.1A1.1 1 0 1 0 2.8 1.1A1.1 1 0 1 0 .6 1.1Z"
                    + "M-1.9 2.1A.5 .45 0 1 0 -.9 2.1A.5 .45 0 1 0 -1.9 2.1Z",
                0
            ),
            new("M-4.2 0A4.2 4.2 0 1 1 4.2 0A4.2 4.2 0 1 1 -4.2 0Z", 0.2f),
        ],
        ["pitch"] =
        [
            new("M-5 -8.1H5V8.1H-5ZM-5 0H5M-1.8 0A1.8 1.8 0 1 1 1.8 0A1.8 1.8 0 1 1 -1.8 0ZM-2.8 -8.1V-5.9H2.8V-8.1", 0.13f),
            new("M-.2 -5.2A.2 .2 0 1 0 .2 -5.2A.2 .2 0 1 0 -.2 -5.2Z", 0),
        ],
        ["ring"] =
        [
            new("M1.2 -3.7C-1.6 -4.6 -4.3 -2.3 -4.1 .4C-3.9 3 -1.6 4.2 .6 4C3 3.7 4.3 1.6 4 -.7C3.9 -1.7 3.5 -2.4 2.9 -2.9", 0.62f),
            new("M1.9 -3.9C-1.9 -5 -4.7 -2.5 -4.5 .5M4.4 -.9C4.3 -1.9 3.8 -2.7 3.2 -3.3", 0.09f),
        ],
    };

    public static bool Knows(string word) => s_all.ContainsKey(word);

    /// <summary>How deep the mark is cut at each pixel, 0 to 1.</summary>
    public static Field Draw(string word, int width, int height, float unit)
    {
        using var bitmap = new SKBitmap(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
        using (var canvas = new SKCanvas(bitmap))
        {
            canvas.Clear(SKColors.Black);
            canvas.Translate(width / 2f, height / 2f);
            canvas.Scale(unit);
            foreach (var line in s_all[word])
            {
                using var path = SKPath.ParseSvgPathData(line.Path);
                using var paint = new SKPaint
                {
                    IsAntialias = true,
                    Color = line.Stroke > 0 ? SKColors.White : new(110, 110, 110),
                    IsStroke = line.Stroke > 0,
                    StrokeWidth = line.Stroke,
                    StrokeCap = SKStrokeCap.Round,
                    StrokeJoin = SKStrokeJoin.Round,
                };
                canvas.DrawPath(path, paint);
            }
        }
        var mark = new Field(width, height);
        var pixels = bitmap.GetPixelSpan();
        for (int i = 0; i < mark.Values.Length; i++)
            mark[i] = pixels[i * 4] / 255f;
        return mark.Blur(1.2f);
    }
}
