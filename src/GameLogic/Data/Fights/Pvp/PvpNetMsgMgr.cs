namespace GameLogic;

/// <summary>What the client asks and hears about the ladder.</summary>
public sealed class PvpNetMsgMgr : NetModule<PvpNetMsgMgr>
{
    static PvpDataMgr Data => PvpDataMgr.Instance;
    static BattleSys Battle => BattleSys.Instance;

    public override void Init()
    {
        On<CSPvpNotifyAwardCfg>(Data.HandPvpAwardRes);
        On<CSPvpNotifyAwardData>(Data.HandPvpAwarGetInfo);
        On<CSPvpNotifyAreaInfo>(Data.HandPvpAreaInfoRes);
        On<CSPvpBattleFinRes>(OnBattleFin);
        On<CSPvpBattleLeaveRes>(_ => GoHome());
        On<CSPvpNotifyStatisticData>(Data.HandPvpNotifyStatisticData);
        On<CSPvpPlayerLikeDataRes>(today => Data.PvpPlayerStatueCanLike = today.CanLike == 1);
    }

    /// <summary>The answer is heard by <see cref="PvpSys"/>, for it may say how long to wait.</summary>
    public void PvpStartMatchReq() => Send(new CSPvpStartMatchReq());

    public void PvpConfirmMatchReq() => Request(new CSPvpConfirmMatchReq());

    public void PvpCancelMatchReq() => Request(new CSPvpCancelMatchReq());

    // ---- the fight
    public void PvpReliveReq(Action revived, Action<bool> done) => Request(new CSPvpReliveReq(), _ => revived(), done);

    public void ContinuePvpBattleReq() => Request(new CSContinuePvpBattleReq());

    /// <summary>How a duel ends for this player: the caller asks until there is an answer, whatever becomes of the line.</summary>
    public CSPkg PvpBattleFinReq()
    {
        var req = new CSPvpBattleFinReq();
        if (!BattleCoreSys.Instance.FillCSPvpBattleResult(req.BattleResult))
        {
            DLogger.Warning("FillCSPvpBattleResult failed.");
            return PvpBattleLeaveReq(); // whoever never got in must not stay in it
        }
        var packet = ProtoUtil.BuildCSMsg(req);
        GameClient.Instance.SendCSMsg(packet);
        return packet;
    }

    public CSPkg PvpBattleLeaveReq()
    {
        var packet = ProtoUtil.BuildCSMsg(new CSPvpBattleLeaveReq());
        Net.Request<CSPvpBattleLeaveRes>(packet);
        return packet;
    }

    void OnBattleFin(CSPvpBattleFinRes res)
    {
        if (!Battle.IsInBattle() || !Battle.IsPvp || Battle.GetLevelMgr().Status == LevelStatus.StatusWaitExitHome)
            return; // told again after a lost connection, and heard before
        if (Net.Refuses(res))
        {
            Battle.GetLevelMgr().SetWaitFinStageReq(PvpBattleLeaveReq()); // the server has seen another fight
            return;
        }
        if (Battle.GetLevelMgr().IsInBattleScene())
            Battle.GetLevelMgr().Status = LevelStatus.StatusWaitExitHome;
        GameEvent.Get<IPvpUI>().ShowBattleResultUIPvp(res);
        GameEvent.Get<IBattleUI>().CloseAllBattleUI(false);
    }

    static void GoHome()
    {
        if (Battle is { IsPvp: true })
            Battle.LeaveBattle(true, null);
    }

    // ---- awards
    public void SendPvpGetAwardReq(PvpAward kind, uint awardParam, uint awardParamValue = 0) =>
        Request(
            new CSPvpGetAwardReq
            {
                AwardType = (byte)kind,
                AwardParam = awardParam,
                AwardParamValue = awardParamValue,
            }
        );

    /// <summary>All of these kinds that can be had.</summary>
    public void PvpAllAwardReq(params PvpAward[] kinds) =>
        Request(new CSPvpAllAwardReq { AwardTypeCnt = (byte)kinds.Length, AwardTypeList = [.. kinds.Select(kind => (byte)kind)] });

    // ---- whoever is on top
    public void PvpStatueLikeReq() => Request(new CSPvpStatueLikeReq(), _ =>
        {
            PvpStatueLikeDataReq();
            PlayerPvpStatueLikeReq();
        });

    public void PvpStatueLikeDataReq() => Request(new CSPvpStatueLikeDataReq(), res => Data.PvpStatueLikeNum = res.LikeNum);

    public void PlayerPvpStatueLikeReq() => Request(new CSPvpPlayerLikeDataReq());
}
