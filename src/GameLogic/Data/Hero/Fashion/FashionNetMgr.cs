namespace GameLogic;

/// <summary>What the wardrobe asks of the server. The new state arrives by itself.</summary>
public sealed class FashionNetMgr : Singleton<FashionNetMgr>
{
    static IFashionUI UI => GameEvent.Get<IFashionUI>();

    public void ActiveFashionReq(uint FashionID) => Net.Request(new CSActiveFashionReq { FashionID = (int)FashionID }, reply =>
        {
            uint id = (uint)reply.FashionID;
            if (ItemConfigMgr.Instance.GetFashionConfig(id)?.FashionType != (byte)FashionType.HorseFashionType)
                UI.ShowFashionActiveUI(id);
            UI.ActiveFashionSuccessResult(id);
        });

    public void WearFashionReq(uint FashionID) =>
        Net.Request(new CSWearFashionReq { FashionID = (int)FashionID }, reply => UI.WearFashionSuccessResult((uint)reply.FashionID));

    public void UnWearFashionReq(uint FashionID) =>
        Net.Request(new CSUnWearFashionReq { FashionID = (int)FashionID }, reply => UI.UnWearFashionSuccessResult((uint)reply.FashionID));

    public void UpQualityFashionReq(uint FashionID) =>
        Net.Request(
            new CSUpFashionQualityReq { FashionID = (int)FashionID },
            reply => UI.UpQualityFashionResult((uint)reply.FashionID, true),
            refused: () => UI.UpQualityFashionResult(0, false)
        );

    public void ReqFashionYuanFenUpLv(uint YuanFenID) => Net.Request(new CSUpFashionYuanfenLevelReq { YuanfenID = (int)YuanFenID });
}
