namespace GameLogic;

// The entrances to features around the edges.
public sealed partial class MainLevelPage
{
    readonly Dictionary<FuncType, MainLevelPageBtnBase> m_btnDict = [];
    long m_checked;

    void CreateButtons()
    {
        Create(m_tfTopLeftAchorsH2, LevelPageButtons.Left);
        Create(m_tfTopRightAchorsH, LevelPageButtons.First);
        Create(m_tfTopRightAchorsH, LevelPageButtons.Offers);
        Create(m_tfTopRightAchorsH, LevelPageButtons.Festivals);
        Create(m_tfTopRightAchorsH, LevelPageButtons.Feast);
        Create(m_tfTopRightAchorsH, LevelPageButtons.Guests);
        Create(m_tfBottom, LevelPageButtons.Bottom);
        On(IFuncOpenLogic_Event.OnFuncOpenDataChange, _ => CheckAllFuncOpen());
        On(ICommUI_Event.OnActivityOpenChg, CheckAllFuncOpen);
        CheckAllFuncOpen();
        m_moreLeft.Watch(m_scrollLeft, m_btnDict.Values.Where(button => button.Root.Parent == m_tfTopLeftAchorsH2));
        m_moreRight.Watch(m_scrollRight, m_btnDict.Values.Where(button => button.Root.Parent == m_tfTopRightAchorsH));
    }

    internal IEnumerable<MainLevelPageBtnBase> Entrances => m_btnDict.Values.Where(button => button.Root.Active);

    void Create(Node area, LevelPageButton[] rows)
    {
        foreach (var row in rows)
        {
            if (row.Make(this, area) is not { } button)
                continue;
            button.Init(row);
            m_btnDict.Add(row.Func, button);
        }
    }

    void CheckAllFuncOpen()
    {
        foreach (var button in m_btnDict.Values)
            button.CheckFuncOpen();
        m_itemGuideTask.Check();
    }

    /// <summary>For pictures of a full page: all entrances, whatever is open, until they look again.</summary>
    internal void ShowAllEntrances(int each)
    {
        foreach (var area in m_btnDict.Values.GroupBy(button => button.Root.Parent))
        foreach (var button in area.Take(each))
            button.Root.Show(true);
    }

    /// <summary>Offers end by the clock, without a word from the server.</summary>
    protected override void OnUpdate()
    {
        long now = TimeUtil.GetServerSeconds();
        if (now == m_checked)
            return;
        m_checked = now;
        foreach (var button in m_btnDict.Values)
            button.Check();
        m_moreLeft.Check();
        m_moreRight.Check();
        ShowDots();
    }
}
