namespace GameLogic;

/// <summary>What the player asks for at the fair. New state arrives by itself.</summary>
public sealed class ImmortalCelebrationNetMgr : NetModule<ImmortalCelebrationNetMgr>
{
    static ImmortalCelebrationDataMgr Data => ImmortalCelebrationDataMgr.Instance;

    public override void Init()
    {
        On<CSNotifyXianJieActSignCfg>(Data.Update);
        On<CSNotifyXianJieActSignData>(Data.Update);
        On<CSNotifyXianJieActTaskCfg>(Data.Update);
        On<CSNotifyXianJieActTaskData>(Data.Update);
        On<CSNotifyXianJieActArcheryCfg>(Data.Update);
        On<CSNotifyXianJieActArcheryData>(Data.Update);
        On<CSNotifyXianJieActGiftCfg>(Data.Update);
        On<CSNotifyXianJieActGiftData>(Data.Update);
    }

    public void SendImmortalCelebrationSignReq(uint day) => Request(new CSXianJieActSignAwardReq { SignDay = day });

    public void SendImmortalCelebrationTaskReq(uint taskId, uint stage) =>
        Request(new CSXianJieActTaskAwardReq { TaskID = taskId, Stage = stage });

    public void SendActArcheryAwardReq(uint score) => Request(new CSXianJieActArcheryAwardReq { ScoreCnt = score });

    public void SendImmortalCelebrationBuyGiftReq(uint giftId) => Request(new CSXianJieActGiftAwardReq { GiftID = giftId });

    /// <summary>What it won is shown when the arrow has arrived.</summary>
    public void SendActArcheryReq() =>
        Request(new CSXianJieActArcheryReq(), reply => Data.UpdateArcheryOneShot(reply.BootyAwardList, reply.Score), awards: false);
}
