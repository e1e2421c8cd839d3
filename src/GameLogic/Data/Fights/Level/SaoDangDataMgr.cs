namespace GameLogic;

/// <summary>What the sweeps of the running batch brought, in the order of the answers.</summary>
public sealed class SaoDangDataMgr : Singleton<SaoDangDataMgr>
{
    readonly List<CSBootyAwardList> m_SaoDangAwardList = [];
    int m_batch;

    public IReadOnlyList<CSBootyAwardList> SaoDangAwardList => m_SaoDangAwardList;

    /// <summary>Sweeps of the batch without an answer. A refused one is answered too.</summary>
    public int Waiting { get; private set; }

    public void Sweep(ChapterConfig chapter, int times)
    {
        ClearSaoDang();
        (Waiting, int batch) = (times, m_batch);
        for (int i = 0; i < times; i++)
            LevelNetMsgMgr.Instance.SendaoDangReq((LevelDifficultType)chapter.Difficult, chapter.ChapterID, _ =>
            {
                if (batch != m_batch)
                    return;
                Waiting--;
                if (m_SaoDangAwardList.Count > 0)
                    GameEvent.Get<ICommUI>().RefreshSaoDang();
            });
    }

    public void HandSaoDangAward(CSLevelSaoDangRes res)
    {
        m_SaoDangAwardList.Add(res.BootyList);
        GameEvent.Get<ICommUI>().ShowSaoDangUI();
    }

    /// <summary>Before each batch.</summary>
    public void ClearSaoDang()
    {
        m_SaoDangAwardList.Clear();
        Waiting = 0;
        m_batch++;
    }

    public void OnRoleLogout() => ClearSaoDang();
}
