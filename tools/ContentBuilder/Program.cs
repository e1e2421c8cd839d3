using System.Globalization;
using ContentBuilder;
using ContentBuilder.Bundles;
using ContentBuilder.Core;
using ContentBuilder.Figures;
using ContentBuilder.Landscapes;
using ContentBuilder.Maps;
using ContentBuilder.Pictures;
using ContentBuilder.Release;
using ContentBuilder.Sounds;
using ContentBuilder.Tables;

try
{
    switch (args)
    {
        case ["sheet", var sheet, var zoom, ..]:
            ContactSheet.Write(sheet, args.Skip(3), float.Parse(zoom, CultureInfo.InvariantCulture));
            return 0;
        case ["feature", var root, var func, var feature, ..]:
            Skeleton.Write(new(root), func, feature, args.ElementAtOrDefault(4) ?? "Hero", Console.Out);
            return 0;
        case ["features", var root]:
            File.WriteAllText(Path.Combine(root, FeatureList.Path), FeatureList.Of(new(root)));
            return 0;
        case ["figures", var root, var figures, var clip, ..]:
            FigureSheet.Write(new(root), figures, clip, args[4..]);
            return 0;
        case ["icons", var root, var icons, ..]:
            IconSheet.Write(new(root), icons, args[3..]);
            return 0;
        case ["maps", var root, var maps, var row, ..]:
            MapSheet.Write(new(root), maps, float.Parse(row, CultureInfo.InvariantCulture), args[4..]);
            return 0;
        case ["places", var root, var places, var scale, ..]:
            PlaceSheet.Write(new(root), places, float.Parse(scale, CultureInfo.InvariantCulture), args[4..]);
            return 0;
        case ["sounds", var root, var folder, ..]:
            SoundSheet.Write(new(root), folder, args[3..], Console.Out);
            return 0;
        case ["font", var root, var font]:
            TitleFont.Write(new(root), font);
            return 0;
        case ["launcher", var program, var name, var path]:
            Launcher.Point(program, name, path);
            return 0;
        case ["zip", var whole, var zip]:
            Archive.Pack(whole, zip);
            return 0;
        case ["unzip", var packed, var place]:
            Archive.Unpack(packed, place);
            return 0;
        case ["bundles", var root, var made, var bundles, var version, ..]:
            const string rules = "content/bundles.txt";
            Packer.Run(
                new(rules, new Sources(root).Lines(rules)),
                new(made, bundles, version, args.Skip(5).FirstOrDefault(word => word != "small") ?? "", args.Contains("small")),
                Console.Out
            );
            return 0;
    }
}
catch (ContentException e)
{
    Console.Error.WriteLine($"{e.File}({e.Line}): error: {e.Message}");
    return 1;
}
if (args.Length < 2)
{
    Console.Error.WriteLine("usage: ContentBuilder ROOT OUT [ROOM ...]             makes the game's files from content/");
    Console.Error.WriteLine("       ContentBuilder bundles ROOT CONTENT OUT VERSION [KEY] [small] puts made files into bundles");
    Console.Error.WriteLine("       ContentBuilder feature ROOT FUNCTION NAME [FOLDER]    writes the first lines of a feature");
    Console.Error.WriteLine("       ContentBuilder features ROOT                    lists all features in docs/feature-list.md");
    Console.Error.WriteLine("       ContentBuilder font ROOT FILE.otf               cuts the font for titles out of an installed one");
    Console.Error.WriteLine("       ContentBuilder launcher PROGRAM NAME.dll PATH   lets a program start what lies at another place");
    Console.Error.WriteLine("       ContentBuilder zip FOLDER FILE.zip, unzip FILE.zip FOLDER");
    Console.Error.WriteLine("       ContentBuilder sheet FILE.png ZOOM PICTURE ...  shows baked pictures side by side");
    Console.Error.WriteLine("       ContentBuilder figures ROOT FILE.png CLIP [NAME ...]  shows figures");
    Console.Error.WriteLine("       ContentBuilder icons ROOT FILE.png [NAME ...]         shows icons, or files of them");
    Console.Error.WriteLine("       ContentBuilder maps ROOT FILE.png ROW MAP ...         shows maps");
    Console.Error.WriteLine("       ContentBuilder places ROOT FILE.png SCALE PLACE ...   shows places");
    Console.Error.WriteLine("       ContentBuilder sounds ROOT FOLDER [NAME ...]          draws and measures sounds");
    return 2;
}

var rooms = typeof(IRoom)
    .Assembly.GetTypes()
    .Where(t => t.IsClass && t.IsAssignableTo(typeof(IRoom)))
    .OrderBy(t => t.Name, StringComparer.Ordinal)
    .Select(t => (IRoom)Activator.CreateInstance(t)!);
var wanted = args.Skip(2).ToHashSet();
var build = new Build(new Sources(args[0]), args[1], Console.Out, Shelf.OfThisMachine);
return build.Run([.. rooms.Where(r => wanted.Count == 0 || wanted.Contains(r.Name))]) ? 0 : 1;
