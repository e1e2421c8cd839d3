namespace GameLogic;

/// <summary>What the player asks for his meridians. Their new state arrives by itself.</summary>
public sealed class JingMaiNetMgr : NetModule<JingMaiNetMgr>
{
    public override void Init()
    {
        On<CSNotifyJingMaiData>(JingMaiSys.Instance.HandJingMaiData);
        On<CSNotifyMaiLuo>(JingMaiSys.Instance.HandNotifyMaiLuo);
    }

    public void SendJingMaiLvUpReq(uint times, Action? grown = null) => Request(new CSJingMaiLvUpReq { Times = times }, _ => Opened(grown));

    public void SendJingMaiExtraLvUpReq(uint id) => Request(new CSJingMaiExtraLvUpReq { JingMaiID = id }, _ => Opened(null));

    static void Opened(Action? grown)
    {
        Ui.Tip(ID_LABEL_JINGMAI_DATONG_SUC);
        grown?.Invoke();
    }
}
