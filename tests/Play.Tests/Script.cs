namespace Play.Tests;

/// <summary>A script of tests/Play. Its first line may hold switches, or name the script that the same player has gone through before.</summary>
sealed record Script(string Name)
{
    static readonly string folder = Path.Combine(GameProgram.Root, "tests/Play");

    /// <summary>Those that take longest: begun last, they would keep all others waiting.</summary>
    static readonly string[] longest =
    [
        "restless",
        "guide",
        "second-start",
        "defeated",
        "guards",
        "elementteam",
        "given-up",
        "tide-team",
        "levelemoji",
        "tide",
        "pvp",
        "guide-steps",
        "duel-again",
        "teams",
    ];

    public string File => FileOf(Name);

    /// <summary>Another script, or nothing.</summary>
    public string Before { get; } = FirstLine(Name) is var first && first.StartsWith("# after ") ? first["# after ".Length..] : "";

    /// <summary>What it asks for beside that which all have.</summary>
    public string[] Switches { get; } =
        FirstLine(Name) is var first && first.StartsWith("# --") ? [.. first[2..].Split(' ').Except(GameProgram.Common)] : [];

    /// <summary>Has a program for itself.</summary>
    public bool IsAlone => Before != "" || Switches.Length > 0;

    public static string FileOf(string name) => Path.Combine(folder, name + ".play");

    public static IEnumerable<string> All()
    {
        string[] all = [.. Directory.GetFiles(folder, "*.play").Select(file => Path.GetFileNameWithoutExtension(file))];
        return all.Except(all.Select(name => new Script(name).Before)).Order();
    }

    /// <summary>Those with a program for themselves first, as no lane's own program runs yet and waits for them; then the longest.</summary>
    public static IEnumerable<Script> InTurn(IEnumerable<string> names) =>
        from name in names
        let script = new Script(name)
        let place = Array.IndexOf(longest, name)
        orderby script.IsAlone descending, place < 0 ? longest.Length : place, name
        select script;

    static string FirstLine(string name) => System.IO.File.ReadLines(FileOf(name)).First();
}
