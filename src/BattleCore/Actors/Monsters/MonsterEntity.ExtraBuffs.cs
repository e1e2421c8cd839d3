namespace BattleCore;

// Buffs that a horde's monster gets three times each, some seconds apart.
public sealed partial class MonsterEntity
{
    private const int ExtraBuffSlots = 3;

    private readonly List<MonsterBuffData> m_extraBuffDatas = [];
    private FTimer? m_extraBuffStartTimer;
    private FTimer? m_extraBuffUpdateTimer;

    public void AddExtraBuffAndStartTimer(FP start, int[]? buffIds, int[]? gaps)
    {
        if (buffIds == null && gaps == null)
            return;
        StopExtraBuffs();
        m_extraBuffStartTimer = m_context.timerMgr.CreateOnceTimer("MonsterExtraBuffStartTimer", start, () =>
            StartExtraBuffs(buffIds ?? [], gaps ?? [])
        );
    }

    private void StartExtraBuffs(int[] buffIds, int[] gaps)
    {
        for (int i = 0; i < ExtraBuffSlots && i < buffIds.Length; i++)
        {
            if (buffIds[i] <= 0)
                continue;
            m_extraBuffDatas.Add(
                new MonsterBuffData
                {
                    m_buffID = buffIds[i],
                    m_buffGap = i < gaps.Length ? gaps[i] : 0,
                    m_startTime = m_context.time,
                }
            );
            AddExtraBuff(buffIds[i]);
        }
        if (m_extraBuffDatas.Count == 0)
            StopExtraBuffs();
        else
            m_extraBuffUpdateTimer = m_context.timerMgr.CreateLoopTimer("MonsterExtraBuffUpdateTimer", FP.One, UpdateExtraBuffs);
    }

    private void UpdateExtraBuffs()
    {
        // Whoever moves into the place of a finished one waits for the next tick.
        for (int i = 0; i < m_extraBuffDatas.Count; i++)
        {
            MonsterBuffData data = m_extraBuffDatas[i];
            if (m_context.time - data.m_startTime < data.m_buffGap)
                continue;
            AddExtraBuff(data.m_buffID);
            data.m_startTime = m_context.time;
            if (++data.m_addBuffNum > 1)
                m_extraBuffDatas.RemoveAt(i);
        }
        if (m_extraBuffDatas.Count == 0)
            StopExtraBuffs();
    }

    private void AddExtraBuff(int buffId)
    {
        if (!IsDied)
            BuffMgr.AddBuff(buffId, null, false, 0);
    }

    private void StopExtraBuffs()
    {
        m_context.timerMgr.DestroyTimer(ref m_extraBuffStartTimer);
        m_context.timerMgr.DestroyTimer(ref m_extraBuffUpdateTimer);
        m_extraBuffDatas.Clear();
    }
}
