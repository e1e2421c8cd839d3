using System.Text;
using Engine;

namespace GameNative.Tests;

/// <summary>New content from a server whose files the test writes.</summary>
public sealed class UpdateTests : ServedGame
{
    public UpdateTests()
    {
        Pack("a", ("A/word.txt", "old a"));
        Pack("b", ("B/word.txt", "old b"));
        File.WriteAllBytes(Path.Combine(Shipped, AssetMd5List.RootFile), AssetMd5List.Write([], "1.1"));
        Start();
        Offer("a", "new a");
        Offer("b", "new b");
        Offer("resources.bytes", File.ReadAllBytes(Path.Combine(Shipped, "resources.bytes")));
        Publish("1.2");
    }

    /// <summary>What is wrong, or null.</summary>
    string? Update(bool repair = false, string? from = null)
    {
        var update = new AssetVersionMgr(AssetBundlePrepare.Content);
        var work = Routine.Start(null, update.Update(from ?? "file://" + Server, repair));
        Assert.True(Dev.Until(() => work.Done));
        if (update.error == null)
            Assert.True(AssetBundlePrepare.Renew());
        return update.error;
    }

    static string Words =>
        $"{Assets.Load<string>("A/word")}, {Assets.Load<string>("B/word")}, {AssetVersionMgr.ReadVersion(AssetBundlePrepare.Content)}";

    string[] Downloaded =>
        [
            .. Directory
                .EnumerateFiles(Path.Combine(Folder, "data"), "*", SearchOption.AllDirectories)
                .Where(file => file.Contains("ab/") || file.Contains("download/"))
                .Select(file => Path.GetFileName(file))
                .Order(StringComparer.Ordinal),
        ];

    [Fact]
    public void The_game_goes_on_with_what_is_new_and_keeps_it()
    {
        Assert.Equal("old a, old b, 1.1", Words);
        Assert.Null(Update());
        Assert.Equal("new a, new b, 1.2", Words);
        Start();
        Assert.Equal("new a, new b, 1.2", Words);
        Offer("b", "newer b");
        Publish("1.3");
        File.Delete(Path.Combine(Server, "a.ab")); // nobody asks for it
        Assert.Null(Update());
        Assert.Equal("new a, newer b, 1.3", Words);
        Assert.Equal(["a.ab", "b.ab", "files.bytes", "resources.bytes", "root.bytes"], Downloaded);
    }

    [Fact]
    public void After_a_failure_nothing_has_changed_and_only_the_rest_is_fetched()
    {
        byte[] whole = File.ReadAllBytes(Path.Combine(Server, "b.ab"));
        File.WriteAllBytes(Path.Combine(Server, "b.ab"), [.. whole[..^1], (byte)~whole[^1]]);
        Assert.Contains("b.ab", Update()); // there are no texts here, and yet it is no success
        Assert.Equal("old a, old b, 1.1", Words);
        File.Delete(Path.Combine(Server, "b.ab"));
        Assert.Contains("b.ab", Update());
        Start();
        Assert.Equal("old a, old b, 1.1", Words);
        File.WriteAllBytes(Path.Combine(Server, "b.ab"), whole);
        File.Delete(Path.Combine(Server, "a.ab"));
        Assert.Null(Update());
        Assert.Equal("new a, new b, 1.2", Words);
    }

    [Fact]
    public void A_server_that_stands_still_is_given_up_and_what_has_come_stays()
    {
        string first = Offered[0].Path,
            second = Offered[1].Path;
        using var server = new HalfServer(Server, second);
        (int patience, GameCoreConfig.WebGLAssetBundleLoadTimeout) = (GameCoreConfig.WebGLAssetBundleLoadTimeout, 1);
        try
        {
            Assert.Contains(second, Update(from: server.Address));
            Assert.Equal("old a, old b, 1.1", Words);
            Assert.Equal(1, server.Asked[second]); // whoever has waited once is told, not kept waiting
        }
        finally
        {
            GameCoreConfig.WebGLAssetBundleLoadTimeout = patience;
        }
        server.Stall = "";
        Assert.Null(Update(from: server.Address));
        Assert.Equal("new a, new b, 1.2", Words);
        Assert.Equal((1, 2), (server.Asked[first], server.Asked[second]));
    }

    [Fact]
    public void Too_little_room_is_told_before_the_first_file()
    {
        for (int i = 0; i < 10000; i++)
            Offered.Add(new($"huge-{i}.ab", "", int.MaxValue, 0));
        Publish("1.2");
        Assert.Matches(@"^1054 \d{8}", Update()); // some 20 TB
        Assert.Equal(["files.bytes", "root.bytes"], Downloaded);
        Assert.Equal("old a, old b, 1.1", Words);
    }

    [Theory]
    [InlineData("../escaped.ab")]
    [InlineData("/escaped.ab")]
    [InlineData("folder\\escaped.ab")]
    [InlineData("program.dll")]
    [InlineData("root.bytes")]
    [InlineData("a.ab")]
    public void A_list_that_names_what_it_must_not_is_refused(string name)
    {
        Offered.Add(AssetMd5FileInfo.Of(name, "x"u8));
        File.WriteAllText(Path.Combine(Folder, "escaped.ab"), "x");
        Publish("1.2");
        Assert.NotNull(Update());
        Assert.Equal("old a, old b, 1.1", Words);
        Assert.Equal(["files.bytes"], Downloaded);
    }

    [Fact]
    public void An_installation_that_was_broken_off_is_finished_first()
    {
        var update = new AssetVersionMgr(AssetBundlePrepare.Content);
        var work = Routine.Start(null, update.Update("file://" + Server, false));
        Assert.True(Dev.Until(() => work.Done));
        Assert.True(Files.Move("download/a.ab", AssetBundlePrepare.DestAbDir + "a.ab"));
        Start();
        Assert.Equal("new a, new b, 1.2", Words);
    }

    [Fact]
    public void A_repair_replaces_damaged_files()
    {
        Assert.Null(Update());
        Files.Write(AssetBundlePrepare.DestAbDir + "a.ab", Encoding.UTF8.GetBytes("damaged"));
        Assert.Null(Update());
        Assert.Null(Assets.Load<string>("A/word"));
        Dev.Step();
        Start();
        Assert.True(AssetBundlePrepare.NeedsRepair);
        Assert.Null(Update(repair: true));
        Assert.False(AssetBundlePrepare.NeedsRepair);
        Assert.Equal("new a, new b, 1.2", Words);
    }

    [Fact]
    public void Damage_inside_a_bundle_is_noticed_and_asks_for_a_repair()
    {
        Assert.Null(Update());
        byte[] bundle = Files.Read(AssetBundlePrepare.DestAbDir + "a.ab")!;
        int at = bundle.AsSpan().IndexOf("new a"u8);
        bundle[at]++;
        Files.Write(AssetBundlePrepare.DestAbDir + "a.ab", bundle);
        Start();
        Assert.Null(Assets.Load<string>("A/word"));
        Dev.Step();
        Assert.True(AssetBundlePrepare.NeedsRepair);
        Assert.Null(Update(repair: true));
        Assert.Equal("new a, new b, 1.2", Words);
    }

    [Fact]
    public void With_damaged_lists_the_game_starts_as_it_came()
    {
        Assert.Null(Update());
        Files.Write(AssetBundlePrepare.DestAbDir + AssetBundleUtil.ResourcesFile, [0]);
        Start();
        Assert.Equal("old a, old b, 1.1", Words);
        Assert.Null(Update());
        Assert.Equal("new a, new b, 1.2", Words);
    }

    [Fact]
    public void A_new_program_does_not_play_with_an_update_of_the_old_one()
    {
        Assert.Null(Update());
        Pack("a", ("A/word.txt", "newest a"));
        File.WriteAllBytes(Path.Combine(Shipped, AssetMd5List.RootFile), AssetMd5List.Write([], "1.9"));
        Start();
        Assert.Equal("newest a, old b, 1.9", Words);
        Assert.Empty(Downloaded);
    }

    [Fact]
    public void The_version_of_another_world_comes_with_the_next_start()
    {
        string folder = Path.Combine(Folder, "content/StreamingAssets");
        Directory.CreateDirectory(folder);
        File.WriteAllText(Path.Combine(folder, "Config.bytes"), """{"channel":"demo","version":"1.0","stage":1}""");
        TavexStartParamData.StartWith(new() { m_assetUrl = "file://" + Server });
        bool entered = false;
        new Node("SceneRelease").Add<TavexStartup>().EnterScene = () => entered = true;
        Assert.True(Dev.Until(() => entered));
        TavexStartup.DestroyStartupGo();
        Assert.Equal("new a, new b, 1.2", Words);
        Assert.Null(TavexStartParamData.Take());
    }

    [Fact]
    public void Damage_that_nobody_can_mend_is_told_once_and_the_game_begins()
    {
        string folder = Path.Combine(Folder, "content/StreamingAssets");
        Directory.CreateDirectory(folder);
        File.WriteAllText(Path.Combine(folder, "Config.bytes"), """{"channel":"demo","version":"1.0","stage":1}""");
        File.WriteAllText(Path.Combine(Shipped, "a.ab"), "damaged");
        Assert.Null(Assets.Load<string>("A/word"));
        Dev.Step();
        bool entered = false;
        new Node("SceneRelease").Add<TavexStartup>().EnterScene = () => entered = true;
        Assert.True(Dev.Until(() => Dev.Click("Confirm/Panel/Confirm") == null));
        Assert.False(entered);
        Assert.True(Dev.Until(() => entered));
        TavexStartup.DestroyStartupGo();
    }
}
