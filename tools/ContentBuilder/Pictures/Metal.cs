using ContentBuilder.Core;

namespace ContentBuilder.Pictures;

/// <summary>Colours of a polished surface by how much it faces the light: -1 turned away, 1 facing.</summary>
sealed class Metal
{
    const int Steps = 1024;

    static readonly Dictionary<string, Metal> s_all = new()
    {
        ["gold"] = new(
            [-0.95f, -0.62f, -0.30f, 0.10f, 0.42f, 0.56f, 0.74f, 0.90f, 1],
            [0xC0742C, 0x7A3B10, 0x5E2A0A, 0xA05A18, 0xD9982F, 0xEFBE56, 0xFBE08C, 0xFFF4C8, 0xFFFDF0]
        ),
        ["bronze"] = new(
            [-0.95f, -0.55f, -0.2f, 0.2f, 0.5f, 0.75f, 1],
            [0x8C5A34, 0x3E2212, 0x4E2C16, 0x84542C, 0xB07A44, 0xDDB070, 0xFFE9BC]
        ),
        ["steel"] = new(
            [-0.95f, -0.55f, -0.25f, 0.15f, 0.45f, 0.6f, 0.8f, 1],
            [0x9DB9CC, 0x3E566E, 0x35495E, 0x6E8AA2, 0xA9C0D0, 0xD2E1EA, 0xF3F9FC, 0xFFFFFF]
        ),
        ["silver"] = new(
            [-0.95f, -0.55f, -0.2f, 0.2f, 0.5f, 0.75f, 1],
            [0xC6D3DE, 0x5A6A80, 0x6B7C92, 0xA3B3C4, 0xD5DFE8, 0xF4F8FB, 0xFFFFFF]
        ),
        ["dark"] = new(
            [-0.95f, -0.55f, -0.2f, 0.2f, 0.5f, 0.75f, 1],
            [0x54697E, 0x121C2A, 0x141F2E, 0x243448, 0x3A4E66, 0x6B849E, 0xD8E6F2]
        ),
    };

    readonly float[] m_colors = new float[(Steps + 1) * 3];

    Metal(float[] facing, int[] colors)
    {
        for (int i = 0, from = 0; i <= Steps; i++)
        {
            float light = i * 2f / Steps - 1;
            while (from < facing.Length - 2 && light > facing[from + 1])
                from++;
            float share = Ease.Step(facing[from], facing[from + 1], light);
            for (int channel = 0; channel < 3; channel++)
            {
                int shift = 16 - 8 * channel;
                m_colors[i * 3 + channel] = ((colors[from] >> shift & 255) * (1 - share) + (colors[from + 1] >> shift & 255) * share) / 255;
            }
        }
    }

    public static IEnumerable<string> Names => s_all.Keys;

    public static Metal? Find(string name) => s_all.GetValueOrDefault(name);

    public ReadOnlySpan<float> At(float light) => m_colors.AsSpan((int)((Math.Clamp(light, -1, 1) + 1) * 0.5f * Steps + 0.5f) * 3, 3);
}
