namespace GameLogic;

/// <summary>What the player asks for his element tokens. Their new state arrives by itself.</summary>
public sealed class WuXingLingNetMgr : NetModule<WuXingLingNetMgr>
{
    public override void Init() =>
        On<CSNotifyFiveElemTokenData>(data =>
        {
            Game.Me?.UpdateWuXingLingData(data);
            GameEvent.Get<IWuXingLingUI>().OnWuXingLingDataChange();
        });

    public void ReqFiveElemTokenUpLevel(int type, Action? grown = null) =>
        Request(new CSFiveElemTokenUpLevelReq { Type = type }, _ => grown?.Invoke());
}
