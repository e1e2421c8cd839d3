/*
 * Builds a changeable copy of a main skill's display data and adds the elements that sub-skills
 * contribute. CloneSkillDisp comes first, because it replaces the arrays of its destination;
 * MergeDispData then runs once for each sub-skill, as SubSkillMgr does it. A merge first appends
 * element arrays through MergeSkillDisp and then passes both sets of data and the sub-skill's
 * attribute row to SkillBulletMerge. Elements enter the result as new objects made by
 * CloneElement, not as references to the configured ones.
 */
namespace BattleCore;

/// <summary>Copies a main skill's display data and adds the elements of sub-skills to the copy.</summary>
public static class SkillDispMerge
{
    public static void CloneSkillDisp(SkillDispData dest, SkillDispData src, string? mainBulletPath, string? mainHitPath)
    {
        // Each array is assigned, not appended to, so whatever dest held in these fields before is
        // dropped.
        dest.m_allElemAnimation = CloneArray(src.m_allElemAnimation);
        dest.m_allRuleEvent = CloneArray(src.m_allRuleEvent);
        dest.m_allElemEffect = CloneArray(src.m_allElemEffect);
        dest.m_allElemShootPoint = CloneArray(src.m_allElemShootPoint);
        dest.m_allElemBullet = CloneArray(src.m_allElemBullet);
        dest.m_allElemLineEffect = CloneArray(src.m_allElemLineEffect);
        dest.m_allElemLightChain = CloneArray(src.m_allElemLightChain);
        dest.m_allElemTranslate = CloneArray(src.m_allElemTranslate);
        dest.m_allElemBuff = CloneArray(src.m_allElemBuff);
        dest.m_allElemClear = CloneArray(src.m_allElemClear);
        dest.m_allElemShakeCamera = CloneArray(src.m_allElemShakeCamera);
        dest.m_allElemSound = CloneArray(src.m_allElemSound);
        dest.m_allElemSummonNpc = CloneArray(src.m_allElemSummonNpc);
        // A null or empty path keeps the prefab that came with the copied elements.
        if (!string.IsNullOrEmpty(mainBulletPath))
            SetBulletPath(dest.m_allElemBullet, mainBulletPath);
        if (!string.IsNullOrEmpty(mainHitPath))
            SetHitEffectPath(dest.m_allElemEffect, mainHitPath);
    }

    /// <param name="subSkillDisp">None: the sub-skill's own display data.</param>
    public static void MergeDispData(SkillDispData dispData, uint subSkillId, int stackNum, SkillDispData? subSkillDisp)
    {
        // All lookups come before the first write, so a missing row or missing display data is
        // logged and leaves dispData as it was.
        var row = SkillConfigMgr.Instance.GetSubSkillConfig(subSkillId);
        if (row == null)
        {
            BLogger.EditorFatal("invalid sub skill config: {0}", subSkillId);
            return;
        }
        // The stack count selects the attribute row and does not repeat elements: a sub-skill with
        // stackNum 3 is merged once, with the row for 3.
        var attr = SkillConfigMgr.Instance.GetSubSkillAttrConfig(subSkillId, stackNum);
        if (attr == null)
        {
            BLogger.EditorFatal("invalid sub skill attr: {0}", subSkillId);
            return;
        }
        // The configured data is looked up only if the caller passed none.
        subSkillDisp ??= SkillDispConfigMgr.Instance.GetSkillDispData(row.SkillDispID);
        if (subSkillDisp == null)
        {
            BLogger.EditorFatal("invalid sub skill dispId: {0}, skillId:{1}", row.SkillDispID, subSkillId);
            return;
        }
        MergeDispData(dispData, attr, subSkillDisp);
    }

    public static void MergeDispData(SkillDispData dispData, SubSkillAttrConfig subAttr, SkillDispData subSkillDisp)
    {
        // The order matters: SkillBulletMerge has to find the sub-skill's own bullets already
        // appended to dispData.
        MergeSkillDisp(dispData, subSkillDisp);
        SkillBulletMerge.Merge(dispData, subSkillDisp, subAttr, subSkillDisp.m_allSubElemBullet);
    }

    /// <summary>
    /// Each array becomes the old dest entries followed by copies of the src entries whose
    /// m_elemIndex is negative. With two entries in dest and three in src indexed -1, 0 and -1, the
    /// result has four. An empty src array leaves the dest array itself in place. Animations are
    /// not taken from src.
    /// </summary>
    public static void MergeSkillDisp(SkillDispData dest, SkillDispData src)
    {
        dest.m_allRuleEvent = MergeArray(src.m_allRuleEvent, dest.m_allRuleEvent);
        dest.m_allElemEffect = MergeArray(src.m_allElemEffect, dest.m_allElemEffect);
        dest.m_allElemShootPoint = MergeArray(src.m_allElemShootPoint, dest.m_allElemShootPoint);
        dest.m_allElemBullet = MergeArray(src.m_allElemBullet, dest.m_allElemBullet);
        dest.m_allElemLineEffect = MergeArray(src.m_allElemLineEffect, dest.m_allElemLineEffect);
        dest.m_allElemLightChain = MergeArray(src.m_allElemLightChain, dest.m_allElemLightChain);
        dest.m_allElemTranslate = MergeArray(src.m_allElemTranslate, dest.m_allElemTranslate);
        dest.m_allElemBuff = MergeArray(src.m_allElemBuff, dest.m_allElemBuff);
        dest.m_allElemClear = MergeArray(src.m_allElemClear, dest.m_allElemClear);
        dest.m_allElemShakeCamera = MergeArray(src.m_allElemShakeCamera, dest.m_allElemShakeCamera);
        dest.m_allElemSound = MergeArray(src.m_allElemSound, dest.m_allElemSound);
        dest.m_allElemSummonNpc = MergeArray(src.m_allElemSummonNpc, dest.m_allElemSummonNpc);
        dest.m_allElemRotate = MergeArray(src.m_allElemRotate, dest.m_allElemRotate);
    }

    /// <summary>
    /// Changes only the first bullet, in place, and does nothing for an empty list.
    /// </summary>
    public static void SetBulletPath(SkillElemBullet[] list, string path)
    {
        if (list.Length > 0)
            list[0].m_bulletData.m_bulletEffect.m_prefabPath = path;
    }

    /// <summary>
    /// Unlike SetBulletPath, this overwrites the prefab of every effect in the list.
    /// </summary>
    public static void SetHitEffectPath(SkillElemEffect[] list, string path)
    {
        foreach (var effect in list)
            effect.m_effectInfo.m_prefabPath = path;
    }

    /// <summary>
    /// Marks each copy as a master element after Clone has run, so that Clone cannot overwrite the
    /// mark. MergeArray sets no such mark on the elements it appends.
    /// </summary>
    public static T[] CloneArray<T>(T[] src)
        where T : SkillElemData, new() =>
        [
            .. src.Select(elem =>
            {
                var copy = CloneElement(elem);
                copy.m_isMasterElement = true;
                return copy;
            }),
        ];

    /// <summary>The entries of both; elements of the sub-skill that only preview it stay out.</summary>
    public static T[] MergeArray<T>(T[] src, T[] dest)
        where T : SkillElemData, new() =>
        src.Length == 0 ? dest : [.. dest, .. src.Where(elem => elem.m_elemIndex < 0).Select(CloneElement)];

    /// <summary>
    /// Creates a T, so an element of a class derived from T would come out as a plain T.
    /// </summary>
    internal static T CloneElement<T>(T elem)
        where T : SkillElemData, new()
    {
        var copy = new T();
        copy.Clone(elem);
        return copy;
    }
}
