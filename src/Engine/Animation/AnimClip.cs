using System.Text.Json;

namespace Engine;

/// <summary>Tracks of keys over time, and marks that listeners hear.</summary>
public sealed class AnimClip : Asset
{
    internal AnimTrack[] Tracks { get; private init; } = [];

    /// <summary>By time.</summary>
    internal (float Time, int Id)[] Events { get; private init; } = [];

    public float Length { get; private init; }
    public bool Loop { get; private init; }

    sealed record Form(float Length, bool Loop, TrackForm[]? Tracks, float[][]? Events);

    sealed record TrackForm(string? Node, string Member, JsonElement[][] Keys);

    internal static AnimClip Read(byte[] bytes, string path)
    {
        var form = JsonSerializer.Deserialize<Form>(bytes, JsonSerializerOptions.Web) ?? throw new JsonException("empty");
        return new()
        {
            Length = MathF.Max(form.Length, 1e-3f),
            Loop = form.Loop,
            Tracks = Array.ConvertAll(form.Tracks ?? [], t => new AnimTrack(t.Node ?? "", t.Member, t.Keys)),
            Events = [.. (form.Events ?? []).Select(e => (e[0], (int)e[1])).OrderBy(e => e.Item1)],
        };
    }
}
