namespace GameLogic;

/// <summary>Bonuses that the server grants the role. It always sends all of them.</summary>
public sealed class PrivilegeDataMgr : DataCenterModule<PrivilegeDataMgr>
{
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
    public float GetPrivilegeDiscount(PrivilegeType pType) => PassGrants.Share(Val(pType));

    /// <summary>So many more.</summary>
    public uint GetPrivilegeUIntVal(PrivilegeType pType) => Val(pType) / PassGrants.Whole;

    /// <summary>What he gains in place of this many.</summary>
    public int Gain(PrivilegeType pType, int count) => PassGrants.Gain(count, Val(pType));

    uint Val(PrivilegeType pType) => GetPrivilegeData(pType)?.Val ?? 0;
}
