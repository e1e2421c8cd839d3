namespace GameLogic;

public sealed class XianYuanNetMgr : NetModule<XianYuanNetMgr>
{
    static XianYuanDataMgr Data => XianYuanDataMgr.Instance;

    public override void Init()
    {
        On<CSNotifyXianYuanData>(Data.UpdateXianYuanData);
        On<CSNotifyXianYuanGiftCfg>(Data.UpdateXianYuanGiftCfg);
        On<CSNotifyXianYuanGiftData>(Data.UpdateXianYuanGiftData);
    }

    public void NotifyGlobalXianYuanDataReq(uint id, uint first, uint last) =>
        Request(
            new CSNotifyGlobalXianYuanDataReq
            {
                XianYuanID = id,
                MinXianYuanRank = first,
                MaxXianYuanRank = last,
            },
            Data.UpdateGlobalXianYuanData
        );

    public void RoleModelInfoReq(ulong role) =>
        Request(new CSRoleModelInfoReq { RoleID = role }, GameEvent.Get<IXianYuanMainUI>().UpdatXianYuanRoleModel);

    public void GetXianYuanRecordReq() => Request(new CSGetXianYuanRecordReq(), GameEvent.Get<IXianYuanMainUI>().UpdateXianYuanRecord);

    public void XianYuanClearRedNodeReq(XianYuanRedNodeType type) => Send(new CSXianYuanClearRedNodeReq { RedNodeType = (byte)type });

    public void XianYuanAwardBoxReq() => Request(new CSXianYuanAwardBoxReq(), _ => GameEvent.Get<IXianYuanMainUI>().XianYuanAwardBoxRes());

    public void XianYuanBuyGiftReq(uint gift) => Request(new CSXianYuanBuyGiftReq { GiftID = gift });

    public void BuyXianYuanBattleCountReq() => Request(new CSBuyXianYuanBattleCountReq());

    public void XianYuanReRandSkillReq(uint gid) =>
        Request(new CSXianYuanReRandSkillReq { EventGID = gid }, res =>
            GameEvent
                .Get<IBattleUI>()
                .RefreshWorldBossLearnSkill(res.EventData.EventGID, res.EventData.SkillCount, res.EventData.SkillList, res.ReRandNum)
        );

    public void XianYuanConfirmSkillReq(uint gid) =>
        Request(new CSXianYuanConfirmSkillReq { EventGID = gid }, _ => GameEvent.Get<IBattleUI>().CloseWorldBossLearnSkill());

    public void XianYuanBattleReq(uint id, uint rank) => Request(new CSXianYuanBattleReq { XianYuanID = id, XianYuanRank = rank }, _ =>
        {
            Data.UpdateChallangeXianYuanID(id);
            LevelNetMsgMgr.Instance.StartChapterReq(
                XianYuanConfigMgr.Instance.GetIntParam(XianYuanParam.XIANYUAN_PARAM_CHAPTER_ID),
                LevelDifficultType.DifficultNormal
            );
        });
}
