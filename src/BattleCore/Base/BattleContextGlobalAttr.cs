/*
 * Keeps battle-wide attribute changes and the totals that other systems read. AddAttrData appends
 * a change and rebuilds the total at once; FixedUpdate drops expired changes and rebuilds only if
 * one was dropped. BulletMgr reads m_bulletDecSpeed every frame to shorten the steps of bullets
 * that can hit the attacking side.
 */
namespace BattleCore;

public enum BattleContextAttrType
{
    ContextAttrBulletSpeed = 0,
}

/// <summary>One change of a battle-wide attribute; it never ends when <see cref="m_expireTime"/> is zero.</summary>
public sealed class ContextAttrData
{
    public BattleContextAttrType m_type;
    public FP m_val;
    public FP m_expireTime;
    public FP CreateTime { get; set; }
}

public sealed class BattleContextAttrData
{
    public FP m_bulletDecSpeed;
}

public sealed class BattleContextGlobalAttr : BattleSystem
{
    private readonly List<ContextAttrData> m_listAttr = [];

    public readonly BattleContextAttrData m_attrData = new();

    public void AddAttrData(BattleContextAttrType attrType, FP val, FP durTime)
    {
        FP now = Context.time;
        m_listAttr.Add(
            new ContextAttrData
            {
                m_type = attrType,
                m_val = val,
                CreateTime = now,
                m_expireTime = durTime > FP.Zero ? now + durTime : FP.Zero,
            }
        );
        RefreshAttrData();
    }

    public void RefreshAttrData()
    {
        // The sum starts from zero each time, so a dropped change leaves no rounding rest behind.
        m_attrData.m_bulletDecSpeed = FP.Zero;
        foreach (ContextAttrData attr in m_listAttr)
        {
            if (attr.m_type == BattleContextAttrType.ContextAttrBulletSpeed)
                m_attrData.m_bulletDecSpeed += attr.m_val;
            else
                BLogger.EditorFatal("ïnvalid context attr type: {0}", attr.m_type);
        }
    }

    public override void FixedUpdate()
    {
        FP now = Context.time;
        int kept = 0;
        for (int i = 0; i < m_listAttr.Count; i++)
        {
            ContextAttrData attr = m_listAttr[i];
            // A change added at time 10 for 3 seconds expires at 13 and goes in the first update
            // at 13 or later.
            if (attr.m_expireTime > FP.Zero && attr.m_expireTime <= now)
                continue;
            // Kept entries move forward over the dropped ones in their old order; the tail is cut
            // off below.
            m_listAttr[kept++] = attr;
        }
        if (kept == m_listAttr.Count)
            return;
        m_listAttr.RemoveRange(kept, m_listAttr.Count - kept);
        RefreshAttrData();
    }
}
