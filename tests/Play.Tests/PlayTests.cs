using System.Diagnostics;
using Xunit;

namespace Play.Tests;

/// <summary>
/// Starts the real program for each script in tests/Play. A script's first line may hold switches, or name the script
/// that the same player has gone through before. Pictures lie in artifacts/play.
/// </summary>
public abstract class PlayTests
{
    const int Lanes = 3;

    static readonly string root = FindRoot();
    static int screens;

    static string FindRoot()
    {
        var folder = new DirectoryInfo(AppContext.BaseDirectory);
        while (!File.Exists(Path.Combine(folder.FullName, "Game.slnx"))) folder = folder.Parent ?? throw new DirectoryNotFoundException("Game.slnx");
        return folder.FullName;
    }

    /// <summary>The scripts mostly wait for the game's own time, so a few run beside each other.</summary>
    public static TheoryData<string> Scripts(int lane) =>
        [.. Directory.GetFiles(Path.Combine(root, "tests/Play"), "*.play").Select(file => Path.GetFileName(file)!).Order().Where((_, i) => i % Lanes == lane)];

    protected static async Task Play(string script)
    {
        var data = Path.Combine(root, "artifacts/play", Path.GetFileNameWithoutExtension(script));
        if (Directory.Exists(data)) Directory.Delete(data, recursive: true);
        var first = File.ReadLines(Path.Combine(root, "tests/Play", script)).First();
        if (first.StartsWith("# after ")) await Play(first["# after ".Length..] + ".play", data, []);
        await Play(script, data, first.StartsWith("# --") ? first[2..].Split(' ', StringSplitOptions.RemoveEmptyEntries) : []);
    }

    static async Task Play(string script, string data, string[] switches)
    {
        List<string> command = ["dotnet", Path.Combine(root, "artifacts/bin/Desktop/release/Desktop.dll"), "--hidden", "--data", data, "--play", Path.Combine(root, "tests/Play", script), .. switches];
        if (OperatingSystem.IsLinux() && Environment.GetEnvironmentVariable("DISPLAY") is null or "") command.InsertRange(0, ["xvfb-run", "-a", "-n", $"{Environment.ProcessId % 5000 + 100 + 10 * Interlocked.Increment(ref screens)}", "-s", "-screen 0 1280x1200x24"]);

        using var program = Process.Start(new ProcessStartInfo(command[0], command[1..]) { RedirectStandardError = true })!;
        var said = program.StandardError.ReadToEndAsync();
        using var patience = new CancellationTokenSource(TimeSpan.FromMinutes(4));
        try { await program.WaitForExitAsync(patience.Token); }
        catch (OperationCanceledException)
        {
            program.Kill(entireProcessTree: true);
            await program.WaitForExitAsync();
        }
        Assert.True(program.ExitCode == 0, await said);
    }
}

public class FirstPlayTests : PlayTests
{
    [Theory]
    [MemberData(nameof(Scripts), 0)]
    public Task The_real_program_plays(string script) => Play(script);
}

public class SecondPlayTests : PlayTests
{
    [Theory]
    [MemberData(nameof(Scripts), 1)]
    public Task The_real_program_plays(string script) => Play(script);
}

public class ThirdPlayTests : PlayTests
{
    [Theory]
    [MemberData(nameof(Scripts), 2)]
    public Task The_real_program_plays(string script) => Play(script);
}
