namespace GameLogic;

public sealed class DanYaoNetMgr : NetModule<DanYaoNetMgr>
{
    public override void Init()
    {
        On<CSNotifyDanYaoUseData>(DanYaoDataMgr.Instance.UpdateUseData);
        On<CSNotifyDanYaoComposeData>(DanYaoDataMgr.Instance.UpdateComposeData);
    }

    public void DanYaoUseItemReq(uint elixir, long count, Action taken) => Request(new CSDanYaoUseItemReq { DanYaoItemID = (int)elixir, ItemCnt = (int)Math.Min(count, int.MaxValue) }, _ => taken());
    public void DanYaoUseAllReq(Action taken) => Request(new CSDanYaoUseAllReq(), _ => taken());

    /// <summary>What needs no time is taken off the stove at once.</summary>
    public void DanYaoStartComposeReq(uint elixir, uint count) => Request(new CSDanYaoStartComposeReq { DanYaoItemID = elixir, ItemCnt = count }, _ =>
    {
        if (DanYaoConfigMgr.Instance.GetDanYaoCfg(elixir)?.ComposeTime == 0) DanYaoFinishComposeReq(elixir);
    });

    public void DanYaoFinishComposeReq(uint elixir) => Request(new CSDanYaoFinishComposeReq { DanYaoItemID = elixir }, done => GameEvent.Get<IDanYaoUI>().OnDanYaoCompoundSuccess(done.BootyList), awards: false);
}
