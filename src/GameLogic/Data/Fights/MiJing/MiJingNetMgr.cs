namespace GameLogic;

public sealed class MiJingNetMgr : NetModule<MiJingNetMgr>
{
    static MiJingDataMgr Data => MiJingDataMgr.Instance;

    public override void Init()
    {
        On<CSNotifyPlayerMiJingData>(Data.UpdateMiJingData);
        On<CSMiJingRankAwardConfigNotify>(Data.UpdateMiJingRankAwardData);
        On<CSMiJingScoreAwardConfigNotify>(Data.UpdateMiJinScoreAwardData);
    }

    /// <summary>Answered by a push.</summary>
    public void PlayerMiJingDataReq() => Send(new CSPlayerMiJingDataReq());

    public void MiJingSaoDangReq() => Request(new CSMiJingSaoDangReq());

    /// <summary>How far the run has come, in case the player never comes back from it.</summary>
    public void MiJingReportBattle()
    {
        var report = new CSMiJingReportBattle();
        if (BattleCoreSys.Instance.FillCSMiJingBattleResult(report.BattleResult))
            Send(report);
    }
}
