namespace GameLogic;

/// <summary>A place where summons work, with those who are there once it has been looked at.</summary>
public sealed class SummonDispatchInfo(SummonDisPointPosConfig at)
{
    static SummonDispatchCfgMgr Tables => SummonDispatchCfgMgr.Instance;

    public uint Id => at.DisPointId;
    public uint Level => at.DisPointLv;

    /// <summary>Its line on the map, from 1.</summary>
    public uint Line => at.DisPointY;
    public uint Column => at.DisPointX;
    public int CurPlayNum { get; private set; }
    public bool IsOccupy { get; private set; }
    public List<SummonDsphOccupyEntry> Occupants { get; private set; } = [];

    public SummonDisPointConfig? Row => Tables.GetDisPointConfig(Level);
    public string DisPointName => Row?.PointName ?? "";

    public void UpdateCsData(SummonDsphPointShowEntry data) => (CurPlayNum, IsOccupy) = (data.OccupyCnt, data.OccupyStatus != 0);

    public void UpdateOccupyState(bool isOccupy) => IsOccupy = isOccupy;

    public void UpdateSingleDisCsData(SummonDsphPointEntry data)
    {
        Occupants = [.. data.OccupyList.Take(data.OccupyCnt)];
        (CurPlayNum, IsOccupy) = (data.OccupyCnt, Occupants.Exists(one => ActorHelper.IsSelfRoleId(one.RoleBaseData.RoleID)));
    }

    /// <summary>What it pays, and how much at a time.</summary>
    public BootyBaseShowData? GetBootyByDisPointId() =>
        BootyConfigMgr.Instance.GetBootyConfigByBootyID((int)(Row?.BootyID ?? 0)) is [var first, ..]
            ? BootyHelper.GetBaseShowData(first)
            : null;

    /// <summary>In percent.</summary>
    public static int GetProHelpRateOneDisPoint(SummonDsphOccupyEntry entry) =>
        (int)(Tables.GetParamValue(ErrandParam.HelperBonus) * entry.HelpRoleCnt);

    public double GetProSpeedOneDisPoint(SummonDsphOccupyEntry? entry) =>
        Errands.Speed((int)(Row?.ProductSpeed ?? 0), entry?.HelpRoleCnt ?? 0, Tables.GetParamValue(ErrandParam.HelperBonus));

    public int GetHadProRewardNum(SummonDsphOccupyEntry entry) =>
        Errands.Earned(
            (int)(GetBootyByDisPointId()?.Num ?? 0),
            GetProSpeedOneDisPoint(entry),
            TimeUtil.GetServerSeconds() - (long)entry.OccupyTime,
            Tables.GetParamValue(ErrandParam.Longest),
            Tables.GetParamValue(ErrandParam.Period)
        );

    public static bool IsHelp(SummonDsphOccupyEntry? entry) =>
        entry?.HelpRoleList.Take(entry.HelpRoleCnt).Any(who => ActorHelper.IsSelfRoleId(who.RoleID)) == true;
}
