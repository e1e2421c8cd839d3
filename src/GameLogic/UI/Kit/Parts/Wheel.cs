namespace GameLogic;

/// <summary>A light that runs round the prizes and comes to rest on one.</summary>
public static class Wheel
{
    const float Quick = 0.05f,
        Slow = 0.36f;
    const int Braking = 8;

    /// <summary>Waits between the steps; `light` is told where it stands.</summary>
    public static IEnumerable<float> Turn(int count, int laps, int hit, Action<int> light)
    {
        int last = count * laps + hit;
        for (int i = 0; i <= last; i++)
        {
            light(i % count);
            float brake = Math.Max(0, Braking - (last - i)) / (float)Braking;
            yield return Quick + (Slow - Quick) * brake * brake;
        }
    }
}
