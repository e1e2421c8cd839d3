using System.Collections.Concurrent;
using System.Diagnostics;

namespace Play.Tests;

/// <summary>The real program without a window. It does what is written to the end of a file, and starts anew after a failure.</summary>
public sealed class GameProgram : IDisposable
{
    public static readonly string[] Common = ["--developer", "--language", "en"];
    static readonly TimeSpan patience = TimeSpan.FromMinutes(10);
    static int programs;

    public static readonly string Root = FindRoot();

    readonly string name;
    readonly bool keep,
        hasty;
    readonly string[] switches;
    BlockingCollection<string> said = [];
    int starts;
    Process? program;

    /// <summary>For all scripts that ask for nothing special.</summary>
    public GameProgram()
        : this($"shared-{Interlocked.Increment(ref programs)}") { }

    /// <param name="keep">Goes on with what an earlier program has left.</param>
    /// <param name="hasty">Puts the clock forward instead of waiting.</param>
    internal GameProgram(string name, string[]? switches = null, bool keep = false, bool hasty = true)
    {
        this.hasty = hasty;
        this.name = name;
        this.switches = switches ?? [];
        this.keep = keep;
    }

    string Data => Path.Combine(Root, "artifacts/play", starts > 1 ? $"{name}-{starts}" : name);
    string Orders => Path.Combine(Data, "orders");

    static string FindRoot()
    {
        var folder = new DirectoryInfo(AppContext.BaseDirectory);
        while (!File.Exists(Path.Combine(folder.FullName, "Game.slnx")))
            folder = folder.Parent ?? throw new DirectoryNotFoundException("Game.slnx");
        return folder.FullName;
    }

    /// <summary>null, or what went wrong.</summary>
    public string? Play(string script)
    {
        if (program is not { HasExited: false })
            Start();
        var order = "play " + script;
        File.AppendAllText(Orders, order + "\n");
        var all = new List<string>();
        using var late = new CancellationTokenSource(patience);
        try
        {
            foreach (var line in said.GetConsumingEnumerable(late.Token))
            {
                if (line.EndsWith("Info: done " + order))
                    return all.Find(Spills);
                all.Add(line);
                if (line.Contains($"Info: {order}: "))
                    break;
            }
        }
        catch (OperationCanceledException)
        {
            all.Add($"not within {patience}");
        }
        End();
        return string.Join('\n', all);
    }

    /// <summary>Said with a picture on which some words have no room.</summary>
    static bool Spills(string line) => line.Contains("Error: caption: ");

    void Start()
    {
        starts++;
        if (!keep && Directory.Exists(Data))
            Directory.Delete(Data, recursive: true);
        Directory.CreateDirectory(Data);
        var script = Path.Combine(Data, "follow.play");
        File.WriteAllText(script, $"follow {Orders}");
        File.WriteAllText(Orders, "");
        List<string> command =
        [
            "dotnet",
            Path.Combine(Root, "artifacts/bin/Desktop/release/Desktop.dll"),
            "--hidden",
            .. hasty ? ["--hasty"] : Array.Empty<string>(),
            "--data",
            Data,
            "--play",
            script,
            .. Common,
            .. switches,
        ];
        if (OperatingSystem.IsLinux() && Environment.GetEnvironmentVariable("DISPLAY") is null or "")
            command.InsertRange(
                0,
                [
                    "xvfb-run",
                    "-a",
                    "-n",
                    $"{Environment.ProcessId % 5000 + 100 + 10 * Interlocked.Increment(ref programs)}",
                    "-s",
                    "-screen 0 1280x1200x24",
                ]
            );
        PackedContent.Make(switches);
        var lines = said = [];
        program = new Process
        {
            StartInfo = new(command[0], command[1..])
            {
                RedirectStandardError = true,
                WorkingDirectory = Root,
                // many lives as short as these spend a third of their time on the compiler's finer work
                Environment = { ["DOTNET_TieredPGO"] = "0", ["DOTNET_EnableWriteXorExecute"] = "0" },
            },
        };
        program.ErrorDataReceived += (_, line) =>
        {
            if (line.Data is { } text)
                lines.Add(text);
            else
                lines.CompleteAdding();
        };
        program.Start();
        program.BeginErrorReadLine();
    }

    void End()
    {
        if (program is not { HasExited: false })
            return;
        File.AppendAllText(Orders, "quit\n");
        if (!program.WaitForExit(TimeSpan.FromSeconds(5)))
            program.Kill(entireProcessTree: true);
    }

    public void Dispose() => End();
}
