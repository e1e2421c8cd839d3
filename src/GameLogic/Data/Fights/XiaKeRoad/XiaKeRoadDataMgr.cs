namespace GameLogic;

/// <summary>The road of deeds: which chapters bring honour, and what they have brought today.</summary>
public sealed class XiaKeRoadDataMgr : DataCenterModule<XiaKeRoadDataMgr>
{
    sealed class State
    {
        public CSNotifyXiaKeChapterConfig Chapters = new();
        public CSNotifyXiaKeChapterData Own = new();
    }

    static State Current => PerRole<State>.Now;

    public override void Init()
    {
        Net.On<CSNotifyXiaKeChapterConfig>(chapters =>
        {
            Current.Chapters = chapters;
            GameEvent.Get<IXiaKeRoadUI>().OnXiaKeRoadDataChange();
        });
        Net.On<CSNotifyXiaKeChapterData>(own =>
        {
            Current.Own = own;
            if (Game.Me is not { } me)
                return;
            me.UpdateXiaKeRoadValue(own.XiaKeValue);
            GameEvent.Get<IXiaKeRoadUI>().OnXiaKeRoadDataChange();
        });
    }

    public CSNotifyXiaKeChapterConfig GetXiaKeChapterConfig() => Current.Chapters;

    public CSNotifyXiaKeChapterData GetXiaKeChapterData() => Current.Own;

    public CSXiaKeValueDataEntry? GetXiaKeChapterDataEntry(uint id) =>
        Current.Own.XiaKeValueList.Take((int)Current.Own.XiaKeValueCnt).FirstOrDefault(entry => entry.ID == id);

    public bool IsSetXiaKe() => Current.Own.IsXiaKe != 0;
}

public sealed class XiaKeRoadNetMgr : NetModule<XiaKeRoadNetMgr>
{
    /// <summary>The new state comes by itself.</summary>
    public void SetXiaKeRoadStateReq(bool isHero) => Send(new CSSetXiaKeStateReq { IsXiaKe = (byte)(isHero ? 1 : 0) });
}
