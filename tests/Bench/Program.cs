using Bench;

// ./bench shows all groups, ./bench engine only one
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
foreach (var name in args)
{
    if (groups.ContainsKey(name))
        continue;
    Console.Error.WriteLine($"no group '{name}'; there are: {string.Join(", ", groups.Keys)}");
    return 1;
}
foreach (var (name, run) in groups)
{
    if (args.Length > 0 && !args.Contains(name))
        continue;
    Console.WriteLine($"\n{name}");
    run(Console.WriteLine);
}
return 0;
