using ContentBuilder.Core;

namespace ContentBuilder;

/// <summary>What any checkout on this machine has made before. Whoever needs the same takes it from here.</summary>
sealed class Shelf(string folder)
{
    static readonly TimeSpan s_kept = TimeSpan.FromDays(5);

    public static Shelf OfThisMachine =>
        new(
            Path.Combine(
                Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.Create),
                "jade-and-ink",
                "content"
            )
        );

    public bool Take(string hash, Output output)
    {
        string place = Path.Combine(folder, hash);
        List<(string Path, byte[] Bytes)> files;
        try
        {
            if (!Directory.Exists(place))
                return false;
            files =
            [
                .. Directory
                    .GetFiles(place, "*", SearchOption.AllDirectories)
                    .Select(file => (Path.GetRelativePath(place, file).Replace('\\', '/'), File.ReadAllBytes(file))),
            ];
            Directory.SetLastWriteTimeUtc(place, DateTime.UtcNow);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            return false;
        }
        foreach (var (path, bytes) in files)
            output.Write(path, bytes);
        return true;
    }

    /// <summary>Appears as a whole, also while others look.</summary>
    public void Put(string hash, string from, IReadOnlyList<string> files)
    {
        string place = Path.Combine(folder, hash),
            making = $"{place}-{Guid.NewGuid():N}";
        try
        {
            foreach (string file in files)
            {
                string copy = Path.Combine(making, file);
                Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
                File.Copy(Path.Combine(from, file), copy);
            }
            if (files.Count > 0 && !Directory.Exists(place))
                Directory.Move(making, place);
            else if (Directory.Exists(making))
                Directory.Delete(making, recursive: true);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException) { } // somebody else was faster, or there is no room
    }

    public void Remove(string hash)
    {
        string place = Path.Combine(folder, hash);
        if (hash != "" && Directory.Exists(place))
            Directory.Delete(place, recursive: true);
    }

    /// <summary>Removes what nobody has taken for some days.</summary>
    public void Clear()
    {
        try
        {
            foreach (
                string place in Directory
                    .GetDirectories(folder)
                    .Where(place => DateTime.UtcNow - Directory.GetLastWriteTimeUtc(place) > s_kept)
            )
                Directory.Delete(place, recursive: true);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException) { }
    }
}
