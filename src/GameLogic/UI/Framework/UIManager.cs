namespace GameLogic;

/// <summary>Opens windows by their class, one of each; keeps them on two stacks, orders, ticks and closes them.</summary>
public sealed partial class UIManager
{
    /// <summary>Between two windows of a stack; inner canvases and effects stand in between.</summary>
    public const int OrderStep = 50;

    const int MostWindows = 20;

    readonly UIWindowStack[] m_listWindowStack = [new(WindowStackIndex.StackNormal, 1000), new(WindowStackIndex.StackTop, 2000)];
    readonly Dictionary<string, UIWindow> m_typeToInst = [];
    readonly List<UIWindow> m_windows = [],
        m_sorted = [];
    readonly Dictionary<Type, Action> m_openers = [];
    UIWindow[]? m_ticked;
    bool m_sortStale = true;

    public Node CanvasTrans { get; private set; } = null!;
    public Canvas Canvas { get; private set; } = null!;
    public Camera Camera { get; private set; } = null!;

    internal void Create()
    {
        var root = new Node("UIRoot") { Keep = true };
        Camera = new Node("Camera", root).Add<Camera>();
        Camera.Layers = 1 << Layers.Of("UI") | 1 << Layers.Of("UI_Actor");
        Camera.Order = 10;
        CanvasTrans = new Node("Canvas", root) { Layer = Layers.Of("UI") };
        Canvas = CanvasTrans.Add<Canvas>();
        Canvas.Camera = Camera;
        Canvas.Design = UISys.Design;
        CalcCameraRect();
    }

    /// <summary>Wide screens keep the design's height, tall ones its width.</summary>
    public void CalcCameraRect()
    {
        if (UISys.DesignSceneScale < 1)
            Canvas.Match = 1;
    }

    // ---- opening
    /// <summary>Opens the window or brings it forward; the callback gets it once it exists.</summary>
    public void ShowWindowAsync<T>(Action<T>? onCreated = null, bool bShowWaitUI = false)
        where T : UIWindow, new()
    {
        string typeName = typeof(T).Name;
        if (GameRuntime.IsDeveloper)
            m_openers[typeof(T)] = () => ShowWindowAsync(onCreated, bShowWaitUI);
        if (m_typeToInst.GetValueOrDefault(typeName) is not T window)
            CreateAsync(new T(), onCreated, bShowWaitUI);
        else if (window.IsInLoading)
            window.AddOnLoadingOverAction(() => onCreated?.Invoke(window));
        else
        {
            ShowWindow(window);
            onCreated?.Invoke(window);
        }
    }

    void CreateAsync<T>(T window, Action<T>? onCreated, bool bShowWaitUI)
        where T : UIWindow, new()
    {
        var stack = GetUIWindowStack(window);
        window.AllocWindowId();
        Register(window);
        stack.m_windowList.Add(window);
        if (stack.m_windowList.Count > MostWindows)
            DLogger.Warning("too many windows, orders overlap: {0}", window.name);
        if (bShowWaitUI)
            GameEvent.Get<ICommUI>().ShowAsyncWaitUI(window.name);
        window.CreateUI(
            UiTemplates.PathOf<T>(),
            CanvasTrans,
            root =>
            {
                if (!CreateOver(window, root))
                    return;
                if (bShowWaitUI)
                    GameEvent.Get<ICommUI>().RemoveAsyncWaitRecord(window.name);
                try
                {
                    onCreated?.Invoke(window);
                }
                catch
                {
                    DestroyWindowObject(window); // else it came to light, half filled, when another window closes
                    throw;
                }
                if (window.IsFreed)
                    return;
                stack.Resort(0);
                stack.ShowTop();
                m_sortStale = true;
            },
            () => Unregister(window)
        ); // the next opening tries again
    }

    bool CreateOver(UIWindow window, Node root)
    {
        root.Name = window.name;
        root.AnchorLow = Vector2.Zero;
        root.AnchorHigh = Vector2.One;
        root.ExtraSize = Vector2.Zero;
        root.Anchored = Vector2.Zero;
        try
        {
            if (window.Create(this, root))
                return true;
        }
        catch (Exception e)
        {
            Log.Fault(e, window.name);
        }
        DLogger.Warning("window create failed, typeName:{0}", window.name);
        GameEvent.Get<ICommUI>().RemoveAsyncWaitRecord(window.name);
        DestroyWindowObject(window);
        EngineObject.Destroy(root);
        return false;
    }

    /// <summary>At once; null when it cannot be created.</summary>
    public T? ShowWindow<T>()
        where T : UIWindow, new()
    {
        if (m_typeToInst.GetValueOrDefault(typeof(T).Name) is not T window)
        {
            window = new T();
            window.AllocWindowId();
            Register(window);
            if (UiTemplates.New(UiTemplates.PathOf<T>(), CanvasTrans) is not { } root)
            {
                Unregister(window);
                DLogger.Warning("no window template: {0}", window.name);
                return null;
            }
            if (!CreateOver(window, root))
                return null;
        }
        ShowWindow(window);
        return window;
    }

    /// <summary>To the top of its stack.</summary>
    public void ShowWindow(UIWindow window)
    {
        var stack = GetUIWindowStack(window);
        ResortLayerToStackTop(window);
        stack.ShowTop();
    }

    public bool ResortLayerToStackTop(UIWindow window)
    {
        var stack = GetUIWindowStack(window);
        int at = stack.Remove(window);
        stack.m_windowList.Add(window);
        stack.Resort(at);
        m_sortStale = true;
        return at >= 0;
    }

    // ---- finding
    public void GetWindowAsync<T>(Action<T> onLoadingOver)
        where T : UIWindow
    {
        if (m_typeToInst.GetValueOrDefault(typeof(T).Name) is not T window)
            return;
        if (window.IsInLoading)
            window.AddOnLoadingOverAction(() => onLoadingOver(window));
        else
            onLoadingOver(window);
    }

    /// <summary>null also while it loads.</summary>
    public T? GetWindow<T>()
        where T : UIWindow => m_typeToInst.GetValueOrDefault(typeof(T).Name) is T { IsInLoading: false } window ? window : null;

    public UIWindow? GetUIWindowByType(string typeName) => m_typeToInst.GetValueOrDefault(typeName);

    internal bool IsRegistered<T>() => m_typeToInst.ContainsKey(typeof(T).Name);

    public bool CheckWindowValid<T>(bool needActive)
        where T : UIWindow => GetWindow<T>() is { IsDestroyed: false } window && (!needActive || window.Root.Shown);

    public UIWindowStack GetUIWindowStack(UIWindow window) => m_listWindowStack[window.GetWindowType() == UIWindowType.WindowTop ? 1 : 0];

    /// <summary>In order of their making. Not to be kept.</summary>
    public IReadOnlyList<UIWindow> GetAllWindowList() => m_windows;

    /// <summary>From the lowest to the highest. Not to be kept.</summary>
    public IReadOnlyList<UIWindow> GetSortWindowList()
    {
        if (!m_sortStale)
            return m_sorted;
        m_sortStale = false;
        m_sorted.Clear();
        m_sorted.AddRange(m_windows.OrderBy(window => window.SortingOrder));
        return m_sorted;
    }

    public UIWindow? GetCurTopWindow() => GetSortWindowList().LastOrDefault();

    /// <summary>The highest that takes keys.</summary>
    public UIWindow? GetWindowInUse()
    {
        var windows = GetSortWindowList();
        for (int i = windows.Count - 1; i >= 0; i--)
            if (windows[i] is { Visible: true, IsOnlySeen: false } window)
                return window;
        return null;
    }

    internal void PressMainButton()
    {
        if (GetWindowInUse()?.MainButton is { Interactable: true } button && button.Node.Shown)
            button.Clicked.Raise();
    }

    /// <summary>The two highest, for reports.</summary>
    public string GetLogReportWindowName() => string.Concat(GetSortWindowList().Reverse().Take(2).Select(window => $"[{window.name}]"));

    void Register(UIWindow window)
    {
        m_typeToInst[window.name] = window;
        m_windows.Add(window);
        (m_ticked, m_sortStale) = (null, true);
    }

    void Unregister(UIWindow window)
    {
        if (m_typeToInst.GetValueOrDefault(window.name) == window)
            m_typeToInst.Remove(window.name);
        m_windows.Remove(window);
        GetUIWindowStack(window).Remove(window);
        (m_ticked, m_sortStale) = (null, true);
    }

    // ---- closing
    public void CloseWindow(UIWindow? window)
    {
        if (window == null || window.IsFreed)
            return;
        var stack = GetUIWindowStack(window);
        int at = stack.m_windowList.IndexOf(window);
        DestroyWindowObject(window);
        if (at >= 0)
            stack.Resort(at);
        stack.ShowTop();
    }

    public void CloseWindow(string typeName) => CloseWindow(GetUIWindowByType(typeName));

    public void CloseWindow<T>()
        where T : UIWindow => CloseWindow(typeof(T).Name);

    /// <summary>At logout all; else those that do not outlive the start of a level.</summary>
    public void CloseAllWindow(bool isLogout)
    {
        foreach (var stack in m_listWindowStack)
            stack.m_windowList.Clear();
        foreach (var window in m_windows.ToArray())
            if (isLogout || window.IsCanClear())
                DestroyWindowObject(window);
        if (!isLogout)
            return;
        foreach (var late in m_windows.ToArray())
            DestroyWindowObject(late); // the last thing that some do is to open another
    }

    /// <summary>All that lies over the hub, or over whatever else cannot be closed.</summary>
    public void CloseAllTopWindow()
    {
        var windows = m_listWindowStack[0].m_windowList;
        for (int i = windows.Count - 1; i >= 0; i--)
            if (i < windows.Count && !windows[i].IsFixedUI())
                CloseWindow(windows[i]);
    }

    void DestroyWindowObject(UIWindow window)
    {
        Unregister(window);
        window.Destroy();
    }

    // ---- frames
    internal void Update()
    {
        DarkenBeside();
        foreach (var window in m_ticked ??= [.. m_windows])
        {
            if (window.IsDestroyed)
                continue;
            try
            {
                window.Update();
            }
            catch (Exception e)
            {
                Log.Fault(e, window.name);
            }
        }
    }

    void DarkenBeside()
    {
        float light = 1;
        foreach (var window in m_windows)
            if (window.Visible)
                light *= window.LightBelow;
        Screen.Beside = light;
    }

    /// <summary>Opens every window anew, as its last opener did. What changes does so while none is open.</summary>
    internal void Reopen(Action change)
    {
        var open = m_windows.Select(window => m_openers.GetValueOrDefault(window.GetType())).ToArray();
        CloseAllWindow(true);
        change();
        foreach (var opener in open)
            opener?.Invoke();
    }
}
