using System.Text.Json;

namespace Engine;

/// <summary>The named groups through which sources play: {"groups":{"Bgm/LevelBgm":1}}.</summary>
public sealed class Mixer : Asset
{
    readonly List<MixGroup> groups = [];

    sealed record Form(Dictionary<string, float> Groups);

    internal static Mixer Read(byte[] bytes, string path)
    {
        var form = JsonSerializer.Deserialize<Form>(bytes, JsonSerializerOptions.Web) ?? throw new JsonException("empty");
        var mixer = new Mixer();
        foreach (var (name, volume) in form.Groups)
            mixer.groups.Add(new(name) { Volume = volume });
        return mixer;
    }

    public IReadOnlyList<MixGroup> Match(string path) => groups.FindAll(g => g.Path == path);
}

public sealed class MixGroup
{
    float volume = 1;

    internal MixGroup(string path) => Path = path;

    public string Path { get; }

    /// <summary>0..2</summary>
    public float Volume
    {
        get => volume;
        set
        {
            value = Math.Clamp(value, 0, 2);
            if (volume == value)
                return;
            volume = value;
            SoundSource.GroupChanged(this);
        }
    }
}
