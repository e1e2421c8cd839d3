/*
 * Holds text settings in a sorted dictionary, read from the file on first use. `Set` changes
 * memory only, so a value lasts beyond the program only after `Save`. `Reset` saves and forgets,
 * and the next access reads the file again.
 */
using System.Text.Json;

namespace Engine;

/// <summary>Small settings in one file, which is only ever replaced as a whole.</summary>
public static class Prefs
{
    const string FileName = "prefs.json";
    static SortedDictionary<string, string>? all;
    static bool changed;

    static SortedDictionary<string, string> All => all ??= Read();

    public static string? Get(string key) => All.GetValueOrDefault(key);

    /// <summary>null deletes.</summary>
    public static void Set(string key, string? value)
    {
        // Setting an equal value, or deleting a missing key, does not cause a write.
        if (Get(key) == value)
            return;
        if (value is null)
            All.Remove(key);
        else
            All[key] = value;
        changed = true;
    }

    public static void Save()
    {
        // The flag stays up when the write fails, so the next `Save` tries again.
        if (changed && Files.Write(FileName, JsonSerializer.SerializeToUtf8Bytes(All, Assets.Json)))
            changed = false;
    }

    internal static void Reset()
    {
        Save();
        (all, changed) = (null, false);
    }

    static SortedDictionary<string, string> Read()
    {
        if (Files.Read(FileName) is not { } bytes)
            return [];
        try
        {
            return JsonSerializer.Deserialize<SortedDictionary<string, string>>(bytes) ?? [];
        }
        catch (JsonException e)
        {
            var aside = $"prefs-unreadable-{DateTime.UtcNow:yyyyMMdd-HHmmss}.json";
            Log.Error($"{FileName} is unreadable and was kept as {aside}: {e.Message}");
            // Put aside because the next `Save` replaces the file.
            Files.Write(aside, bytes);
            return [];
        }
    }
}
