using System.Collections.Concurrent;
using System.Text;

namespace ContentBuilder.Core;

/// <summary>Where a job writes. Equal bytes leave the old file and its time alone.</summary>
sealed class Output(string folder)
{
    readonly ConcurrentDictionary<string, bool> m_written = new(StringComparer.Ordinal);

    public IReadOnlyList<string> Written => [.. m_written.Keys.Order(StringComparer.Ordinal)];

    /// <param name="path">"Resources/UI/Parts.png" or "StreamingAssets/ResBin/ItemConfig.bytes".</param>
    public void Write(string path, ReadOnlySpan<byte> bytes)
    {
        if (!m_written.TryAdd(path, true))
            throw new InvalidOperationException($"{path} is written twice by one job");
        string full = Path.Combine(folder, path);
        if (File.Exists(full) && new FileInfo(full).Length == bytes.Length && File.ReadAllBytes(full).AsSpan().SequenceEqual(bytes))
            return;
        Directory.CreateDirectory(Path.GetDirectoryName(full)!);
        File.WriteAllBytes(full, bytes);
    }

    public void Write(string path, string text) => Write(path, Encoding.UTF8.GetBytes(text));
}
