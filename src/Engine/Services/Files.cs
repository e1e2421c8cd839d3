/*
 * Reads and writes files by relative name below two roots, a data folder that can be written and a
 * content folder that is only read. `Open` sets both; before that `Data` is the temp folder and
 * `Content` is empty, so nothing is found there. Names pass through `Below`, which gives a full
 * path, or null when the name would leave its root. Disk errors are caught here, so callers see
 * null, false or an empty list instead of an exception.
 */
using ProtoBase;

namespace Engine;

/// <summary>Relative names lie below `Data`; nothing is written elsewhere.</summary>
public static class Files
{
    public static string Data { get; private set; } = Path.GetTempPath();
    public static string Content { get; private set; } = "";

    /// <summary>From below `Data` or `Content`.</summary>
    public static byte[]? Read(string file)
    {
        try
        {
            // A file in `Data` hides one of the same name in `Content`.
            if (Below(Data, file) is { } own && File.Exists(own))
                return File.ReadAllBytes(own);
            return Below(Content, file) is { } shipped && File.Exists(shipped) ? File.ReadAllBytes(shipped) : null;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Error($"cannot read '{file}': {e.Message}");
            return null;
        }
    }

    /// <summary>Whole or not at all: beside the old file first, then in its place.</summary>
    public static bool Write(string file, byte[] bytes)
    {
        if (Below(Data, file) is not { } path)
        {
            Log.Error($"refused to write '{file}': outside the data folder");
            return false;
        }
        // In the same folder, so the move below stays on one volume and is a rename rather than a
        // copy.
        var beside = path + ".new";
        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(path)!);
            using (var stream = new FileStream(beside, FileMode.Create, FileAccess.Write))
            {
                stream.Write(bytes);
                // Without this, a power cut after the rename could leave the new name on content
                // that never reached the disk.
                stream.Flush(flushToDisk: true);
            }
            File.Move(beside, path, overwrite: true);
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Error($"cannot write '{file}': {e.Message}");
            try
            {
                // Clears away the half-written file; a failure here is swallowed, as the write has
                // already been logged as failed.
                File.Delete(beside);
            }
            catch (Exception again) when (again is IOException or UnauthorizedAccessException) { }
            return false;
        }
    }

    /// <summary>Below `Data`; an older file of that name goes.</summary>
    public static bool Move(string file, string to)
    {
        if (Below(Data, file) is not { } from || Below(Data, to) is not { } path)
            return false;
        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(path)!);
            File.Move(from, path, overwrite: true);
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Error($"cannot move '{file}': {e.Message}");
            return false;
        }
    }

    /// <summary>Free bytes of the disk below `Data`; the largest number where the system does not tell.</summary>
    public static long FreeSpace
    {
        get
        {
            try
            {
                return new DriveInfo(Data).AvailableFreeSpace;
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException or ArgumentException)
            {
                return long.MaxValue;
            }
        }
    }

    /// <summary>From below `Data` only. True when it is gone.</summary>
    public static bool Delete(string file)
    {
        if (Below(Data, file) is not { } path)
            return false;
        try
        {
            File.Delete(path);
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Error($"cannot delete '{file}': {e.Message}");
            return false;
        }
    }

    /// <summary>The names of the files in a folder below `Data` or `Content`.</summary>
    public static IReadOnlyList<string> List(string folder)
    {
        if ((Below(Data, folder) ?? Below(Content, folder)) is not { } path || !Directory.Exists(path))
            return [];
        try
        {
            // Ordinal order makes the result independent of the file system and the user's
            // language.
            return [.. Directory.EnumerateFiles(path).Select(file => Path.GetFileName(file)).Order(StringComparer.Ordinal)];
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Error($"cannot list '{folder}': {e.Message}");
            return [];
        }
    }

    /// <summary>Where nothing is given: beside the program, and in the user's own folder.</summary>
    internal static void Open(string content, string data, string title)
    {
        // `DoNotVerify` gives the path even when the folder does not exist yet, where the default
        // would give an empty string.
        if (data.Length == 0)
            data = Path.Combine(
                Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify),
                title
            );
        Content = Path.GetFullPath(content.Length > 0 ? content : Path.Combine(AppContext.BaseDirectory, "content"));
        Data = Path.GetFullPath(data);
        try
        {
            // A failure is only a warning: the program goes on, and `Write` tries to create the
            // folder again.
            OwnFolder.Create(Data);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"no data folder: {e.Message}");
        }
    }

    static string? Below(string root, string file)
    {
        if (root.Length == 0 || file.Contains('\0'))
            return null;
        // An absolute name makes `Combine` drop the root, which the relative path then reveals.
        // With the root /data, "a/../b.txt" gives /data/b.txt, while "../b.txt" gives null. A name
        // such as "..b" is allowed, since only ".." alone or before a separator climbs. The rooted
        // check catches another drive on Windows, for which no relative path exists.
        var full = Path.GetFullPath(Path.Combine(root, file));
        var way = Path.GetRelativePath(root, full);
        return way == ".." || way.StartsWith(".." + Path.DirectorySeparatorChar, StringComparison.Ordinal) || Path.IsPathRooted(way)
            ? null
            : full;
    }
}
