using System.Numerics;

namespace ContentBuilder.Figures.Parts;

/// <summary>Colours that all figures share.</summary>
static class Tones
{
    public static readonly Vector3 Gold = Rgb(0xf2b63c),
        Dark = Rgb(0x2a2236),
        Wood = Rgb(0x6b4128);

    public static Vector3 Rgb(int rgb) => new Vector3(rgb >> 16 & 255, rgb >> 8 & 255, rgb & 255) / 255;

    public static Vector3 V(float x, float y, float z) => new(x, y, z);

    public static readonly (string Side, float X)[] Sides = [("R", 1), ("L", -1)];
}
