namespace GameLogic;

/// <summary>Fights that were fought before. The server hears nothing of them.</summary>
public sealed partial class BattleSys
{
    /// <summary>The replay on screen; null in a live fight.</summary>
    public Replay? Replay { get; private set; }

    /// <param name="file">A name in the folder of records.</param>
    public CSBattleCheckResult StartVisitLevel(string file)
    {
        if (RecordFile.Load(file) is not { } record)
            return CSBattleCheckResult.CS_BATTLE_CHECK_INPUT_INVALID;
        var result = Replay.Read(record, out var replay);
        if (replay == null)
            return result;
        if (IsInBattle())
            LeaveBattle(false, null);
        var (start, chapter) = (record.StartParam, record.Chapter);
        if (!ChangeChapter(chapter.ChapterID, (LevelDifficultType)chapter.Difficult, record.Stage, (int)start.LevelID))
            return CSBattleCheckResult.CS_BATTLE_CHECK_INPUT_INVALID;
        (IsClientOnly, m_battleStatus, Replay) = (true, 0, replay);
        m_listRunData.Clear();
        var players = start.PlayerData.Take(start.PlayerCount).ToList();
        // without the player among the fighters, the camera follows the first of them
        if (Game.Me is { } me && !players.Exists(player => player.BaseData.RoleID == me.roleid))
            players[0].BaseData.RoleID = me.roleid;
        foreach (var player in players)
            m_listRunData.Add(new(chapter.ChapterID, new() { ActorLevel = 1, PlayerData = player }));
        DEngineUtil.SetFrameRate(BattleFrameRate);
        EnterLevel(new(start, replay));
        return result;
    }

    /// <summary>Keeps the fight as it stands; null when there is none, or it is a replay itself.</summary>
    public string? SaveRecord()
    {
        var data = new CSLevelFinStageClientData();
        return Replay == null && m_curChapterCfg is { } chapter && BattleCoreSys.Instance.FillRecord(data)
            ? RecordFile.Save(data, new net.ChapterInfo { ChapterID = chapter.ChapterID, Difficult = chapter.Difficult }, m_curStage)
            : null;
    }
}
