using System.Collections;

namespace GameLogic;

public abstract partial class UIWindowBase
{
    const int LoadsAtOnce = 10;

    readonly List<string> m_preloadList = [];
    Action? m_onLoadingOver;
    bool m_visibleInLoading = true;

    /// <summary>Here a class names what else it needs before it is created.</summary>
    protected virtual void CustomAddPreloadResource() { }

    protected void AddPreloadResource(string path) => m_preloadList.Add(path);

    internal void AddOnLoadingOverAction(Action action) => m_onLoadingOver += action;

    internal void CreateUIAsync(string resPath, Node? parent, Action<Node> onCreated, Action onMissing)
    {
        m_loadUIOper.Begin();
        m_isInLoading = true;
        CustomAddPreloadResource();
        uint oper = m_loadUIOper.CurrOperId;
        var preload = DUIDepend.PreloadUIDepend(name, resPath, m_preloadList, LoadsAtOnce, UIPreloadFailConfirmMgr.Instance.OnLoadFailed);
        if (preload == null || preload.IsFinish)
            Loaded(oper, resPath, parent, onCreated, onMissing);
        else
            CoroutineMgr.Instance.StartGlobalCoroutine("UIAysncLoad" + name, Wait());

        IEnumerator Wait()
        {
            while (!preload.IsFinish && !m_freed)
                yield return null;
            if (!m_freed)
                Loaded(oper, resPath, parent, onCreated, onMissing);
        }
    }

    void Loaded(uint oper, string resPath, Node? parent, Action<Node> onCreated, Action onMissing)
    {
        if (!m_loadUIOper.IsCurrOperValid(oper))
            return;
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

/// <summary>Asks the player whether a failed load is tried again; about one at a time, the newest.</summary>
public sealed class UIPreloadFailConfirmMgr : Singleton<UIPreloadFailConfirmMgr>
{
    WebGLPreloadFailOper? m_currOper;

    public void OnLoadFailed(WebGLPreloadFailOper failOper)
    {
        m_currOper?.ConfirmRetry(false);
        m_currOper = failOper;
        var param = new ButtonTipTitleConfirmUIParam { m_content = Ui.GetText(ID_LABEL_LOAD_AB_FAIL, failOper.m_path) };
        param.SetClickAction(0, () => Answer(failOper, false));
        param.SetClickAction(1, () => Answer(failOper, true));
        GameEvent.Get<IConfirmUI>().ShowTipTitleConfirmUI(param);
    }

    void Answer(WebGLPreloadFailOper failOper, bool retry)
    {
        failOper.ConfirmRetry(retry);
        if (m_currOper == failOper)
            m_currOper = null;
    }
}
