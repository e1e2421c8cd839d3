namespace GameLogic;

/// <summary>What the player asks for at the drums. New state arrives by itself.</summary>
public sealed class TribalCarnivalNetMgr : NetModule<TribalCarnivalNetMgr>
{
    static TribalCarnivalDataMgr Data => TribalCarnivalDataMgr.Instance;
    static ITribalCarnivalUI Windows => GameEvent.Get<ITribalCarnivalUI>();

    public override void Init()
    {
        On<CSNotifyTribalCarnivalCfg>(Data.UpdateTribalCarnivalCfg);
        On<CSNotifyTribalCarnivalData>(Data.UpdateTribalCarnivalData);
    }

    public void TribalCarnivalSuppSignReq(int day) =>
        Request(new CSTribalCarnivalSuppSignReq { LoginDay = day }, _ => Windows.OnTribalCarnivalReLoginSuccess());

    public void TribalCarnivalRecvSignReq(int day) => Request(new CSTribalCarnivalRecvSignReq { LoginDay = day });

    public void TribalCarnivalSetBootyBoxReq(int gift, int box, int booty) =>
        Request(
            new CSTribalCarnivalSetBootyBoxReq
            {
                GiftID = gift,
                BootyBoxID = box,
                BootyID = booty,
            },
            _ => Windows.OnTribalCarnivalSelectUIClose()
        );

    public void TribalCarnivalBuyGiftReq(int gift) =>
        Request(new CSTribalCarnivalBuyGiftReq { GiftID = gift }, _ => Ui.Close<TribalCarnivalSelectUI>());

    public void TribalCarnivalRecvTaskReq(int task) => Request(new CSTribalCarnivalRecvTaskReq { TaskID = task });

    public void TribalCarnivalExchangeReq(int booty, int count) =>
        Request(new CSTribalCarnivalExchangeReq { iBootyID = booty, iCnt = count }, _ => Windows.CloseTribalCarnivalCreditBuyUI());

    public void TribalCarnivalMilestoneReq(int milestone) => Request(new CSTribalCarnivalMilestoneReq { Milestone = milestone });

    public void SendTribalCarnivalGiftClickReq() => Request(new CSTribalCarnivalClickGiftReq(), wait: false);

    /// <summary>What it won is shown when the drum has come to rest.</summary>
    public void TribalCarnivalLotteryReq(uint count) =>
        Request(new CSTribalCarnivalLotteryReq { LotteryCnt = count }, Windows.TurnWheelSucc, awards: false);
}
