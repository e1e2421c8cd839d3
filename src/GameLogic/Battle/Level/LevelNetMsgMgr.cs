namespace GameLogic;

/// <summary>What the client asks and hears about chapters and their stages.</summary>
public sealed class LevelNetMsgMgr : NetModule<LevelNetMsgMgr>
{
    /// <summary>A revival that may be paid for, but was not answered.</summary>
    CSPkg? m_relive;

    static BattleSys Battle => BattleSys.Instance;

    public LevelNetMsgMgr()
    {
        On<CSLevelNotifyEnterStage>(push =>
        {
            m_relive = null;
            if (Granted(push.Result))
                Battle.StartLevel(push);
        });
        On<CSLevelFinStageRes>(OnFinStage);
        On<CSLevelOpenNextStageRes>(res =>
        {
            // while the world's disk is full, the way on is asked for again
            if (!Granted(res.Result) && res.Result.Ret != (int)Refusal.NotKept)
                GoHome();
        });
        On<CSLevelFailStageRes>(res =>
        {
            if (res.Result.Ret == (int)Refusal.Updated)
                UISys.Mgr.ShowTipMsg(res.Result);
            if (Battle.GetLevelMgr().IsLoadedStatus) // who has given up twice may have his result already, or be at home
                Battle.GetLevelMgr().SetWaitFinStageReq(FinChapterReq());
        });
        On<CSFinChapterRes>(OnFinChapter);
        On<CSNotifyLevelAttrKvData>(push =>
        {
            if (Battle.IsInBattle())
                Battle.SetAttrKvData(push);
        });
        On<CSNotifyLearnSkill>(push =>
        {
            if (Battle.IsInBattle())
                Battle.LearnSkill(push);
        });
        On<CSNotifyUnFinishLevelData>(push =>
        {
            if (Battle.GoesOn(push))
                return;
            if (Battle.IsInBattle())
                Battle.LeaveBattle(true, null);
            GameEvent.Get<ICommUI>().CacheUnFinishLevelData(push);
        });
        On<CSNotifyEnterStageLeftTime>(push => GameEvent.Get<IBattleUI>().OnEnterStageLeftTime(push.LeftTime, true));
        On<CSNotifyWorldBossData>(Battle.HandWorldBossData);
        On<CSNotifyPlayerWorldBossData>(Battle.HandWorldBossFights);
        On<CSNotifyWorldBossActTime>(WorldBossDataMgr.Instance.HandBossTime);
        On<CSItemChallengeXyNumNotify>(push =>
        {
            Battle.m_curUseHCLForXyBatlle = (int)push.DailyChallengeNum;
            GameEvent.Get<IBattleUI>().RefreshBuyXYFightCnt();
        });
        On<CSNotifyXyRankChangeEvent>(push => GameEvent.Get<IBattleUI>().OnXYRankChgEvent(push));
        On<CSNotifyGifData>(LevelEmojiDataMgr.Instance.UpdataEmjioList);
        On<CSLevelNotifyGif>(push =>
            (ActorManager.Instance.GetActorByRoleID(push.RoleID) as GamePlayer)?.HandEmjio(push.RoleID, push.GifID)
        );
        On<CSNotifyLevelRoomStatus>(push =>
        {
            if (Battle.IsInBattle())
                Battle.CheckServerStatusMatch(push);
            else
                QueryUnFinishBattle();
        });
    }

    static bool Granted(ProtoResult result)
    {
        if (result.Ret == 0)
            return true;
        UISys.Mgr.ShowTipMsg(result);
        return false;
    }

    /// <summary>Its packet may have to be sent again, so the caller keeps it.</summary>
    static CSPkg SendKept(IMessage message)
    {
        var pkg = ProtoUtil.BuildCSMsg(message);
        GameClient.Instance.SendCSMsg(pkg);
        return pkg;
    }

    // ---- chapters
    static net.ChapterInfo Chapter(int chapterID, LevelDifficultType difficult, int section = 0) =>
        new()
        {
            ChapterID = chapterID,
            Difficult = (int)difficult,
            Section = section,
        };

    public void StartChapterReq(int chapterID, LevelDifficultType difficult, int section = 0)
    {
        if (
            Ui.Refuse(!SmallPkgSys.Instance.CheckCanEnterChapter(chapterID), ID_LABEL_SMALL_PKG_NEED_DOWNLOAD)
            || Ui.Refuse(PvpSys.Instance.IsMatching, ID_LABEL_PVP_MATCHING_TIP)
        )
            return;
        GameClient.Instance.OnceEntered(() => Request(new CSStartChapterReq { Chapter = Chapter(chapterID, difficult, section) }));
    }

    /// <summary>The rewards of a passed chapter without the fight.</summary>
    public void SendaoDangReq(LevelDifficultType difficult, int chapterID, Action<bool>? done = null) =>
        Request(
            new CSLevelSaoDangReq { Chapter = Chapter(chapterID, difficult) },
            SaoDangDataMgr.Instance.HandSaoDangAward,
            done,
            awards: false
        );

    /// <summary>
    /// Doubles cost and rewards of a hell chapter once more, or goes
    /// back to the single ones. The answer comes with the level data.
    /// </summary>
    public void SendHellDoubleReq(int chapterID, LevelDifficultType diff) =>
        Request(new CSHellLevelRedoubleReq { Chapter = Chapter(chapterID, diff) });

    public void RequestContinueChapter() => Send(new CSContinueChapterReq());

    public void QueryUnFinishBattle() => Send(new CSQueryUnFinishLevelData());

    public void ReqForceReEnterStage() => Send(new CSForceEnterStageReq());

    public CSPkg FinChapterReq() => SendKept(new CSFinChapterReq());

    void OnFinChapter(CSFinChapterRes res)
    {
        if (!Granted(res.Result))
        {
            GoHome();
            return;
        }
        var level = Battle.GetLevelMgr();
        if (level.Status == LevelStatus.StatusWaitExitHome)
            return; // an answer to a repeated question
        if (level.IsInBattleScene())
            level.Status = LevelStatus.StatusWaitExitHome;
        if (Battle.IsYiJieShouChao && Game.Me is { } me && BattleCoreSys.Instance.BeastTideReportSkill(me.roleid) is { } skills)
            MonsterTideNetMgr.Instance.ReportBeastTideSkill(skills);
        GameEvent.Get<IBattleUI>().ShowBattleResultUI(res);
        GameEvent.Get<IBattleUI>().CloseAllBattleUI(false);
        if (Battle.IsMulti() && BaseConfigInfo.LocalAreaType == LocalAreaType.TW)
            DEventLogReport.BattlePing(
                new Dictionary<string, string>
                {
                    ["battle_ping"] = $"{BattleCoreSys.Instance.AveragePing}",
                    ["uin"] = $"{DataCenterSys.Instance.GetUserLoginId()}",
                }
            );
    }

    // ---- stages
    public CSPkg OpenNextStage(int selectStageType) => SendKept(new CSLevelOpenNextStageReq { SelectStageType = selectStageType });

    /// <summary>null: the record of the fight does not fit into a packet, so the chapter must end without it.</summary>
    public CSPkg? FinStageReq()
    {
        var req = new CSLevelFinStageReq();
        if (!BattleCoreSys.Instance.FillClientData(req.ClientData))
            return null;
        if (ClientGm.SaveBattleRecord)
            Battle.SaveRecord();
        return SendKept(req);
    }

    public CSPkg? SendStageFailReq()
    {
        var req = new CSLevelFailStageReq();
        return BattleCoreSys.Instance.FillClientData(req.ClientData) ? SendKept(req) : null;
    }

    void OnFinStage(CSLevelFinStageRes res)
    {
        if (!Battle.IsInBattle())
            return;
        if (Granted(res.Result))
            Battle.GetLevelMgr().OnFinStage(res);
        else if (res.Result.Ret != (int)Refusal.NotKept)
            GoHome();
    }

    /// <summary>The server sees the chapter differently: it knows best how to go on.</summary>
    void GoHome()
    {
        if (Battle.SafeBackToHome())
            QueryUnFinishBattle();
    }

    public void ReportLevelRunDataReq(BattleCore.ActorData data) =>
        Send(
            new CSReportLevelRunDataReq
            {
                ActorRunData = new()
                {
                    Hp = data.HP,
                    Mp = data.MP,
                    AutoReliveNum = data.AutoReliveCnt,
                    AutoReliveHpRate = data.ReliveHpPercent.AsFloat(),
                    Shield = data.Shield,
                    ShieldNew = data.ShieldNew,
                    NoDeathCount = data.NoDeathCount,
                    NoDeathCountNew = data.NoDeathCountNew,
                    NeedLearnBuffID = data.NeedLearnBuffID,
                },
            }
        );

    /// <summary>Asks again with the same packet until there is an answer, so that one death is paid for once.</summary>
    public void ReliveReq(int stage, uint mapId, Action onReliveRes, Action<bool> done)
    {
        m_relive ??= ProtoUtil.BuildCSMsg(new CSLevelReliveReq { Stage = stage, MapID = (int)mapId });
        Net.Request<CSLevelReliveRes>(
            m_relive,
            _ =>
            {
                m_relive = null;
                onReliveRes();
            },
            done,
            refused: () => m_relive = null
        );
    }

    // ---- events of a stage
    /// <param name="unanswered">The line broke: the player may choose again.</param>
    public void SelectLevelEventReq(uint gid, int idx, Action? unanswered = null)
    {
        bool refused = false;
        Request(
            new CSSelectLevelEventReq { EventGID = (int)gid, SkillIdx = idx },
            HandleSelectLevelEventRes,
            granted =>
            {
                if (granted)
                    return;
                if (refused || unanswered == null)
                    Battle.GetLevelMgr().EventMgr.DropChoice();
                else
                    unanswered();
            },
            awards: false,
            refused: () => refused = true
        );
    }

    static void HandleSelectLevelEventRes(CSSelectLevelEventRes res)
    {
        if (!Battle.IsInBattle())
            return;
        var type = (LevelEventType)res.EventType;
        GameEvent.Get<IBattleUI>().OnLevelEventSuccess(type, res);
        if (type == LevelEventType.LevelEventEvil)
            GameEvent.Get<IBattleUI>().OnLearnEvilSkillSuccess();
        else if (type is LevelEventType.LevelEventLevelUpSkill or LevelEventType.LevelEventHellLevelRandomSkill)
            GameEvent.Get<IBattleUI>().OnLearnSkillSuccess();
        Battle.OnSelectLevelEvent();
        foreach (var award in res.BootyList.AwardItem.Take((int)res.BootyList.AwardItemCnt))
            if (award.AwardItemType == (int)BootyItemType.BOOTY_ITEM_TYPE_GOLD && Battle.GetRunData(0) is { } run)
            {
                run.AddDropGold((uint)award.AwardItemCnt);
                GameEvent.Get<IBattleUI>().RefreshBattleUIGold();
            }
    }

    /// <summary>Other skills to begin a hell chapter with, for diamonds.</summary>
    public void HellLevelReRandSkillReq(uint gid) =>
        Request(new CSHellLevelReRandSkillReq { EventGID = gid }, res =>
            GameEvent
                .Get<IBattleUI>()
                .RefreshHellLevelLearnSkill(res.EventData.EventGID, res.EventData.SkillCount, res.EventData.SkillList, res.ReRandNum)
        );

    public void HellLevelConfirmSkillReq(uint gid) =>
        Request(new CSHellLevelConfirmSkillReq { EventGID = gid }, _ => GameEvent.Get<IBattleUI>().CloseHellLevelLearnSkillUI());

    // ---- the world boss
    public void SendBuyBossBattleCountReq() => Request(new CSBuyBossBattleCountReq());

    public void ReqBossReRandSkillReq(uint gid) =>
        Request(new CSBossReRandSkillReq { EventGID = gid }, res =>
            GameEvent
                .Get<IBattleUI>()
                .RefreshWorldBossLearnSkill(res.EventData.EventGID, res.EventData.SkillCount, res.EventData.SkillList, res.ReRandNum)
        );

    public void RequestBossConfirmSelectSkillReq(uint gid) =>
        Request(new CSBossConfirmSelectSkillReq { EventGID = gid }, _ => GameEvent.Get<IBattleUI>().CloseWorldBossLearnSkill());

    // ---- the trial vale
    public void SendBuyXYBattleCountReq(XYBuyType type) => Request(new CSBuyChallengeXyNumReq { Type = (byte)type });

    public void XyReRandSkillReq(uint gid) =>
        Request(new CSXyReRandQuickLearnedSkillReq { EventGID = gid }, res =>
            GameEvent
                .Get<IBattleUI>()
                .RefreshXYQuickLearnSkill(res.EventData.EventGID, res.EventData.SkillCount, res.EventData.SkillList, res.ReRandNum)
        );

    public void XyConfirmSkillReq(uint gid) =>
        Request(new CSXyConfirmSelectSkillReq { EventGID = gid }, _ => GameEvent.Get<IBattleUI>().CloseXYQuickLearnSkillUI());

    public void XyResetStageReq(uint gid) =>
        Request(new CSXyResetStageReq { EventGID = gid }, _ => GameEvent.Get<IBattleUI>().CloseXYQuickLearnSkillUI());

    // ---- faces; what changes comes as a push of its own
    public void UnlockGifReq(int gifId) => Request(new CSUnlockGifReq { GifID = (ulong)gifId });

    public void EquipGifReq(int gifId, int location) => Request(new CSEquipGifReq { GifID = gifId, Location = location });

    public void UnequipGifReq(int gifId) => Request(new CSUnequipGifReq { GifID = gifId });

    public void LevelSendGifReq(int gifId) => Request(new CSLevelSendGifReq { GifID = gifId });

    /// <param name="done">In every case: the stored choice is the one that counts.</param>
    public void HiddenGifReq(bool hide, Action done) =>
        Request(new CSHiddenGifReq { Hidden = (byte)(hide ? 1 : 0) }, _ => LevelEmojiDataMgr.Instance.SetHide(hide), _ => done());
}
