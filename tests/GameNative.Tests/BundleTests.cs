/*
 * Packs small bundles into a temporary folder, starts the game on them and checks lookup,
 * dependencies, closing and damage. A test calls Pack first, then Start, which writes the lists
 * the loader reads; a test that wants a broken or altered file changes it on disk and, where the
 * lists matter, prepares the bundles again. Results are read through Assets, the open bundles
 * through Pool and the log through Said.
 */
using System.Collections;
using System.IO.Compression;
using System.Text;
using Engine;

namespace GameNative.Tests;

/// <summary>Resources out of bundles: what the player's program finds, and what it closes again.</summary>
public sealed class BundleTests : PackedGame
{
    const string Key = "twenty letters long.";

    /// <summary>
    /// Loads as a game routine would: it yields until the bundle of the path is ready, and only
    /// then asks for the asset. A path that no bundle holds still reaches the callback, with null.
    /// </summary>
    static void Wait(string path, Action<string?> heard)
    {
        IEnumerator Load()
        {
            yield return AssetBundleLoader.Instance!.LoadAssetBundleAsync(path);
            heard(Assets.Load<string>(path));
        }
        Routine.Start(null, Load());
    }

    [Fact]
    public void What_is_asked_for_by_its_path_finds_its_bundle_and_outlives_it()
    {
        Pack("ui", ("UI/Row.node", "Row\n  inner"), ("UI/Words.txt", "hello"));
        Pack("config", ("Config/Level/1.json", "{}"));
        Start();
        // Starting only reads the lists; a bundle is opened when something in it is first asked
        // for.
        Assert.Equal(0, Pool.Count);
        var row = Assets.Load<Node>("UI/Row")!;
        Assert.Equal(
            ("hello", "{}"),
            (DResources.LoadTextResource("UI/Words"), Encoding.UTF8.GetString(Assets.Bytes("Config/Level/1.json")!))
        );
        Assert.Equal(2, Pool.Count);
        Assert.Null(Assets.Load<Node>("UI/Nothing"));
        DResources.UnloadUnusedAssets();
        // Closing the bundles does not take away what was loaded from them: the next lookup
        // returns the same node, without opening anything.
        Assert.Equal(0, Pool.Count);
        Assert.Same(row, Assets.Load<Node>("UI/Row"));
        Assert.Equal("inner", Node.Copy(row)!.Children[0].Name);
        // Release forgets the loaded node, so the next lookup has to build another one from the
        // reopened bundle.
        Assets.Release("UI/Row");
        Assert.NotSame(row, Assets.Load<Node>("UI/Row"));
        Assert.DoesNotContain(Said, text => text.Contains("bundle"));
    }

    [Fact]
    public void All_bundles_may_lie_in_one_archive()
    {
        Pack("a", ("A/one.txt", "1"));
        Start();
        // Start has already written the lists into the folder, so the archive holds them too. The
        // folder must go before the second preparation, or the loose files would still be found.
        ZipFile.CreateFromDirectory(Shipped, Shipped + ".zip");
        Directory.Delete(Shipped, recursive: true);
        AssetBundlePrepare.Start();
        Assert.Equal("1", Assets.Load<string>("A/one"));
    }

    [Fact]
    public void Who_waits_gets_all_that_it_needs_at_once()
    {
        Pack("a", ("A/one.txt", "1"), ("A/two.txt", "2"));
        Pack("b", ("B/it.txt", "b"));
        Pack("c", ("C/it.txt", "c"));
        (Needs["a"], Needs["b"], Needs["c"]) = (["b"], ["c", "lost"], ["a"]);
        Start();
        var heard = new List<string?>();
        foreach (string path in new[] { "A/one", "A/two", "A/none" })
            Wait(path, heard.Add);
        Assert.True(Dev.Until(() => heard.Count == 3));
        // The answers may come in any order, so they are sorted; null, from A/none, sorts first.
        Assert.Equal([null, "1", "2"], heard.Order());
        Assert.Equal((3, true), (Pool.Count, Pool.Contains("c"))); // also what only its neighbour needs; what is missing holds nobody up
        // Three requests run into the missing bundle, yet it is logged once.
        Assert.Single(Said, text => text == "no bundle lost.ab");
    }

    [Fact]
    public void Bundles_without_readers_close_after_a_while()
    {
        Pack("fleeting", ("A/one.txt", "1"));
        Pack("lasting", ("B/one.txt", "1"));
        // Only names before the empty line count: fleeting stands after it and still expires. The
        // list also has Windows line ends, which must not become part of a name.
        File.WriteAllText(Path.Combine(Shipped, "never_expire.bytes"), "other\r\nlasting\r\n\r\nfleeting");
        Start();
        Assets.Load<string>("A/one");
        Assets.Load<string>("B/one");
        Dev.Step(15, 1);
        // This read starts the waiting time of fleeting anew. At step 30 it has been idle for 15
        // steps and is still open; at step 40 it has been idle for 25 and is closed.
        Assets.Bytes("A/one.txt");
        Dev.Step(15, 1);
        Assert.Equal(2, Pool.Count);
        Dev.Step(10, 1);
        Assert.Equal((false, true), (Pool.Contains("fleeting"), Pool.Contains("lasting")));
    }

    [Fact]
    public void Enciphered_bundles_open_with_the_key_of_the_configuration()
    {
        Pack("tables", ("Config/secret.txt", "whisper"));
        string file = Path.Combine(Shipped, "tables.ab");
        File.WriteAllBytes(file, AssetBundleUtil.EncodeAb(File.ReadAllBytes(file), Key));
        // The list names the enciphered files; the loader needs it to know which bundles to
        // decode.
        List("enc_list.bytes", new[] { "tables.ab" });
        Start();
        // Without a key in the configuration the bundle cannot be read, and the asset counts as
        // missing.
        Assert.Null(Assets.Load<string>("Config/secret"));
        Directory.CreateDirectory(Path.Combine(Folder, "content/StreamingAssets"));
        File.WriteAllText(Path.Combine(Folder, "content/StreamingAssets/Config.bytes"), $$"""{"bundle_key":"{{Key}}"}""");
        // The key is picked up at the start, so the game has to boot again after the configuration
        // is written.
        Start();
        string? later = null;
        Wait("Config/secret", text => later = text);
        Assert.True(Dev.Until(() => later == "whisper"));
    }

    [Fact]
    public void A_world_reads_the_same_bundles_the_newest_first()
    {
        Pack("config", ("Config/ResBin/Rows.bytes", "shipped"), ("Config/Own.txt", "own"));
        string bundle = Path.Combine(Shipped, "config.ab"),
            newer = Directory.CreateDirectory(Path.Combine(Folder, "newer")).FullName;
        File.WriteAllBytes(bundle, AssetBundleUtil.EncodeAb(File.ReadAllBytes(bundle), Key));
        List("enc_list.bytes", new[] { "config.ab" });
        Directory.CreateDirectory(Path.Combine(Folder, "content/StreamingAssets"));
        File.WriteAllText(Path.Combine(Folder, "content/StreamingAssets/Config.bytes"), $$"""{"bundle_key":"{{Key}}"}""");
        Start();
        // A new ContentFiles for each call, so that every read sees what lies on the disk at that
        // moment. The path under StreamingAssets is found in the bundle under Config.
        string? Rows() =>
            new ContentFiles(Path.Combine(Folder, "content"), "", newer).Read("StreamingAssets/ResBin/Rows.bytes") is { } bytes
                ? Encoding.UTF8.GetString(bytes)
                : null;
        Assert.Equal("shipped", Rows());
        byte[] update = Zip(("Config/ResBin/Rows.bytes", "updated"));
        // Zip stores the text uncompressed, so the word can be found in the archive as it is.
        int at = update.AsSpan().IndexOf("updated"u8);
        File.WriteAllBytes(Path.Combine(newer, "config.ab"), AssetBundleUtil.EncodeAb([.. update], Key));
        Assert.Equal("updated", Rows());
        // One changed byte of the content leaves the archive readable but breaks the checksum of
        // the entry, so the reader has to fall back to the shipped bundle.
        update[at]++;
        File.WriteAllBytes(Path.Combine(newer, "config.ab"), AssetBundleUtil.EncodeAb(update, Key));
        Assert.Equal("shipped", Rows()); // better than no world
        Assert.Null(new ContentFiles(Path.Combine(Folder, "content")).Read("Resources/Config/Nothing.txt"));
    }

    [Theory]
    [InlineData("not a list")]
    [InlineData("{}")]
    [InlineData("""{"a":7}""")]
    public void Without_a_list_of_what_they_hold_bundles_are_no_content(string list)
    {
        Pack("a", ("A/one.txt", "1"));
        Start();
        File.WriteAllText(Path.Combine(Shipped, "resources.bytes"), list);
        // Start would write a proper list again, so only the preparation is repeated here.
        AssetBundlePrepare.Start();
        Assert.Equal((true, false), (AssetBundlePrepare.IsBroken, GameCoreConfig.UseAssetBundle));
    }

    [Fact]
    public void A_damaged_bundle_is_told_and_counts_as_missing()
    {
        Pack("a", ("A/one.txt", "1"));
        // The list made by Pack still names the file, so the lookup does reach the damaged bundle
        // instead of stopping at an unknown path.
        File.WriteAllText(Path.Combine(Shipped, "a.ab"), "damaged");
        Start();
        Assert.Null(Assets.Load<string>("A/one"));
        Assert.Contains(Said, text => text.StartsWith("cannot open the bundle"));
    }
}
