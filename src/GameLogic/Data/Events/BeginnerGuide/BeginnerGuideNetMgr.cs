namespace GameLogic;

public sealed class BeginnerGuideNetMgr : NetModule<BeginnerGuideNetMgr>
{
    static BeginnerGuideDataMgr Data => BeginnerGuideDataMgr.Instance;
    static IGuideTaskUI UI => GameEvent.Get<IGuideTaskUI>();

    public override void Init()
    {
        On<CSNotifyNewGuidTaskCfg>(Data.UpdateNewGuideTaskCfg);
        On<CSNotifyNewGuidTaskData>(Data.UpdateNewGuideTaskData);
    }

    public void NewGuideTaskRewardReq(int taskId) => Request(new CSRecvNewGuideTaskAwardReq { TaskID = taskId }, reply =>
        {
            if (reply.IsLast == 0)
                return;
            UI.HideGuideTaskBtn(true);
            Data.ClearTaskData();
        });

    /// <summary>The day's click. It counts even when the server refuses: asking again would not help.</summary>
    public void NewGuideTaskClickReq(byte reserve) =>
        Request(new CSClickNewGuideTaskReq { Reserve = reserve }, _ => Clicked(), refused: Clicked);

    static void Clicked()
    {
        Data.UpdateClickState(true);
        UI.RefreshRed();
    }
}
