namespace GameLogic;

/// <summary>What the player asks of the wheels. New state arrives by itself.</summary>
public sealed class LuckWheelNetMgr : NetModule<LuckWheelNetMgr>
{
    static LuckWheelDataMgr Data => LuckWheelDataMgr.Instance;

    public override void Init()
    {
        On<CSNotifyTurnTableParamCfg>(Data.HandTurnTableParamCfg);
        On<CSNotifyTurnTableCellCfg>(Data.HandTurnTableCellList);
        On<CSNotifyTurnTableBoxCfg>(Data.HandTurnTableBoxList);
        On<CSNotifyTurnTableTurnData>(Data.HandTurnTableData);
        On<CSNotifyTurnTableAwardData>(Data.HandTurnTableBoxAwardData);
        On<CSGetNotifyChargeTurnTableCfg>(Data.HandChargeTurnTableCfg);
        On<CSNotifyTurnTableBuyDiamond>(Data.HandTurnTableBuyDiamond);
    }

    /// <summary>What it won is shown when the wheel has come to rest.</summary>
    public void SendTurntableTurnReq(uint type, uint turnCount) =>
        Request(
            new CSTurntableTurnReq { TurnTableType = type, TurnCnt = turnCount },
            reply =>
            {
                Data.UpdataAward(reply);
                GameEvent.Get<ILuckWheelUI>().TurntableTurnSucc(reply);
            },
            awards: false
        );

    public void SendTableBoxAwardReq(uint type, uint NeedTurnCnt) =>
        Request(new CSGetTurnTableBoxAwardReq { TurnTableType = type, NeedTurnCnt = NeedTurnCnt });

    public void TurnTableJumpAnimationReq(uint Operate) => Request(new CSTurnTableJumpAnimationReq { Operate = (byte)Operate });
}
