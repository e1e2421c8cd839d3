namespace GameLogic;

/// <summary>What the player asks for summons at work. Their new state arrives by itself.</summary>
public sealed class SummonDispatchNetMgr : NetModule<SummonDispatchNetMgr>
{
    static SummonDispatchDataMgr Data => SummonDispatchDataMgr.Instance;
    static ISummonDisUI Heard => GameEvent.Get<ISummonDisUI>();

    public override void Init()
    {
        On<CSNotifySummonDsphData>(data => Data.UpdateData(data.PointShowData));
        On<CSNotifySummonDsphPointData>(data => Data.UpdateSingleData(data.PointData));
        On<CSNotifySummonDsphRoleData>(Data.UpdateSumDisRoleData);
        On<CSNotifySummonDsphOccupyData>(data => Data.UpdateSummonDisOccupyData(data.OccupyData, data.RoleID));
    }

    public void GetSingleSumDisDataReq(uint place) => Request(new CSGetSummonDsphPointDataReq { PointID = (int)place });

    /// <param name="holder">null: a free place.</param>
    public void OccupySumDisReq(uint place, uint summon, SummonDsphOccupyEntry? holder) =>
        Request(
            new CSSummonDsphOccupyReq
            {
                PointID = (int)place,
                AtkSummonID = (int)summon,
                DefRoleID = holder?.RoleBaseData.RoleID ?? 0,
                DefSummonID = holder?.SummonID ?? 0,
            },
            _ => Heard.SummonOccupySucceed(),
            refused: () => GetSingleSumDisDataReq(place) // somebody was faster
        );

    /// <param name="again">He goes on to another place.</param>
    public void SumDisRecallReq(int place, int summon, bool again = false) =>
        Request(
            new CSSummonDsphRecallReq
            {
                PointID = place,
                SummonID = summon,
                Dispatch = (byte)(again ? 1 : 0),
            },
            reply =>
            {
                if (reply.Dispatch != 0)
                    Heard.SummonOccupyAgain();
            }
        );

    public void GetDisPointRewardReq() => Request(new CSRecvSummonDsphOccupyAwardReq());

    public void GetRolePointInfoReq(ulong role) =>
        Request(new CSSummonDsphOccupyDataReq { RoleID = role }, reply => Data.UpdateSummonDisOccupyData(reply.OccupyData, reply.RoleID));

    public void SumDisHelpReq(SummonDsphOccupyEntry entry) =>
        Request(
            new CSSummonDsphHelpReq
            {
                RoleID = entry.RoleBaseData.RoleID,
                WorldID = entry.RoleBaseData.WorldID,
                PointID = entry.PointID,
                SummonID = entry.SummonID,
            },
            _ => GetRolePointInfoReq(entry.RoleBaseData.RoleID)
        );

    public void SumDisFriendDataReq() => Request(new CSGetDsphFriendDataReq(), Data.UpdateDisFriendData);
}
