namespace GameLogic;

/// <summary>What the player asks for his meridians. Their new state arrives by itself.</summary>
public sealed class JingMaiNetMgr : NetModule<JingMaiNetMgr>
{
    public override void Init()
    {
        On<CSNotifyJingMaiData>(JingMaiSys.Instance.HandJingMaiData);
        On<CSNotifyMaiLuo>(JingMaiSys.Instance.HandNotifyMaiLuo);
    }

    public void SendJingMaiLvUpReq(uint times, Action? grown = null)
    {
        bool opens = times >= JingMaiSys.Instance.StrokesLeft;
        Request(new CSJingMaiLvUpReq { Times = times }, _ =>
        {
            if (opens)
                Ui.Tip(ID_LABEL_JINGMAI_DATONG_SUC);
            else
                UISys.Mgr.ShowTipMsg(UiCaptions.Translate("又近一步|A little further"));
            grown?.Invoke();
        });
    }

    public void SendJingMaiExtraLvUpReq(uint id) =>
        Request(new CSJingMaiExtraLvUpReq { JingMaiID = id }, _ => UISys.Mgr.ShowTipMsg(UiCaptions.Translate("淬炼成功|Tempered")));
}
