using System.Text;

namespace GameNative;

/// <summary>
/// Finds out where the content lies before anything of it is loaded: loose beside
/// the program, or in bundles, of which newer ones may have been downloaded.
/// </summary>
public static class AssetBundlePrepare
{
    /// <summary>Downloaded bundles, below the data folder.</summary>
    public const string DestAbDir = "StreamingAssets/ab/";
    const string ShippedMark = "shipped-content",
        RepairMark = "repair-content";

    /// <summary>Served in this order: what was downloaded, what came with the program.</summary>
    public static VfsSystem Content { get; private set; } = new();

    /// <summary>There are bundles, but their manifest is unreadable.</summary>
    public static bool IsBroken { get; private set; }

    /// <summary>Something was found to be damaged. The next update looks at all files.</summary>
    public static bool NeedsRepair
    {
        get => Prefs.Get(RepairMark) != null;
        private set
        {
            Prefs.Set(RepairMark, value ? "1" : null);
            Prefs.Save();
        }
    }

    public static void Start()
    {
        AssetBundleLoader.Leave();
        DSmallPackage.RegistImp(null);
        IsBroken = false;
        if (Shipped() is not { } shipped)
            return;
        ForgetOldUpdate(shipped.Read(AssetMd5List.RootFile) ?? []);
        AssetVersionMgr.Install();
        Content = new(new VfsLocalFsDriver(Path.Combine(Files.Data, DestAbDir)), shipped);
        if (!AssetBundleLoader.Init(Content, BundleKey))
        {
            // perhaps only the downloaded lists are damaged: what came with the program still plays, and brings them again
            AssetVersionMgr.Forget();
            Content.ClearFileExistCache();
            IsBroken = !AssetBundleLoader.Init(Content, BundleKey);
        }
        var rest = new SmallPackageMgr(Content, shipped, () => AssetUpdater.Instance.svrVerInfo?.m_assetUrl);
        DSmallPackage.RegistImp(rest);
        if (AssetBundleLoader.Instance is not { } loader)
            return;
        loader.Missing = name =>
            App.Post(() =>
            {
                if (rest.Miss(name))
                    return;
                Log.Error("no bundle " + name);
                NeedsRepair = true;
            });
        loader.Damaged = () => App.Post(() => NeedsRepair = true);
    }

    /// <summary>No source has intact files. Set again when the next damaged bundle is met.</summary>
    public static void GiveUpRepair() => NeedsRepair = false;

    /// <summary>Puts a finished download in its place and takes the content from there.</summary>
    public static bool Renew()
    {
        NeedsRepair = false;
        AssetBundleLoader.Instance!.CloseAll();
        bool installed = AssetVersionMgr.Install();
        IsBroken = !AssetBundleLoader.Instance.Renew();
        StartupTextConfigMgr.Instance.Forget();
        return installed && !IsBroken;
    }

    /// <summary>Tables may be asked for before the first screen has read the configuration.</summary>
    static string BundleKey() =>
        Assets.Stream(TavexStartup.ConfigFile) is { } config && DJson.Deserialize(Encoding.UTF8.GetString(config)) is { } json
            ? json.GetStringDataByKey("bundle_key") ?? ""
            : "";

    /// <summary>A folder of bundles, or the same folder as one archive; null: the content lies loose.</summary>
    static IVfsDriver? Shipped()
    {
        string folder = Path.Combine(Files.Content, "ab"),
            archive = folder + ".zip";
        if (Directory.Exists(folder))
            return new VfsLocalFsDriver(folder);
        return File.Exists(archive) && Bundle.Open(archive) is { } files ? new ZipVfsDriver(files) : null;
    }

    /// <summary>A new program brings content of its own, and an update of the old one would lie over it.</summary>
    static void ForgetOldUpdate(byte[] root)
    {
        string mark = AssetBundleUtil.Md5Sum(root);
        if (Prefs.Get(ShippedMark) == mark)
            return;
        AssetVersionMgr.Forget();
        Prefs.Set(ShippedMark, mark);
        Prefs.Save();
    }
}
