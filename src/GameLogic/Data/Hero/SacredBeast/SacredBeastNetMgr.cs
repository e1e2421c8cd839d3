namespace GameLogic;

/// <summary>What the player asks for his sacred beasts. Their new state arrives by itself.</summary>
public sealed class SacredBeastNetMgr : NetModule<SacredBeastNetMgr>
{
    public override void Init() => On<CSNotifySacredBeastData>(SacredBeastDataMgr.Instance.UpdateSacredBeastData);

    public void OnSacredBeastActiveReq(int id, Action? grown = null) =>
        Request(new CSSacredBeastActiveReq { ID = id }, _ => grown?.Invoke());

    public void OnSacredBeastLvUpReq(int id, Action? grown = null) => Request(new CSSacredBeastUpReq { ID = id }, _ => grown?.Invoke());

    public void OnSacredBeastRealmLvUpReq(int id, Action? grown = null) =>
        Request(new CSSacredBeastUpFieldReq { ID = id }, _ => grown?.Invoke());
}
