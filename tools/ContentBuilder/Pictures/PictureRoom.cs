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
        yield return new("Pictures UI/Parts", [PartFolder], output => new DrawnAtlas(ReadParts(sources)).Write(output, "UI/Parts"), 5);
        var icons = ReadIcons(sources);
        yield return new("Pictures UI/Icons", [IconFolder], output =>
            new DrawnAtlas(icons.Draw(), true).WriteIndex(output, "UI/Icons", "UI/Icons")
        );
        foreach (string file in sources.Find(IconFolder, "*.txt"))
            yield return new(
                $"Pictures UI/Icons {Path.GetFileNameWithoutExtension(file)}",
                [],
                output => new DrawnAtlas(icons.Draw(file), true).WritePictures(output, "UI/Icons"),
                5,
                icons.Source(file)
            );
        yield return new("Pictures names", [NameFolder, Moods, Qualities, PartFolder, IconFolder], output => Names().Write(output), 5);
        yield return new(
            "Pictures asked for",
            [NameFolder, Moods, Qualities, PartFolder, IconFolder, Tables, Windows, LandscapeRoom.Folder, FigureRoom.Folder],
            _ =>
            {
                var others = FigureRoom.Portraits(sources).Concat(LandscapeRoom.Names(sources)).ToHashSet();
                Names()
                    .Check(
                        TableIcons
                            .Find(sources, Tables)
                            .Concat(WindowPictures.Find(sources, Windows))
                            .Where(used => !others.Contains(used.Name))
                    );
            }
        );

        SpriteNames Names() =>
            SpriteNames
                .Read(ReadNames(sources), new(ReadParts(sources)), new(icons.Draw(), true))
                .Tinted(Moods, sources.Text(Moods))
                .Tinted(Qualities, sources.Text(Qualities));
    }

    public static IconText ReadIcons(Sources sources) => new(sources.Find(IconFolder, "*.txt").Select(file => (file, sources.Lines(file))));

    public static IEnumerable<(string File, string Text)> ReadNames(Sources sources) =>
        sources.Find(NameFolder, "*.csv").Select(file => (file, sources.Text(file)));

    static IEnumerable<Drawing> ReadParts(Sources sources) =>
        sources.Find(PartFolder, "*.svg").Select(file => SvgFile.Read(file, sources.Text(file), Relief.Materials));
}
