using System.Diagnostics;

namespace Bench;

/// <summary>The real program plays a script, which says how long things take.</summary>
static class EveningBench
{
    public static void Run(Action<string> print)
    {
        var data = Directory.CreateTempSubdirectory("evening-").FullName;
        string desktop = Path.GetFullPath(Path.Combine(AppContext.BaseDirectory, "../../Desktop/release/Desktop.dll"));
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
                print("  " + line[(at + "measured ".Length)..]);
            else if (line.Contains("evening.play("))
                print("  " + line);
        }
        program.WaitForExit();
        Directory.Delete(data, recursive: true);
    }
}
