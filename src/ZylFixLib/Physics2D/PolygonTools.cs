/*
 * Builds a rectangle around the origin from half its width and height, counter-clockwise for
 * positive values.
 */
namespace BattleCore.Physics2D;

public static class PolygonTools
{
    public static Vertices CreateRectangle(FP hx, FP hy) =>
        [new TSVector2(-hx, -hy), new TSVector2(hx, -hy), new TSVector2(hx, hy), new TSVector2(-hx, hy)];
}
