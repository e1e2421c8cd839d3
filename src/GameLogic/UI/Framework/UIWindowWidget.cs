namespace GameLogic;

/// <summary>A part of a window with a class of its own: a page, a row, a cell, a bar.</summary>
public abstract class UIWindowWidget : UIWindowBase
{
    public override UIWindowBaseType BaseType => UIWindowBaseType.Widget;

    public UIWindow? OwnerWindow
    {
        get
        {
            for (UIWindowBase? at = this; at != null; at = at.Parent)
                if (at is UIWindow window)
                    return window;
            return null;
        }
    }

    /// <summary>Takes over a node that stands already.</summary>
    public bool Create(UIWindowBase parent, Node? root, bool visible)
    {
        if (!CreateBase(root))
            return false;
        BelongTo(parent);
        Bind();
        if (visible)
            Show(true);
        else
            Root.Active = false;
        return true;
    }

    /// <summary>A new instance of a template under the given node.</summary>
    public bool CreateByPath(string resPath, UIWindowBase parent, Node? parentTrans, bool visible)
    {
        if (UiTemplates.New(resPath, parentTrans ?? parent.Root) is { } root)
            return Create(parent, root, visible);
        DLogger.EditorFatal("no widget template: {0}", resPath);
        return false;
    }

    // ---- what rows and cells can do
    /// <summary>Shows the `on` or the `off` lines.</summary>
    public bool Selected
    {
        get => Root.Get<UiSwitch>()?.IsOn ?? false;
        set => Root.Get<UiSwitch>()?.Show(value);
    }

    public void Click(Action? action) => Root.Click(action);

    public void Hold(Action<bool> held, float seconds = 0.5f) => Root.Hold(held, seconds);
}
