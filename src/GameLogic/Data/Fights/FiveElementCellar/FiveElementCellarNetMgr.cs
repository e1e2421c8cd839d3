namespace GameLogic;

public sealed class FiveElementCellarNetMgr : NetModule<FiveElementCellarNetMgr>
{
    static FiveElementCellarDataMgr Data => FiveElementCellarDataMgr.Instance;

    public override void Init()
    {
        On<CSNotifyWXDungeonFloorShowData>(Data.UpdtaFiveElemShowData);
        On<CSNotifyWXDungeonFloorData>(Data.UpdtaFiveElemFloorData);
        On<CSNotifyWXDungeonGiftData>(Data.UpdtaFiveElemBuyGiftData);
    }

    public void FiveElemStartExploreReq() => Request(new CSWXDungeonBeginExploreReq());

    public void FiveElemExploreReq(int index) =>
        Request(new CSExploreWXDungeonReq { EventIndex = index }, res =>
            GameEvent.Get<IFiveElementCellarUI>().FiveElemCellarOpenCard(res.EventIndex, res.Event)
        );

    public void FiveElemNextFloorReq() => Request(new CSEnterWXDungeonNextFloorReq(), _ => FiveElemGetBroadInfoReq());

    public void FiveElemBuyExploreItemReq(int count) => Request(new CSBuyWXDungeonExploreItemReq { BuyCount = count });

    public void FiveElemGetFinalRewardReq() => Request(new CSAwardWXDungeonFinalBossReq());

    public void FiveElemGetBroadInfoReq() => Request(new CSGetWXDungeonRecordReq(), Data.UpdtaFiveElemBroadData, wait: false);

    // ---- skills before the boss
    public void WuXingBossReRandSkillReq(uint gid) =>
        Request(new CSWXDungeonReRandSkillReq { EventGID = gid }, res =>
            GameEvent
                .Get<IBattleUI>()
                .RefreshWorldBossLearnSkill(res.EventData.EventGID, res.EventData.SkillCount, res.EventData.SkillList, res.ReRandNum)
        );

    public void WuXingBossConfirmSkillReq(uint gid) =>
        Request(new CSWXDungeonConfirmSkillReq { EventGID = gid }, _ => GameEvent.Get<IBattleUI>().CloseWorldBossLearnSkill());
}
