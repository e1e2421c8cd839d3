using System.Globalization;
using System.Text.Json;

namespace Engine;

/// <summary>States with their clips, and the moves between them; one serves all models that name their clips alike.</summary>
public sealed class AnimController : Asset
{
    internal sealed record State(string Name, string Clip, float Speed, int SpeedParam)
    {
        public readonly int Id = NameId.Of(Name);
    }

    internal sealed record Move(int From, int To, Condition[] If, bool AtEnd);

    readonly Dictionary<string, string> files = [];

    /// <summary>Where clips of this controller may lie; a model may have its own.</summary>
    public IEnumerable<string> Files => States.Select(state => FileOf(state.Clip));

    internal State[] States { get; private init; } = [];
    internal Move[] Moves { get; private init; } = [];
    internal Dictionary<int, float> Defaults { get; private init; } = [];

    /// <summary>"Moving", "!Moving", "SkillIndex=2", "MoveSpeed&gt;0.5".</summary>
    internal readonly record struct Condition(int Param, char Sign, float Value)
    {
        public static Condition Parse(string text)
        {
            var at = text.AsSpan(1).IndexOfAny("=<>!") + 1;
            if (at > 0)
                return new(
                    NameId.Of(text[..at].Trim()),
                    text[at],
                    float.Parse(text.AsSpan(at + 1).TrimStart('='), CultureInfo.InvariantCulture)
                );
            return text[0] == '!' ? new(NameId.Of(text[1..].Trim()), '=', 0) : new(NameId.Of(text.Trim()), '!', 0);
        }

        public bool Holds(float now) =>
            Sign switch
            {
                '=' => now == Value,
                '!' => now != Value,
                '<' => now < Value,
                _ => now > Value,
            };
    }

    sealed record Form(Dictionary<string, JsonElement>? Params, StateForm[] States, MoveForm[]? Moves);

    sealed record StateForm(string Name, string? Clip, JsonElement? Speed);

    sealed record MoveForm(string From, string To, string[]? If, bool End);

    internal static AnimController Read(byte[] bytes, string path)
    {
        var form = JsonSerializer.Deserialize<Form>(bytes, JsonSerializerOptions.Web) ?? throw new JsonException("empty");
        return new()
        {
            Defaults = (form.Params ?? []).ToDictionary(p => NameId.Of(p.Key), p => Number(p.Value)),
            States = Array.ConvertAll(form.States, s => new State(
                s.Name,
                s.Clip ?? s.Name,
                s.Speed is { ValueKind: JsonValueKind.Number } n ? n.GetSingle() : 1,
                s.Speed is { ValueKind: JsonValueKind.String } p ? NameId.Of(p.GetString()!) : 0
            )),
            Moves = Array.ConvertAll(form.Moves ?? [], m => new Move(
                m.From == "*" ? 0 : NameId.Of(m.From),
                NameId.Of(m.To),
                Array.ConvertAll(m.If ?? [], Condition.Parse),
                m.End
            )),
        };
    }

    internal State? Find(int id)
    {
        foreach (var state in States)
            if (state.Id == id)
                return state;
        return null;
    }

    /// <summary>Clips lie beside the controller.</summary>
    internal string FileOf(string clip)
    {
        if (!files.TryGetValue(clip, out var file))
            files.Add(clip, file = Path[..(Path.LastIndexOf('/') + 1)] + clip);
        return file;
    }

    static float Number(JsonElement value) =>
        value.ValueKind switch
        {
            JsonValueKind.Number => value.GetSingle(),
            JsonValueKind.True => 1,
            _ => 0,
        };
}
