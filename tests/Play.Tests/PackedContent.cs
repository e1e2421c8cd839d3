using System.Diagnostics;
using ProtoBase;

namespace Play.Tests;

/// <summary>The content in bundles, and an older one that has to be brought up to it, for the scripts that ask for them.</summary>
static class PackedContent
{
    const string Packed = "artifacts/packed",
        Older = "artifacts/packed-older",
        Small = "artifacts/packed-small";
    static readonly Lazy<bool> packed = new(() => Pack(Packed)),
        small = new(() => Pack(Small, "small")),
        older = new(Age);

    public static void Make(string[] switches)
    {
        if (switches.Contains(Packed))
            _ = packed.Value;
        if (switches.Contains(Older))
            _ = older.Value;
        if (switches.Contains(Small))
            _ = small.Value;
    }

    static bool Pack(string folder, params string[] how)
    {
        var start = new ProcessStartInfo(
            "dotnet",
            [
                Path.Combine(GameProgram.Root, "artifacts/bin/ContentBuilder/release/ContentBuilder.dll"),
                "bundles",
                ".",
                "artifacts/content",
                folder,
                "1.2",
                "a key for our tables",
                .. how,
            ]
        )
        {
            WorkingDirectory = GameProgram.Root,
        };
        using var packer = Process.Start(start)!;
        packer.WaitForExit();
        return packer.ExitCode == 0 ? true : throw new InvalidOperationException("the content could not be packed");
    }

    /// <summary>Without tables and icons that anybody could play with.</summary>
    static bool Age()
    {
        _ = packed.Value;
        string from = Path.Combine(GameProgram.Root, Packed),
            to = Path.Combine(GameProgram.Root, Older);
        if (Directory.Exists(to))
            Directory.Delete(to, recursive: true);
        foreach (string file in Directory.GetFiles(from, "*", SearchOption.AllDirectories))
        {
            string copy = Path.Combine(to, Path.GetRelativePath(from, file));
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            File.Copy(file, copy);
        }
        string InBundles(string name) => Path.Combine(to, "ab", name);
        byte[] nothing = "old"u8.ToArray();
        var files = AssetMd5List
            .Parse("", File.ReadAllBytes(InBundles(AssetMd5List.FilesFile)), out _)!
            .Files.Select(file =>
            {
                if (file.Path != "config_resbin.ab" && !file.Path.StartsWith("ui_icons-"))
                    return file;
                File.WriteAllBytes(InBundles(file.Path), nothing);
                return AssetMd5FileInfo.Of(file.Path, nothing);
            });
        byte[] list = AssetMd5List.Write(files);
        File.WriteAllBytes(InBundles(AssetMd5List.FilesFile), list);
        File.WriteAllBytes(
            InBundles(AssetMd5List.RootFile),
            AssetMd5List.Write([AssetMd5FileInfo.Of(AssetMd5List.FilesFile, list)], "1.1")
        );
        return true;
    }
}
