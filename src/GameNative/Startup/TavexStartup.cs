using System.Collections;
using System.Text;
using static GameNative.StartupTextDefine;

namespace GameNative;

/// <summary>
/// The first screen: reads the configuration, asks whether this version may play, waits for the world beside the
/// game and enters it. It stays until the login lies over it.
/// </summary>
public sealed partial class TavexStartup : Component
{
    const float BarWidth = 460,
        DotSeconds = 0.5f;
    const int VersionParts = 4;
    public const string ConfigFile = "Config.bytes";

    static TavexStartup? s_now;

    Text m_title = null!,
        m_labelVersion = null!;
    Image m_process = null!;
    ReleaseConfirmBehaviour m_confirmUI = null!;
    Routine? m_tickRefreshCort;

    static StartupTextConfigMgr Texts => StartupTextConfigMgr.Instance;

    /// <summary>Called once the configuration has been read.</summary>
    public Action ConfigRead { get; set; } = () => { };
    public Func<bool> IsWorldReady { get; set; } = () => true;

    /// <summary>Where the world beside the game answers; null without one.</summary>
    public Func<string?> World { get; set; } = () => null;
    public Action EnterScene { get; set; } = () => { };

    /// <summary>The configured update folder, when it cannot be used; else null.</summary>
    public string? NoUpdatesIn { get; set; }

    protected override void OnStart()
    {
        s_now = this;
        Build();
        Retry();
    }

    void Retry() => Routine.Start(this, GameStartup());

    // ---- what is seen
    void Build()
    {
        var camera = new Node("backgroundCamera", Node).Add<Camera>();
        (camera.Order, camera.Clear, camera.Layers) = (-10, new(0, 0, 0), 1 << Layers.Of("UI"));
        var root = new Node("Canvas", Node) { Layer = Layers.Of("UI") };
        var canvas = root.Add<Canvas>();
        (canvas.Camera, canvas.Design) = (camera, new(640, 1138));
        var background = StartupParts.Fill(root, "Background1").Add<Image>();
        background.Node.Active = UIReleaseTextureHelper.SetReleaseLogo(background, UIReleaseTextureHelper.LOADING_TEXTURE_NAME, false);
        var logo = StartupParts.Place(root, "Logo", new(0.5f, 1), new(0, -190), new(452, 196)).Add<Image>();
        logo.Node.Active = UIReleaseTextureHelper.SetReleaseLogo(logo, UIReleaseTextureHelper.LOGO_TEXTURE_NAME, true);
        m_title = StartupParts.Label(StartupParts.Place(root, "Title", new(0.5f, 0), new(0, 120), new(560, 60)), 20);
        var track = StartupParts.Place(root, "Process", new(0.5f, 0), new(0, 72), new(BarWidth, 30));
        StartupParts.Picture(track, "bar-track");
        m_process = StartupParts.Picture(StartupParts.Place(track, "Fill", new(0.5f), default, new(BarWidth - 12, 16)), "bar-gold");
        m_labelVersion = StartupParts.Label(StartupParts.Place(root, "Version", new(0.5f, 0), new(0, 34), new(400, 24)), 13);
        var dialog = StartupParts.Fill(root, "Confirm");
        dialog.Active = false;
        m_confirmUI = dialog.Add<ReleaseConfirmBehaviour>();
        SetProgress(0);
        UIReleaseTextureHelper.SetReleaseLogo(null, UIReleaseTextureHelper.LOGIN_TEXTURE_NAME, false); // comes next
    }

    void SetProgress(float share)
    {
        m_process.Node.Parent!.Active = share > 0;
        m_process.Fill = share;
    }

    /// <summary>A line that ends the start, or goes on by itself with growing dots.</summary>
    void ShowText(string title, bool isWaiting = false)
    {
        m_tickRefreshCort?.Stop();
        m_title.Content = title;
        m_tickRefreshCort = isWaiting ? Routine.Start(this, TickTitle(title)) : null;
    }

    IEnumerator TickTitle(string prefix)
    {
        for (int dots = 1; ; dots = (dots + 1) % 4)
        {
            yield return Later.RealSeconds(DotSeconds);
            m_title.Content = prefix + new string('.', dots);
        }
    }

    // ---- what happens
    IEnumerator GameStartup()
    {
        ShowText(Texts.GetText(ID_STARTUP_GAME_ETNERING), isWaiting: true);
        m_labelVersion.Content = "";
        yield return null;
        if (NoUpdatesIn is { } folder)
        {
            ShowText(Texts.Tell(ID_STARTUP_NO_UPDATES, folder));
            Log.Error(m_title.Content);
            yield break;
        }
        string fault = AssetBundlePrepare.IsBroken ? AssetBundleUtil.ResourcesFile : ConfigFile;
        if (
            AssetBundlePrepare.IsBroken
            || Assets.Stream(ConfigFile) is not { } config
            || !BaseConfigInfo.Init(null, Encoding.UTF8.GetString(config), out fault)
        )
        {
            ShowText(Texts.GetText(ID_STARTUP_CONFIG_FAILED, fault));
            yield break;
        }
        ConfigRead();
        if (GameCoreConfig.UseAssetBundle)
            BaseConfigInfo.AbVersion = AssetVersionMgr.ReadVersion(AssetBundlePrepare.Content);
        DBugly.Init(BaseConfigInfo.PlatformName, BaseConfigInfo.AbVersion);
        SetProgress(0.2f);
        if (BaseConfigInfo.VerCheckUrl.StartsWith('/'))
        {
            while (!IsWorldReady())
                yield return null;
            BaseConfigInfo.VerCheckUrl = World() is { } world ? world + BaseConfigInfo.VerCheckUrl : "";
        }
        if (BaseConfigInfo.VerCheckUrl != "")
        {
            ShowText(Texts.GetText(ID_STARTUP_CHECK_UPDATE_CONTENT), isWaiting: true);
            yield return AssetUpdater.Instance.CheckUpdate(AssetBundlePrepare.NeedsRepair);
            if (!MayEnter(AssetUpdater.Instance.svrVerInfo))
                yield break;
        }
        if (GameCoreConfig.UseAssetBundle && News is { } news)
        {
            yield return UpdateContent(news);
            if (!m_isUpdated)
                yield break;
        }
        else if (GameCoreConfig.UseAssetBundle && AssetBundlePrepare.NeedsRepair)
        {
            AssetBundlePrepare.GiveUpRepair();
            ShowText("");
            m_confirmUI.ShowConfirm(Texts.Tell(ID_STARTUP_DAMAGED), Retry);
            yield break;
        }
        ShowText(Texts.GetText(ID_STARTUP_GAME_ETNERING), isWaiting: true);
        SetProgress(0.5f);
        while (!IsWorldReady())
            yield return null;
        SetProgress(0.8f);
        yield return null;
        EnterScene();
    }

    /// <summary>False when the answer ends the start; the player has been told, and perhaps asked.</summary>
    bool MayEnter(AssetVerInfo? answer)
    {
        if (answer == null)
        {
            ShowText("");
            m_confirmUI.ShowConfirm(Texts.GetText(ID_STARTUP_CHECK_VERSION_FAILED, AssetUpdater.Instance.error), Retry);
            return false;
        }
        m_labelVersion.Content = Texts.GetText(ID_STARTUP_VERSION_INFO, BaseConfigInfo.Version);
        switch (answer.m_updateType)
        {
            case AssetUpdateType.UPDATE_PROGRAME:
                ShowText("");
                OfferProgram(answer);
                return false;
            case AssetUpdateType.UPDATE_ERROR:
                ShowText(answer.m_err ?? "");
                return false;
        }
        if (answer.m_version?.Split('.').Length == VersionParts)
            return true;
        ShowText($"{Texts.GetText(ID_STARTUP_CHECK_UPDATE_JSON_DETAIL)}: {answer.m_version}");
        return false;
    }

    /// <summary>The question stays after a look at the help or at the place where the new program is.</summary>
    void OfferProgram(AssetVerInfo answer)
    {
        void Open(string? address)
        {
            if (!string.IsNullOrEmpty(address))
                Device.Open(address);
            OfferProgram(answer);
        }
        bool hasHelp = !string.IsNullOrEmpty(answer.m_help);
        m_confirmUI.ShowConfirm(
            answer.m_err ?? "",
            () =>
            {
                SDKCallback.OnUpgrade();
                Open(answer.m_progUrl);
            },
            hasHelp ? ID_STARTUP_HELP : ID_STARTUP_CANCEL,
            hasHelp ? () => Open(answer.m_help) : DPlatform.QuitGame
        );
    }

    /// <param name="why">In the server's own words; empty when it has not even said that.</param>
    public static void NoServer(string why)
    {
        if (why == "")
            EnterFailed(Texts.GetText(ID_STARTUP_NO_SERVER));
        else
            Tell(why, DPlatform.QuitGame);
    }

    public static void Tell(string words, Action then)
    {
        s_now?.ShowText("");
        s_now?.m_confirmUI.ShowConfirm(words, then);
    }

    /// <summary>The game itself could not start.</summary>
    public static void EnterFailed(string error)
    {
        s_now?.ShowText("");
        s_now?.m_confirmUI.ShowConfirm(Texts.GetText(ID_STARTUP_ENTER_GAME_FAILED, error), DPlatform.QuitGame);
    }

    /// <summary>The login is there.</summary>
    public static void DestroyStartupGo()
    {
        if (s_now != null)
            EngineObject.Destroy(s_now.Node);
        s_now = null;
    }
}
