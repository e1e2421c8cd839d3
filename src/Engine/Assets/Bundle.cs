using System.IO.Compression;

namespace Engine;

/// <summary>Assets in one archive, asked for by file name; those loaded live on when it is closed.</summary>
public sealed class Bundle
{
    readonly Dictionary<string, byte[]> files = [];
    readonly Dictionary<(string, Type), object?> loaded = [];

    public static Bundle? Open(byte[] zip)
    {
        try
        {
            using var archive = new ZipArchive(new MemoryStream(zip));
            var bundle = new Bundle();
            foreach (var entry in archive.Entries)
            {
                if (entry.Name.Length == 0) continue;
                using var stream = entry.Open();
                using var bytes = new MemoryStream();
                stream.CopyTo(bytes);
                bundle.files[entry.Name] = bytes.ToArray();
            }
            return bundle;
        }
        catch (InvalidDataException e)
        {
            Log.Error("no bundle: " + e.Message);
            return null;
        }
    }

    public T? Load<T>(string fileName) where T : class
    {
        if (loaded.TryGetValue((fileName, typeof(T)), out var known)) return (T?)known;
        foreach (var (name, bytes) in files)
        {
            if (name != fileName && Path.GetFileNameWithoutExtension(name) != fileName) continue;
            if (Assets.Make(name, bytes, typeof(T)) is not T made) continue;
            loaded[(fileName, typeof(T))] = made;
            return made;
        }
        return null;
    }

    public IReadOnlyList<T> All<T>() where T : class => [.. files.Keys.Select(Load<T>).OfType<T>()];

    public void Close() => files.Clear();
}
