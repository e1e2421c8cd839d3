using System.Diagnostics;
using System.Globalization;
using System.Text.RegularExpressions;

namespace Bench;

/// <summary>The real program plays a script, which says how long things take.</summary>
static partial class EveningBench
{
    [GeneratedRegex(@"^(\w[^:]*): ([\d.]+) (s|ms a frame)\b")]
    private static partial Regex Taken();

    public static void Run(Action<string> print)
    {
        var data = Directory.CreateTempSubdirectory("evening-").FullName;
        string desktop = Path.GetFullPath(Path.Combine(AppContext.BaseDirectory, "../../Desktop/ahead/Desktop.dll"));
        string script = Path.Combine(AppContext.BaseDirectory, "evening.play");
        using var program = Process.Start(
            new ProcessStartInfo("dotnet", [desktop, "--hidden", "--no-guide", "--language", "en", "--data", data, "--play", script])
            {
                RedirectStandardError = true,
            }
        )!;
        while (program.StandardError.ReadLine() is { } line)
        {
            if (line.IndexOf("measured ", StringComparison.Ordinal) is >= 0 and var at)
            {
                string said = line[(at + "measured ".Length)..];
                print("  " + said);
                // "the hub: 5.1 ms a frame, 99 of 100 within 9.0 ms, .."
                if (Taken().Match(said) is { Success: true } taken)
                    Figures.Note(
                        taken.Groups[1].Value,
                        double.Parse(taken.Groups[2].Value, CultureInfo.InvariantCulture),
                        taken.Groups[3].Value
                    );
            }
            else if (line.Contains("evening.play("))
                print("  " + line);
        }
        program.WaitForExit();
        Directory.Delete(data, recursive: true);
    }
}
