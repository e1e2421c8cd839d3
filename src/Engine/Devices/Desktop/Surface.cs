namespace Engine;

/// <summary>Where the picture lies: a frame buffer and a rectangle of its pixels, counted from the lower left.</summary>
readonly record struct Surface(uint Buffer, int X, int Y, int Width, int Height)
{
    /// <summary>Pixels of one logical pixel.</summary>
    public float Scale => (float)Width / Screen.Width;

    /// <summary>The largest picture of the screen's shape, in the middle.</summary>
    public static Surface Fit(uint buffer, int width, int height)
    {
        var scale = MathF.Min((float)width / Screen.Width, (float)height / Screen.Height);
        var (w, h) = ((int)MathF.Round(Screen.Width * scale), (int)MathF.Round(Screen.Height * scale));
        return new(buffer, (width - w) / 2, (height - h) / 2, Math.Max(1, w), Math.Max(1, h));
    }

    public Vector2 ToLogical(Vector2 pixel) => new((pixel.X - X) / Scale, (pixel.Y - Y) / Scale);
}
