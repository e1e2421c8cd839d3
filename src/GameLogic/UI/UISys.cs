namespace GameLogic;

/// <summary>Owns the window manager and every feature's controller, and knows how the screen compares with the design.</summary>
public sealed class UISys : BaseLogicSys<UISys>
{
    public static readonly Vector2 Design = new(640, 1138);
    const float NotchHeight = 60;

    readonly UIManager m_mgr = new();
    readonly List<IUiController> m_listController = [];

    public static int ScreenWidth,
        ScreenHeight;

    /// <summary>Below 1 the screen is wider than the design, above 1 taller.</summary>
    public static float DesignSceneScale;

    public static UIManager Mgr => Instance.m_mgr;

    /// <summary>Below the menu button of a host that has one.</summary>
    public const int MiniGameScreenOffset = 100;

    /// <summary>What windows with a top bar keep clear.</summary>
    public static float TopInset
    {
        get
        {
            if (ZylPlatform.IsMiniGameScreen())
                return MiniGameScreenOffset;
            if (ZylPlatform.IsNotchScreen())
                return NotchHeight;
            return 0;
        }
    }

    public override bool OnInit()
    {
        (ScreenWidth, ScreenHeight) = (Screen.Width, Screen.Height);
        DesignSceneScale = Design.X / Design.Y / ((float)ScreenWidth / ScreenHeight);
        UiFiles.Open();
        m_mgr.Create();
        UiControllers.RegistAll(this);
        return true;
    }

    public void AddController<T>()
        where T : IUiController, new()
    {
        if (m_listController.Exists(controller => controller.GetType() == typeof(T)))
            DLogger.Fatal("repeat controller type: {0}", typeof(T).Name);
        var made = new T();
        m_listController.Add(made);
        made.RegUIMessage();
    }

    public override void OnUpdate()
    {
        Ui.TickClocks();
        m_mgr.Update();
        if (Input.Pressed(Key.Enter) && CountPicker.TypedAt != Time.Frame) // it has ended a number, and buys nothing
            m_mgr.PressMainButton();
        if (GameRuntime.IsDeveloper && Input.Pressed(Key.F9))
            Reload();
    }

    public override void OnLateUpdate() => UIWindowBase.RunRefreshes();

    /// <summary>Changed content and .ui files show without a new start; a fault leaves the old ones.</summary>
    void Reload() =>
        FreshContent.Make(faults =>
        {
            if (faults == "")
                faults = UiFiles.Reload() ?? "";
            if (faults != "")
            {
                Log.Warning(faults);
                ContentFaultsUI.Show(faults);
                return;
            }
            Ui.Close<ContentFaultsUI>();
            m_mgr.Reopen(() =>
            {
                Dev.Reload();
                DResources.FreeCacheAndPool();
                UISpriteHelper.Instance.Forget();
                FreshContent.Take();
            });
        });

    /// <summary>Pictures and sounds that nobody shows or plays are read anew when they are needed.</summary>
    public static void ForgetUnseen()
    {
        UISpriteHelper.Instance.Forget();
        DResources.UnloadUnusedAssets();
    }

    /// <summary>Where a place of the world is seen on the canvas, for what follows actors.</summary>
    public static Vector3 ConvertToUISpace(Vector3 pos)
    {
        if (WorldCamera is not { } camera)
            return default;
        var seen = camera.ToScreen(pos);
        return Mgr.Camera.ToWorld(new(seen.X, seen.Y, Mgr.Canvas.PlaneDistance));
    }

    /// <summary>Whoever shows a world sets it.</summary>
    public static Camera? WorldCamera { get; set; }
}
