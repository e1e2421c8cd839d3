namespace GameLogic;

public sealed class PlayerRankNetMgr : NetModule<PlayerRankNetMgr>
{
    static PlayerRankDataMgr Ranks => PlayerRankDataMgr.Instance;

    public override void Init()
    {
        On<CSNotifyConsumeRankActCfg>(tiers => Ranks.HandConsumeRankActCfg(tiers.RankActBootyCfg));
        On<CSNotifyAllSvrConsumeRankActCfg>(tiers => Ranks.HandCrossSvrConsumeRankActCfg(tiers.RankActBootyCfg));
    }

    /// <param name="callback">Takes the answer instead of the lists.</param>
    public void PlayerRankReq(CSRankIDCommonList type, int num, Action<CSGetPlayerRankRes>? callback = null) =>
        Request(new CSGetPlayerRankReq { RankTypeID = (int)type, TopCnt = num }, callback ?? Ranks.UpdateRankInfo);

    /// <summary>Who came farthest in the secret realm today.</summary>
    public void RequestMiJingData() =>
        PlayerRankReq(CSRankIDCommonList.RANKID_PLAYER_MIJING, 1, res =>
            GameEvent.Get<ILevelUI>().OnMijingTopRankDataChange(res.RankCnt > 0 ? res.RankList[0] : null!)
        );

    /// <summary>The same in the trial vale.</summary>
    public void RequestZevevOvavData() =>
        PlayerRankReq(CSRankIDCommonList.RANKID_PLAYER_XY, 1, res =>
            GameEvent.Get<IZevevOvavUI>().OnZevevOvavTopDataUpdate(res.RankCnt > 0 ? res.RankList[0] : null!)
        );

    public void GetLeagueRankReq(CSRankIDCommonList type, int num) =>
        Request(new CSGetLeagueRankReq { RankTypeID = (int)type, TopCnt = num }, Ranks.UpdateLeagueRankInfo);
}
