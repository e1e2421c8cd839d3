using System.IO.Compression;
using System.Text.Json;
using ContentBuilder.Bundles;
using ContentBuilder.Core;
using ProtoBase;

namespace ContentBuilder.Tests;

public sealed class PackerTests : FolderTest
{
    const string Key = "twenty letters long.";

    static readonly string[] s_rules = ["# remarks", "", "Model  1", "UI  0 keep", "Config/ResBin 0 secret"];

    string Out => Path.Combine(Folder, "out");

    void Put(string file, string text = "x")
    {
        string path = Path.Combine(Folder, "in", file);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllText(path, text);
    }

    void Pack(string version = "1.1", string key = "")
    {
        Put("StreamingAssets/Config.bytes", """{"version":"1.0"}""");
        Packer.Run(new("rules", s_rules), new(Path.Combine(Folder, "in"), Out, version, key), TextWriter.Null);
    }

    byte[] Bytes(string name) => File.ReadAllBytes(Path.Combine(Out, "ab", name));

    Dictionary<string, string[]> Lists(string name) => JsonSerializer.Deserialize<Dictionary<string, string[]>>(Bytes(name))!;

    string[] Names =>
        [
            .. Directory
                .GetFiles(Path.Combine(Out, "ab"), "*.ab")
                .Select(file => Path.GetFileNameWithoutExtension(file))
                .Order(StringComparer.Ordinal),
        ];

    [Fact]
    public void Files_lie_where_the_rules_say_and_know_what_they_need()
    {
        Put("Resources/Model/hero.node", "hero | MeshView Mesh=@Model/hero Shared=(@Model/dragon-red)\n  a | Image Sprite=@UI/Parts/close");
        Put("Resources/Model/hero.mesh");
        Put("Resources/Model/hero-face.png");
        Put("Resources/Model/dragon-red.mat", """{"textures":{"_MainTex":"Model/hero-face"}}""");
        Put("Resources/UI/Parts.atlas", """{"picture":"Parts-1x"}""");
        Put("Resources/UI/Parts-1x.png");
        Put("Resources/Odd/thing.txt");
        Put("StreamingAssets/ResBin/ItemConfig.bytes");
        Pack();
        Assert.Equal(["config_resbin", "model_dragon", "model_hero", "odd", "ui"], Names);
        Assert.Equal(["model_hero", "model_hero-face"], Lists("resources.bytes")["model_hero"]);
        Assert.Equal(["config_resbin_itemconfig"], Lists("resources.bytes")["config_resbin"]);
        var needs = Lists("deps.bytes");
        Assert.Equal(["model_dragon", "model_hero"], needs.Keys);
        Assert.Equal(["model_dragon", "ui", "model_hero"], needs["model_hero"].Concat(needs["model_dragon"]));
        Assert.Equal("ui"u8, Bytes("never_expire.bytes"));
        using var zip = new ZipArchive(new MemoryStream(Bytes("model_hero.ab")));
        Assert.Equal(["Model/hero-face.png", "Model/hero.mesh", "Model/hero.node"], zip.Entries.Select(entry => entry.FullName));
    }

    [Fact]
    public void Equal_content_gives_equal_bytes_and_the_lists_name_each_change()
    {
        Put("Resources/Model/a.txt");
        Put("Resources/Model/b.txt");
        Pack();
        var before = AssetMd5List.Parse("", Bytes("files.bytes"), out _)!.Files;
        Assert.All(before, file => Assert.True(file.Fits(Bytes(file.Path))));
        File.SetLastWriteTimeUtc(Path.Combine(Folder, "in/Resources/Model/a.txt"), DateTime.UtcNow.AddDays(-3));
        Pack();
        Assert.Equal(before, AssetMd5List.Parse("", Bytes("files.bytes"), out _)!.Files);
        Put("Resources/Model/b.txt", "changed");
        File.Delete(Path.Combine(Folder, "in/Resources/Model/a.txt"));
        Pack("1.2");
        Assert.Equal(["model_b"], Names);
        Assert.Equal(
            ["model_b.ab", "resources.bytes"],
            AssetMd5List.Parse("", Bytes("files.bytes"), out _)!.Files.Except(before).Select(file => file.Path)
        );
        var root = AssetMd5List.Parse("", Bytes("root.bytes"), out _)!;
        Assert.Equal(("1.2", true), (root.Version, root.Files.Single().Fits(Bytes("files.bytes"))));
    }

    [Fact]
    public void Secrets_are_enciphered_where_there_is_a_key()
    {
        Put("Resources/UI/open.txt");
        Put("StreamingAssets/ResBin/ItemConfig.bytes", "swords and robes, swords and robes");
        Pack();
        byte[] plain = Bytes("config_resbin.ab");
        Pack(key: Key);
        Assert.NotEqual(plain, Bytes("config_resbin.ab"));
        Assert.Equal(plain, AssetBundleUtil.DecodeAb(Bytes("config_resbin.ab"), Key));
        Assert.Equal(["config_resbin.ab"], JsonSerializer.Deserialize<string[]>(Bytes("enc_list.bytes"))!);
        Assert.Contains(Key, File.ReadAllText(Path.Combine(Out, "StreamingAssets/Config.bytes")));
    }

    [Fact]
    public void Two_paths_of_one_name_in_bundles_are_a_fault()
    {
        Put("Resources/UI/a/b.txt");
        Put("Resources/UI/a_b.txt");
        Assert.Contains("same name", Assert.Throws<ContentException>(() => Pack()).Message);
        Assert.Throws<ContentException>(() => new BundleRules("rules", ["UI one"]));
        Assert.Throws<ContentException>(() => new BundleRules("rules", ["UI 1 kept"]));
    }
}
