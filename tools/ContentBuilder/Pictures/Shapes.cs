namespace ContentBuilder.Pictures;

/// <summary>Common outlines as path data.</summary>
static class Shapes
{
    public static string Ellipse(float x, float y, float rx, float ry) =>
        FormattableString.Invariant($"M{x - rx} {y}A{rx} {ry} 0 1 1 {x + rx} {y}A{rx} {ry} 0 1 1 {x - rx} {y}Z");

    public static string Box(float x, float y, float w, float h, float r = 0) =>
        r == 0
            ? FormattableString.Invariant($"M{x} {y}H{x + w}V{y + h}H{x}Z")
            : FormattableString.Invariant(
                $"M{x + r} {y}H{x + w - r}A{r} {r} 0 0 1 {x + w} {y + r}V{y + h - r}A{r} {r} 0 0 1 {x + w - r} {y + h}H{x + r}A{r} {r} 0 0 1 {x} {y + h - r}V{y + r}A{r} {r} 0 0 1 {x + r} {y}Z"
            );

    /// <summary>Its first point looks up; with two equal radii it is a polygon.</summary>
    public static string Star(float x, float y, float outer, float inner, int points, float turn = 0)
    {
        var path = new System.Text.StringBuilder();
        int corners = outer == inner ? points : 2 * points;
        for (int i = 0; i < corners; i++)
        {
            var (sin, cos) = MathF.SinCos((turn + 360f * i / corners) * MathF.PI / 180);
            float away = i % 2 == 0 ? outer : inner;
            path.Append(FormattableString.Invariant($"{(i == 0 ? 'M' : 'L')}{x + away * sin} {y - away * cos}"));
        }
        return path.Append('Z').ToString();
    }

    /// <summary>Pointed at both ends, widest nearer to the first.</summary>
    public static string Leaf(float x, float y, float toX, float toY, float width)
    {
        float dx = toX - x,
            dy = toY - y,
            length = MathF.Sqrt(dx * dx + dy * dy);
        float sideX = -dy / length * width * 0.68f,
            sideY = dx / length * width * 0.68f;
        string Side(float way, float fromX, float fromY, float near, float far, float endX, float endY) =>
            FormattableString.Invariant(
                $"C{fromX + dx * near + sideX * way} {fromY + dy * near + sideY * way} {fromX + dx * far + sideX * way} {fromY + dy * far + sideY * way} {endX} {endY}"
            );
        return FormattableString.Invariant($"M{x} {y}") + Side(1, x, y, 0.12f, 0.6f, toX, toY) + Side(-1, x, y, 0.6f, 0.12f, x, y) + "Z";
    }
}
