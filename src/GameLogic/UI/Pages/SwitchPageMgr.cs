namespace GameLogic;

/// <summary>
/// Pages behind a row of tabs. A page is made when one of its tabs is first chosen; later it is only shown and hidden.
/// A tab may show several pages, and several tabs the same one.
/// </summary>
public class SwitchPageMgr(Node? grid, Node? childPageParent, UIWindowBase uibase)
{
    const int None = -100;

    readonly Dictionary<int, List<string>> m_switchPageDic = [];
    readonly Dictionary<int, Node> m_existPageDic = [];
    readonly List<string> m_childPageNames = [];
    readonly Dictionary<string, ChildPageBase> m_childPageDic = [];
    readonly Dictionary<int, SwitchTabItem> m_tabDic = [];
    readonly Dictionary<int, string> m_tabName = [];
    readonly List<int> m_idList = [];
    readonly ChildPageSharData m_shareData = new();
    Action<int, int>? m_switchTabAction;
    int m_currentChildID = None;

    public int TabCount => m_tabDic.Count;

    public int GetCurShowType() => m_currentChildID;

    public void AddSwitchAction(Action<int, int> action) => m_switchTabAction += action;

    public void SetShareParam(int paramIdx, object? param) => m_shareData.SetParam(paramIdx, param);

    public SwitchTabItem? GetSwitchTabItem(int tabId) => m_tabDic.GetValueOrDefault(tabId);

    public ChildPageBase? GetChildPageByName(string pageName) => m_childPageDic.GetValueOrDefault(pageName);

    public T? GetChildPage<T>()
        where T : ChildPageBase => GetChildPageByName(typeof(T).Name) as T;

    public void BindChildPage<T>(int childID, TextDefine tabTextID)
        where T : ChildPageBase, new() => BindChildPage<T>(childID, TextConfigMgr.Instance.GetText(tabTextID), null);

    /// <param name="goPage">A page that stands in the window already.</param>
    public void BindChildPage<T>(int childID, string tabName, Node? goPage)
        where T : ChildPageBase, new()
    {
        string name = typeof(T).Name;
        if (!m_idList.Contains(childID))
            m_idList.Add(childID);
        if (m_childPageDic.TryAdd(name, new T()))
            m_childPageNames.Add(name);
        if (!m_switchPageDic.TryGetValue(childID, out var pages))
            m_switchPageDic.Add(childID, pages = []);
        if (!pages.Contains(name))
            pages.Add(name);
        if (goPage != null)
            m_existPageDic.Add(childID, goPage);
        m_tabName[childID] = tabName;
    }

    /// <summary>One tab for each child that has none yet, then the first page.</summary>
    public void CreatTabByType<T>(int initChildID)
        where T : SwitchTabItem, new()
    {
        foreach (int id in m_idList.Where(id => !m_tabDic.ContainsKey(id)).ToArray())
            if (uibase.CreateWidgetByType<T>(grid) is { } tab)
                Take(tab, id);
        SwichPage(initChildID);
    }

    void Take(SwitchTabItem tab, int id)
    {
        tab.UpdateTabName(m_tabName[id]);
        tab.Click(() => SwichPage(id));
        m_tabDic.Add(id, tab);
    }

    /// <summary>Otherwise it has told why.</summary>
    protected virtual bool MayEnter(int id) => true;

    public void SwichPage(int selectID)
    {
        if (!m_switchPageDic.TryGetValue(selectID, out var pages) || !MayEnter(selectID))
            return;
        int old = m_currentChildID;
        if (selectID != old)
        {
            foreach (string name in pages)
                Make(m_childPageDic[name], name, selectID);
            foreach (string name in m_childPageNames)
            {
                var page = m_childPageDic[name];
                bool shown = pages.Contains(name);
                page.Show(shown);
                if (shown)
                    page.OnPageShowed(old, selectID);
            }
            foreach (var (id, tab) in m_tabDic)
                tab.SetState(id == selectID);
        }
        m_currentChildID = selectID;
        m_switchTabAction?.Invoke(old, selectID);
    }

    void Make(ChildPageBase page, string name, int id)
    {
        if (page.IsCreated)
            return;
        if (m_existPageDic.GetValueOrDefault(id) is { } there)
            page.Create(uibase, there, childPageParent != null);
        else
            page.CreateByPath("UI/" + name, uibase, childPageParent, true);
        page.InitData(m_shareData);
    }

    public void RefreshCurrentChildPage() => RefreshCurrentChildPage(m_currentChildID);

    public void RefreshCurrentChildPage(int childID)
    {
        foreach (string name in m_switchPageDic.GetValueOrDefault(childID) ?? [])
            if (m_childPageDic[name] is { IsCreated: true } page)
                page.RefreshCurrentChildPage();
    }

    public void SetTabRedNode(int tabId, bool isShow) => GetSwitchTabItem(tabId)?.SetRedNote(isShow);

    public void SetTabImag()
    {
        foreach (var (id, tab) in m_tabDic)
            tab.SetTabImage(id);
    }
}
