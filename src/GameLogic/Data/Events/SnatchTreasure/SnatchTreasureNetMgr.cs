namespace GameLogic;

/// <summary>What the player asks of the urns.</summary>
public sealed class SnatchTreasureNetMgr : NetModule<SnatchTreasureNetMgr>
{
    static SnatchTreasureDataMgr Data => SnatchTreasureDataMgr.Instance;

    public override void Init()
    {
        On<CSNotifyDuoBaoActCfg>(Data.UpdateActCfg);
        On<CSNotifyDuoBaoActData>(Data.UpdateActData);
    }

    public void DuoBaoActDataReq() => Send(new CSDuoBaoActDataReq());

    public void DuoBaoActPlayerRecordReq() => Request(new CSDuoBaoActPlayerRecordReq(), Data.UpdateActPlayerRecord);

    public void DuoBaoActRecordReq() => Request(new CSDuoBaoActRecordReq(), Data.UpdateActSvrRecord);

    public void DuoBaoActInputReq(uint cellId, uint ticketNum) =>
        Request(
            new CSDuoBaoActInputReq { CellID = cellId, TicketNum = ticketNum },
            GameEvent.Get<ISnatchTreasureUI>().ShowTreasureResultUI
        );

    public void DuoBaoActFetchTicketReq() =>
        Request(new CSDuoBaoActFetchTicketReq(), _ => GameEvent.Get<ISnatchTreasureUI>().OnSnatchTreasureDataChange());
}
