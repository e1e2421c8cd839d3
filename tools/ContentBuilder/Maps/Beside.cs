using System.Numerics;
using ContentBuilder.Figures;
using ContentBuilder.Landscapes;
using static ContentBuilder.Core.Ease;
using static ContentBuilder.Landscapes.Noise;
using static ContentBuilder.Maps.Ground;

namespace ContentBuilder.Maps;

/// <summary>What lies on both sides of the paved ground.</summary>
sealed class Beside
{
    delegate Spot Look(float x, float y, float edge, float fine);

    readonly Vector3[] m_colors;
    readonly Vector3 m_moss;
    readonly Look m_look;
    readonly Balls[] m_puffs = [Puffs(1.7f, 33), Puffs(0.75f, 43)];

    public Beside(string word, Vector3[] colors, Vector3 moss, FigureLine line)
    {
        (m_colors, m_moss) = (colors, moss);
        m_look = word switch
        {
            "grass" => Grass,
            "water" => Water,
            "clouds" => Clouds,
            "snow" => Snow,
            "rubble" => Rubble,
            "wash" => Wash,
            _ => throw line.Fault($"beside the ground there cannot be '{word}'"),
        };
    }

    /// <param name="edge">Below 0: how far outside the paved ground.</param>
    public Spot At(float x, float y, float edge, float fine) => m_look(x, y, edge, fine);

    Vector3 Tone(float tone) =>
        tone < 0.5f
            ? Vector3.Lerp(m_colors[0], m_colors[1], MathF.Max(0, tone * 2))
            : Vector3.Lerp(m_colors[1], m_colors[2], MathF.Min(1, tone * 2 - 1));

    Spot Grass(float x, float y, float edge, float fine)
    {
        float tone = Cloudy(x * 1.7f, y * 1.7f, 14, 4);
        return new(0.25f + 0.5f * tone + 0.25f * (fine - 0.5f), Tone(tone) * Mix(0.62f, 1, Step(0, 0.35f, -edge)));
    }

    /// <summary>Ripples run across.</summary>
    Spot Water(float x, float y, float edge, float fine)
    {
        float ripple = Cloudy(x * 1.2f, y * 6.5f, 61),
            shore = Step(0.45f, 0, -edge),
            glint = Step(0.66f, 0.74f, ripple);
        var color = Vector3.Lerp(Tone(Cloudy(x * 1.7f, y * 1.7f, 14, 4)), m_colors[2] * 1.25f, glint * 0.55f) * (1 - 0.45f * shore);
        return new(-0.25f + 0.05f * ripple, Vector3.Lerp(color, m_moss, 0.35f * Step(0.62f, 0.7f, Cloudy(x * 0.8f, y * 0.8f, 71))));
    }

    /// <summary>Far below; the ground throws its shadow on them.</summary>
    Spot Clouds(float x, float y, float edge, float fine)
    {
        float wx = x + 0.3f * Cloudy(x, y, 31),
            wy = y + 0.3f * Cloudy(x, y, 32),
            light = 0,
            high = 0;
        for (int i = 0; i < 2; i++)
        {
            float share = i == 0 ? 0.7f : 0.3f;
            high += share * MathF.Max(0, m_puffs[i].At(wx, wy, out float leanX, out float leanY));
            light += share * (0.75f * leanY - 0.6f * leanX);
        }
        return new(high * 0.4f - 0.8f, Tone(Step(-0.75f, 0.4f, light + 0.6f * (high - 0.85f))) * Mix(0.55f, 1, Step(0.1f, 0.9f, -edge)));
    }

    static Balls Puffs(float cell, int seed) => new(-Columns / 2f, -Rows / 2f, Columns / 2f + 1, Rows / 2f + 1, cell, 0.8f, seed);

    Spot Snow(float x, float y, float edge, float fine)
    {
        float drift = Cloudy(x * 0.7f, y * 1.5f, 51, 4),
            spark = Hash((int)MathF.Floor(x * 22), (int)MathF.Floor(y * 22), 52) > 0.992f ? 0.3f : 0;
        return new(
            0.35f + 0.9f * drift * Step(0, 0.5f, -edge) + 0.03f * fine,
            Tone(0.15f + drift) * (Mix(0.82f, 1, Step(0, 0.3f, -edge)) + spark)
        );
    }

    /// <summary>What is left of hewn stone.</summary>
    Spot Rubble(float x, float y, float edge, float fine)
    {
        float near = 9,
            next = 9,
            px = x * 2.1f + 0.3f * fine,
            py = y * 2.1f;
        int id = 0,
            column = (int)MathF.Floor(px),
            row = (int)MathF.Floor(py);
        for (int j = row - 1; j <= row + 1; j++)
        for (int i = column - 1; i <= column + 1; i++)
        {
            float distance = Vector2.Distance(new(px, py), new(i + Hash(i, j, 3), j + Hash(i, j, 4)));
            if (distance < near)
                (next, near, id) = (near, distance, i * 131 + j * 17);
            else if (distance < next)
                next = distance;
        }
        float body = Step(0, 0.3f, next - near),
            size = Hash(id, 7, 0);
        return new(
            body * (0.3f + 0.7f * size) - 0.3f,
            Vector3.Lerp(m_colors[0] * 0.6f, Tone(0.2f + 0.8f * size), body) * Mix(0.6f, 1, Step(0, 0.4f, -edge))
        );
    }

    /// <summary>Mountains of thin ink, dark at their crests and gone at their feet.</summary>
    Spot Wash(float x, float y, float edge, float fine)
    {
        float place = -y / 2.6f + 0.75f * Ridges(x * 0.5f + 7, MathF.Floor(y / 9), 4, 91) + 0.05f * fine;
        int hill = (int)MathF.Floor(place);
        float down = place - hill,
            ink = MathF.Pow(1 - down, 2.2f) * (0.45f + 0.55f * Hash(hill, 3, 92)) * Step(0, 0.03f, down);
        return new(0.2f, Vector3.Lerp(Tone(1), Tone(0.25f * Hash(hill, 5, 93)), ink * 0.9f) * Mix(0.8f, 1, Step(0, 0.25f, -edge)));
    }
}
