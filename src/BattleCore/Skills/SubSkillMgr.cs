/*
 * Tracks an actor's sub-skills with their stacks and keeps a merged version of the main skill's
 * display data. AddSubSkillId and LoseSubSkill change only the list; the merged data follows when
 * ApplyAllSubSkill is called, which SetMainSkillId does by itself. TryGetMainDispData hands out
 * the result.
 */
namespace BattleCore;

public class SubSkillData
{
    public uint m_subSkillId;
    public int m_stackNum = 1;
}

/// <summary>The sub-skills that an actor has collected, and the main skill as they have changed it.</summary>
public class SubSkillMgr(SkillCaster caster)
{
    private readonly List<SubSkillData> m_subSkillList = [];
    private uint m_mainSkillId;
    private string? m_mainBulletPath;
    private string? m_mainHitPath;
    private int m_mainSkillDispId;
    private SkillDispData? m_mainSkillDisp;

    public IReadOnlyList<SubSkillData> SubSkillList => m_subSkillList;

    public void SetMainSkillId(uint mainSkillId, string? mainBulletPath, string? mainHitPath)
    {
        m_mainSkillId = mainSkillId;
        m_mainBulletPath = mainBulletPath;
        m_mainHitPath = mainHitPath;
        m_mainSkillDispId = SkillConfigMgr.Instance.GetSkillDispIdBySkillId(mainSkillId);
        ApplyAllSubSkill();
    }

    public void AddSubSkillId(uint subSkillId)
    {
        // One entry exists per id: adding 7 twice gives a single entry with m_stackNum 2, and it
        // takes two calls of LoseSubSkill to remove it.
        var data = Find(subSkillId);
        if (data != null)
            data.m_stackNum++;
        else
            m_subSkillList.Add(new SubSkillData { m_subSkillId = subSkillId });
    }

    public void LoseSubSkill(uint subSkillId)
    {
        var data = Find(subSkillId);
        if (data == null)
            return;
        if (data.m_stackNum > 1)
            data.m_stackNum--;
        else
            m_subSkillList.Remove(data);
    }

    /// <summary>Builds the main skill anew from its stored data, the actor's looks and all sub-skills.</summary>
    public void ApplyAllSubSkill()
    {
        // Dropped first, so that each early return below leaves no outdated merge behind.
        m_mainSkillDisp = null;
        if (m_mainSkillId == 0)
            return;
        // With no sub-skills and no bullet path no copy is built.
        if (m_subSkillList.Count == 0 && string.IsNullOrEmpty(m_mainBulletPath))
            return;

        var stored = SkillDispConfigMgr.Instance.GetSkillDispData(m_mainSkillDispId);
        if (stored == null)
        {
            BLogger.EditorFatal("Invalid main skilldisp: {0}", m_mainSkillDispId);
            return;
        }
        // Merging starts from a fresh copy each time; adding to the previous result would append
        // the same elements again.
        var merged = new SkillDispData();
        SkillDispMerge.CloneSkillDisp(merged, stored, m_mainBulletPath, m_mainHitPath);
        foreach (var data in m_subSkillList)
            SkillDispMerge.MergeDispData(merged, data.m_subSkillId, data.m_stackNum, null);
        // Stored before the reload, so that a reload asking TryGetMainDispData gets the new data.
        m_mainSkillDisp = merged;
        caster.ReloadSkillDisp(m_mainSkillId);
    }

    /// <summary>
    /// Null means either another skill's dispId or a main skill with no merged version.
    /// </summary>
    public SkillDispData? TryGetMainDispData(int dispId) => dispId == m_mainSkillDispId ? m_mainSkillDisp : null;

    private SubSkillData? Find(uint subSkillId)
    {
        foreach (var data in m_subSkillList)
            if (data.m_subSkillId == subSkillId)
                return data;
        return null;
    }
}
