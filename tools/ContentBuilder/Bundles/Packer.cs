using System.Collections.Concurrent;
using System.Diagnostics;
using System.IO.Compression;
using System.Text;
using System.Text.Json;
using System.Text.Json.Nodes;
using System.Text.RegularExpressions;
using ContentBuilder.Core;
using ProtoBase;

namespace ContentBuilder.Bundles;

/// <summary>
/// Puts the made content into bundles, with the lists by which the game finds them and by which an update knows what is new.
/// Equal content gives equal bytes.
/// </summary>
static partial class Packer
{
    /// <param name="Version">Of the content, two numbers: "1.7".</param>
    /// <param name="Key">Enciphers what the rules call secret; empty: nothing is.</param>
    /// <param name="Small">Without what may come later. The lists name it all the same.</param>
    public sealed record Order(string Content, string Out, string Version, string Key = "", bool Small = false);

    sealed record Asset(string Name, string File);

    static readonly string[] s_dense = [".png", ".jpg", ".ogg"],
        s_speaking = [".node", ".mat", ".fx", ".anim", ".atlas"];
    static readonly DateTimeOffset s_always = new(2000, 1, 1, 0, 0, 0, TimeSpan.Zero);

    /// <summary>A path inside a text.</summary>
    [GeneratedRegex(@"[\w/.-]+")]
    private static partial Regex Word { get; }

    public static void Run(BundleRules rules, Order order, TextWriter log)
    {
        var watch = Stopwatch.StartNew();
        var bundles = new SortedDictionary<string, List<Asset>>(StringComparer.Ordinal);
        var owners = new Dictionary<string, (string Path, string Bundle)>();
        var marks = new Dictionary<string, BundleRules.Rule>();
        foreach (var asset in Assets(order.Content))
        {
            string path = asset.Name[..^Path.GetExtension(asset.Name).Length],
                key = AssetBundleUtil.GetPathHash(path);
            var (bundle, rule) = rules.Of(path);
            if (!AssetBundleUtil.IsFileName(AssetBundleUtil.GetAssetBundleFileName(bundle)))
                throw new ContentException(asset.Name, 0, $"'{bundle}' is no name for a bundle");
            if (owners.TryGetValue(key, out var other) && other.Path != path)
                throw new ContentException(asset.Name, 0, $"has the same name in bundles as {other.Path}");
            owners[key] = (path, bundle);
            marks[bundle] = rule;
            if (!bundles.TryGetValue(bundle, out var assets))
                bundles.Add(bundle, assets = []);
            assets.Add(asset);
        }

        var output = new Output(order.Out);
        var files = new ConcurrentBag<AssetMd5FileInfo>();
        var needs = new ConcurrentDictionary<string, string[]>();
        void Write(string name, byte[] bytes, bool later = false)
        {
            if (!later || !order.Small)
                output.Write("ab/" + name, bytes);
            files.Add(AssetMd5FileInfo.Of(name, bytes));
        }
        Parallel.ForEach(bundles.OrderByDescending(b => b.Value.Sum(a => new FileInfo(a.File).Length)), bundle =>
        {
            var (key, assets) = bundle;
            byte[] zip = Zip(assets);
            Write(
                AssetBundleUtil.GetAssetBundleFileName(key),
                IsSecret(key) ? AssetBundleUtil.EncodeAb(zip, order.Key) : zip,
                marks[key].Later
            );
            string[] needed =
            [
                .. assets
                    .Where(a => s_speaking.Contains(Path.GetExtension(a.File)))
                    .SelectMany(Named)
                    .Distinct()
                    .Where(other => other != key)
                    .Order(StringComparer.Ordinal),
            ];
            if (needed.Length > 0)
                needs[key] = needed;
        });
        bool IsSecret(string key) => order.Key != "" && marks[key].Secret;
        IEnumerable<string> Named(Asset asset)
        {
            string folder = asset.Name[..(asset.Name.LastIndexOf('/') + 1)];
            foreach (Match word in Word.Matches(File.ReadAllText(asset.File)))
            foreach (string path in new[] { word.Value, folder + word.Value, Path.GetDirectoryName(word.Value) ?? "" })
                if (path.Contains('/') && owners.TryGetValue(AssetBundleUtil.GetPathHash(path), out var owner) && owner.Path == path)
                    yield return owner.Bundle;
        }

        Write(
            AssetBundleUtil.ResourcesFile,
            Json(
                owners
                    .GroupBy(o => o.Value.Bundle, o => o.Key)
                    .OrderBy(g => g.Key, StringComparer.Ordinal)
                    .ToDictionary(g => g.Key, g => g.Order(StringComparer.Ordinal))
            )
        );
        Write(AssetBundleUtil.DependsFile, Json(needs.OrderBy(n => n.Key, StringComparer.Ordinal).ToDictionary()));
        Write(AssetBundleUtil.NeverExpireFile, Encoding.UTF8.GetBytes(string.Join('\n', bundles.Keys.Where(key => marks[key].Keep))));
        Write(AssetBundleUtil.EnciphersFile, Json(bundles.Keys.Where(IsSecret).Select(AssetBundleUtil.GetAssetBundleFileName)));
        Write(
            AssetBundleUtil.PriorityFile,
            Json(bundles.Keys.Where(key => marks[key].Later).Select(AssetBundleUtil.GetAssetBundleFileName))
        );
        byte[] list = AssetMd5List.Write(files.OrderBy(f => f.Path, StringComparer.Ordinal));
        output.Write("ab/" + AssetMd5List.FilesFile, list);
        output.Write("ab/" + AssetMd5List.RootFile, AssetMd5List.Write([AssetMd5FileInfo.Of(AssetMd5List.FilesFile, list)], order.Version));
        WriteLoose(order, output);

        var written = output.Written.ToHashSet();
        foreach (string old in Directory.GetFiles(order.Out, "*", SearchOption.AllDirectories))
            if (!written.Contains(Path.GetRelativePath(order.Out, old).Replace('\\', '/')))
                File.Delete(old);
        log.WriteLine(
            $"bundles: {owners.Count} assets in {bundles.Count}, "
                + $"{files.Sum(f => (long)f.Size) >> 20} MB in {watch.Elapsed.TotalSeconds:0.0} s"
        );
    }

    /// <summary>Tables lie with the other resources here, so that an update can bring them.</summary>
    static IEnumerable<Asset> Assets(string content)
    {
        IEnumerable<Asset> In(string folder, string name) =>
            Directory
                .EnumerateFiles(folder, "*", SearchOption.AllDirectories)
                .Select(file => new Asset(name + Path.GetRelativePath(folder, file).Replace('\\', '/'), file));
        return In(Path.Combine(content, "Resources"), "")
            .Concat(
                Directory
                    .GetDirectories(Path.Combine(content, "StreamingAssets"))
                    .SelectMany(folder => In(folder, $"Config/{Path.GetFileName(folder)}/"))
            )
            .OrderBy(asset => asset.Name, StringComparer.Ordinal);
    }

    static byte[] Zip(IEnumerable<Asset> assets)
    {
        using var zip = new MemoryStream();
        using (var archive = new ZipArchive(zip, ZipArchiveMode.Create, leaveOpen: true))
            foreach (var asset in assets)
            {
                var entry = archive.CreateEntry(
                    asset.Name,
                    s_dense.Contains(Path.GetExtension(asset.File)) ? CompressionLevel.NoCompression : CompressionLevel.Optimal
                );
                entry.LastWriteTime = s_always;
                using var stream = entry.Open();
                stream.Write(File.ReadAllBytes(asset.File));
            }
        return zip.ToArray();
    }

    /// <summary>What is read before any bundle. Its configuration asks the world that the game plays in for news.</summary>
    static void WriteLoose(Order order, Output output)
    {
        foreach (string file in Directory.GetFiles(Path.Combine(order.Content, "StreamingAssets")))
        {
            byte[] bytes = File.ReadAllBytes(file);
            if (Path.GetFileName(file) == "Config.bytes")
            {
                var config = JsonNode.Parse(bytes)!;
                config["verurl"] ??= "/version";
                if (order.Key != "")
                    config["bundle_key"] = order.Key;
                bytes = Json(config);
            }
            output.Write("StreamingAssets/" + Path.GetFileName(file), bytes);
        }
    }

    static byte[] Json<T>(T value) => JsonSerializer.SerializeToUtf8Bytes(value);
}
