using System.Globalization;
using System.Text.Json;
using ContentBuilder.Core;

namespace ContentBuilder.Figures;

/// <summary>One number over the course of a clip: a sum of waves, and keys between which it eases.</summary>
sealed class MotionCurve
{
    /// <summary>'s' sine, 'c' cosine, 'a' cosine without sign, 'p' the upper half of the sine; ' ' constant.</summary>
    readonly record struct Wave(float Height, char Kind, int Times);

    readonly List<Wave> m_waves = [];
    readonly List<(float Time, float Value)> m_keys = [];

    public bool HasWaves => m_waves.Count > 0;

    public MotionCurve Copy(bool withKeys = true)
    {
        var copy = new MotionCurve();
        copy.m_waves.AddRange(m_waves);
        if (withKeys)
            copy.m_keys.AddRange(m_keys);
        return copy;
    }

    public void AddKey(float time, float value) => m_keys.Add((time, value));

    /// <summary>"-6+4s2": -6, and a sine 4 high that passes twice. False when it cannot be read.</summary>
    public bool Add(string text)
    {
        for (int i = 0; i < text.Length; )
        {
            int start = i++;
            while (i < text.Length && (char.IsAsciiDigit(text[i]) || text[i] == '.'))
                i++;
            if (!float.TryParse(text.AsSpan(start, i - start), CultureInfo.InvariantCulture, out float height))
                return false;
            if (i == text.Length || text[i] is '+' or '-')
            {
                m_waves.Add(new(height, ' ', 0));
                continue;
            }
            char kind = text[i++];
            if (!"scap".Contains(kind) || i == text.Length || !char.IsAsciiDigit(text[i]))
                return false;
            m_waves.Add(new(height, kind, text[i++] - '0'));
        }
        return true;
    }

    /// <param name="t">0 to 1 over the clip.</param>
    public float At(float t)
    {
        float sum = 0;
        foreach (var (height, kind, times) in m_waves)
        {
            float angle = t * times * MathF.Tau;
            sum +=
                height
                * kind switch
                {
                    's' => MathF.Sin(angle),
                    'c' => MathF.Cos(angle),
                    'a' => MathF.Abs(MathF.Cos(angle)),
                    'p' => MathF.Max(0, MathF.Sin(angle)),
                    _ => 1,
                };
        }
        if (m_keys.Count == 0)
            return sum;
        int i = Math.Max(0, Math.Min(m_keys.Count - 2, m_keys.FindLastIndex(k => k.Time <= t)));
        if (m_keys.Count == 1)
            return sum + m_keys[0].Value;
        var (from, to) = (m_keys[i], m_keys[i + 1]);
        return sum + Ease.Mix(from.Value, to.Value, Ease.Step(from.Time, to.Time, t));
    }

    /// <summary>As few straight pieces as show no difference.</summary>
    public List<(float Time, float Value)> Sample(int steps, float tolerance)
    {
        var keys = new List<(float Time, float Value)> { (0, At(0)) };
        int last = 0;
        for (int i = 2; i <= steps; i++)
            if (!IsStraight(last / (float)steps, i / (float)steps, i - last, tolerance))
                keys.Add(((last = i - 1) / (float)steps, At(last / (float)steps)));
        if (keys.Count > 1 || MathF.Abs(At(1) - keys[0].Value) > tolerance)
            keys.Add((1, At(1)));
        return keys;
    }

    bool IsStraight(float from, float to, int steps, float tolerance)
    {
        float a = At(from),
            b = At(to);
        for (int i = 1; i < steps; i++)
            if (MathF.Abs(At(Ease.Mix(from, to, i / (float)steps)) - Ease.Mix(a, b, i / (float)steps)) > tolerance)
                return false;
        return true;
    }
}

/// <param name="Curves">By node and member, "armR.x" in degrees, "bob.pos.y", "bob.scale.x".</param>
sealed record MotionClip(
    string Name,
    float Seconds,
    bool Loop,
    SortedDictionary<string, MotionCurve> Curves,
    List<(float Time, int Id)> Events
)
{
    const int StepsPerClip = 48;

    public byte[] Write()
    {
        using var bytes = new MemoryStream();
        using (var json = new Utf8JsonWriter(bytes))
        {
            json.WriteStartObject();
            json.WriteNumber("length", Seconds);
            if (Loop)
                json.WriteBoolean("loop", true);
            json.WriteStartArray("tracks");
            foreach (var (name, curve) in Curves)
            {
                string[] parts = name.Split('.');
                bool turns = parts.Length == 2;
                json.WriteStartObject();
                json.WriteString("node", parts[0]);
                json.WriteString(
                    "member",
                    turns ? "LocalEuler." + parts[1] : (parts[1] == "pos" ? "LocalPosition." : "LocalScale.") + parts[2]
                );
                json.WriteStartArray("keys");
                foreach (var (time, value) in curve.Sample(StepsPerClip, turns ? 0.4f : 0.003f))
                {
                    json.WriteStartArray();
                    json.WriteNumberValue(Math.Round((double)time * Seconds, 3));
                    json.WriteNumberValue(Math.Round((double)value, turns ? 1 : 3));
                    json.WriteEndArray();
                }
                json.WriteEndArray();
                json.WriteEndObject();
            }
            json.WriteEndArray();
            if (Events.Count > 0)
            {
                json.WriteStartArray("events");
                foreach (var (time, id) in Events)
                {
                    json.WriteStartArray();
                    json.WriteNumberValue(Math.Round((double)time * Seconds, 3));
                    json.WriteNumberValue(id);
                    json.WriteEndArray();
                }
                json.WriteEndArray();
            }
            json.WriteEndObject();
        }
        return bytes.ToArray();
    }
}

/// <summary>
/// Sets of clips, as text:
///   motion NAME [: MODEL]          takes over the model's clips
///   clip NAME SECONDS [loop] [+]   with + it adds to the clip that was taken over; "+ idle" adds to how the idle clip stands
///   armR: -6+4s2 0 16              waves for x, y, z, in degrees; armR.pos and armR.scale likewise
///   armR: 0 0 0 14, .22 -150 20 40, ...     keys: time of the clip (0 to 1), x, y, z
///   event TIME ID                  2 = a foot comes down, 3 = the reaction has ended
/// </summary>
static class MotionText
{
    /// <param name="motions">Those of other files, which it may take over and to which it adds.</param>
    public static Dictionary<string, List<MotionClip>> Read(
        string file,
        string[] lines,
        Dictionary<string, List<MotionClip>>? motions = null
    )
    {
        motions ??= [];
        List<MotionClip>? motion = null;
        MotionClip? clip = null;
        foreach (var (text, line) in TextLines.Read(lines))
        {
            ContentException Fault(string message) => new(file, line, message);
            float Number(string word) =>
                float.TryParse(word, CultureInfo.InvariantCulture, out float number) ? number : throw Fault($"'{word}' is no number");
            string[] words = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            switch (words[0])
            {
                case "motion" when words.Length is 2 or 4:
                    var model =
                        words.Length == 2 ? [] : motions.GetValueOrDefault(words[3]) ?? throw Fault($"no motion '{words[3]}' above");
                    motions[words[1]] = motion = [.. model];
                    clip = null;
                    break;
                case "clip" when words.Length >= 3 && motion != null:
                    var old = motion.Find(c => c.Name == words[1]);
                    if (old != null)
                        motion.Remove(old);
                    var curves = new SortedDictionary<string, MotionCurve>(StringComparer.Ordinal);
                    bool adds = words.Contains("+");
                    if (adds && words[^1] != "+")
                    {
                        var stand = motion.Find(c => c.Name == words[^1]) ?? throw Fault($"there is no '{words[^1]}' to add to");
                        foreach (var (name, curve) in stand.Curves.Where(c => c.Value.HasWaves))
                            curves.Add(name, curve.Copy(withKeys: false));
                        adds = false;
                    }
                    if (adds && old == null)
                        throw Fault($"there is no '{words[1]}' to add to");
                    if (adds)
                        foreach (var (name, curve) in old!.Curves)
                            curves.Add(name, curve.Copy());
                    motion.Add(clip = new(words[1], Number(words[2]), words.Contains("loop"), curves, adds ? [.. old!.Events] : []));
                    break;
                case "event" when words.Length == 3 && clip != null:
                    clip.Events.Add((Number(words[1]), (int)Number(words[2])));
                    break;
                default:
                    int colon = text.IndexOf(':');
                    if (colon < 0 || clip == null)
                        throw Fault($"'{text}' is not understood here");
                    string node = text[..colon],
                        values = text[(colon + 1)..];
                    string[][] keys = [.. values.Split(',').Select(k => k.Split(' ', StringSplitOptions.RemoveEmptyEntries))];
                    for (int axis = 0; axis < 3; axis++)
                    {
                        string name = $"{node}.{"xyz"[axis]}";
                        if (!clip.Curves.TryGetValue(name, out var curve))
                            curve = new();
                        if (keys is [{ Length: 3 } waves])
                        {
                            if (waves[axis] == "0" || waves[axis] == "1" && node.EndsWith(".scale"))
                                continue;
                            if (!curve.Add(waves[axis]))
                                throw Fault($"'{waves[axis]}' is no wave");
                        }
                        else
                        {
                            if (keys.Any(k => k.Length != 4))
                                throw Fault("a key has a time and three numbers");
                            if (
                                keys.All(k => k[axis + 1] == keys[0][axis + 1])
                                && Number(keys[0][axis + 1]) == (node.EndsWith(".scale") ? 1 : 0)
                            )
                                continue;
                            foreach (string[] key in keys)
                                curve.AddKey(Number(key[0]), Number(key[axis + 1]));
                        }
                        clip.Curves[name] = curve;
                    }
                    break;
            }
        }
        return motions;
    }
}
