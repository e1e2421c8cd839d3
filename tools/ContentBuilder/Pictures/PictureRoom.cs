using ContentBuilder.Core;
using ContentBuilder.Figures;
using ContentBuilder.Landscapes;

namespace ContentBuilder.Pictures;

/// <summary>Interface parts and icons, drawn flat in content/art/ui and baked into atlases.</summary>
sealed class PictureRoom : IRoom
{
    const string PartFolder = "content/art/ui/parts",
        IconFolder = "content/art/ui/icons",
        NameFolder = "content/art/sprites",
        Moods = "content/art/moods.csv",
        Qualities = "content/art/qualities.csv",
        Tables = "content/tables",
        Windows = "src/GameLogic";

    public string Name => "Pictures";

    public IEnumerable<Job> Jobs(Sources sources)
    {
        var parts = new DrawnAtlas(ReadParts(sources));
        yield return new("Pictures UI/Parts", [PartFolder], output => parts.WriteIndex(output, "UI/Parts", "UI/Parts"));
        foreach (var page in parts.Pages)
            yield return new(
                $"Pictures UI/Parts page{page.Suffix}",
                [.. page.Drawings.Select(d => d.File)],
                output => parts.WritePicture(output, "UI/Parts", page),
                page.Cost
            );

        var icons = ReadIcons(sources);
        var drawnIcons = new DrawnAtlas(icons.Draw(), true);
        yield return new("Pictures UI/Icons", [IconFolder], output => drawnIcons.WriteIndex(output, "UI/Icons", "UI/Icons"));
        foreach (var page in drawnIcons.Pages)
            yield return new(
                $"Pictures UI/Icons {page.Suffix[1..]}",
                [],
                output => drawnIcons.WritePicture(output, "UI/Icons", page),
                page.Cost,
                icons.Source(page.File)
            );

        var names = SpriteNames
            .Read(ReadNames(sources), parts, drawnIcons)
            .Tinted(Moods, sources.Text(Moods))
            .Tinted(Qualities, sources.Text(Qualities));
        yield return new("Pictures names", [NameFolder, Moods, Qualities, PartFolder, IconFolder], names.Write);
        if (names.Colored is { } colored)
            foreach (var page in colored.Pages)
                yield return new(
                    $"Pictures UI/Tinted page{page.Suffix}",
                    [.. page.Drawings.Select(d => d.File).Where(file => file.StartsWith(PartFolder)).Distinct()],
                    output => colored.WritePicture(output, SpriteNames.ColoredPath, page),
                    page.Cost,
                    Colors(page)
                );
        yield return new(
            "Pictures asked for",
            [NameFolder, Moods, Qualities, PartFolder, IconFolder, Tables, Windows, LandscapeRoom.Folder, FigureRoom.Folder],
            _ =>
            {
                var others = FigureRoom.Portraits(sources).Concat(LandscapeRoom.Names(sources)).ToHashSet();
                names.Check(
                    TableIcons
                        .Find(sources, Tables)
                        .Concat(WindowPictures.Find(sources, Windows))
                        .Where(used => !others.Contains(used.Name))
                );
            }
        );

        // the name of a coloured drawing tells its colour: "star#3a86dc"
        string Colors(DrawnAtlas.Page page) =>
            string.Join(' ', page.Drawings.Select(d => d.Name))
            + icons.Source(page.Drawings.Where(d => d.File.StartsWith(IconFolder)).Select(d => d.Name[..d.Name.IndexOf('#')]).Distinct());
    }

    public static IconText ReadIcons(Sources sources) => new(sources.Find(IconFolder, "*.txt").Select(file => (file, sources.Lines(file))));

    public static IEnumerable<(string File, string Text)> ReadNames(Sources sources) =>
        sources.Find(NameFolder, "*.csv").Select(file => (file, sources.Text(file)));

    static IEnumerable<Drawing> ReadParts(Sources sources) =>
        sources.Find(PartFolder, "*.svg").Select(file => SvgFile.Read(file, sources.Text(file), Relief.Materials));
}
