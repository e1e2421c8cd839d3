using System.Globalization;
using System.Numerics;
using System.Text;
using ContentBuilder.Core;
using ContentBuilder.Figures;
using ContentBuilder.Pictures;

namespace ContentBuilder.Maps;

sealed record Prop(string Name, FigureLine Line, List<(float X, float Row, float Size)> Places);

/// <summary>
/// Places to fight in, from content/maps: the line "ground" says how the ground looks, each further line is a prop with
/// at=x,row[,size];... A size below 0 mirrors it. With item=name it is an obstacle that stages put somewhere, and the places
/// count from the middle of its first cell.
/// </summary>
sealed class MapRoom : IRoom
{
    const string Folder = "content/maps",
        Target = "Map/Demo/";

    /// <summary>Maps hang under a node that stretches depth, so that a row is as high on the screen as a column is wide.</summary>
    const float RowLength = 1.23f,
        GateRow = 11.9f,
        NpcRow = 4,
        SideGate = 4.2f,
        SideRow = 8;

    public string Name => "Maps";

    public IEnumerable<Job> Jobs(Sources sources)
    {
        string[] code = ["tools/ContentBuilder/Pictures", "tools/ContentBuilder/Figures", "tools/ContentBuilder/Landscapes/Noise.cs"];
        foreach (string file in sources.Find(Folder, "*.txt"))
            yield return new(
                $"Maps {Path.GetFileNameWithoutExtension(file)}",
                [file, .. code],
                output => Write(output, file, sources.Lines(file)),
                13
            );
    }

    static void Write(Output output, string file, string[] lines)
    {
        string map = Path.GetFileNameWithoutExtension(file);
        var (ground, props, items) = Read(file, lines);
        var pictures = props
            .Concat(items.Values)
            .AsParallel()
            .AsOrdered()
            .Select(p => new PropPicture(p.Name, p.Line))
            .ToDictionary(p => p.Part.Name);
        if (pictures.Count > 0)
            new Atlas([.. pictures.Values.Select(p => p.Part)]).Write(
                output,
                $"{Target}{map}-props",
                (name, _) => pictures[name].Paint(),
                false,
                pictures.Keys.Select(n => (n, n))
            );
        using (var bitmap = ground.Paint(props))
            output.Write($"Resources/{Target}{map}-ground.jpg", Encode.Jpeg(bitmap));
        output.Write($"Resources/{Target}{map}.node", Template(map, ground, props, pictures));
        foreach (var (name, item) in items)
            output.Write($"Resources/{Target}{map}-{name}.node", ItemTemplate(map, name, item, pictures));
    }

    public static (Ground Ground, List<Prop> Props, Dictionary<string, Prop> Items) Read(string file, string[] lines)
    {
        Ground? ground = null;
        var props = new List<Prop>();
        var items = new Dictionary<string, Prop>();
        var colors = new Dictionary<string, string>();
        foreach (var (text, number) in TextLines.Read(lines))
        {
            var line = new FigureLine(file, number, text, colors);
            if (line.Key == "ground")
                ground = new(line);
            else if (line.Word("item") is not { Length: > 0 } item)
                props.Add(new($"{line.Key}{props.Count}", line, Places(line)));
            else if (!items.TryAdd(item, new(item, line, Places(line))))
                throw line.Fault($"there are two items '{item}'");
        }
        return (ground ?? throw new ContentException(file, 1, "the line 'ground' is missing"), props, items);
    }

    static List<(float, float, float)> Places(FigureLine line)
    {
        var places = new List<(float, float, float)>();
        foreach (string place in line.Word("at").Split(';', StringSplitOptions.RemoveEmptyEntries))
        {
            string[] words = place.Split(',');
            float[] n = new float[words.Length];
            for (int i = 0; i < n.Length; i++)
                if (!float.TryParse(words[i], CultureInfo.InvariantCulture, out n[i]))
                    throw line.Fault($"'{words[i]}' is no number");
            places.Add(
                n.Length switch
                {
                    2 => (n[0], n[1], 1),
                    3 => (n[0], n[1], n[2]),
                    _ => throw line.Fault("at=x,row[,size];..."),
                }
            );
        }
        return places.Count > 0 ? places : throw line.Fault("where does it stand? at=x,row[,size];...");
    }

    static string Template(string map, Ground ground, List<Prop> props, Dictionary<string, PropPicture> pictures)
    {
        var text = new StringBuilder(map).Append('\n');
        void Line(int depth, string content) => AddLine(text, depth, content);
        void Stand(int depth, Prop prop, (float X, float Row, float Size) place) =>
            AddProp(text, depth, map, prop, place, pictures[prop.Name]);

        float scale = 100f / Ground.Cell;
        Line(
            1,
            $"Ground LocalEuler=(90,0,0) LocalScale=({N(scale)},{N(scale)},1) |"
                + $" SpriteView Sprite=@{Target}{map}-ground SortingLayer=MapBackground"
        );
        Line(1, ground.Sun);
        if (ground.Air != "")
            Line(1, $"Air | ParticleView Recipe=@Effect/Map/{ground.Air}-1 Order=50");
        Line(1, "Props");
        foreach (var prop in props.Where(p => !Props.KindOf(p.Line).Gate && p.Line.Key != "barrier"))
        foreach (var place in prop.Places)
            Stand(2, prop, place);
        Line(1, "Gate");
        foreach (string state in (string[])["gateopen", "gateclose"])
        {
            Line(2, $"{state} Active={(state == "gateclose" ? "true" : "false")}");
            foreach (var prop in props.Where(p => Props.KindOf(p.Line).Gate || p.Line.Key == "barrier" && state == "gateclose"))
            foreach (var place in prop.Places)
                Stand(3, prop, place);
        }
        Line(1, "Collider");
        Line(2, $"GateOpen Active=false LocalPosition=(0,0,{N(GateRow)}) | BoxShape Size=(2,2,1) Trigger=true");
        // beside the way: two more gates, where a land has three
        foreach (var (side, x) in (ReadOnlySpan<(string, float)>)[("L", -SideGate), ("R", SideGate)])
            Line(2, $"GateOpen_{side} Active=false LocalPosition=({N(x)},0,{N(SideRow)}) | BoxShape Size=(3,2,1.6) Trigger=true");
        Line(2, $"GateClose LocalPosition=(0,0,{N(GateRow)}) | BoxShape Size=(2.2,2,0.8)");
        Line(2, $"Npc LocalPosition=(0,0,{N(NpcRow)}) | BoxShape Size=(1.5,2,1.5) Trigger=true");
        if (ground.IsOpen)
            return text.ToString(); // no way leads on from there
        Line(1, "Icon");
        Line(2, $"BossIcon LocalPosition=(0,2.6,{N(GateRow)})");
        Line(3, $"bossicon {Facing(1.5f, 1.5f)} | SpriteView Order=2");
        foreach (var (side, x) in (ReadOnlySpan<(string, float)>)[("L", -SideGate), ("R", SideGate)])
        {
            Line(2, $"BossIcon{side} Active=false LocalPosition=({N(x)},1.3,{N(SideRow)})");
            Line(3, $"gate {Facing(1.5f, 1.5f)} | SpriteView Sprite=@UI/Parts/round-frame Order=1");
            Line(3, $"bossicon {Facing(1.5f, 1.5f)} | SpriteView Order=2");
        }
        Line(2, $"LevelIcon LocalPosition=(0,2.75,{N(GateRow - 0.3f)})");
        Line(3, $"Text {Facing(1, 1)} | TextView Height=0.36 Color=#FFE9A6 Order=2");
        Line(3, $"zd_tongguan Active=false {Facing(0.7f, 0.7f)} | SpriteView Sprite=@UI/Icons/medal-1 Order=2");
        Line(1, $"EndPos Active=false LocalPosition=(0,0,{N(-GateRow)})");
        Line(
            2,
            "glow LocalPosition=(0,0.03,0) LocalEuler=(90,0,0) LocalScale=(13,0.9,1) |"
                + " SpriteView Sprite=@UI/Parts/spot Color=#FF7A30D0 Order=1"
        );
        Line(
            2,
            "line LocalPosition=(0,0.03,0) LocalEuler=(90,0,0) LocalScale=(12,0.22,1) |"
                + " SpriteView Sprite=@UI/Parts/spot Color=#FFF0B0FF Order=2"
        );
        return text.ToString();
    }

    /// <summary>The ground cannot know where a stage puts it, so it brings its shadow along.</summary>
    static string ItemTemplate(string map, string name, Prop item, Dictionary<string, PropPicture> pictures)
    {
        var text = new StringBuilder(name).Append('\n');
        AddLine(text, 1, "shadow");
        if (Props.KindOf(item.Line).Flat)
        {
            foreach (var place in item.Places)
                AddProp(text, 2, map, item, place, pictures[item.Name]);
            return text.ToString();
        }
        // what does good lies in its own light
        string under = Props.KindOf(item.Line).Gift ? "#FFC83CE0" : "#1C2050A0";
        foreach (var (x, row, size) in item.Places)
            AddLine(
                text,
                2,
                $"spot LocalPosition=({N(x + 0.2f)},0.02,{N(row)}) LocalEuler=(90,0,0) "
                    + $"LocalScale=({N(2.2f * MathF.Abs(size))},{N(MathF.Abs(size))},1) | SpriteView Sprite=@UI/Parts/spot Color={under}"
            );
        AddLine(text, 1, "item");
        foreach (var place in item.Places)
            AddProp(text, 2, map, item, place, pictures[item.Name]);
        return text.ToString();
    }

    static void AddProp(StringBuilder text, int depth, string map, Prop prop, (float X, float Row, float Size) place, PropPicture picture)
    {
        float size = MathF.Abs(place.Size),
            pixel = 100 / PropPicture.Unit * size;
        AddLine(
            text,
            depth,
            $"{prop.Line.Key} LocalPosition=({N(place.X)},0,{N(place.Row)}) {Facing(MathF.Sign(place.Size) * pixel, pixel)}"
        );
        AddLine(text, depth + 1, $"picture {In(picture.Middle)} | SpriteView Sprite=@{Target}{map}-props/{prop.Name}");
        if (Props.LightOf(prop.Line) is var (at, effect))
            AddLine(text, depth + 1, $"light {In(PropPicture.Seen(at))} | ParticleView Recipe=@Effect/Map/{effect}-1 Order=1");
    }

    static void AddLine(StringBuilder text, int depth, string content) => text.Append(' ', depth * 2).Append(content).Append('\n');

    static string In(Vector2 place) => $"LocalPosition=({N(place.X * PropPicture.Unit / 100)},{N(place.Y * PropPicture.Unit / 100)},0)";

    /// <summary>Turned towards the battle's camera, which looks down by 54.4 degrees, whatever the stretched rows do to it.</summary>
    static string Facing(float scaleX, float scaleY)
    {
        const float up = 0.5821f,
            away = 0.8131f / RowLength;
        float angle = MathF.Atan2(away, up) * 180 / MathF.PI,
            length = MathF.Sqrt(up * up + away * away);
        return $"LocalEuler=({N(angle)},0,0) LocalScale=({N(scaleX)},{N(scaleY * length)},1)";
    }

    static string N(float value) => MathF.Round(value, 4).ToString(CultureInfo.InvariantCulture);
}
