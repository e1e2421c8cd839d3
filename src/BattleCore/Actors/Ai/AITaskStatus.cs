namespace BattleCore;

public enum AITaskStatus
{
    /// <summary>Never entered, or finished.</summary>
    InvalidStatus = 0,
    RunningStatus = 1,
}
