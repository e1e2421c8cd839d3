using System.Collections.Concurrent;
using System.Diagnostics;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using ContentBuilder.Core;

namespace ContentBuilder;

/// <summary>
/// Runs the jobs of all rooms side by side and remembers what each was
/// made from. It stands outside the folders whose code counts as a source.
/// </summary>
sealed class Build(Sources sources, string folder, TextWriter log, Shelf? shelf = null)
{
    /// <summary>Seconds below which a job waits for the end, where it fills the gaps that long ones leave.</summary>
    const double Short = 1;

    sealed record Done(string Hash, IReadOnlyList<string> Files);

    readonly ConcurrentDictionary<string, string> m_hashes = new();

    string ManifestFile => Path.Combine(folder, "manifest.json");

    /// <summary>True when everything is made; each fault stands in the log with file and line.</summary>
    public bool Run(IReadOnlyList<IRoom> rooms)
    {
        var watch = Stopwatch.StartNew();
        var old = ReadManifest();
        var now = new ConcurrentDictionary<string, Done>(StringComparer.Ordinal);
        var faults = new ConcurrentBag<string>();
        int made = 0,
            taken = 0;

        // rooms read their sources to know their jobs; null after a fault
        var found = new List<(Job job, string room)>?[rooms.Count];
        Parallel.For(0, rooms.Count, i =>
            Guard(rooms[i].Name, faults, () => found[i] = [.. rooms[i].Jobs(sources).Select(job => (job, rooms[i].Name))])
        );
        var listed = rooms.Where((_, i) => found[i] != null).Select(room => room.Name).ToHashSet();
        var jobs = found.SelectMany(room => room ?? []).ToList();

        var work = Partitioner.Create(
            jobs.GroupBy(j => j.room)
                .SelectMany(Spread)
                .OrderBy(j => j.Job.Cost < Short)
                .ThenBy(j => j.Before)
                .Select(j => (j.Job, j.Room)),
            EnumerablePartitionerOptions.NoBuffering // else the last jobs go to one worker in a bunch
        );
        // jobs that wait for rows of their own would let the pool begin ever more of them, and each holds large pictures
        Parallel.ForEach(work, new ParallelOptions { MaxDegreeOfParallelism = Environment.ProcessorCount }, item =>
        {
            var (job, room) = item;
            string hash = HashOf(job, room);
            if (old.TryGetValue(job.Name, out var last) && last.Hash == hash && last.Files.All(f => File.Exists(Path.Combine(folder, f))))
            {
                now[job.Name] = last;
                return;
            }
            var output = new Output(folder);
            if (shelf?.Take(hash, output) == true)
            {
                now[job.Name] = new(hash, output.Written);
                Interlocked.Increment(ref taken);
                return;
            }
            bool isMade = Guard(job.Name, faults, () => job.Make(output));
            // a failed job has no hash, so that it runs again, and keeps what it wrote before
            now[job.Name] = isMade ? new(hash, output.Written) : new("", [.. output.Written.Union(last?.Files ?? [])]);
            if (!isMade)
                return;
            Interlocked.Increment(ref made);
            shelf?.Put(hash, folder, output.Written);
        });

        foreach (var (name, done) in old.Where(o => !listed.Contains(o.Key.Split(' ')[0])))
            now[name] = done;
        RefuseSharedFiles(now, faults);
        DeleteLeftovers(old, now);
        WriteManifest(now);
        foreach (string fault in faults.Order(StringComparer.Ordinal))
            log.WriteLine(fault);
        if (made > 0)
            shelf?.Clear();
        log.WriteLine(
            $"content: {made} of {jobs.Count} made{(taken > 0 ? $", {taken} taken from other checkouts" : "")} "
                + $"in {watch.Elapsed.TotalSeconds:0.0} s"
        );
        return faults.IsEmpty;
    }

    /// <summary>Of two things with one name whoever is written last would win, another one each time. Both are made again.</summary>
    void RefuseSharedFiles(ConcurrentDictionary<string, Done> now, ConcurrentBag<string> faults)
    {
        var makers = new Dictionary<string, string>();
        foreach (var (name, done) in now.OrderBy(n => n.Key, StringComparer.Ordinal))
        foreach (string file in done.Files)
        {
            if (makers.TryAdd(file, name))
                continue;
            faults.Add($"{name}: error: '{makers[file]}' makes {file}, too");
            foreach (string maker in (string[])[name, makers[file]])
            {
                shelf?.Remove(now[maker].Hash);
                now[maker] = now[maker] with { Hash = "" };
            }
        }
    }

    /// <summary>Long jobs first, and all rooms side by side: eight songs at once would need more memory than anything else.</summary>
    static IEnumerable<(Job Job, string Room, double Before)> Spread(IEnumerable<(Job job, string room)> jobs)
    {
        double all = jobs.Sum(j => j.job.Cost),
            before = 0;
        foreach (var (job, room) in jobs.OrderByDescending(j => j.job.Cost))
        {
            yield return (job, room, before / all);
            before += job.Cost;
        }
    }

    static bool Guard(string name, ConcurrentBag<string> faults, Action work)
    {
        try
        {
            work();
            return true;
        }
        catch (ContentException e)
        {
            faults.Add(Line(e));
        }
        catch (ContentFaults e)
        {
            foreach (var fault in e.Faults)
                faults.Add(Line(fault));
        }
        catch (Exception e)
        {
            faults.Add($"{name}: error: {e}");
        }
        return false;
    }

    static string Line(ContentException e) => $"{e.File}({e.Line}): error: {e.Message}";

    string HashOf(Job job, string room)
    {
        var text = new StringBuilder(job.Key).Append('\n');
        foreach (string input in job.Inputs.Append($"tools/ContentBuilder/{room}").Append("tools/ContentBuilder/Core"))
            text.Append(input).Append(' ').Append(m_hashes.GetOrAdd(input, HashOf)).Append('\n');
        return Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(text.ToString())));
    }

    string HashOf(string input)
    {
        string full = sources.Full(input);
        if (File.Exists(full))
            return Convert.ToHexString(SHA256.HashData(File.ReadAllBytes(full)));
        return string.Join('\n', sources.Find(input, "*").Select(f => f + m_hashes.GetOrAdd(f, HashOf)));
    }

    void DeleteLeftovers(Dictionary<string, Done> old, IReadOnlyDictionary<string, Done> now)
    {
        var kept = now.Values.SelectMany(d => d.Files).ToHashSet(StringComparer.Ordinal);
        foreach (string file in old.Values.SelectMany(d => d.Files).Where(f => !kept.Contains(f)))
            File.Delete(Path.Combine(folder, file));
    }

    Dictionary<string, Done> ReadManifest()
    {
        try
        {
            return JsonSerializer.Deserialize<Dictionary<string, Done>>(File.ReadAllText(ManifestFile)) ?? [];
        }
        catch (Exception e) when (e is IOException or JsonException)
        {
            return [];
        }
    }

    void WriteManifest(IReadOnlyDictionary<string, Done> now)
    {
        Directory.CreateDirectory(folder);
        File.WriteAllText(
            ManifestFile,
            JsonSerializer.Serialize(new SortedDictionary<string, Done>(now.ToDictionary(), StringComparer.Ordinal))
        );
    }
}
