namespace GameLogic;

/// <summary>Fights among players. All frames come from the relay server.</summary>
public sealed partial class BattleSys
{
    public void StartPvp(CSPvpNotifyEnterBattle resData)
    {
        m_relayMgr.Reset();
        if (
            PvpSys.Instance.GetPvpChapterCfg() is not { } chapter
            || !ChangeChapter(chapter.ChapterID, (LevelDifficultType)chapter.Difficult, 0)
        )
            return;
        (IsClientOnly, m_battleStatus, CurWorBossLevelTime) = (false, 0, 0);
        DEngineUtil.SetFrameRate(BattleFrameRate);
        m_listRunData.Clear();
        foreach (var player in resData.PlayerData.Take(resData.PlayerCnt))
            m_listRunData.Add(new(chapter.ChapterID, new() { PlayerData = player.BattlePlayData, ActorLevel = 1 }));
        var start = new CSBattleLevelStartParam
        {
            MapID = (uint)resData.MapID,
            RandomSeed = resData.RandSeed,
            BattleType = (int)Mode.Rules,
        };
        m_relayMgr.StartRelayLevel(resData.RelayRoomInfo, relay => EnterLevel(new(start, relay: relay)));
    }

    /// <summary>Their end is told in their own words.</summary>
    void StopDuel(bool gaveUp)
    {
        var duels = PvpNetMsgMgr.Instance;
        m_levelMgr.SetWaitFinStageReq(gaveUp ? duels.PvpBattleLeaveReq() : duels.PvpBattleFinReq());
        m_relayMgr.Reset();
    }
}
