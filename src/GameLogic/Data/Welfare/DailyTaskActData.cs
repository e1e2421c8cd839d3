namespace GameLogic;

/// <summary>The tasks of the day.</summary>
public sealed class DailyTaskActData
{
    public bool CheckHaveRedNode() => false;
}
