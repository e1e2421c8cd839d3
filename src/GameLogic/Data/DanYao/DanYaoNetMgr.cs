namespace GameLogic;

public sealed class DanYaoNetMgr : NetModule<DanYaoNetMgr>
{
    public override void Init() => On<CSNotifyDanYaoUseData>(DanYaoDataMgr.Instance.UpdateUseData);

    public void DanYaoUseItemReq(uint elixir, long count) => Request(new CSDanYaoUseItemReq { DanYaoItemID = (int)elixir, ItemCnt = (int)Math.Min(count, int.MaxValue) });
    public void DanYaoUseAllReq() => Request(new CSDanYaoUseAllReq());

    /// <summary>What needs no time is taken off the stove at once.</summary>
    public void DanYaoStartComposeReq(uint elixir, uint count) => Request(new CSDanYaoStartComposeReq { DanYaoItemID = elixir, ItemCnt = count }, _ => DanYaoFinishComposeReq(elixir));
    public void DanYaoFinishComposeReq(uint elixir) => Request(new CSDanYaoFinishComposeReq { DanYaoItemID = elixir });
}
