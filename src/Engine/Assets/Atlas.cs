using System.Text.Json;

namespace Engine;

/// <summary>
/// Many sprites in one picture:
/// {"picture":"Parts-1x","double":"Parts-2x","size":[1024,512],"sprites":{"close":{"rect":[x,y,w,h],"border":[l,t,r,b],"room":[l,t,r,b]}}}.
/// A large one is {"pages":[...]} with such a form for each picture. The pictures lie beside it. All
/// numbers count pixels of the single picture, from its upper left; a rectangle leaves out its room.
/// </summary>
sealed class Atlas : Asset
{
    sealed record Entry(float[] Rect, float[]? Border, float[]? Room);

    sealed record Form(string Picture, string? Double, float[] Size, Dictionary<string, Entry> Sprites, Form[]? Pages);

    readonly Dictionary<string, Sprite> sprites = [];

    public static Atlas? Read(byte[] bytes, string path)
    {
        var form = JsonSerializer.Deserialize<Form>(bytes, Assets.Json) ?? throw new JsonException("empty");
        var atlas = new Atlas();
        return (form.Pages ?? [form]).All(page => atlas.Add(page, path)) ? atlas : null;
    }

    bool Add(Form page, string path)
    {
        var folder = path[..(path.LastIndexOf('/') + 1)];
        // nothing is read before something of it is drawn: there may be dozens of pictures, and few of them are seen
        Texture? Picture(string name, int density) =>
            Assets.Later(folder + name, () => new Texture { Width = (int)page.Size[0] * density, Height = (int)page.Size[1] * density });
        if (Picture(page.Picture, 1) is not { } texture)
        {
            Log.Error($"{path}.atlas: no picture '{folder + page.Picture}'");
            return false;
        }
        if (page.Double is not null)
            texture.Double = Picture(page.Double, 2);
        var (width, height) = (page.Size[0], page.Size[1]);
        foreach (var (name, entry) in page.Sprites)
        {
            var r = entry.Rect;
            sprites[name] = new()
            {
                Name = name,
                Path = path + "/" + name,
                Texture = texture,
                Size = new(r[2], r[3]),
                Uv = new(r[0] / width, r[1] / height, (r[0] + r[2]) / width, (r[1] + r[3]) / height),
                Border = Sides(entry.Border),
                Room = Sides(entry.Room),
            };
        }
        return true;
    }

    /// <summary>"UI/Parts/close" stands in "UI/Parts.atlas".</summary>
    public static Sprite? Find(string path)
    {
        var slash = path.LastIndexOf('/');
        return slash < 0 ? null : Assets.Load<Atlas>(path[..slash])?.sprites.GetValueOrDefault(path[(slash + 1)..]);
    }

    static Vector4 Sides(float[]? s) => s is null ? default : new(s[0], s[1], s[2], s[3]);
}
