namespace GameLogic;

/// <summary>What the player asks for in the caves. New state arrives by itself.</summary>
public sealed class DongFuXunBaoNetMgr : NetModule<DongFuXunBaoNetMgr>
{
    static DongFuXunBaoDataMgr Data => DongFuXunBaoDataMgr.Instance;

    public override void Init()
    {
        On<CSNotifyCaveTreasureCfg>(Data.UpdataDongFuXunBaoCfg);
        On<CSNotifyCaveTreasureData>(Data.UpdataDongFuXunBaoData);
        On<CSCaveTreasureBuyGiftRes>(bought =>
        {
            if (!Net.Refuses(bought))
                Ui.ShowAwards(bought.BootyAwardList);
        });
    }

    /// <param name="dug">What lay there; null: nothing was dug.</param>
    public void DongFuXunBaoOpenPrizeReq(uint cellID, Action<CSBootyAwardList?> dug)
    {
        CSBootyAwardList? found = null;
        Request(new CSCaveTreasureOpenPrizeReq { CellID = cellID }, reply => found = reply.BootyAwardList, _ => dug(found), awards: false);
    }

    public void DongFuXunBaoEnterNextRountReq() => Request(new CSCaveTreasureEnterNextRoundReq());

    public void DongFuXunBaoSelectFinalReq(uint poolID) =>
        Request(new CSCaveTreasureSelectFinalReq { PoolID = poolID }, _ => GameEvent.Get<IDongFuXunBaoUI>().RefereshRewardList(true));

    public void DongFuXunBaoTaskFinishReq(uint id) => Request(new CSCaveTreasureTaskFinishReq { TaskID = id });

    /// <param name="isAllAward">All that are reached; else the one at that count.</param>
    public void DongFuXunBaoOpenCountAwardReq(bool isAllAward, uint openCnt) =>
        Request(new CSCaveTreasureOpenCntAwardReq { IsAllAward = (byte)(isAllAward ? 1 : 0), OpenCnt = openCnt });
}
