/*
 * Bends a progress of 0..1 along a chosen curve; each curve keeps 0 and 1 in place.
 */
namespace Engine;

public enum Ease
{
    Linear,
    InQuad,
    OutQuad,
    InOutQuad,
    InCubic,
    OutCubic,
    OutQuart,
}

static class Easing
{
    public static float Of(Ease ease, float t)
    {
        // What is left drives the Out curves: OutQuad at 0.25 gives 1 - 0.75² = 0.4375.
        var left = 1 - t;
        return ease switch
        {
            Ease.InQuad => t * t,
            Ease.OutQuad => 1 - left * left,
            Ease.InOutQuad => t < 0.5f ? 2 * t * t : 1 - 2 * left * left,
            Ease.InCubic => t * t * t,
            Ease.OutCubic => 1 - left * left * left,
            Ease.OutQuart => 1 - left * left * left * left,
            _ => t,
        };
    }
}
