using System.Collections.Concurrent;
using Xunit.Abstractions;
using Xunit.Sdk;

namespace Play.Tests;

/// <summary>Scripts are played side by side: each lane takes the next one as soon as it is free.</summary>
public sealed class Lanes(IMessageSink messages) : IDisposable
{
    /// <summary>A game and its server take turns, and both wait now and then: together they keep about one core busy.</summary>
    static readonly int count = Math.Max(2, Environment.ProcessorCount * 3 / 4);

    /// <summary>Scripts of a run that may fail in haste. More of them are no accident.</summary>
    const int MostHurried = 3;

    readonly ConcurrentDictionary<string, TaskCompletionSource<string?>> ends = new();
    ConcurrentQueue<Script> waiting = [];
    Task[] lanes = [];
    int hurried;

    /// <summary>null, or what went wrong. The first who asks has all begin that will be asked for.</summary>
    public Task<string?> End(string script)
    {
        if (lanes.Length == 0)
        {
            waiting = new(Script.InTurn(Selection.Scripts));
            lanes = [.. Enumerable.Range(0, count).Select(_ => Task.Factory.StartNew(Run, TaskCreationOptions.LongRunning))];
        }
        return Ending(script).Task;
    }

    TaskCompletionSource<string?> Ending(string script) => ends.GetOrAdd(script, _ => new());

    void Run()
    {
        using var shared = new GameProgram();
        while (waiting.TryDequeue(out var script))
        {
            try
            {
                Ending(script.Name).SetResult(Play(script, shared));
            }
            catch (Exception e)
            {
                Ending(script.Name).SetException(e);
            }
        }
    }

    string? Play(Script script, GameProgram shared)
    {
        if (script.Before != "")
        {
            using (var before = new GameProgram(script.Name))
            {
                if (before.Play(Script.FileOf(script.Before)) is { } problem)
                    return problem;
            }
            using var after = new GameProgram(script.Name, keep: true);
            return after.Play(script.File);
        }
        if (script.Switches.Length > 0)
        {
            using var own = new GameProgram(script.Name, script.Switches, hasty: false);
            return own.Play(script.File);
        }
        if (shared.Play(script.File) is not { } hurry)
            return null;
        // what fails in haste is judged at the pace of a player
        messages.OnMessage(new DiagnosticMessage($"{script.Name} is played a second time, as it has failed in haste: {hurry}"));
        int failures = Interlocked.Increment(ref hurried);
        if (failures > MostHurried)
            return $"{failures} scripts have failed in haste by now, this one so:\n{hurry}";
        using var calm = new GameProgram(script.Name, hasty: false);
        return calm.Play(script.File);
    }

    public void Dispose() => Task.WaitAll(lanes);
}

/// <summary>Sees which scripts a run is about before the first of them is played.</summary>
public sealed class Selection : ITestCaseOrderer
{
    internal static IReadOnlyList<string> Scripts { get; private set; } = [];

    public IEnumerable<T> OrderTestCases<T>(IEnumerable<T> cases)
        where T : ITestCase
    {
        T[] all = [.. cases];
        Scripts = [.. all.Select(one => (string)one.TestMethodArguments[0])];
        return all;
    }
}
