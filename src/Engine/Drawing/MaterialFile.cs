using System.Text.Json;

namespace Engine;

/// <summary>
/// {"shader":"Mat/UIMat","queue":3000,"keywords":["GRAY_ON"],"values":{"_IsCircle":1,"_Color":[1,1,1,1]},"textures":{"_MainTex":"Model/faces"}}
/// </summary>
static class MaterialFile
{
    sealed record Form(
        string? Shader,
        int? Queue,
        string[]? Keywords,
        Dictionary<string, JsonElement>? Values,
        Dictionary<string, string>? Textures
    );

    public static Material Read(byte[] bytes, string path)
    {
        var form = JsonSerializer.Deserialize<Form>(bytes, JsonSerializerOptions.Web) ?? throw new JsonException("empty");
        var material = new Material { Queue = form.Queue ?? 3000 };
        if (form.Shader is { } name && (material.Shader = Shader.Find(name)) is null)
            Log.Error($"{path}.mat: no shader '{name}'");
        foreach (var keyword in form.Keywords ?? [])
            material.Keyword(keyword, true);
        foreach (var (key, value) in form.Values ?? [])
            material.Set(NameId.Of(key), Vector(value));
        foreach (var (key, picture) in form.Textures ?? [])
        {
            if (Assets.Load<Texture>(picture) is { } texture)
                material.Set(NameId.Of(key), texture);
            else
                Log.Error($"{path}.mat: no picture '{picture}'");
        }
        return material;
    }

    static Vector4 Vector(JsonElement value)
    {
        if (value.ValueKind != JsonValueKind.Array)
            return new(value.GetSingle(), 0, 0, 0);
        Span<float> parts = stackalloc float[4];
        var i = 0;
        foreach (var part in value.EnumerateArray())
            if (i < 4)
                parts[i++] = part.GetSingle();
        return new(parts);
    }
}
