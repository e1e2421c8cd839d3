namespace GameLogic;

/// <summary>What the player asks for his spirits. Their new state arrives by itself.</summary>
public sealed class SpiritNetMgr : NetModule<SpiritNetMgr>
{
    public override void Init() => On<CSNotifySpiritData>(data => Ui.Me?.SpiritData.UpdateSpiritData(data));

    public void ActivateSpiritReq(uint id, Action? grown = null) => Request(new CSActivateSpiritReq { SpiritID = (int)id }, _ => grown?.Invoke());
    public void SpiritUpLvReq(uint id, Action? grown = null) => Request(new CSSpiritUpLvReq { SpiritID = (int)id }, _ => grown?.Invoke());
    public void SpiritUpStarReq(uint id, uint item, Action? grown = null) => Request(new CSSpiritUpStarReq { SpiritID = (int)id, UseItemID = item }, _ => grown?.Invoke());
    public void WearSpiritReq(uint id) => Request(new CSWearSpiritReq { SpiritID = (int)id });
    public void UnWearSpiritReq(uint id) => Request(new CSUnWearSpiritReq { SpiritID = (int)id });
}
