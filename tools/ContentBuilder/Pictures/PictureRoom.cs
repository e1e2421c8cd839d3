using ContentBuilder.Core;

namespace ContentBuilder.Pictures;

/// <summary>Interface parts and icons, drawn flat in content/art/ui and baked into atlases.</summary>
sealed class PictureRoom : IRoom
{
    const string PartFolder = "content/art/ui/parts", IconFile = "content/art/ui/icons.txt", NameFile = "content/art/sprites.csv", Tables = "content/tables";

    public string Name => "Pictures";

    public IEnumerable<Job> Jobs(Sources sources)
    {
        yield return new("Pictures UI/Parts", [PartFolder], output => new DrawnAtlas(ReadParts(sources)).Write(output, "UI/Parts"), 5);
        yield return new("Pictures UI/Icons", [IconFile], output => new DrawnAtlas(ReadIcons(sources)).Write(output, "UI/Icons"), 5);
        yield return new("Pictures names", [NameFile, PartFolder, IconFile, Tables], output =>
            SpriteNames.Read(NameFile, sources.Text(NameFile), new(ReadParts(sources)), new(ReadIcons(sources)))
                .Write(output, TableIcons.Find(sources, Tables)), 5);
    }

    static IEnumerable<Drawing> ReadParts(Sources sources) => sources.Find(PartFolder, "*.svg").Select(file => SvgFile.Read(file, sources.Text(file), Relief.Materials));

    static IEnumerable<Drawing> ReadIcons(Sources sources) => IconText.Read(IconFile, sources.Lines(IconFile));
}
