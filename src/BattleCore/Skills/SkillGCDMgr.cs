/*
 * Keeps the time of the last cast for each cooldown group, so that skills sharing a group block
 * each other. RecordGCD creates or restamps an entry and IsInGCD compares it with the battle time.
 */
namespace BattleCore;

/// <summary>One cooldown group of one actor.</summary>
public class GCDData(uint groupID, FP cdTime, FP lastCastTime)
{
    public readonly uint GroupID = groupID;
    public readonly FP CDTime = cdTime;
    public FP LastCastTime = lastCastTime;

    /// <summary>
    /// The end is exclusive: with CDTime 2 and a cast at 10, the group is blocked at 11.9 and free
    /// at 12.
    /// </summary>
    public bool IsInGCD(FP nowTime) => nowTime < LastCastTime + CDTime;
}

/// <summary>The cooldown groups that the repeat elements of an actor's skills share.</summary>
public class SkillGCDMgr(BattleContext context)
{
    private readonly List<GCDData> m_gcdDatas = [];

    public GCDData? GetGCDData(uint groupID)
    {
        foreach (var data in m_gcdDatas)
            if (data.GroupID == groupID)
                return data;
        return null;
    }

    /// <summary>
    /// A group that was never recorded counts as free.
    /// </summary>
    public bool IsInGCD(uint groupID) => GetGCDData(groupID)?.IsInGCD(context.time) ?? false;

    public void RecordGCD(uint groupID)
    {
        var data = GetGCDData(groupID);
        if (data != null)
        {
            data.LastCastTime = context.time;
            return;
        }
        // The duration is read only on the first record of a group and then kept. Without a row
        // nothing is stored, so the group never blocks.
        var row = SkillConfigMgr.Instance.GetSkillGCDCfg(groupID);
        if (row != null)
            m_gcdDatas.Add(new GCDData(groupID, row.CD, context.time));
    }
}
