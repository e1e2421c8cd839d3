namespace GameLogic;

public sealed class GameClubNetMgr : NetModule<GameClubNetMgr>
{
    public override void Init()
    {
        On<CSNotifyWXGameCircleCfg>(GameClubDataMgr.Instance.DisposeWXGameClubTaskCfg);
        On<CSNotifyWXGameCircleData>(GameClubDataMgr.Instance.DisposeWXGameClubTaskData);
    }

    public void WXGameClubTaskAwardReq(uint taskId) => Request(new CSRecvWXGameCircleTaskAwardReq { TaskID = taskId });
}
