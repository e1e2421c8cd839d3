/*
 * Checks the game that ships bundle a and fetches b and c while it runs. The constructor packs and
 * offers all three, copies the server's lists beside the shipped bundles, and deletes b and c
 * before the start. A lookup that finds no bundle reports it through Missing to the
 * SmallPackageMgr, which downloads in the background once StartDownload is called. The tests then
 * look the words up again until they are there.
 */
using Engine;

namespace GameNative.Tests;

/// <summary>A game that came with a part of its content, and fetches the rest while it runs.</summary>
public sealed class SmallPackageTests : ServedGame
{
    readonly SmallPackageMgr m_rest;
    int m_changes;

    public SmallPackageTests()
    {
        foreach (string key in new[] { "a", "b", "c" })
        {
            Pack(key, ($"{key.ToUpperInvariant()}/word.txt", key));
            Offer(key + ".ab", File.ReadAllBytes(Path.Combine(Shipped, key + ".ab")));
        }
        List("priority_list.bytes", new[] { "b.ab", "c.ab" });
        Publish("1.1");
        // The shipped lists name all three bundles, which is how the manager can tell that two are
        // absent.
        foreach (string list in new[] { AssetMd5List.RootFile, AssetMd5List.FilesFile })
            File.Copy(Path.Combine(Server, list), Path.Combine(Shipped, list));
        foreach (string later in new[] { "b.ab", "c.ab" })
            File.Delete(Path.Combine(Shipped, later));
        Start();
        m_rest = NewRest();
    }

    SmallPackageMgr NewRest()
    {
        var rest = new SmallPackageMgr(AssetBundlePrepare.Content, new VfsLocalFsDriver(Shipped), () => "file://" + Server);
        // Each bundle the loader misses must be one that the manager knows, or the test fails
        // here.
        AssetBundleLoader.Instance!.Missing = name => Assert.True(rest.Miss(name));
        rest.SetDownloadStateChgCB(() => m_changes++);
        rest.Init();
        return rest;
    }

    static string? Word(string folder) => Assets.Load<string>(folder + "/word");

    [Fact]
    public void What_is_missing_comes_while_the_game_runs_and_is_found_then()
    {
        Assert.Equal((true, false, 0L), (m_rest.IsSmallPackage(), m_rest.IsDownloadComplete(), m_rest.GetDownloadSize()));
        // These lookups also set the order of the download: C is missed after B.
        Assert.Equal(("a", null, null), (Word("A"), Word("B"), Word("C")));
        m_rest.StartDownload();
        // The priority list puts b first, but a bundle the game has just asked for goes ahead of
        // it.
        Assert.True(Dev.Until(() => Word("C") == "c")); // the last one to be missed comes first
        Assert.Null(Word("B"));
        m_rest.StopDownload();
        // One change came from the start and one from the stop.
        Assert.Equal((false, 2), (m_rest.IsDownloading(), m_changes));
        m_rest.StartDownload();
        Assert.True(Dev.Until(m_rest.IsDownloadComplete));
        Assert.Equal(("b", m_rest.GetTotalSize()), (Word("B"), m_rest.GetDownloadSize()));
        // After a restart the fetched bundles are found on the disk, so the new manager is
        // complete without any download.
        Start();
        var next = NewRest();
        Assert.Equal((true, true, "b"), (next.IsSmallPackage(), next.IsDownloadComplete(), Word("B")));
    }

    [Fact]
    public void It_gives_up_after_a_few_tries_and_starts_again_when_asked()
    {
        byte[] whole = File.ReadAllBytes(Path.Combine(Server, "b.ab"));
        // The file no longer matches its sum in the list, so each try to fetch it fails. c must
        // still arrive, since one bad file may not block the others.
        File.WriteAllText(Path.Combine(Server, "b.ab"), "damaged");
        m_rest.StartDownload();
        Assert.True(Dev.Until(() => !m_rest.IsDownloading()));
        Assert.Equal((null, "c"), (Word("B"), Word("C")));
        Assert.Contains("b.ab", m_rest.GetDownloadError());
        File.WriteAllBytes(Path.Combine(Server, "b.ab"), whole);
        m_rest.StartDownload();
        Assert.True(Dev.Until(m_rest.IsDownloadComplete));
        // A successful new attempt also clears the error text.
        Assert.Equal(("b", ""), (Word("B"), m_rest.GetDownloadError()));
    }

    [Fact]
    public void An_update_before_the_start_does_not_wait_for_it()
    {
        Offer("a", "new a");
        Offer("b", "new b");
        Publish("1.2");
        var update = new AssetVersionMgr(AssetBundlePrepare.Content);
        var work = Routine.Start(null, update.Update("file://" + Server, repair: true));
        Assert.True(Dev.Until(() => work.Done));
        Assert.True(AssetBundlePrepare.Renew());
        // The update replaces a, which is here, and leaves b to the background download, though b
        // changed as well.
        Assert.Equal(("new a", null), (Word("A"), Word("B")));
        // Init reads the lists again; b then comes in the version that the update announced.
        m_rest.Init();
        m_rest.StartDownload();
        Assert.True(Dev.Until(m_rest.IsDownloadComplete));
        Assert.Equal("new b", Word("B"));
    }
}
