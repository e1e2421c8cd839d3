namespace GameLogic;

/// <summary>What the player asks for his wings. The new state arrives by itself.</summary>
public sealed class WingNetMgr : NetModule<WingNetMgr>
{
    public override void Init()
    {
        WingDataMgr.Instance.OnInit();
        On<CSWingData>(WingDataMgr.Instance.HandWingData);
        On<CSNotifyHorseIsEquip>(WingDataMgr.Instance.HandWingIsEquip);
    }

    public void SendWingEquipReq() => Request(new CSWingEquipReq());

    public void SendWingEquipUnloadReq() => Request(new CSWingEquipUnloadReq());

    public void SendWingLevelUpReq(Action? grown = null) => Request(new CSWingLevelUpReq(), _ => grown?.Invoke());

    public void SendWingStageUpReq(Action? grown = null) => Request(new CSWingStageUpReq(), _ => grown?.Invoke());

    public void WingAwakeLevelUpReq(Action? grown = null) => Request(new CSWingAwakeLevelUpReq(), _ => grown?.Invoke());
}
