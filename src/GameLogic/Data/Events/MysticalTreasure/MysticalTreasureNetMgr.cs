namespace GameLogic;

public sealed class MysticalTreasureNetMgr : NetModule<MysticalTreasureNetMgr>
{
    static MysticalTreasureDataMgr Data => MysticalTreasureDataMgr.Instance;

    public override void Init()
    {
        On<CSNotifyJiangHuActCfg>(Data.Update);
        On<CSNotifyJiangHuActData>(Data.Update);
    }

    /// <summary>Which one it is has arrived by then; what it holds is shown when the orb is calm again.</summary>
    public void HandleTreasureFindReq(Action<CSBootyAwardList> found, Action<bool> done) =>
        Request(new CSJiangHuActFindReq(), reply => found(reply.BootyAwardList), done, awards: false);
}
