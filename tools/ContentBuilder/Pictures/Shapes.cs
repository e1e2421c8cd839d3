namespace ContentBuilder.Pictures;

/// <summary>Common outlines as path data.</summary>
static class Shapes
{
    public static string Ellipse(float x, float y, float rx, float ry) =>
        FormattableString.Invariant($"M{x - rx} {y}A{rx} {ry} 0 1 1 {x + rx} {y}A{rx} {ry} 0 1 1 {x - rx} {y}Z");

    public static string Box(float x, float y, float w, float h, float r = 0) => r == 0
        ? FormattableString.Invariant($"M{x} {y}H{x + w}V{y + h}H{x}Z")
        : FormattableString.Invariant($"M{x + r} {y}H{x + w - r}A{r} {r} 0 0 1 {x + w} {y + r}V{y + h - r}A{r} {r} 0 0 1 {x + w - r} {y + h}H{x + r}A{r} {r} 0 0 1 {x} {y + h - r}V{y + r}A{r} {r} 0 0 1 {x + r} {y}Z");
}
