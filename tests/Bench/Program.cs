using Bench;

// ./bench shows all groups, ./bench engine only one; "write" behind it writes the figures down, for later runs to compare with
var groups = new Dictionary<string, Action<Action<string>>>
{
    ["battle"] = print =>
    {
        NumbersBench.Run(print);
        CrowdBench.Run(print);
        TideBench.Run(print);
        SkillsBench.Run(print);
    },
    ["engine"] = EngineGroup.Run,
    ["game"] = EveningBench.Run,
    ["server"] = print => LoadBench.Run(print, args.Contains("server") ? 60 : 5),
    ["request"] = RequestBench.Run,
    ["fights"] = RoomBench.Run,
    ["messages"] = print =>
    {
        MessagesBench.Run(print);
        TablesBench.Run(print);
    },
};

if (args is [FirstFrame.Switch])
    return FirstFrame.Show();
const string write = "write";
string figures = Path.GetFullPath(Path.Combine(AppContext.BaseDirectory, "../../../../tests/Bench/figures.txt"));
string[] asked = [.. args.Where(name => name != write)];
foreach (var name in asked)
{
    if (groups.ContainsKey(name))
        continue;
    Console.Error.WriteLine($"no group '{name}'; there are: {string.Join(", ", groups.Keys)}");
    return 1;
}
foreach (var (name, run) in groups)
{
    if (asked.Length > 0 && !asked.Contains(name))
        continue;
    Console.WriteLine($"\n{name}");
    Figures.Group = name;
    run(Console.WriteLine);
}
Figures.Compare(figures, args.Contains(write), Console.WriteLine);
return 0;
