/*
 * Indexes the element team rows by TowerID, while the chapter lookup scans the whole list and
 * takes the first match.
 */
namespace BattleCore;

public sealed class ElementTeamCfgMgr : FSingleton<ElementTeamCfgMgr>
{
    private readonly ResDictionary<int, ElementTeamBaseConfig> m_ElementTeamBaseCfg = new();

    public ElementTeamCfgMgr() => m_ElementTeamBaseCfg.Init(row => row.TowerID);

    public List<ElementTeamBaseConfig> ElementTeamBaseList => m_ElementTeamBaseCfg.RawList;

    /// <summary>
    /// Chapter 0 gives null even if a row carries 0.
    /// </summary>
    public ElementTeamBaseConfig? GetTowerConfigByChapter(int chapterId) =>
        chapterId == 0 ? null : ElementTeamBaseList.Find(row => row.ChapterID == chapterId);
}
