namespace GameLogic;

/// <summary>Tasks in the circle of players that the game's host runs.</summary>
public sealed partial class GameClubMainUI : PanelWindow
{
    protected override void RegisterEvent() => RefreshOn(IGameClubUI_Event.UpdateGameClubData);

    /// <summary>The player comes back from the circle's own page.</summary>
    protected override void OnCreate() => MiniGameLib.AddListenerWXOnShow(DownGameData);

    protected override void OnDestroy() => MiniGameLib.RemoveListenerWXOnShow(DownGameData);

    static void DownGameData() => GameClubDataMgr.Instance.DownloadGameClubData();

    public override void Refresh()
    {
        var tasks = GameClubDataMgr.Instance.GetGameClubTaskCfgSortLst();
        m_textEmpty.Show(tasks.Count == 0);
        m_tasks.Fill(tasks, (row, task) =>
        {
            var done = GameClubDataMgr.Instance.GetGameClubTaskDataById(task.TaskID);
            bool taken = done is { IsRecvAward: not 0 },
                complete = done?.Progress >= task.Progress;
            row.m_textTilte.Set($"{task.TaskDesc} ({done?.Progress ?? 0}/{task.Progress})");
            row.m_awards.FillAwards(task.BootyAwardList);
            row.m_btnGoTo.Show(!taken && !complete);
            row.m_btnGoTo.Click(() => MiniGameLib.DoWXOpenPage(task.JumpLink));
            row.m_claim.Show(taken || complete);
            row.m_claim.Set(new(taken ? ID_LABEL_GAME_CLUB_ALREADY_GET : ID_LABEL_GAME_CLUB_GET, Grey: taken), () =>
            {
                if (!Ui.Refuse(taken, ID_LABEL_GAME_CLUB_ALREADY_GET))
                    GameClubNetMgr.Instance.WXGameClubTaskAwardReq(task.TaskID);
            });
        });
    }
}
