using System.IO.Compression;

namespace Engine;

/// <summary>Files in one archive, each read when it is asked for. `Assets` finds them by their paths while it holds the bundle.</summary>
public sealed class Bundle
{
    readonly ZipArchive archive;
    readonly Dictionary<string, ZipArchiveEntry> entries = new(StringComparer.Ordinal);
    bool closed;

    Bundle(Stream zip)
    {
        archive = new ZipArchive(zip);
        foreach (var entry in archive.Entries)
            if (entry.Name.Length > 0)
                entries.TryAdd(entry.FullName, entry);
    }

    /// <summary>"UI/Parts.atlas", as they would lie below the resource folder.</summary>
    public IReadOnlyCollection<string> Files => entries.Keys;

    public bool Holds(string file) => entries.ContainsKey(file);

    /// <summary>`Time.Real` when something was last read.</summary>
    public double UsedAt { get; private set; } = Time.Real;

    public static Bundle? Open(string file) =>
        Open(file, () => new FileStream(file, FileMode.Open, FileAccess.Read, FileShare.Read | FileShare.Delete));

    public static Bundle? Open(byte[] zip, string name) => Open(name, () => new MemoryStream(zip));

    static Bundle? Open(string name, Func<Stream> open)
    {
        Stream? zip = null;
        try
        {
            return new(zip = open());
        }
        catch (Exception e) when (e is InvalidDataException or IOException or UnauthorizedAccessException)
        {
            zip?.Dispose();
            Log.Error($"cannot open the bundle '{name}': {e.Message}");
            return null;
        }
    }

    /// <summary>Hears that a file in it is not what was packed. From any thread.</summary>
    public Action Damaged { get; set; } = () => { };

    /// <summary>From any thread; null when it holds no such file, holds a damaged one or is closed.</summary>
    public byte[]? Read(string file)
    {
        if (!entries.TryGetValue(file, out var entry))
            return null;
        lock (archive)
        {
            if (closed)
                return null;
            UsedAt = Time.Real;
            try
            {
                using var stream = entry.Open();
                var bytes = new byte[entry.Length];
                stream.ReadExactly(bytes);
                if (ProtoBase.Crc32.Of(bytes) == entry.Crc32)
                    return bytes;
                Log.Error($"'{file}' is damaged in its bundle");
            }
            catch (Exception e) when (e is InvalidDataException or IOException)
            {
                Log.Error($"cannot read '{file}' in its bundle: {e.Message}");
            }
        }
        Damaged();
        return null;
    }

    public void Close()
    {
        lock (archive)
        {
            closed = true;
            archive.Dispose();
        }
    }
}
