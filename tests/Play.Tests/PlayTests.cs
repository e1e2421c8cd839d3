using Xunit;
using Xunit.Abstractions;

namespace Play.Tests;

/// <summary>
/// Plays the scripts in tests/Play in the real program, one after the other, each with an account of its own. One whose first
/// line holds switches, or names the script that the same player has gone through before, gets a program for itself.
/// Pictures lie in artifacts/play.
/// </summary>
public abstract class PlayTests(GameProgram game, ITestOutputHelper output) : IClassFixture<GameProgram>
{
    const int Lanes = 3;

    /// <summary>Scripts of a run that may fail in haste. More of them are no accident.</summary>
    const int MostHurried = 8;

    static int hurried;

    static readonly string scripts = Path.Combine(GameProgram.Root, "tests/Play");

    /// <summary>A few run beside each other.</summary>
    public static TheoryData<string> Scripts(int lane) => [.. All().Where(script => !IsAlone(script)).Where((_, i) => i % Lanes == lane)];

    /// <summary>Those with a program for themselves: they wait more than they work, and so hold up nobody else.</summary>
    public static TheoryData<string> Alone() => [.. All().Where(IsAlone)];

    static IEnumerable<string> All()
    {
        var all = Directory.GetFiles(scripts, "*.play").Select(file => Path.GetFileNameWithoutExtension(file)).ToArray();
        return all.Except(all.Select(Before)).Order();
    }

    static bool IsAlone(string script) => Before(script) != "" || Switches(script).Length > 0;

    /// <summary>What the script asks for beside that which all have.</summary>
    static string[] Switches(string script) =>
        FirstLine(script) is var first && first.StartsWith("# --") ? [.. first[2..].Split(' ').Except(GameProgram.Common)] : [];

    static string FirstLine(string script) => File.ReadLines(FileOf(script)).First();

    /// <summary>The script that the same player has gone through before, if any.</summary>
    static string Before(string script) => FirstLine(script) is var first && first.StartsWith("# after ") ? first["# after ".Length..] : "";

    protected void Play(string script)
    {
        if (Before(script) is { Length: > 0 } earlier)
        {
            using var before = new GameProgram(script);
            Play(before, earlier);
            before.Dispose();
            using var after = new GameProgram(script, keep: true);
            Play(after, script);
        }
        else if (Switches(script) is { Length: > 0 } switches)
        {
            using var own = new GameProgram(script, switches, hasty: false);
            Play(own, script);
        }
        else if (game.Play(FileOf(script)) is { } problem)
        {
            // what fails in haste is judged at the pace of a player
            output.WriteLine($"failed in haste: {problem}");
            int failures = Interlocked.Increment(ref hurried);
            Assert.True(failures <= MostHurried, $"{failures} scripts have failed in haste by now, this one so:\n{problem}");
            using var calm = new GameProgram(script, hasty: false);
            Play(calm, script);
        }
    }

    static void Play(GameProgram program, string script)
    {
        if (program.Play(FileOf(script)) is { } problem)
            Assert.Fail(problem);
    }

    static string FileOf(string script) => Path.Combine(scripts, script + ".play");
}

public class FirstPlayTests(GameProgram game, ITestOutputHelper output) : PlayTests(game, output)
{
    [Theory]
    [MemberData(nameof(Scripts), 0)]
    public void The_real_program_plays(string script) => Play(script);
}

public class SecondPlayTests(GameProgram game, ITestOutputHelper output) : PlayTests(game, output)
{
    [Theory]
    [MemberData(nameof(Scripts), 1)]
    public void The_real_program_plays(string script) => Play(script);
}

public class ThirdPlayTests(GameProgram game, ITestOutputHelper output) : PlayTests(game, output)
{
    [Theory]
    [MemberData(nameof(Scripts), 2)]
    public void The_real_program_plays(string script) => Play(script);
}

public class LonelyPlayTests(GameProgram game, ITestOutputHelper output) : PlayTests(game, output)
{
    [Theory]
    [MemberData(nameof(Alone))]
    public void The_real_program_plays(string script) => Play(script);
}
