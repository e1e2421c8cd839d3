using System.Text.Json;

namespace Engine;

/// <summary>
/// {"sprite":"Effects/Parts/glow","light":true,"rate":20,"bursts":[[0,12]],"life":[0.4,0.8],"speed":[1,3],"spread":360,"gravity":-2,
/// "size":[0.2,0.4,0],"color":["#FFFFFF","#1F84FF00"],"turn":[0,360],"spin":[-90,90],"radius":0.3,"along":false,"loop":false,"duration":1}.
/// One number serves where a range is allowed. Size and colour are spread evenly over the life.
/// </summary>
public sealed class ParticleRecipe : Asset
{
    internal readonly record struct Span(float Low, float High)
    {
        public float Pick() => Low == High ? Low : Calc.Random(Low, High);
    }

    internal Sprite? Sprite { get; private init; }

    /// <summary>Lights up what is behind instead of covering it.</summary>
    internal Material? Material { get; private init; }
    internal float Rate { get; private init; }
    internal (float Time, int Count)[] Bursts { get; private init; } = [];
    internal Span Life { get; private init; }
    internal Span Speed { get; private init; }
    internal Span Turn { get; private init; }
    internal Span Spin { get; private init; }

    /// <summary>Degrees round the node's up axis; 360 = every way.</summary>
    internal float Spread { get; private init; }
    internal float Gravity { get; private init; }
    internal float Radius { get; private init; }
    internal float[] Size { get; private init; } = [];
    internal Color[] Colors { get; private init; } = [];

    /// <summary>Turned into its direction of flight.</summary>
    internal bool Along { get; private init; }
    internal bool World { get; private init; }
    internal bool Loop { get; private init; }
    internal float Duration { get; private init; }
    internal int Most { get; private init; }

    sealed record Form(
        string? Sprite,
        bool Additive,
        bool Light,
        bool World,
        bool Loop,
        bool Along,
        float? Duration,
        float Rate,
        float[][]? Bursts,
        JsonElement? Life,
        JsonElement? Speed,
        JsonElement? Turn,
        JsonElement? Spin,
        JsonElement? Size,
        float? Spread,
        float Gravity,
        float Radius,
        string[]? Color
    );

    internal static ParticleRecipe Read(byte[] bytes, string path)
    {
        var form = JsonSerializer.Deserialize<Form>(bytes, JsonSerializerOptions.Web) ?? throw new JsonException("empty");
        var sprite = form.Sprite is null ? null : Assets.Load<Sprite>(form.Sprite);
        if (form.Sprite is not null && sprite is null)
            Log.Error($"{path}.fx: no sprite '{form.Sprite}'");
        var life = Range(form.Life, 1);
        var bursts = Array.ConvertAll(form.Bursts ?? [], b => (b[0], (int)b[1]));
        var duration = MathF.Max(form.Duration ?? 1, 1e-3f);
        var burst = bursts.Sum(b => b.Item2) * (form.Loop ? 1 + (int)MathF.Ceiling(life.High / duration) : 1);
        return new()
        {
            Sprite = sprite,
            Material =
                form.Light ? lights
                : form.Additive ? adds
                : null,
            Rate = form.Rate,
            Bursts = bursts,
            Life = life,
            Speed = Range(form.Speed, 0),
            Turn = Range(form.Turn, 0),
            Spin = Range(form.Spin, 0),
            Spread = form.Spread ?? 360,
            Gravity = form.Gravity,
            Radius = form.Radius,
            Size = form.Size is { } size ? Numbers(size) : [0.3f],
            Colors = Array.ConvertAll(form.Color ?? ["#FFFFFF"], text =>
                Engine.Color.TryParse(text, out var color) ? color : throw new JsonException($"'{text}' is no colour")
            ),
            Along = form.Along,
            World = form.World,
            Loop = form.Loop,
            Duration = duration,
            Most = Math.Clamp((int)MathF.Ceiling(form.Rate * life.High) + burst + 1, 1, 2000),
        };
    }

    internal float SizeAt(float age) => Blend(Size, age, out var i, out var k) ? Size[i] + (Size[i + 1] - Size[i]) * k : Size[^1];

    internal Color ColorAt(float age) => Blend(Colors, age, out var i, out var k) ? Color.Mix(Colors[i], Colors[i + 1], k) : Colors[^1];

    static readonly Material lights = Keyed(Props.Light),
        adds = Keyed(Props.Additive);

    static Material Keyed(string keyword)
    {
        var material = new Material { Name = keyword };
        material.Keyword(keyword, true);
        return material;
    }

    static bool Blend<T>(T[] steps, float age, out int index, out float part)
    {
        var at = age * (steps.Length - 1);
        index = (int)at;
        part = at - index;
        return index < steps.Length - 1;
    }

    static Span Range(JsonElement? value, float otherwise)
    {
        if (value is not { } given)
            return new(otherwise, otherwise);
        var numbers = Numbers(given);
        return new(numbers[0], numbers[^1]);
    }

    static float[] Numbers(JsonElement value) =>
        value.ValueKind == JsonValueKind.Array ? [.. value.EnumerateArray().Select(v => v.GetSingle())] : [value.GetSingle()];
}
