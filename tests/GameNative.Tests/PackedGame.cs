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
        m_resources[key] = [.. files.Select(file => AssetBundleUtil.GetPathHash(Path.ChangeExtension(file.Name, null)))];
    }

    protected static byte[] Zip(params (string Name, string Text)[] files)
    {
        using var zip = new MemoryStream();
        using (var archive = new ZipArchive(zip, ZipArchiveMode.Create, leaveOpen: true))
            foreach (var (name, text) in files)
                using (var entry = archive.CreateEntry(name).Open()) entry.Write(Encoding.UTF8.GetBytes(text));
        return zip.ToArray();
    }

    protected void List(string file, object value) => File.WriteAllBytes(Path.Combine(Shipped, file), JsonSerializer.SerializeToUtf8Bytes(value));

    protected PackedGame() => Directory.CreateDirectory(Shipped);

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
        AssetBundleLoader.Leave();
        Dev.Boot(new("", AppMode.Headless, "", ""), () => { });
        Directory.Delete(Folder, recursive: true);
    }
}
