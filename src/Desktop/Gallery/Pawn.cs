/*
 * Builds a simple figure by turning an outline around the upright axis, once, as a mesh that its
 * users share.
 */
using System.Numerics;
using Engine;

namespace Desktop.Gallery;

/// <summary>A turned figure for the time before there are real ones.</summary>
static class Pawn
{
    const int Around = 20;
    /// <summary>
    /// From the foot to the top. Must stay above Mesh, because static initialisers run in the order
    /// of the text and Turn reads this.
    /// </summary>
    static readonly (float Radius, float Height)[] outline =
    [
        (0, 0),
        (0.45f, 0),
        (0.3f, 0.5f),
        (0.18f, 0.95f),
        (0.12f, 1),
        (0.34f, 1.2f),
        (0.37f, 1.4f),
        (0.3f, 1.62f),
        (0, 1.75f),
    ];

    public static Mesh Mesh { get; } = Turn();

    static Mesh Turn()
    {
        var mesh = new Mesh();
        // Each ring has 21 corners, the last on top of the first, so the strip closes without
        // wrapping indices.
        for (var ring = 0; ring < outline.Length; ring++)
        for (var i = 0; i <= Around; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / Around);
            var (radius, height) = outline[ring];
            mesh.Corners.Add(
                new() { Position = new(sin * radius, height, cos * radius), Color = ring < 5 ? Make.Hex(0x2b9a83) : Make.Hex(0xffe4d2) }
            );
            mesh.Normals.Add(Vector3.Normalize(new(sin, (height - 0.9f) * 0.6f, cos)));
        }
        for (var ring = 0; ring + 1 < outline.Length; ring++)
        for (var i = 0; i < Around; i++)
        {
            // Corner a is below b on the next ring: ring 1, i 0 gives 21 and 42. Two triangles
            // fill each quad.
            var a = ring * (Around + 1) + i;
            var b = a + Around + 1;
            mesh.Triangles.AddRange([a, b, b + 1, a, b + 1, a + 1]);
        }
        mesh.Update();
        return mesh;
    }
}
