namespace GameLogic;

/// <summary>What the sweeps of the running batch brought, in the order of the answers.</summary>
public sealed class SaoDangDataMgr : Singleton<SaoDangDataMgr>
{
    readonly List<CSBootyAwardList> m_SaoDangAwardList = [];

    public IReadOnlyList<CSBootyAwardList> SaoDangAwardList => m_SaoDangAwardList;

    public void HandSaoDangAward(CSLevelSaoDangRes res)
    {
        m_SaoDangAwardList.Add(res.BootyList);
        GameEvent.Get<ICommUI>().ShowSaoDangUI();
        GameEvent.Get<ICommUI>().RefreshSaoDang();
    }

    /// <summary>Before each batch.</summary>
    public void ClearSaoDang() => m_SaoDangAwardList.Clear();
    public void OnRoleLogout() => ClearSaoDang();
}
