/*
 * Gives a boss a set of buffs after a delay and then adds each of them twice more. Start sets a
 * one-off timer; when it fires, it adds the first round, notes each buff in m_bossBuffDatas and
 * starts a loop that calls Repeat once a second. Repeat takes a buff off the list after its last
 * repeat and calls Stop when the list is empty. One object serves one boss at a time, since Start
 * begins with Stop.
 */
namespace BattleCore;

/// <summary>A boss left alive too long turns furious: each of his buffs comes three times.</summary>
internal sealed class BossFury(BattleLevelLogic logic)
{
    private const int BuffCount = 3;
    /// <summary>
    /// Counts the repeats after the first round, so a buff comes 1 + 2 = 3 times.
    /// </summary>
    private const int RepeatCount = 2;

    private readonly List<MonsterBuffData> m_bossBuffDatas = [];
    private FTimer? m_bossBuffStartTimer;
    private FTimer? m_bossBuffUpdateTimer;

    private BattleContext Context => logic.Context;

    public void Start(ActorEntity boss, LibraryWave wave, bool endsWithBoss)
    {
        Stop();
        m_bossBuffStartTimer = Context.timerMgr.CreateOnceTimer("BossBuffStart timer", wave.FuriousStartTime, () =>
        {
            m_bossBuffStartTimer = null;
            if (endsWithBoss && boss.IsDied)
                return;
            // Ids and gaps are read in pairs, so the smallest count wins: 4 ids with 2 gaps give
            // min(3, 2) = 2 buffs.
            for (int i = 0; i < Math.Min(BuffCount, Math.Min(wave.FuriousBuffID.Length, wave.FuriousBuffGap.Length)); i++)
            {
                m_bossBuffDatas.Add(
                    new MonsterBuffData
                    {
                        m_buffID = wave.FuriousBuffID[i],
                        m_buffGap = wave.FuriousBuffGap[i],
                        m_startTime = Context.time,
                    }
                );
                boss.BuffMgr.AddBuff(wave.FuriousBuffID[i], null, false, 0);
            }
            m_bossBuffUpdateTimer = Context.timerMgr.CreateLoopTimer("BossBuffUpdate timer", FP.One, () => Repeat(boss, endsWithBoss));
            logic.SendVisualEvent(EntityVisualEvent.LEVEL_MIJING_TIPS_CHANGE, MiJingTipsType.ShowBossFuriousTipsType, false, false);
        });
    }

    public void Stop()
    {
        Context.timerMgr.DestroyTimer(ref m_bossBuffStartTimer);
        Context.timerMgr.DestroyTimer(ref m_bossBuffUpdateTimer);
        m_bossBuffDatas.Clear();
    }

    /// <summary>The buff behind one that has ended waits for the next second.</summary>
    private void Repeat(ActorEntity boss, bool endsWithBoss)
    {
        if (endsWithBoss && boss.IsDied)
            return;
        for (int i = 0; i < m_bossBuffDatas.Count; i++)
        {
            MonsterBuffData buff = m_bossBuffDatas[i];
            if (Context.time - buff.m_startTime < buff.m_buffGap)
                continue;
            boss.BuffMgr.AddBuff(buff.m_buffID, null, false, 0);
            // The gap counts anew from this moment. With a gap of 10 the buff comes about 0, 10
            // and 20 seconds after the fury begins, and the second repeat takes it off the list.
            buff.m_startTime = Context.time;
            if (++buff.m_addBuffNum >= RepeatCount)
                m_bossBuffDatas.RemoveAt(i);
        }
        if (m_bossBuffDatas.Count == 0)
            Stop();
    }
}
