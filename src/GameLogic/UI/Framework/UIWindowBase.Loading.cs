namespace GameLogic;

public abstract partial class UIWindowBase
{
    Action? m_onLoadingOver;
    bool m_visibleInLoading = true;

    internal void AddOnLoadingOverAction(Action action) => m_onLoadingOver += action;

    internal void CreateUI(string resPath, Node? parent, Action<Node> onCreated, Action onMissing)
    {
        m_isInLoading = true;
        if (UiTemplates.New(resPath, parent) is not { } root)
        {
            DLogger.Warning("no window template: {0}", resPath);
            Destroy();
            onMissing();
            return;
        }
        m_isInLoading = false;
        onCreated(root);
        Show(m_visibleInLoading);
        if (!m_freed)
            m_onLoadingOver?.Invoke();
        m_onLoadingOver = null;
    }

    void LeaveLoading()
    {
        OnLoadingDestroy();
        DLogger.EditorWarning("close loading ui: {0}", name);
        GameEvent.Get<ICommUI>().RemoveAsyncWaitRecord(name);
    }
}
