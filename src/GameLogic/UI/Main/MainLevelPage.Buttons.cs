namespace GameLogic;

public sealed partial class MainLevelPage
{
    readonly Dictionary<FuncType, MainLevelPageBtnBase> m_btnDict = [];
    long m_checked;

    partial void CreateButtons()
    {
        Create(m_tfTopLeftAchorsH2, LevelPageButtons.Left);
        Create(m_tfTopRightAchorsH, LevelPageButtons.First);
        Create(m_tfTopRightAchorsH2, LevelPageButtons.Offers);
        Create(m_tfTopRightAchorsH3, LevelPageButtons.Festivals);
        Create(m_tfTopRightAchorsH4, LevelPageButtons.Feast);
        Create(m_tfTopRightAchorsH5, LevelPageButtons.Guests);
        Create(m_tfBottom, LevelPageButtons.Bottom);
    }

    void Create(Node area, LevelPageButton[] rows)
    {
        foreach (var row in rows)
        {
            if (row.Make(this, area) is not { } button) continue;
            button.Init(row);
            m_btnDict.Add(row.Func, button);
        }
    }

    partial void CheckAllFuncOpen()
    {
        foreach (var button in m_btnDict.Values) button.CheckFuncOpen();
    }

    /// <summary>Offers end by the clock, without a word from the server.</summary>
    protected override void OnUpdate()
    {
        long now = TimeUtil.GetServerSeconds();
        if (now == m_checked) return;
        m_checked = now;
        foreach (var button in m_btnDict.Values) button.RefreshLater();
    }
}
