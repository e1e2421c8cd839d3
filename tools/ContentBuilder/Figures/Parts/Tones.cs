using System.Numerics;

namespace ContentBuilder.Figures.Parts;

/// <summary>Colours that all figures share.</summary>
static class Tones
{
    public static readonly Vector3 Gold = new Vector3(0xf2, 0xb6, 0x3c) / 255, Dark = new Vector3(0x2a, 0x22, 0x36) / 255, Wood = new Vector3(0x6b, 0x41, 0x28) / 255;

    public static Vector3 V(float x, float y, float z) => new(x, y, z);

    public static readonly (string Side, float X)[] Sides = [("R", 1), ("L", -1)];
}
