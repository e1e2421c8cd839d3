namespace GameLogic;

/// <summary>The floor where the player stands, what he has found there, and what others did.</summary>
public sealed class FiveElementCellarDataMgr : BaseLogicSys<FiveElementCellarDataMgr>
{
    sealed class State
    {
        public readonly FiveElementCellarInfo Info = new();
        public CSNotifyWXDungeonFloorShowData Shown = new();
        public CSNotifyWXDungeonFloorData Floor = new();
        public CSGetWXDungeonRecordRes News = new();
        public List<CSWuXingDungeonGiftData> Gifts = [];
    }

    static State S => PerRole<State>.Now;
    static IFiveElementCellarUI Windows => GameEvent.Get<IFiveElementCellarUI>();

    public FiveElementCellarInfo GetFiveElemInfo() => S.Info;

    public CSNotifyWXDungeonFloorShowData FiveElemShowData => S.Shown;
    public CSNotifyWXDungeonFloorData FiveElemFloorData => S.Floor;
    public IReadOnlyList<CSWuXingDungeonGiftData> FiveElemShowGiftDataList => S.Gifts;
    public CSGetWXDungeonRecordRes BroadData => S.News;

    public bool GetIsRecFinalReward() => S.Info.IsRecFinalReward;

    public void UpdtaFiveElemShowData(CSNotifyWXDungeonFloorShowData data)
    {
        S.Shown = data;
        S.Info.UpdateInfo(data);
        Windows.FiveElementCellarDataChange();
    }

    public void UpdtaFiveElemFloorData(CSNotifyWXDungeonFloorData data)
    {
        S.Floor = data;
        S.Info.UpdateInfo(data);
        Windows.FiveElementCellarDataChange();
    }

    public void UpdtaFiveElemBuyGiftData(CSNotifyWXDungeonGiftData data)
    {
        S.Gifts = [.. data.GiftList.Take((int)data.GiftCnt)];
        Windows.UpdtaFiveElemBuyGiftData();
    }

    public void UpdtaFiveElemBroadData(CSGetWXDungeonRecordRes data)
    {
        S.News = data;
        Windows.FiveElemCellarRefreshBroad();
    }
}
