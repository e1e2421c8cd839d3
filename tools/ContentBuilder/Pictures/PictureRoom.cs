using System.Globalization;
using ContentBuilder.Core;

namespace ContentBuilder.Pictures;

/// <summary>Interface parts and icons, drawn flat in content/art/ui and baked into atlases.</summary>
sealed class PictureRoom : IRoom
{
    public const string PartFolder = "content/art/ui/parts", IconFile = "content/art/ui/icons.txt";

    public string Name => "Pictures";

    public IEnumerable<Job> Jobs(Sources sources)
    {
        yield return new("Pictures UI/Parts", [PartFolder], output => Atlas.Write(output, "UI/Parts", BakeAll(ReadParts(sources))), 8);
        yield return new("Pictures UI/Icons", [IconFile], output => Atlas.Write(output, "UI/Icons", BakeAll(ReadIcons(sources))), 8);
    }

    public static IEnumerable<Drawing> ReadParts(Sources sources) =>
        sources.Find(PartFolder, "*.svg").Select(file => SvgFile.Read(file, sources.Text(file), Relief.Materials));

    public static IEnumerable<Drawing> ReadIcons(Sources sources) => IconText.Read(IconFile, sources.Lines(IconFile));

    public static IReadOnlyList<Part> BakeAll(IEnumerable<Drawing> drawings) => [.. drawings.AsParallel().AsOrdered().Select(Bake)];

    public static Part Bake(Drawing drawing)
    {
        float scale = drawing.Number("scale", 1);
        int room = (int)MathF.Ceiling(drawing.Room * scale - 0.01f);
        return new(drawing.Name, Relief.Bake(drawing, scale, room, 3), Relief.Bake(drawing, scale * 2, room * 2, 2), room, Border(drawing, scale));
    }

    static int[] Border(Drawing drawing, float scale)
    {
        if (!drawing.Notes.TryGetValue("slice", out string? text)) return [0, 0, 0, 0];
        string[] words = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        if (words.Length is not (1 or 4) || !words.All(w => int.TryParse(w, CultureInfo.InvariantCulture, out _))) throw new ContentException(drawing.File, 1, "data-slice needs one number or four");
        int[] sides = [.. words.Select(w => (int)MathF.Round(int.Parse(w, CultureInfo.InvariantCulture) * scale))];
        return sides.Length == 4 ? sides : [sides[0], sides[0], sides[0], sides[0]];
    }
}
