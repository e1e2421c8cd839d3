using System.Text.Json;

namespace ContentBuilder.Core;

/// <summary>
/// A piece of work that turns sources into files. It runs again only when a source, the key or the code
/// of its room has changed; the files it wrote last time and no longer writes are deleted.
/// </summary>
/// <param name="Name">Unique; the first word is the room, "tables ItemConfig".</param>
/// <param name="Inputs">Files or folders, relative to the project's root.</param>
/// <param name="Cost">Roughly the seconds it takes: long jobs start first.</param>
/// <param name="Key">Whatever else the result depends on.</param>
sealed record Job(string Name, IReadOnlyList<string> Inputs, Action<Output> Make, double Cost = 0.1, string Key = "");

/// <summary>A room of the builder: one kind of content.</summary>
interface IRoom
{
    /// <summary>Also the folder of its code below tools/ContentBuilder, which counts as a source of all its jobs.</summary>
    string Name { get; }

    IEnumerable<Job> Jobs(Sources sources);
}

/// <summary>A fault of the content, shown as "file(line): error: message".</summary>
sealed class ContentException(string file, int line, string message) : Exception(message)
{
    public ContentException(string file, JsonException e)
        : this(file, (int)(e.LineNumber ?? 0) + 1, e.Message.Split(" LineNumber:")[0]) { } // it counts from 0

    public string File => file;
    public int Line => line;
}

/// <summary>Several faults found in one job: an author wants to see them all at once.</summary>
sealed class ContentFaults(IReadOnlyList<ContentException> faults) : Exception($"{faults.Count} faults")
{
    public IReadOnlyList<ContentException> Faults => faults;
}
