namespace GameLogic;

/// <summary>Several claims at once. All that they bring is shown in one window, once the last has its answer.</summary>
public sealed class ManyClaims
{
    readonly List<CSBootyAwardItem> m_gains = [];
    int m_waiting;

    public void Ask<R>(IRequest<R> request)
        where R : class, IMessage<R>, IAwards, new()
    {
        m_waiting++;
        Net.Request(
            request,
            reply => m_gains.AddRange(reply.Awards.AwardItem.Take(reply.Awards.AwardItemCnt)),
            _ => Answered(),
            awards: false
        );
    }

    void Answered()
    {
        if (--m_waiting > 0)
            return;
        CSBootyAwardItem[] shown = [.. Awards.Join(m_gains)];
        m_gains.Clear();
        Ui.ShowAwards(new() { AwardItemCnt = shown.Length, AwardItem = shown });
    }
}
