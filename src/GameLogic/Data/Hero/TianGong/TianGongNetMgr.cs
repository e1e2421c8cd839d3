namespace GameLogic;

/// <summary>What the player asks for his works of heavenly craft. Their new state arrives by itself.</summary>
public sealed class TianGongNetMgr : NetModule<TianGongNetMgr>
{
    static ITianGongUI Told => GameEvent.Get<ITianGongUI>();

    public override void Init() =>
        On<CSNotifyTianGongData>(data =>
        {
            Game.Me?.TianGongData.UpdateTianGongData(data);
            Told.TianGongDataChange();
        });

    public void ActivateTianGongReq(uint type, Action? grown = null) =>
        Request(new CSActivateTianGongReq { TianGongType = type }, _ => grown?.Invoke());

    public void WearTianGongReq(uint type) => Request(new CSWearTianGongReq { TianGongType = type });

    public void UnWearTianGongReq(uint type) => Request(new CSUnWearTianGongReq { TianGongType = type });

    public void TianGongUpLvReq(uint type, Action? grown = null) =>
        Request(new CSTianGongUpLvReq { TianGongType = type }, _ => grown?.Invoke());

    public void TianGongUpStarLvReq(uint type, Action? grown = null) =>
        Request(new CSTianGongUpStarLvReq { TianGongType = type }, _ => grown?.Invoke());

    public void LianXieActivateReq(uint lianXieID) => Request(new CSLianXieActivateReq { LianXieID = lianXieID });

    public void TianGongSublimationReq(uint type, int cnt) => Request(new CSTianGongTemperReq { Type = (int)type, Count = cnt }, reply =>
        {
            Game.Me?.TianGongData.UpdateTianGongSublimationData(reply);
            Told.UpdateTianGongSublimationData();
        });

    public void TianGongSublimationBreakReq(uint type) => Request(new CSTianGongBreakReq { Type = (int)type }, reply =>
        {
            Game.Me?.TianGongData.UpdateTianGongSublimationBreakLevel(reply);
            Told.UpdateTianGongSublimationData();
        });
}
