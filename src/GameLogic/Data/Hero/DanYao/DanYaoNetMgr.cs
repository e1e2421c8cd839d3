namespace GameLogic;

public sealed class DanYaoNetMgr : NetModule<DanYaoNetMgr>
{
    const int MostAtOnce = 999; // on the stove

    public override void Init()
    {
        On<CSNotifyDanYaoUseData>(DanYaoDataMgr.Instance.UpdateUseData);
        On<CSNotifyDanYaoComposeData>(DanYaoDataMgr.Instance.UpdateComposeData);
    }

    public void DanYaoUseItemReq(uint elixir, long count, Action taken) =>
        Request(new CSDanYaoUseItemReq { DanYaoItemID = (int)elixir, ItemCnt = (int)Math.Min(count, int.MaxValue) }, _ => taken());

    public void DanYaoUseAllReq(Action taken) => Request(new CSDanYaoUseAllReq(), _ => taken());

    /// <summary>As many as the herbs are enough for; what is short is offered. False: nothing was put on the stove.</summary>
    public bool Stew(DanYaoConfig row, int most)
    {
        if (DanYaoDataMgr.Instance.ReadyAt(row) is { } ready)
        {
            UISys.Mgr.ShowTipMsg(
                string.Format(UiCaptions.Translate("还要炖 {0}|Simmers for {0}"), TimeLeft.Auto(ready - TimeUtil.GetServerSeconds()))
            );
            return false;
        }
        if (row.DanYaoComposeItemList.FirstOrDefault(herb => herb.ItemID != 0 && Game.Have(herb.ItemID) < herb.ItemCnt) is { } lacks)
        {
            Ui.Spend(lacks.ItemID, lacks.ItemCnt, 0, 0, () => { });
            return false;
        }
        DanYaoStartComposeReq(row.DanYaoItemID, (uint)Math.Min(Math.Min(most, MostAtOnce), DanYaoDataMgr.CanStew(row)));
        return true;
    }

    /// <summary>What needs no time is taken off the stove at once.</summary>
    public void DanYaoStartComposeReq(uint elixir, uint count) =>
        Request(new CSDanYaoStartComposeReq { DanYaoItemID = elixir, ItemCnt = count }, _ =>
        {
            if (DanYaoConfigMgr.Instance.GetDanYaoCfg(elixir)?.ComposeTime == 0)
                DanYaoFinishComposeReq(elixir);
        });

    public void DanYaoFinishComposeReq(uint elixir) =>
        Request(
            new CSDanYaoFinishComposeReq { DanYaoItemID = elixir },
            done => GameEvent.Get<IDanYaoUI>().OnDanYaoCompoundSuccess(done.BootyList),
            awards: false
        );
}
