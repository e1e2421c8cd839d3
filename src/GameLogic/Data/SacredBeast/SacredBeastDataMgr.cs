namespace GameLogic;

public sealed class SacredBeastDataMgr : BaseLogicSys<SacredBeastDataMgr>
{
    readonly HashSet<int> m_shownRealms = [];
    readonly Queue<int> m_waitingRealms = [];

    public bool HaveRedPoint() => false;

    // ---- realms that open in a fight
    /// <summary>Only a beast's first one in a fight holds it up.</summary>
    public bool IsShowRealm(int type) => type is >= 1 and <= 4 && m_shownRealms.Add(type);

    public void AddWaitingQueue(int type) => m_waitingRealms.Enqueue(type);
    public int PopWaitingQueue() => m_waitingRealms.TryDequeue(out int type) ? type : -1;

    public void ForgetRealms()
    {
        m_shownRealms.Clear();
        m_waitingRealms.Clear();
    }
}
