namespace GameLogic;

/// <summary>What the player asks of the drums on the summit.</summary>
public sealed class YongPanNetMgr : NetModule<YongPanNetMgr>
{
    static YongPanDataMgr Data => YongPanDataMgr.Instance;

    public override void Init()
    {
        On<CSNotifyPeakActCfg>(Data.UpdateYongPanCfgs);
        On<CSNotifyPeakActData>(Data.UpdateYongPanDatas);
        On<CSNotifyPeakActRoundsCfg>(Data.UpdateYongPangRoundsCfg);
    }

    /// <summary>What it won is shown when the drum has come to rest.</summary>
    public void PeakActDrawReq(uint DrawCnt) =>
        Request(
            new CSPeakActDrawReq { DrawCnt = DrawCnt },
            reply =>
            {
                Data.UpdateBootyAward(reply, DrawCnt);
                GameEvent.Get<IWelfareUI>().YongPanStartTurn();
            },
            awards: false
        );

    public void TakeRoundsAwardReq(int round) =>
        Request(new CSPeakActRoundsReq { Rounds = round }, _ => GameEvent.Get<IWelfareUI>().UpdateYongPanRoundAwardData());
}
