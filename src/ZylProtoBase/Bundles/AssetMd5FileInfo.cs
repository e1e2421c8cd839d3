/*
 * Describes files by size and checksums, and reads and writes the JSON lists of them. Of measures
 * bytes into an entry, and Fits later holds other bytes against it, cheapest test first. Parse
 * gives either a complete list with an empty error or null with a reason, so a caller never sees
 * half a list.
 */
using System.Text.Json;

namespace ProtoBase;

/// <summary>A file as the content server lists it.</summary>
public sealed record AssetMd5FileInfo(string Path, string Md5, int Size, uint Crc)
{
    public static AssetMd5FileInfo Of(string path, ReadOnlySpan<byte> bytes) =>
        new(path, AssetBundleUtil.Md5Sum(bytes), bytes.Length, Crc32.Of(bytes));

    /// <summary>What arrived is what was promised.</summary>
    public bool Fits(ReadOnlySpan<byte> bytes) =>
        bytes.Length == Size && (Crc == 0 || Crc32.Of(bytes) == Crc) && AssetBundleUtil.Md5Sum(bytes) == Md5;
}

/// <summary>The lists of the content server: the root names a version and further lists, those name files.</summary>
public sealed class AssetMd5List
{
    public const string RootFile = "root.bytes",
        FilesFile = "files.bytes";

    /// <summary>Only the root has one.</summary>
    public string Version { get; private init; } = "";
    public IReadOnlyList<AssetMd5FileInfo> Files { get; private init; } = [];

    /// <summary>null for anything but a whole list; the error says why.</summary>
    public static AssetMd5List? Parse(string source, ReadOnlySpan<byte> text, out string error)
    {
        error = "";
        try
        {
            // GetString keeps a byte order mark as a character, and the JSON parser would reject
            // it.
            using var json = JsonDocument.Parse(System.Text.Encoding.UTF8.GetString(text).TrimStart('\uFEFF'));
            var files = json.RootElement.GetProperty("list").EnumerateArray().Select(Read).ToList();
            // Paths are compared exactly, so names that differ only in case count as two files.
            if (files.GroupBy(file => file.Path).FirstOrDefault(same => same.Count() > 1) is { } twice)
                error = $"{source} names {twice.Key} twice";
            else
                return new()
                {
                    Files = files,
                    Version = json.RootElement.TryGetProperty("ver", out var version) ? version.GetString() ?? "" : "",
                };
        }
        catch (Exception e) when (e is JsonException or KeyNotFoundException or InvalidOperationException or FormatException)
        {
            // Covers broken JSON, a missing property, a value of the wrong kind and a number that
            // does not fit its type.
            error = $"{source} is no list of files: {e.Message}";
        }
        return null;
    }

    /// <summary>
    /// Only crc may be missing; it becomes 0, which Fits takes as nothing to compare. The md5 must
    /// be lower-case hex, because Fits compares it letter by letter with Md5Sum.
    /// </summary>
    static AssetMd5FileInfo Read(JsonElement entry) =>
        new(
            entry.GetProperty("path").GetString() ?? "",
            entry.GetProperty("md5").GetString() ?? "",
            entry.GetProperty("size").GetInt32(),
            entry.TryGetProperty("crc", out var crc) ? crc.GetUInt32() : 0
        );

    /// <summary>
    /// These property names must stay the ones that Parse and Read look up.
    /// </summary>
    public static byte[] Write(IEnumerable<AssetMd5FileInfo> files, string version = "") =>
        JsonSerializer.SerializeToUtf8Bytes(
            new
            {
                ver = version,
                list = files.Select(file => new
                {
                    path = file.Path,
                    md5 = file.Md5,
                    size = file.Size,
                    crc = file.Crc,
                }),
            }
        );
}
