namespace GameLogic;

public sealed class QunYingNetMgr : NetModule<QunYingNetMgr>
{
    static QunYingDataMgr Data => QunYingDataMgr.Instance;
    static IQunYingLuUI Windows => GameEvent.Get<IQunYingLuUI>();

    public override void Init()
    {
        On<CSNotifyCardBagCardData>(Data.UpdataCard);
        On<CSNotifyCardActivatedData>(Data.UpdataActivedYuanfen);
        On<CSNotifyCardChip>(push => Data.UpdatateCardChipNum(push.CardChipNum));
        On<CSTakeCardDataRes>(today =>
        {
            Data.UpdateTakeCardData(today.TakeCardDataList.Take(today.TakeCardCount));
            Windows.UpdateTakeCardData(today);
        });
    }

    public void SendCardDataReq() => Request(new CSTakeCardDataReq());

    /// <summary>The cards are shown in a window of their own.</summary>
    public void SendCardTakeReq(TakeCardType wine, uint count) =>
        Request(
            new CSTakeCardTakeReq { TakeCardType = (byte)wine, TakeCnt = count },
            reply =>
            {
                Data.UpdateTakeCardData([reply.TakeCardBaseData]);
                Windows.ShowQunYingWineAwardUI(reply);
                Windows.UpdateTakeCardDataByType(reply.TakeCardBaseData);
            },
            awards: false
        );

    public void SendCardResolveReq(uint card, int count) =>
        Request(
            new CSCardResolveReq
            {
                ResolveCardData = new() { CardNum = 1, CardData = [new() { CardId = card, CardNum = (short)count }] },
            },
            _ => Ui.Tip(ID_LABEL_QYL_RESOLVE_SUC)
        );

    public void SendCardActivateReq(uint bond) =>
        Request(new CSCardActivateReq { YuanfenId = bond }, _ => Ui.Tip(ID_LABEL_QYL_ACTIVED_SUC));

    public void CardActivateAllReq(List<uint> bonds) =>
        Request(new CSCardActivateAllReq { Cnt = bonds.Count, YuanFenIDList = [.. bonds] }, _ => Ui.Tip(ID_LABEL_QYL_ACTIVED_SUC));
}
