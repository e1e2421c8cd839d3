/*
 * Collects attribute changes and applies them to an ActorAttrData in a fixed order. Additions end
 * in MergeAttrImpact, which sums a change into a matching entry or inserts a copy by priority.
 * RefreshFinalAttr then sorts the entries into three scratch lists by kind and runs these one
 * after another. Adding and clearing do not raise m_changed; callers do that through SetDirty.
 * Entries are recycled inside the manager, so references to them do not outlive ClearImpact.
 */
namespace BattleCore;

/// <summary>
/// The attribute changes of one source. Those of one attribute and kind are summed when they are added; applied are first
/// the absolute ones, then the summed and then the multiplied shares.
/// </summary>
public sealed class ActorAttrImpactMgr : FMemPoolObject
{
    /// <summary>
    /// Sorted by ascending priority; MergeAttrImpact depends on this to stop its search early.
    /// </summary>
    private readonly List<ActorAttrImpactData> m_listEffect = [];
    private readonly List<ActorAttrImpactData> m_listAbEffect = [];
    private readonly List<ActorAttrImpactData> m_listRelEffect = [];
    private readonly List<ActorAttrImpactData> m_listMulEffect = [];
    /// <summary>
    /// Entries freed by ClearImpact, waiting for MergeAttrImpact to fill them again.
    /// </summary>
    private readonly Stack<ActorAttrImpactData> m_spare = new();
    /// <summary>
    /// Scratch argument for AddAttrImpact. It never enters m_listEffect itself, since
    /// MergeAttrImpact stores a copy.
    /// </summary>
    private readonly ActorAttrImpactData m_added = new();
    private string m_name = "";

    public Action? m_changed;

    public string Name => m_name;
    /// <summary>
    /// The live list, not a copy: changes made to it act on this manager and must keep the priority
    /// order.
    /// </summary>
    public List<ActorAttrImpactData> listEffect => m_listEffect;

    public void InitFromPool()
    {
        // Drops the previous owner's listener, which would otherwise be told about the next
        // owner's changes.
        m_changed = null;
        m_name = "";
        ClearImpact();
    }

    public void Destroy() { }

    public void Init(string name) => m_name = name;

    public void AddAttrImpact(ActorAttrDataType dataType, ActorAttrAddType addType, FP val)
    {
        if (dataType == ActorAttrDataType.None)
            return;
        m_added.UpdateData(dataType, addType, val);
        MergeAttrImpact(m_added);
    }

    public void AddAttrImpact(ResAttrImpactData resData) => AddAttrImpact(resData, FP.Zero);

    /// <summary>
    /// The table value decides alone whether anything is added: 0.1 with an extra 0.05 adds 0.15,
    /// while 0 with an extra 0.05 adds nothing.
    /// </summary>
    public void AddAttrImpact(ResAttrImpactData resData, FP additveVal)
    {
        if (resData.DataType == 0 || resData.Value == FP.Zero)
            return;
        AddAttrImpact((ActorAttrDataType)resData.DataType, (ActorAttrAddType)resData.AddType, resData.Value + additveVal);
    }

    /// <summary>
    /// Searches only entries of equal or lower priority. Without a match, index ends behind the
    /// last of them, which is where the new entry belongs: with priorities 0, 0, 5 a change of
    /// priority 3 goes in at index 2.
    /// </summary>
    public void MergeAttrImpact(ActorAttrImpactData impactData)
    {
        int index = 0;
        while (index < m_listEffect.Count && m_listEffect[index].m_priority <= impactData.m_priority)
        {
            ActorAttrImpactData listed = m_listEffect[index++];
            if (!listed.CanMerge(impactData))
                continue;
            listed.Merge(impactData);
            return;
        }
        ActorAttrImpactData added = m_spare.Count > 0 ? m_spare.Pop() : new ActorAttrImpactData();
        // Copy, because the caller may reuse its object, as AddAttrImpact does with m_added.
        added.CopyFrom(impactData);
        m_listEffect.Insert(index, added);
    }

    /// <summary>Tells nobody: see <see cref="SetDirty"/>.</summary>
    public void ClearImpact()
    {
        foreach (ActorAttrImpactData impact in m_listEffect)
            m_spare.Push(impact);
        m_listEffect.Clear();
        // The scratch lists may still point at the entries just recycled.
        ClearScratch();
    }

    /// <summary>Whoever changed a registered group calls this once when all changes are made.</summary>
    public void SetDirty() => m_changed?.Invoke();

    /// <summary>
    /// Changes attrData in place, so a second call on the same data applies everything twice; start
    /// from fresh base values. A base of 100 with +50, a summed share of 0.2 and a multiplied share
    /// of 0.1 goes 150, 180, 198.
    /// </summary>
    public void RefreshFinalAttr(ActorAttrData attrData)
    {
        if (m_listEffect.Count == 0)
            return;
        ClearScratch();
        foreach (ActorAttrImpactData impact in m_listEffect)
        {
            // An entry of any other kind lands in no list and has no effect.
            switch (impact.m_addType)
            {
                case ActorAttrAddType.ABSOLUTE_VAL:
                    m_listAbEffect.Add(impact);
                    break;
                case ActorAttrAddType.SUM_PERCENT_VAL:
                    m_listRelEffect.Add(impact);
                    break;
                case ActorAttrAddType.MUL_PERCENT_VAL:
                    m_listMulEffect.Add(impact);
                    break;
            }
        }
        CalAttrList(attrData, m_listAbEffect);
        CalAttrList(attrData, m_listRelEffect);
        CalAttrList(attrData, m_listMulEffect);
    }

    /// <summary>
    /// Each change builds on the result of the one before it in the list.
    /// </summary>
    public void CalAttrList(ActorAttrData attrData, List<ActorAttrImpactData> listAttr)
    {
        foreach (ActorAttrImpactData impact in listAttr)
            attrData.CalImpact(impact);
    }

    private void ClearScratch()
    {
        m_listAbEffect.Clear();
        m_listRelEffect.Clear();
        m_listMulEffect.Clear();
    }
}
