namespace GameLogic;

/// <summary>Several claims at once. All that they bring is shown in one window, once the last has its answer.</summary>
public sealed class ManyClaims
{
    /// <summary>What one window can show.</summary>
    const int MostShown = 64;

    readonly List<CSBootyAwardItem> m_gains = [];
    int m_waiting;

    public void Ask<R>(IRequest<R> request)
        where R : class, IMessage<R>, IAwards, new()
    {
        m_waiting++;
        Net.Request(request, reply => Add(reply.Awards), _ => Answered(), awards: false);
    }

    void Add(CSBootyAwardList awards)
    {
        foreach (var award in awards.AwardItem.Take(awards.AwardItemCnt))
            if (m_gains.Find(own => own.AwardItemType == award.AwardItemType && own.AwardItemID == award.AwardItemID) is { } same)
                same.AwardItemCnt += award.AwardItemCnt;
            else
                m_gains.Add(award);
    }

    void Answered()
    {
        if (--m_waiting > 0)
            return;
        CSBootyAwardItem[] shown = [.. m_gains.Take(MostShown)];
        m_gains.Clear();
        Ui.ShowAwards(new() { AwardItemCnt = shown.Length, AwardItem = shown });
    }
}
