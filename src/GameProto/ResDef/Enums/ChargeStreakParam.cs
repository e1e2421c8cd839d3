namespace ResDef;

/// <summary>Numbers of events for topping up day by day.</summary>
public enum ChargeStreakParam
{
    /// <summary>What has to be paid on a day, so that it counts.</summary>
    DailyTarget = 101,
}
