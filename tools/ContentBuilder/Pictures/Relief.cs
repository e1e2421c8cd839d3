using System.Numerics;
using SkiaSharp;

namespace ContentBuilder.Pictures;

/// <summary>
/// Turns flat drawings into lit, painted things: each layer becomes a height field over the distance to its outline,
/// and one light from the upper left shades them all.
/// </summary>
static class Relief
{
    static readonly Vector3 s_light = Vector3.Normalize(new(-0.42f, -0.74f, 0.56f));
    static readonly Vector3 s_shine = Vector3.Normalize(new(-0.42f, -0.74f, 1.56f));

    public static readonly IReadOnlySet<string> Materials = Metal
        .Names.Concat(["jade", "gem", "cloth", "matte", "paper", "skin", "glow", "cut", "gap", "flat", "light", "shade"])
        .ToHashSet();

    /// <summary>The drawing in the middle of a picture that leaves room for its outline and shadow.</summary>
    /// <param name="scale">Pixels for a unit.</param>
    /// <param name="fine">Drawn this many times larger, then reduced.</param>
    public static Picture Bake(Drawing drawing, float scale, int width, int height, int fine)
    {
        var box = drawing.Box;
        box.Inflate((width / scale - box.Width) / 2, (height / scale - box.Height) / 2);
        (width, height) = (width * fine, height * fine);
        var picture = new Picture(width, height);
        for (int i = 0; i < drawing.Layers.Count; i++)
            Add(picture, drawing.Layers[i], box, scale * fine, i == 0);
        float outline = drawing.Number("outline"),
            shadow = drawing.Number("shadow");
        if (outline > 0 || shadow > 0)
            picture = Finish(picture, outline * scale * fine, shadow * scale * fine);
        return picture.Reduce(fine);
    }

    /// <summary>Puts a layer on the picture. All work happens in the rectangle that the layer can reach.</summary>
    /// <param name="first">Nothing is there yet that its shadow could fall on.</param>
    public static void Add(Picture picture, Layer layer, SKRect box, float scale, bool first)
    {
        var look = layer.Look;
        var bounds = layer.Bounds;
        float reach = MathF.Max(8, MathF.Max(3.2f * look["f", 0], 0.7f * look["b", 3]));
        int left = Math.Clamp((int)((bounds.Left - box.Left - reach) * scale), 0, picture.Width);
        int top = Math.Clamp((int)((bounds.Top - box.Top - reach) * scale), 0, picture.Height);
        int width = Math.Clamp((int)((bounds.Right - box.Left + reach) * scale) + 1, 0, picture.Width) - left;
        int height = Math.Clamp((int)((bounds.Bottom - box.Top + reach) * scale) + 1, 0, picture.Height) - top;
        if (width <= 0 || height <= 0)
            return;
        using var scratch = Scratch.Open();
        var below = new Window(picture, left, top);
        var paint = layer.Paint(left, top, width, height, box, scale);
        switch (look.Material)
        {
            case "flat" or "glow" or "shade" or "light":
                if (look["f", 0] > 0)
                    paint.Blur(look["f", 0] * scale);
                Cover(below, paint, look.Has("in"), look.Material is "glow" or "light");
                break;
            case "gap":
                Remove(below, paint);
                break;
            case "cut":
                Engrave(below, paint.Alpha(), look["k", 1], scale);
                break;
            default:
                if (look.Has("in"))
                    Keep(below, paint);
                var mask = paint.Alpha();
                if (!first && look["sh", 1] > 0)
                    CastShadow(below, mask, look["sh", 1], scale);
                Shade(below, paint, mask, Heights(mask, look, scale), look, top / (float)picture.Height, picture.Height);
                break;
        }
    }

    /// <summary>A rectangle of the picture that counts from its own corner.</summary>
    readonly struct Window(Picture picture, int left, int top)
    {
        public Span<float> Row(int y, int width) => picture.Values.Slice(((y + top) * picture.Width + left) * 4, width * 4);
    }

    /// <summary>Only what lies on something stays.</summary>
    static void Keep(Window below, Picture paint)
    {
        for (int y = 0; y < paint.Height; y++)
        {
            var under = below.Row(y, paint.Width);
            var over = paint.Values.Slice(y * paint.Width * 4, paint.Width * 4);
            for (int i = 0; i < over.Length; i++)
                over[i] *= under[i | 3];
        }
    }

    static void Cover(Window below, Picture paint, bool inside, bool addLight)
    {
        if (inside)
            Keep(below, paint);
        for (int y = 0; y < paint.Height; y++)
        {
            var under = below.Row(y, paint.Width);
            var over = paint.Values.Slice(y * paint.Width * 4, paint.Width * 4);
            for (int i = 0; i < over.Length; i += 4)
            {
                float alpha = over[i + 3];
                if (alpha <= 0)
                    continue;
                for (int c = i; c < i + 3; c++)
                    under[c] = addLight ? 1 - (1 - Math.Min(1, under[c])) * (1 - Math.Min(1, over[c])) : over[c] + under[c] * (1 - alpha);
                under[i + 3] = alpha + under[i + 3] * (1 - alpha);
            }
        }
    }

    /// <summary>A hole: nothing of what was there is left.</summary>
    static void Remove(Window below, Picture paint)
    {
        for (int y = 0; y < paint.Height; y++)
        {
            var under = below.Row(y, paint.Width);
            for (int i = 0; i < under.Length; i++)
                under[i] *= 1 - paint.Values[y * paint.Width * 4 + (i | 3)];
        }
    }

    /// <summary>A groove: dark, with a lit edge at its lower right, only in what is there already.</summary>
    static void Engrave(Window below, Field mask, float strength, float scale)
    {
        int away = (int)(0.9f * scale);
        for (int y = 0; y < mask.Height; y++)
        {
            var under = below.Row(y, mask.Width);
            for (int x = 0; x < mask.Width; x++)
            {
                float lit = Math.Max(0, mask.At(x - away, y - away) - mask.At(x, y)) * 0.55f * strength * under[x * 4 + 3];
                float stays = 1 - mask.At(x, y) * 0.62f * strength;
                ref float red = ref under[x * 4],
                    green = ref under[x * 4 + 1],
                    blue = ref under[x * 4 + 2];
                red = (red * (1 - lit) + lit) * stays;
                green = (green * (1 - lit) + lit) * (stays * 0.96f + 0.04f * stays * stays);
                blue = (blue * (1 - lit) + lit * 0.85f) * stays * stays;
            }
        }
    }

    static Field Heights(Field mask, Look look, float scale)
    {
        float bevel = look["b", 3] * scale,
            steep = look["h", 1];
        bool facets = look.Has("x");
        var heights = mask.SignedDistance(2 * bevel + 1);
        for (int i = 0; i < heights.Values.Length; i++)
        {
            float at = heights[i] / bevel;
            float shape =
                at < 0 ? Math.Max(at, -2) * (facets ? 1 : 1.45f)
                : at >= 1 ? 1
                : facets ? at
                : MathF.Sin(at * MathF.PI / 2);
            heights[i] = steep * bevel * shape;
        }
        return heights.Blur((facets ? 0.12f : 0.22f) * bevel);
    }

    static void CastShadow(Window below, Field mask, float strength, float scale)
    {
        var shadow = mask.Blur(1.6f * scale);
        int right = (int)(1.1f * scale),
            down = (int)(2.2f * scale);
        for (int y = 0; y < mask.Height; y++)
        {
            var under = below.Row(y, mask.Width);
            for (int x = 0; x < mask.Width; x++)
            {
                float stays = 1 - 0.5f * strength * shadow.At(x - right, y - down);
                int i = x * 4;
                under[i] *= stays;
                under[i + 1] *= stays;
                under[i + 2] = Math.Min(under[i + 2] * (stays * 0.97f + 0.03f), under[i + 3]);
            }
        }
    }

    /// <summary>How a material answers the light.</summary>
    /// <param name="Through">Light that passes through the thin edges.</param>
    readonly record struct Surface(float Gloss, float Shine, float Through, float Soft)
    {
        public static Surface Of(Look look) =>
            look.Material switch
            {
                "gem" => new(60, look["g", 1.1f], 0.75f, 0.42f),
                "jade" => new(34, look["g", 0.65f], 0.5f, 0.42f),
                "skin" => new(12, look["g", 0.05f], 0.2f, 0.76f),
                "cloth" => new(8, look["g", 0.10f], 0.08f, 0.42f),
                "matte" => new(26, look["g", 0.16f], 0.08f, 0.42f),
                _ => new(26, look["g", 0.05f], 0.08f, 0.42f),
            };
    }

    static void Shade(Window below, Picture paint, Field mask, Field heights, Look look, float start, int wholeHeight)
    {
        var metal = Metal.Find(look.Material);
        var surface = Surface.Of(look);
        Rows.Each(mask.Height, mask.Width, y =>
        {
            var under = below.Row(y, mask.Width);
            float fall = 1.06f - 0.16f * (start + y / (float)wholeHeight);
            for (int x = 0; x < mask.Width; x++)
            {
                int i = x * 4,
                    p = (y * mask.Width + x) * 4;
                float alpha = paint.Values[p + 3];
                if (alpha <= 0.002f)
                    continue;
                var normal = Vector3.Normalize(heights.Normal(x, y));
                Vector3 color;
                if (metal != null)
                {
                    var tone = metal.At(Vector3.Dot(normal, s_light));
                    color = new Vector3(tone[0], tone[1], tone[2]) * fall;
                }
                else
                    color = Light(new Vector3(paint.Values[p], paint.Values[p + 1], paint.Values[p + 2]) / alpha, normal, surface) * fall;
                float rim = MathF.Pow(1 - normal.Z, 2.2f) * Math.Max(0, normal.X * 0.62f + normal.Y * 0.55f) * 0.55f;
                color = Vector3.Clamp(color + rim * new Vector3(0.45f, 0.75f, 0.9f), Vector3.Zero, Vector3.One);
                under[i] = color.X * alpha + under[i] * (1 - alpha);
                under[i + 1] = color.Y * alpha + under[i + 1] * (1 - alpha);
                under[i + 2] = color.Z * alpha + under[i + 2] * (1 - alpha);
                under[i + 3] = alpha + under[i + 3] * (1 - alpha);
            }
        });
    }

    /// <summary>Shadows drift to blue, lights to a warm white.</summary>
    static Vector3 Light(Vector3 paint, Vector3 normal, Surface surface)
    {
        float facing = Vector3.Dot(normal, s_light);
        float lit = Math.Clamp(facing * (surface.Soft > 0.5f ? 0.30f : 0.85f) + surface.Soft, 0, 1.3f);
        float bright = Math.Max(0, lit - 0.88f) * 0.9f,
            dark = Math.Min(1, 0.28f + 0.82f * lit);
        var color = paint * new Vector3(dark, dark * (0.97f + 0.03f * lit), dark * 0.9f + 0.1f);
        color += (Vector3.One - color) * bright * new Vector3(1, 0.97f, 0.86f);
        float behind = surface.Through * Math.Max(0, 0.25f - facing * 0.6f) * (1 - normal.Z);
        color += paint * behind * new Vector3(1.4f, 1.5f, 1.5f);
        float shine = surface.Shine * MathF.Pow(Math.Max(0, Vector3.Dot(normal, s_shine)), surface.Gloss);
        return color + shine * new Vector3(1, 1, 0.95f);
    }

    /// <summary>A dark, warm outline and a soft shadow keep a thing readable on any ground.</summary>
    public static Picture Finish(Picture picture, float outline, float shadow)
    {
        var ink = new Vector3(0x24, 0x12, 0x0a) / 255;
        var mask = picture.Alpha();
        if (outline > 0)
        {
            var distance = mask.SignedDistance(outline + 1);
            for (int i = 0; i < mask.Values.Length; i++)
                mask[i] = Math.Max(mask[i], Math.Clamp(distance[i] + outline + 0.5f, 0, 1));
        }
        var soft = shadow > 0 ? mask.Blur(shadow * 0.6f) : null;
        int down = (int)shadow;
        for (int y = 0; y < picture.Height; y++)
        for (int x = 0; x < picture.Width; x++)
        {
            int i = (y * picture.Width + x) * 4;
            float edge = mask.At(x, y),
                dark = (soft?.At(x - down / 3, y - down) ?? 0) * 0.5f,
                free = 1 - picture.Values[i + 3];
            picture.Values[i] += ink.X * edge * free;
            picture.Values[i + 1] += ink.Y * edge * free;
            picture.Values[i + 2] += ink.Z * edge * free;
            picture.Values[i + 3] += (edge + dark * (1 - edge)) * free;
        }
        return picture;
    }
}
