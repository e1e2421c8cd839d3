namespace GameLogic;

public sealed class HuntNetMgr : NetModule<HuntNetMgr>
{
    public override void Init() => On<CSNotifyHuntData>(HuntData.Instance.UpHuntData);

    /// <param name="count">1, or up to 10.</param>
    public void HuntHuntReq(byte count, Action? done = null) => Request(new CSHuntHuntReq { Num = count }, m =>
        {
            HuntData.Instance.UpHuntData(m);
            done?.Invoke();
        });
}
