/*
 * Base classes for tests whose game reads its content from bundles in a temporary folder. Pack
 * writes bundles and remembers what they hold, Needs takes their dependencies, and Start writes
 * both lists and boots the game. ServedGame adds a folder that plays the content server: Offer
 * puts files there and Publish writes the lists that describe them. Hence packing comes before
 * Start and offering before Publish.
 */
using System.IO.Compression;
using System.Text;
using System.Text.Json;
using Engine;

namespace GameNative.Tests;

/// <summary>A game whose content lies in bundles that the test packs.</summary>
public abstract class PackedGame : IDisposable
{
    protected string Folder { get; } = Directory.CreateTempSubdirectory("bundles").FullName;
    protected string Shipped => Path.Combine(Folder, "content/ab");
    protected Dictionary<string, string[]> Needs { get; } = [];
    protected List<string> Said { get; } = [];

    readonly Dictionary<string, string[]> m_resources = [];

    protected static AssetBundlePool Pool => AssetBundleLoader.Instance!.Pool;

    protected void Pack(string key, params (string Name, string Text)[] files)
    {
        File.WriteAllBytes(Path.Combine(Shipped, key + ".ab"), Zip(files));
        // The list knows resources by the hash of their path without its ending: for UI/Row.node
        // that of UI/Row.
        m_resources[key] = [.. files.Select(file => AssetBundleUtil.GetPathHash(Path.ChangeExtension(file.Name, null)))];
    }

    protected static byte[] Zip(params (string Name, string Text)[] files)
    {
        using var zip = new MemoryStream();
        // The archive writes its directory when it is disposed, so that must happen before
        // ToArray; leaveOpen keeps the stream usable until then.
        using (var archive = new ZipArchive(zip, ZipArchiveMode.Create, leaveOpen: true))
            foreach (var (name, text) in files)
                using (var entry = archive.CreateEntry(name, CompressionLevel.NoCompression).Open())
                    entry.Write(Encoding.UTF8.GetBytes(text));
        return zip.ToArray();
    }

    protected void List(string file, object value) =>
        File.WriteAllBytes(Path.Combine(Shipped, file), JsonSerializer.SerializeToUtf8Bytes(value));

    protected PackedGame() => Directory.CreateDirectory(Shipped);

    /// <summary>
    /// May be called again in one test to restart the game on the same folders, so whatever was
    /// written to the data folder is still there.
    /// </summary>
    protected void Start()
    {
        List("resources.bytes", m_resources);
        List("deps.bytes", Needs);
        Dev.Boot(new("Bundles", AppMode.Headless, Path.Combine(Folder, "content"), Path.Combine(Folder, "data")), () =>
        {
            Log.Written.Add(entry => Said.Add(entry.Text));
            BaseLibMgr.InitLib();
            AssetBundlePrepare.Start();
        });
    }

    public void Dispose()
    {
        GC.SuppressFinalize(this);
        // The loader and the running game are left first, so that nothing still uses the folder
        // when it is deleted.
        AssetBundleLoader.Leave();
        Dev.Boot(new("", AppMode.Headless, "", ""), () => { });
        Directory.Delete(Folder, recursive: true);
    }
}

/// <summary>Such a game before a content server whose files the test writes.</summary>
public abstract class ServedGame : PackedGame
{
    protected List<AssetMd5FileInfo> Offered { get; } = [];
    protected string Server => Path.Combine(Folder, "server");

    protected ServedGame() => Directory.CreateDirectory(Server);

    /// <summary>
    /// Offer("a", "x") makes a.ab with the entry A/word.txt that says x.
    /// </summary>
    protected void Offer(string key, string word) => Offer(key + ".ab", Zip(($"{key.ToUpperInvariant()}/word.txt", word)));

    protected void Offer(string name, byte[] bytes)
    {
        File.WriteAllBytes(Path.Combine(Server, name), bytes);
        // Offering a name again replaces its entry, so the list never holds two sums for one file.
        Offered.RemoveAll(file => file.Path == name);
        Offered.Add(AssetMd5FileInfo.Of(name, bytes));
    }

    protected void Publish(string version)
    {
        // The root list carries the version and the sum of the file list, so the file list has to
        // be written first. Files offered after this call stay unlisted until the next one.
        byte[] list = AssetMd5List.Write(Offered);
        File.WriteAllBytes(Path.Combine(Server, AssetMd5List.FilesFile), list);
        File.WriteAllBytes(
            Path.Combine(Server, AssetMd5List.RootFile),
            AssetMd5List.Write([AssetMd5FileInfo.Of(AssetMd5List.FilesFile, list)], version)
        );
    }
}
