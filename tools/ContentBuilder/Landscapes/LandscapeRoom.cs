using System.Xml.Linq;
using ContentBuilder.Core;
using ContentBuilder.Pictures;

namespace ContentBuilder.Landscapes;

/// <summary>
/// Places as pictures of their own. Each drawing in content/art/places says in data-out where its picture goes
/// (several names get the same one) and in data-density how many pixels a unit has.
/// </summary>
sealed class LandscapeRoom : IRoom
{
    public const string Folder = "content/art/places",
        Things = Folder + "/things.svg";

    const string Logo = "content/art/ui/logo.svg",
        Code = "tools/ContentBuilder/Pictures";

    public string Name => "Landscapes";

    public IEnumerable<Job> Jobs(Sources sources)
    {
        foreach (string file in sources.Find(Folder, "*.svg").Where(f => f != Things))
        {
            var drawing = new Lazy<Drawing>(() =>
                SvgFile.Read(file, sources.Text(file), Landscape.Materials, XElement.Parse(sources.Text(Things)))
            );
            yield return new(
                $"Landscapes {Path.GetFileNameWithoutExtension(file)}",
                [file, Things, Code],
                output => Write(output, drawing.Value),
                10
            );
        }
        yield return new(
            "Landscapes logo",
            [Logo, Code],
            output =>
            {
                var logo = SvgFile.Read(Logo, sources.Text(Logo), Relief.Materials);
                using var scratch = Scratch.Open();
                int room = (int)logo.Room * 2;
                using var bitmap = Relief
                    .Bake(logo, 2, (int)logo.Box.Width * 2 + 2 * room, (int)logo.Box.Height * 2 + 2 * room, 2)
                    .ToBitmap();
                byte[] png = Encode.Png(bitmap);
                foreach (string name in (string[])["logo", "login_logo"])
                    output.Write($"StreamingAssets/{name}.png", png);
            },
            5
        );
    }

    /// <summary>What windows call the places.</summary>
    public static IEnumerable<string> Names(Sources sources) =>
        from file in sources.Find(Folder, "*.svg")
        from path in (XElement.Parse(sources.Text(file)).Attribute("data-out")?.Value ?? "").Split(' ')
        select Path.GetFileNameWithoutExtension(path);

    static void Write(Output output, Drawing drawing)
    {
        if (!drawing.Notes.TryGetValue("out", out string? names))
            throw new ContentException(drawing.File, 1, "data-out is missing: where does the picture go?");
        using var bitmap = Landscape.Paint(drawing, drawing.Number("density", 1));
        byte[] bytes = names.Contains(".png") ? Encode.Png(bitmap) : Encode.Jpeg(bitmap);
        foreach (string name in names.Split(' ', StringSplitOptions.RemoveEmptyEntries))
            output.Write(name, bytes);
    }
}
