using System.Globalization;

namespace LocalServer;

/// <summary>What the command line asks for.</summary>
/// <param name="Port">HTTP; the game server takes the next one. 0: free ones.</param>
/// <param name="Developers">Names of accounts that may change their roles by commands, with
/// commas between them; "*": all. With any, payments and adverts are simulated.</param>
/// <param name="Updates">A folder of bundles that players shall have; empty: theirs will do.</param>
/// <param name="Downloaded">Bundles that the game beside this world has fetched before; it plays by their tables.</param>
/// <param name="Guide">New players fight one stage by themselves before they see the hub.</param>
/// <param name="Word">Not on the command line, which everybody on the machine can read. Empty: one that nobody else knows.</param>
sealed record Options(
    int Port,
    string Data,
    string Content,
    bool English,
    string Developers = "",
    bool Guide = false,
    string Updates = "",
    string Downloaded = "",
    string Word = ""
)
{
    public bool Developer => Developers != "";

    public static Options Read(string[] args)
    {
        string Value(string name, string or)
        {
            int at = Array.IndexOf(args, name);
            return at >= 0 && at + 1 < args.Length ? args[at + 1] : or;
        }
        string home = Environment.GetFolderPath(
            Environment.SpecialFolder.LocalApplicationData,
            Environment.SpecialFolderOption.DoNotVerify
        );
        return new Options(
            int.Parse(Value("--port", "0"), CultureInfo.InvariantCulture),
            Value("--data", Path.Combine(home, "JadeAndInk", "server")),
            Value("--content", Path.Combine(AppContext.BaseDirectory, "content")),
            Value("--language", "zh") == "en",
            Value("--developers", ""),
            args.Contains("--guide"),
            Value("--updates", ""),
            Value("--downloaded", "")
        );
    }
}
