namespace GameLogic;

public static class ZylMath
{
    public static float Clamp01(float value) => Clamp(value, 0, 1);

    public static float Clamp(float value, float min, float max)
    {
        if (value < min)
            return min;
        if (value > max)
            return max;
        return value;
    }

    public static float Lerp(float a, float b, float t) => a + (b - a) * Clamp01(t);

    public static int CeilToInt(float f) => (int)MathF.Ceiling(f);

    public static int FloorToInt(float f) => (int)MathF.Floor(f);

    public static float NormalizeFloatVal(float f) => (float)Math.Round((double)f, 3);
}
