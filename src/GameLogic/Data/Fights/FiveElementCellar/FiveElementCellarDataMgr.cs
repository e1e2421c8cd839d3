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

    static State Current => PerRole<State>.Now;
    static IFiveElementCellarUI Windows => GameEvent.Get<IFiveElementCellarUI>();

    public FiveElementCellarInfo GetFiveElemInfo() => Current.Info;

    public CSNotifyWXDungeonFloorShowData FiveElemShowData => Current.Shown;
    public CSNotifyWXDungeonFloorData FiveElemFloorData => Current.Floor;
    public IReadOnlyList<CSWuXingDungeonGiftData> FiveElemShowGiftDataList => Current.Gifts;
    public CSGetWXDungeonRecordRes BroadData => Current.News;

    public bool GetIsRecFinalReward() => Current.Info.IsRecFinalReward;

    public void UpdtaFiveElemShowData(CSNotifyWXDungeonFloorShowData data)
    {
        Current.Shown = data;
        Current.Info.UpdateInfo(data);
        Windows.FiveElementCellarDataChange();
    }

    public void UpdtaFiveElemFloorData(CSNotifyWXDungeonFloorData data)
    {
        Current.Floor = data;
        Current.Info.UpdateInfo(data);
        Windows.FiveElementCellarDataChange();
    }

    public void UpdtaFiveElemBuyGiftData(CSNotifyWXDungeonGiftData data)
    {
        Current.Gifts = [.. data.GiftList.Take((int)data.GiftCnt)];
        Windows.UpdtaFiveElemBuyGiftData();
    }

    public void UpdtaFiveElemBroadData(CSGetWXDungeonRecordRes data)
    {
        Current.News = data;
        Windows.FiveElemCellarRefreshBroad();
    }
}
