namespace GameLogic;

/// <summary>Starts the game's logic once and hands every engine call on to the app.</summary>
public static class GameLogicMain
{
    static bool m_init;

    /// <summary>False while the first screen looks for new content: nothing may read tables then.</summary>
    public static bool IsStarted => m_init;

    public static bool Init()
    {
        ZylPlatform.Init();
        GameTime.StartFrame();
        InitOnce(skillEditor: false);
        _ = LoginSys.Instance;
        GameEvent.Get<ILoginUI>().ShowMainLogin();
        return true;
    }

    public static bool InitInSkillEditorMode()
    {
        ZylPlatform.Init();
        GameTime.StartFrame();
        InitOnce(skillEditor: true);
        return true;
    }

    static void InitOnce(bool skillEditor)
    {
        if (m_init)
            return;
        m_init = true;
        GameRuntime.IsSkillEditor = skillEditor;
        InitLog();
        GameEvent.Init();
        GameApp.Instance.Init();
    }

    /// <summary>The level is set before the handler exists, so that setting it writes no line.</summary>
    public static void InitLog()
    {
        const int warningAndFatal = 20;
        DLogger.SetEditorMode(ZylPlatform.IsEditorPlatform());
        DLogger.SetLevel(warningAndFatal);
        DEngineUtil.SetBLogLevel(warningAndFatal);
        DLogger.SetLogHandler(new GameLogHandler());
    }

    public static void Start()
    {
        GameTime.StartFrame();
        GameApp.Instance.Start();
    }

    public static void Update()
    {
        GameTime.StartFrame();
        GameApp.Instance.Update();
    }

    public static void LateUpdate()
    {
        GameTime.StartFrame();
        GameApp.Instance.LateUpdate();
    }

    public static void FixedUpdate()
    {
        GameTime.StartFrame();
        GameApp.Instance.FixedUpdate();
    }

    public static void Destroy()
    {
        GameTime.StartFrame();
        GameApp.Instance.Destroy();
    }
}
