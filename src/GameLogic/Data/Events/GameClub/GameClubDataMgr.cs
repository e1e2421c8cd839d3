namespace GameLogic;

/// <summary>The circle of players that some hosts have: its tasks, and how far the player is.</summary>
public sealed class GameClubDataMgr : BaseLogicSys<GameClubDataMgr>
{
    sealed class State
    {
        public readonly KeyedList<uint, CSWXGameCircleTaskData> Progress = new(task => task.TaskID);
        public bool IsSeen;
    }

    static State Current => PerRole<State>.Now;
    static KeyedList<uint, CSWXGameCircleTaskData> Progress => Current.Progress;

    readonly KeyedList<uint, CSWXGameCircleTaskCfg> m_wxGameClubTaskCfgDic = new(task => task.TaskID);

    /// <summary>Until the player has looked in.</summary>
    public bool EntranceRedState => !Current.IsSeen;

    public void Look() => Current.IsSeen = true;

    public void DisposeWXGameClubTaskCfg(CSNotifyWXGameCircleCfg push)
    {
        m_wxGameClubTaskCfgDic.Update(false, push.TaskList);
        DownloadGameClubData();
    }

    public void DisposeWXGameClubTaskData(CSNotifyWXGameCircleData push)
    {
        Progress.Update(false, push.TaskList);
        GameEvent.Get<IGameClubUI>().UpdateGameClubData();
    }

    public CSWXGameCircleTaskData? GetGameClubTaskDataById(uint taskId) => Progress[taskId];

    /// <summary>What can be claimed stands first, what is claimed last; what can be done only once goes then.</summary>
    public List<CSWXGameCircleTaskCfg> GetGameClubTaskCfgSortLst() =>
        [
            .. m_wxGameClubTaskCfgDic
                .Where(task => task.IsLife == 0 || GetGameClubTaskDataById(task.TaskID) is not { IsRecvAward: not 0 })
                .OrderBy(task =>
                    GetGameClubTaskDataById(task.TaskID) is not { } done
                        ? (0, false, false, task.TaskID)
                        : (1, done.IsRecvAward != 0, done.Progress < task.Progress, task.TaskID)
                ),
        ];

    public bool CheckHaveTaskIsComplete()
    {
        foreach (var done in Progress)
        {
            if (m_wxGameClubTaskCfgDic[done.TaskID] is not { } task)
                return false;
            if (done.IsRecvAward == 0 && done.Progress >= task.Progress)
                return true;
        }
        return false;
    }

    // ---- the host: none has a circle here
    /// <summary>Only some hosts have a circle to share pictures with.</summary>
    public bool CanShowShareBtn() => false;

    public bool CheckWXSDKVersion() => false;

    public void ShareCanvasToGameCenter(
        int x,
        int y,
        int width,
        int height,
        int destWidth,
        int destHeight,
        string shareErrTip,
        string deriveErrTip
    ) { }

    public void DownloadGameClubData() { }
}
