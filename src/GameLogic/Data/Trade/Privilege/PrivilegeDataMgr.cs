namespace GameLogic;

/// <summary>Bonuses that the server grants the role. It always sends all of them.</summary>
public sealed class PrivilegeDataMgr : DataCenterModule<PrivilegeDataMgr>
{
    const int Whole = 10000;

    CSNotifyPrivilegeData m_granted = new();

    public override void Init() =>
        Net.On<CSNotifyPrivilegeData>(m =>
        {
            m_granted = m;
            GameEvent.Get<IXiaKeXingLogic>().OnPrivilegeDataChange();
        });

    public override void OnRoleLogout() => m_granted = new();

    public CSPrivilegeEntry? GetPrivilegeData(PrivilegeType pType) =>
        m_granted.PrivilegeList.Take((int)m_granted.PrivilegeCnt).FirstOrDefault(one => one.PrivilegeType == (byte)pType);

    /// <summary>What is left of a price.</summary>
    public float GetPrivilegeDiscount(PrivilegeType pType, out bool havePrivilege) =>
        Find(pType, out havePrivilege) is { } granted ? Math.Max(0, 1 - granted.Val / (float)Whole) : 1;

    /// <summary>So much more of what the role gains anyway, in whole things.</summary>
    public int Gain(PrivilegeType pType, int count) => (int)(count * (1 + (GetPrivilegeData(pType)?.Val ?? 0) / (double)Whole));

    public uint GetPrivilegeUIntVal(PrivilegeType pType, out bool havePrivilege) =>
        Find(pType, out havePrivilege) is { } granted ? granted.Val / Whole : 0;

    CSPrivilegeEntry? Find(PrivilegeType pType, out bool any)
    {
        var granted = GetPrivilegeData(pType);
        any = granted != null;
        return granted;
    }
}
