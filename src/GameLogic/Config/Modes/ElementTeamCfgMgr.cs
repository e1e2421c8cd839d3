/*
 * Finds the towers with their floor and rank rewards, and the numeric parameters of the mode.
 * Towers and rewards are plain lists searched by tower ID, where 0 stands for no tower in
 * GetTowerConfig and GetTowerIdx.
 */
namespace GameLogic;

/// <summary>The spirit towers, climbed in teams.</summary>
public sealed class ElementTeamCfgMgr : Singleton<ElementTeamCfgMgr>
{
    readonly ResList<ElementTeamBaseConfig> m_ElementTeamBaseList = new();
    readonly ResList<ElementTeamFloorAwardConfig> m_ElementTeamFloorList = new();
    readonly ResList<ElementTeamRankAwardConfig> m_ElementTeamRankList = new();
    readonly ResDictionary<uint, ElementTeamParamConfig> m_ElementTeamRandLibCfgDic = new(row => row.FuncID);

    public List<ElementTeamBaseConfig> ElementTeamBaseList => m_ElementTeamBaseList.Data;
    public List<ElementTeamFloorAwardConfig> ElementTeamFloorList => m_ElementTeamFloorList.Data;
    public List<ElementTeamRankAwardConfig> ElementTeamRankList => m_ElementTeamRankList.Data;

    public ElementTeamParamConfig? GetParamCfg(uint id) => m_ElementTeamRandLibCfgDic[id];

    /// <summary>
    /// The cast cuts off any fraction, and a missing parameter reads as 0.
    /// </summary>
    public int Param(ElementTeamParam id) => (int)(GetParamCfg((uint)id)?.FuncValue ?? 0);

    public ElementTeamBaseConfig? GetTowerConfig(int towerId) =>
        towerId == 0 ? null : ElementTeamBaseList.Find(row => row.TowerID == towerId);

    /// <summary>
    /// FindIndex gives -1 for an unknown tower, which Math.Max turns into 0. An index of 0 can thus
    /// mean the first tower or no match.
    /// </summary>
    public int GetTowerIdx(int towerId) => towerId == 0 ? 0 : Math.Max(0, ElementTeamBaseList.FindIndex(row => row.TowerID == towerId));

    /// <summary>
    /// Keeps table order, and gives an empty list for a tower without rewards.
    /// </summary>
    public List<ElementTeamFloorAwardConfig> GetTowerFloorAwardList(int towerId) =>
        ElementTeamFloorList.FindAll(row => row.TowerID == towerId);

    public List<ElementTeamRankAwardConfig> GetTowerRankAwardList(int towerId) =>
        ElementTeamRankList.FindAll(row => row.TowerID == towerId);
}
