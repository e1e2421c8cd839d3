namespace GameLogic;

/// <summary>What the player asks for his talents. Their new state arrives by itself.</summary>
public sealed class TianFuNetMgr : NetModule<TianFuNetMgr>
{
    static TianFuDataMgr Data => TianFuDataMgr.Instance;
    static ITianFuUI Told => GameEvent.Get<ITianFuUI>();

    public override void Init()
    {
        On<CSNotifyQiYuanCollectData>(Data.UpdateCollectData);
        On<CSNotifyQiYuanData>(Data.UpdateQiYuanBagData);
        On<CSNotifyQiHunData>(Data.UpdateQiHunBagData);
    }

    // what is met or refined is seen where it happens: no reward window
    static void Ask<R>(IRequest<R> request)
        where R : class, IMessage<R>, new() => Request(request, _ => Told.UpdateTianFuData(), awards: false);

    public void QiYuanCollectReq(bool autoTiLian, bool isBindDiamond, uint autoTiLianQuality) =>
        Ask(
            new CSQiYuanCollectReq
            {
                AutoTiLian = (byte)(autoTiLian ? 1 : 0),
                IsBindDiamond = (byte)(isBindDiamond ? 1 : 0),
                AutoTiLianQuality = autoTiLianQuality,
            }
        );

    public void QiYuanTiLianReq(List<uint> qiYuanGIDList) =>
        Ask(new CSQiYuanTiLianReq { QiYuanCnt = (byte)qiYuanGIDList.Count, QiYuanGIDList = [.. qiYuanGIDList] });

    public void QiHunTiLianReq(List<uint> qiHunGIDList) =>
        Ask(new CSQiHunTiLianReq { QiHunCnt = qiHunGIDList.Count, QiHunGIDList = [.. qiHunGIDList] });

    public void WearQiYuanReq(uint equipPos, uint qiYuanGid) =>
        Ask(new CSWearQiYuanReq { EquipPos = (byte)equipPos, QiYuanGID = qiYuanGid });

    public void UnWearQiYuanReq(uint qiYuanGid) => Ask(new CSUnWearQiYuanReq { QiYuanGID = qiYuanGid });

    public void QiYuanUpLevelReq(uint qiYuanGid, uint times) => Ask(new CSQiYuanUpLevelReq { QiYuanGID = qiYuanGid, Times = times });

    public void UpLevelQiHunReq(uint qiHunGid, uint times) => Ask(new CSUpLevelQiHunReq { QiHunGID = qiHunGid, Times = times });

    public void WearQiHunReq(uint equipPos, uint qiHunGid) => Ask(new CSWearQiHunReq { EquipPos = (int)equipPos, QiHunGID = qiHunGid });

    public void UnWearQiHunReq(uint equipPos, uint qiHunGID) => Ask(new CSUnWearQiHunReq { EquipPos = (int)equipPos, QiHunGID = qiHunGID });
}
