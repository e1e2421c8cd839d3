using System.Collections;

namespace GameLogic;

/// <summary>One life for windows and widgets: created once, shown and hidden, destroyed with all that belongs to it.</summary>
public abstract partial class UIWindowBase : UIBase
{
    readonly List<UIWindowBase> m_listChild = [],
        m_listUpdateChild = [];
    UIWindowBase? m_parent;
    bool m_updateListValid,
        m_visible,
        m_firstVisible,
        m_hasOverrideUpdate = true;

    private protected UIManager? m_ownUIManager;

    public UIWindowBase? Parent => m_parent;
    public UIManager? UIMgr => m_ownUIManager ?? m_parent?.UIMgr;
    public bool Visible => m_visible;
    public virtual UIWindowBaseType BaseType => UIWindowBaseType.None;

    protected virtual void ScriptGenerator() { }

    protected virtual void BindMemberProperty() { }

    protected virtual void RegisterEvent() { }

    protected virtual void OnCreate() { }

    protected virtual void OnDestroy() { }

    protected virtual void OnLoadingDestroy() { }

    protected virtual void OnFirstVisible() { }

    protected virtual void OnVisible() { }

    protected virtual void OnHidden() { }

    protected virtual void OnSortingOrderChg() { }

    /// <summary>Each frame while visible. Only classes that override it are asked again.</summary>
    protected virtual void OnUpdate() => m_hasOverrideUpdate = false;

    private protected bool CreateBase(Node? root)
    {
        if (!m_destroyed)
            DLogger.Fatal("UIBase has created: {0}", root?.Name ?? "");
        if (root == null)
            return false;
        (m_destroyed, m_go) = (false, root);
        return true;
    }

    private protected void Bind()
    {
        ReadFields();
        ScriptGenerator();
        BindMemberProperty();
        RegisterEvent();
        OnCreate();
    }

    public void Show(bool visible)
    {
        if (m_isInLoading)
            m_visibleInLoading = visible;
        if (m_destroyed || m_isInLoading || m_visible == visible)
            return;
        m_visible = visible;
        Root.Active = visible;
        if (visible)
        {
            if (!m_firstVisible)
            {
                m_firstVisible = true;
                Guard.Call(this, static one => one.OnFirstVisible());
            }
            Guard.Call(this, static one => one.OnVisible());
        }
        else
            Guard.Call(this, static one => one.OnHidden());
        ShowChanged();
        MarkListChanged();
    }

    private protected void BelongTo(UIWindowBase parent)
    {
        m_parent = parent;
        parent.m_listChild.Add(this);
        parent.MarkListChanged();
    }

    void RmvChild(UIWindowBase child)
    {
        if (!m_destroyed && m_listChild.Remove(child))
            MarkListChanged();
    }

    void MarkListChanged()
    {
        for (var node = this; node != null; node = node.m_parent)
            node.m_updateListValid = false;
    }

    /// <summary>True while something here or below works each frame; what does not is left out until the tree changes.</summary>
    internal bool Update()
    {
        if (!m_visible || m_destroyed || m_isInLoading)
            return false;
        bool busy = StepRuns() | MoveEffects();
        if (m_listChild.Count > 0)
        {
            if (!m_updateListValid)
                FindBusyChildren();
            else
                for (int i = 0; i < m_listUpdateChild.Count; i++)
                    m_listUpdateChild[i].UpdateOrFail();
            if (m_destroyed)
                return false;
            if (m_listUpdateChild.Count > 0)
            {
                OnUpdate();
                return true;
            }
        }
        m_hasOverrideUpdate = true;
        OnUpdate();
        return m_hasOverrideUpdate || busy;
    }

    /// <summary>Valid before the first child runs: one that shows another meanwhile makes the list stale again.</summary>
    void FindBusyChildren()
    {
        m_updateListValid = true;
        m_listUpdateChild.Clear();
        for (int i = 0; i < m_listChild.Count; i++)
        {
            var child = m_listChild[i];
            if (child.UpdateOrFail())
                m_listUpdateChild.Add(child);
        }
    }

    /// <summary>Its neighbours go on whatever happens here.</summary>
    bool UpdateOrFail()
    {
        try
        {
            return Update();
        }
        catch (Exception e)
        {
            Log.Fault(e, name);
            return true;
        }
    }

    private protected void SortingOrderChanged()
    {
        foreach (var child in m_listChild)
            if (child.m_visible)
                child.SortingOrderChanged();
        ReorderEffects();
        OnSortingOrderChg();
    }

    public void Destroy()
    {
        if (m_freed)
            return;
        if (m_isInLoading)
            LeaveLoading();
        m_freed = true;
        m_isInLoading = false;
        if (m_destroyed)
            return;

        EndOwned();
        EndEffects();
        m_destroyed = true;
        m_visible = false;
        ClearAllRegistEvent();
        Guard.Call(OnDestroy, name);
        foreach (var child in m_listChild.ToArray())
            child.Destroy();
        m_listChild.Clear();
        m_parent?.RmvChild(this);
        m_parent = null;
        EngineObject.Destroy(m_go);
        m_go = null;
    }

    public GameCoroutine? StartCoroutine(string name, IEnumerator routine) => CoroutineMgr.Instance.StartCoroutine(name, routine, m_go);

    public void StopCoroutine(GameCoroutine coroutine) => CoroutineMgr.Instance.StopCoroutine(coroutine);

    /// <summary>All windows and widgets below, this one first.</summary>
    public IEnumerable<UIWindowBase> Tree() => m_listChild.SelectMany(child => child.Tree()).Prepend(this);
}
