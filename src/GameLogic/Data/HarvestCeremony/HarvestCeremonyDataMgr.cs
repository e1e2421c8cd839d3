namespace GameLogic;

/// <summary>The harvest ceremony: so far only how far the role is with its echo tasks.</summary>
public sealed class HarvestCeremonyDataMgr : Singleton<HarvestCeremonyDataMgr>
{
    const int EchoTasks = 4;

    sealed class State
    {
        public int EchoStage;
    }
    static State S => PerRole<State>.Now;

    public int GetCurEchoTaskStage() => S.EchoStage;

    /// <summary>Called when task data arrive.</summary>
    public void UpdateStage()
    {
        if (ActivityTaskDataMgr.Instance.GetActivityTaskStageByType(EchoTasks) is [.., var last]) S.EchoStage = last.TaskStage;
        GameEvent.Get<IHarvestCeremonyUI>().TaskDataUpdate();
    }

    public bool CheckAegisRed() => false;
    public bool CheckEchoRed() => false;
    public bool CheckOfferRed() => false;
    public bool CheckShopRed() => false;
}
