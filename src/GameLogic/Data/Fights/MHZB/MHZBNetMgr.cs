namespace GameLogic;

/// <summary>What the client asks and hears about the treasure arena. What has changed comes as pushes.</summary>
public sealed class MHZBNetMgr : NetModule<MHZBNetMgr>
{
    static MHZBDataMgr Data => MHZBDataMgr.Instance;
    static IMHZBUI Windows => GameEvent.Get<IMHZBUI>();

    public override void Init()
    {
        On<CSMHZBNotifyData>(Data.UpdateMHZBData);
        On<CSMHZBNotifyMatchList>(Data.UpdateMHZBMatchPlayerData);
        On<CSMHZBNotifyTopList>(Data.UpdateMHZBTopListData);
        On<CSNotifyElfData>(push => Data.MarkNewGenies(push.ElfList.Take(push.ElfCnt).Select(elf => (int)elf.ID)));
    }

    public void MHZBRefreshMatchListReq() => Request(new CSMHZBRefreshMatchListReq());

    public void MHZBRecvHangBootyReq() => Request(new CSMHZBRecvHangBootyReq());

    public void MHZBGetBattleRecordReq() => Request(new CSMHZBGetBattleRecordReq(), Windows.MHZBGetBattleRecordData);

    public void MHZBUnlockSlotReq(int slot) =>
        Request(new CSMHZBUnlockSlotReq { SlotID = (uint)slot }, res => Windows.OnUnLockSlot((int)res.SlotID));

    public void MHZBSetBattleListReq(int beast, IReadOnlyDictionary<int, int> slots, Action saved) =>
        Request(
            new CSMHZBSetBattleListReq
            {
                GuardBeastID = beast,
                SlotCnt = slots.Count,
                SlotList = [.. slots.Select(slot => new CSMHZBSlotEntry { SlotID = slot.Key, ID = slot.Value })],
            },
            _ => saved()
        );

    // ---- fights
    public void MHZBStartBattleReq(LordInfoData lord)
    {
        if (LevelCfgMgr.Instance.GetFirstChpCfgByChpType(ChapterType.CHAPTER_TYPE_MHZB) is not { } chapter)
            return;
        Data.CacheLordInfoData = lord;
        Request(
            new CSMHZBStartBattleReq
            {
                Chapter = new() { ChapterID = chapter.ChapterID, Difficult = chapter.Difficult },
                RivalRank = lord.Rank,
            }
        );
    }

    public void MHZBQuickBattleReq(LordInfoData lord) =>
        Request(
            new CSMHZBQuickBattleReq { RivalRank = lord.Rank },
            res => Show(MHZBDataMgr.Moved(res.LastRank, res.Rank), res.BootyList, ID_LABEL_MHZB_CHALLENGE_OVER),
            awards: false
        );

    public void MHZBSaoDangReq(LordInfoData lord) =>
        Request(
            new CSMHZBSaoDangReq { DefRank = lord.Rank },
            res => Show(new() { AgoRanking = (ushort)Data.GetMyRank() }, res.BootyList, ID_LABEL_MHZB_SAODANG_OVER),
            awards: false
        );

    static void Show(CSRankInfo moved, CSBootyAwardList awards, TextDefine title)
    {
        Data.TakeRankChange();
        if (Data.GetMyLordInfoData() is { } own)
            Windows.ShowRankingChangeUI(own, moved, awards, Ui.GetText(title));
    }

    public void MHZBReRandSkillReq(uint gid) =>
        Request(new CSMHZBReRandSkillReq { EventGID = gid }, res =>
            GameEvent
                .Get<IBattleUI>()
                .RefreshMHZBLearnSkill(res.EventData.EventGID, res.EventData.SkillCount, res.EventData.SkillList, res.ReRandNum)
        );

    public void MHZBConfirmSkillReq(uint gid) =>
        Request(new CSMHZBConfirmSkillReq { EventGID = gid }, _ => GameEvent.Get<IBattleUI>().CloseMHZBLearnSkill());
}
