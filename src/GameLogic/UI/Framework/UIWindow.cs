namespace GameLogic;

public enum UIWindowType
{
    WindowNormal = 0,
    WindowTop = 1,
    WindowModel = 2,
}

/// <summary>What lies behind a window and whether a tap on it closes the window.</summary>
public enum ModalType
{
    NormalType = 0,
    TransparentType = 1,
    NormalHaveClose = 2,
    TransparentHaveClose = 3,
    NoneType = 4,
}

/// <summary>A screen, dialog or popup: on one of the two stacks, with a canvas of its own.</summary>
public abstract class UIWindow : UIWindowBase
{
    static readonly Color s_dim = new(0.016f, 0.055f, 0.086f, 0.75f),
        s_clear = new(0, 0, 0, 0);
    static uint m_nextWindowId;

    Canvas? m_canvas;
    Image[] m_veils = [];
    uint m_windowId;

    /// <summary>The stack neither shows nor hides this window.</summary>
    protected bool m_ignoreStackTopShow;

    public uint WindowId => m_windowId;
    public override UIWindowBaseType BaseType => UIWindowBaseType.Window;

    /// <summary>Hides every window below it in its stack.</summary>
    public virtual bool IsFullScreen => false;

    public virtual UIWindowType GetWindowType() => UIWindowType.WindowNormal;

    public virtual ModalType GetModalType() =>
        IsFullScreen || GetWindowType() == UIWindowType.WindowTop ? ModalType.TransparentType : ModalType.NormalType;

    /// <summary>Where it is and which colour its parts take; null: on paper.</summary>
    public virtual Mood? Mood => null;

    /// <summary>Something is under way or must be chosen: the back key does nothing.</summary>
    public virtual bool IsSpecUI() => false;

    /// <summary>The back key does not close it.</summary>
    public virtual bool IsFixedUI() => false;

    /// <summary>It takes no touches and no keys: what lies below is the window in use.</summary>
    public virtual bool IsOnlySeen => false;

    /// <summary>It is to be read or played in peace: other news waits until it has closed.</summary>
    public virtual bool HoldsNews => false;

    /// <summary>What Enter presses.</summary>
    public virtual Button? MainButton => null;

    /// <summary>Goes when a level starts.</summary>
    public virtual bool IsCanClear() => true;

    public bool IgnoreStackTopShow() => m_ignoreStackTopShow;

    /// <summary>Seen, and no window of its own stack lies over it; tips and flashes on the other stack do not count.</summary>
    public bool IsOnTop => Visible && UIMgr?.GetUIWindowStack(this).m_windowList is [.., var top] && top == this;

    internal void AllocWindowId()
    {
        if (m_nextWindowId == 0)
            m_nextWindowId = 1;
        m_windowId = m_nextWindowId++;
    }

    internal bool Create(UIManager uiMgr, Node root)
    {
        if (IsCreated)
            return true;
        if (!CreateBase(root))
            return false;
        m_canvas = root.Get<Canvas>();
        if (m_canvas == null)
        {
            Destroy();
            return false;
        }
        m_ownUIManager = uiMgr;
        m_canvas.OwnOrder = true;
        Root.Active = false;
        UiGround.Fit(Root, Mood);
        Bind();
        if (IsFreed)
            return false; // there was nothing left to show
        SetModalState(GetModalType());
        m_veils =
        [
            .. Root
                .Children.Concat(Root.Children.Where(Fills).SelectMany(part => part.Children))
                .Where(IsSheet)
                .Select(node => node.Get<Image>()!),
        ];
        if (LocalizationManager.Instance.NeedTranslate)
            TranslateSprites();
        return true;
    }

    static bool IsSheet(Node node) => Fills(node) && node.Get<Image>() is { Sprite: null, Color.A: > 0 and < 1 };

    static bool Fills(Node node) =>
        node.Get<UiBox>() is { Style: { W: "*", H: "*" } } || node.AnchorLow == Vector2.Zero && node.AnchorHigh == Vector2.One;

    void TranslateSprites()
    {
        foreach (var image in Root.AllBelow<Image>())
            if (image.Sprite is { } sprite && LocalizationManager.Instance.TryGetTranslateAtlas(sprite.Name, out string name) && name != "")
                image.Set(name);
    }

    void SetModalState(ModalType type)
    {
        if ((uint)type >= (uint)ModalType.NoneType)
            return;
        var back = new Node("ModalSprite", Root)
        {
            Index = 0,
            AnchorLow = Vector2.Zero,
            AnchorHigh = Vector2.One,
            ExtraSize = Vector2.Zero,
        };
        var image = back.Add<Image>();
        image.Color = type is ModalType.NormalType or ModalType.NormalHaveClose ? s_dim : s_clear;
        if (type is not (ModalType.NormalHaveClose or ModalType.TransparentHaveClose))
            return;
        var button = back.Add<Button>();
        button.Tint = false;
        button.Clicked.Add(Dismiss);
    }

    /// <summary>How much of the light below it comes through its veils: plain see-through sheets over the whole window.</summary>
    internal float LightBelow
    {
        get
        {
            float light = 1;
            foreach (var veil in m_veils)
                if (veil.Node.Shown && veil.Sprite == null && veil.Color.A < 1)
                    light *= 1 - veil.Color.A;
            return light;
        }
    }

    /// <summary>All canvases below keep their distance to the window's.</summary>
    public int SortingOrder
    {
        get => m_canvas?.Order ?? 0;
        set
        {
            if (m_canvas == null || m_canvas.Order == value)
                return;
            int by = value - m_canvas.Order;
            foreach (var canvas in Root.AllBelow<Canvas>())
                if (canvas.OwnOrder)
                    canvas.Order += by;
            if (Visible)
                SortingOrderChanged();
        }
    }

    /// <summary>The player wants none of it: a tap beside it, the cross or the back key.</summary>
    public virtual void Dismiss() => Close();

    /// <summary>The back key. False where it can only mean the end of the game.</summary>
    public virtual bool Back()
    {
        if (IsFixedUI())
            return false;
        Dismiss();
        return true;
    }

    public void Close() => Close(UiSounds.Back);

    /// <param name="sound">What was done with it, if it was not just put away.</param>
    protected void Close(Action sound)
    {
        if (UIMgr is not { } manager)
            return;
        sound();
        manager.CloseWindow(this);
    }
}

/// <summary>A window whose class can be asked whether it is open.</summary>
public abstract class UIWindowTpl<T> : UIWindow
    where T : UIWindow, new()
{
    /// <summary>True also while it loads.</summary>
    public static bool HasInstance => UISys.Mgr.IsRegistered<T>();
}
