using System.Text.Json;

namespace Engine;

/// <summary>The keys of one number, or of one asset, of every node with a name.</summary>
sealed class AnimTrack
{
    const string Parts = "xyzwrgba";

    public readonly string Node,
        Member;

    /// <summary>Which number of a vector or a colour; -1 the whole member.</summary>
    public readonly int Part;
    readonly float[] times,
        values;
    readonly string[]? assets;

    public AnimTrack(string node, string member, JsonElement[][] keys)
    {
        Node = node;
        var dot = member.LastIndexOf('.');
        var part = dot == member.Length - 2 && dot > 0 ? Parts.IndexOf(member[^1]) : -1;
        (Member, Part) = part < 0 ? (member, -1) : (member[..dot], part % 4);
        times = Array.ConvertAll(keys, key => key[0].GetSingle());
        if (keys.Length > 0 && keys[0][1].ValueKind == JsonValueKind.String)
            assets = Array.ConvertAll(keys, key => key[1].GetString()!);
        values = assets is null ? Array.ConvertAll(keys, key => Number(key[1])) : [];
    }

    public bool OfAssets => assets is not null;

    public float At(float time)
    {
        if (values.Length == 0)
            return 0;
        var i = Before(time);
        if (i < 0)
            return values[0];
        if (i == values.Length - 1)
            return values[i];
        var span = times[i + 1] - times[i];
        return span <= 0 ? values[i + 1] : values[i] + (values[i + 1] - values[i]) * ((time - times[i]) / span);
    }

    public string? AssetAt(float time) => assets is null || assets.Length == 0 ? null : assets[Math.Max(0, Before(time))];

    int Before(float time)
    {
        var i = Array.BinarySearch(times, time);
        return i >= 0 ? i : ~i - 1;
    }

    static float Number(JsonElement value) =>
        value.ValueKind switch
        {
            JsonValueKind.True => 1,
            JsonValueKind.False => 0,
            _ => value.GetSingle(),
        };
}
