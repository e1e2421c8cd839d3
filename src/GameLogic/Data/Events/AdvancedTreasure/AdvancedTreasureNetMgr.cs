namespace GameLogic;

public sealed class AdvancedTreasureNetMgr : NetModule<AdvancedTreasureNetMgr>
{
    static AdvancedTreasureDataMgr Data => AdvancedTreasureDataMgr.Instance;
    static IAdvancedTreasureUI UI => GameEvent.Get<IAdvancedTreasureUI>();

    public override void Init()
    {
        On<CSNotifyAdvancedTreasureOptCfg>(Data.UpdateAdTreasureOptCfg);
        On<CSNotifyAdvancedTreasureActData>(Data.UpdateAdTreasureActData);
        On<CSNotifyAdvancedTreasureAcc>(Data.UpdateAdTreasureAccCfg);
        On<CSNotifyAdvancedTreasureParam>(Data.UpdateAdTreasureParamCfg);
        On<CSNotifyAdvancedTreasurePoolCfg>(Data.UpdateAdTreasurePoolCfg);
    }

    /// <summary>Picks the grand prize. The choice closes even when the server refuses.</summary>
    public void AdTreasureOptAwardReq(uint poolId, uint awardId) =>
        Request(new CSAdvancedTreasureSetAwardReq { PoolID = poolId, AwardID = awardId }, _ => CloseChoice(), refused: CloseChoice);

    static void CloseChoice() => GameEvent.Get<ICommOptionalUI>().OnCloseSelectUI();

    /// <summary>The wheel shows what was won when it has stopped.</summary>
    public void AdTreasureDrawReq(uint drawCnt) =>
        Request(
            new CSAdvancedTreasureLotteryReq { LotteryCnt = drawCnt },
            draw =>
            {
                Data.IsFindingAward = true;
                Data.UpdateBootyAward(draw);
                UI.AdvancedTreasureStartTurn();
            },
            granted =>
            {
                if (!granted)
                    UI.SetAdTCloseBtnOn(true);
            },
            awards: false
        );

    /// <param name="lotteryCnt">The number of draws that earns the box.</param>
    public void AdTreasureAccAwardReq(uint lotteryCnt) => Request(new CSAdvancedTreasureAccAwardReq { LotteryCnt = lotteryCnt });
}
