using System.Text;
using System.Text.RegularExpressions;
using ContentBuilder.Core;
using WireFiles;

namespace ContentBuilder.Tables;

/// <summary>
/// The first lines of a feature, from its messages, its tables and its row among the functions. What is there already stays.
/// Until its rules are written the server refuses its requests.
/// </summary>
static partial class Skeleton
{
    const string Functions = "content/tables/common/FuncOpenConfig.csv",
        Modules = "src/GameLogic/App/DataCenter/DataCenterSys.Modules.cs";

    /// <param name="name">As its messages and tables begin: "Spirit".</param>
    /// <param name="folder">Where its rules, data and windows lie. What lies in "Hero" makes him stronger.</param>
    public static void Write(Sources sources, string func, string name, string folder, TextWriter told)
    {
        const string hero = "Hero";
        string many = name + "s",
            file = name.ToLowerInvariant();
        WireClass[] all =
        [
            .. sources
                .Find("src/GameProto", "*.wire")
                .SelectMany(path => WireFile.Parse(sources.Text(path), (line, fault) => throw new ContentException(path, line, fault))),
        ];
        var requests = all.Where(c => c.Kind == WireKind.Request && Belongs(c.Name)).ToArray();
        var pushes = all.Where(c => c.Kind == WireKind.Push && Belongs(c.Name)).ToArray();
        string function =
            "FuncType." + Regex.Match(sources.Text("src/GameProto/ResDef/Enums/FuncType.cs"), $@"(\w+) = {func},").Groups[1].Value;
        var lines = sources.Lines(Functions);
        string opening = lines.FirstOrDefault(line => line.StartsWith(func + ","))
            ?? throw new ContentException(Functions, 0, $"has no function {func}: one that is made has its row in its own file");
        string[] names = opening.Split(',');

        var tables = new StringBuilder(
            $"# All that {file} need: what opens them, the letter that greets, their things and tables.\n\n[FuncOpenConfig]\n"
                + $"{lines.First(line => line.StartsWith("FuncID"))}\n{opening}\n"
        );
        tables.Append(
            $"\n[LetterConfig]\nMailID,SenderName.zh,SenderName.en,Title.zh,Title.en,Content.zh,Content.en,Gifts\n#{1000 + int.Parse(func)}\n"
        );
        tables.Append(
            "\n[GoodsConfig]\nItemID,Name.zh,Name.en,IconName_Man,Desc.zh,Desc.en,Quality,MaxStack,ItemType,ItemSort,FuncDesc.zh,FuncDesc.en\n"
        );
        foreach (var table in all.Where(c => c.Kind == WireKind.Table && c.Name.StartsWith(name)))
            tables.Append($"\n[{table.Name}]\n{string.Join(',', table.Fields.Where(f => f.Name != "IOSVestBag").SelectMany(Columns))}\n");
        if (Add($"content/tables/{file}.csv", tables.ToString()))
            File.WriteAllLines(sources.Full(Functions), lines.Where(line => line != opening));

        Add(
            $"server/LocalServer/Players/Roles/Role.{name}.cs",
            $$"""
            namespace LocalServer.Players;

            sealed partial class Role
            {
                public {{many}} {{many}} { get; set; } = new();
            }

            sealed class {{many}}
            {
            }

            """
        );
        var (rules, request, end) =
            folder == hero
                ? (
                    $"\n        var rules = new Growth(game, {function}, Tell);",
                    "rules.On<{0}, {1}>((tables, role, q, _) => Refusal.Failed);",
                    "\n\n    public static IEnumerable<ResAttrImpactData> Bonuses(Role role, Tables tables) => [];"
                )
                : ("", "game.Rule<{0}, {1}>((player, role, q, reply) => Refusal.Failed, Tell);", "");
        Add(
            $"server/LocalServer/Features/{folder}/{name}.cs",
            $$"""
            using LocalServer.Players;

            namespace LocalServer.Features;

            /// <summary>{{names[2]}}.</summary>
            static class {{name}}
            {
                public static void Register(Game game)
                {
                    game.Open({{function}});
                    game.Entered += Tell;{{rules}}
            {{string.Concat(requests.Where(HasResult).Select(q => $"        {string.Format(request, q.Name, Reply(q))}\n"))}}    }

                static void Tell(Player player)
                {
            {{string.Concat(pushes.Select(push => $"        player.Push(new {push.Name}());\n"))}}    }{{end}}
            }

            """
        );
        bool isNew = Add(
            $"src/GameLogic/Data/{folder}/{name}/{name}NetMgr.cs",
            $$"""
            namespace GameLogic;

            public sealed class {{name}}NetMgr : NetModule<{{name}}NetMgr>
            {
                public override void Init()
                {
            {{string.Concat(pushes.Select(push => $"        On<{push.Name}>(data => {{ }});\n"))}}    }

            {{string.Concat(requests.Select(Sender))}}}

            """
        );
        if (isNew)
            File.WriteAllText(
                sources.Full(Modules),
                sources.Text(Modules).Replace("\n        ];", $"\n            {name}NetMgr.Instance,\n        ];")
            );
        string caption = $"\"{names[1]}|{names[2]}\"";
        Add($"src/GameLogic/UI/{folder}/{name}/{name}.ui", $"{name}UI {(folder == hero ? "" : "560x v14 NormalHaveClose ")}{caption}\n");
        Add(
            $"src/GameLogic/UI/{folder}/{name}/{name}UI.cs",
            folder == hero
                ? $$"""
                namespace GameLogic;

                public sealed partial class {{name}}UI() : GrowthWindow(Mood.Moon)
                {
                    protected override void OnCreate() => SetTabs(m_goPages, 0, new Tab<{{name}}LevelPage>(0, Icon: "star") { Name = Caption });

                    protected override void DrawStage() => m_stage.Set(0, Caption, "", 0, 0);
                }

                public sealed class {{name}}LevelPage : GrowthPage
                {
                    public override void Refresh()
                    {
                        Draw("", "", null, null);
                        m_growth.m_foot.Show(false); // until DrawStep says what a step costs
                    }
                }

                """
                : $$"""
                namespace GameLogic;

                public sealed partial class {{name}}UI : PanelWindow;

                """
        );
        Add(
            $"tests/Play/{file}.play",
            $"""
            # what a player does with {file}
            do enter {file}
            gm UnlockRoleSystem
            gm addexp 900000
            gm addg 900000
            settle
            open {name}UI
            until {name}UI
            gone WaitingUI
            wait 1
            shot first

            """
        );
        told.WriteLine(
            $"next: fill content/tables/{file}.csv and the rules in server/LocalServer/Features/{folder}/{name}.cs, then ./check {file}"
        );

        string Sender(WireClass q)
        {
            var fields = q.Fields.Where(f => f.Name != "Reserve").ToList();
            string takes = string.Join(", ", fields.Select(f => $"{TypeOf(f)} {f.Name}")),
                sets = string.Join(", ", fields.Select(f => $"{f.Name} = {f.Name}"));
            return $"    public void {q.Name[2..]}({takes}) => Request(new {q.Name}{(sets == "" ? "()" : $" {{ {sets} }}")});\n";
        }
        bool Belongs(string message) => Regex.IsMatch(message, $"^CS(Notify)?{name}(?![a-z])");
        string Reply(WireClass q) => q.Reply ?? all.First(c => c.IsMessage && c.Id == q.Id + 1).Name;
        bool HasResult(WireClass q) => all.First(c => c.Name == Reply(q)).Fields.Any(f => f.Type == "ProtoResult" && f.Capacity == 0);
        bool Add(string path, string text)
        {
            // a module without a line of its own is only a name
            if (File.Exists(sources.Full(path)) && sources.Lines(path).Length > 3)
                return false;
            Directory.CreateDirectory(Path.GetDirectoryName(sources.Full(path))!);
            File.WriteAllText(sources.Full(path), text);
            told.WriteLine(path);
            return true;
        }
    }

    /// <summary>Two elements of an array are enough to begin with; a structure fits into one cell.</summary>
    static IEnumerable<string> Columns(WireField f)
    {
        if (f.Capacity > 0)
            return Enumerable.Range(0, Math.Min(2, f.Capacity)).Select(i => $"{f.Name}.{i}");
        return f.IsText && !Picture().IsMatch(f.Name) ? [f.Name + ".zh", f.Name + ".en"] : [f.Name];
    }

    static string TypeOf(WireField f) =>
        (
            f.Type switch
            {
                "u8" => "byte",
                "u16" => "ushort",
                "i16" => "short",
                "u32" => "uint",
                "i32" => "int",
                "u64" => "ulong",
                "i64" => "long",
                "f32" => "float",
                var other => other,
            }
        ) + (f.Capacity > 0 ? "[]" : "");

    [GeneratedRegex("Icon|File|Path|Color|Anim")]
    private static partial Regex Picture();
}
