namespace net;

/// <summary>Task lists of activities; privilege cards name others.</summary>
public enum ActivityTaskType
{
    BraveRoad = 1,
    BraveTrial = 2,
    HarvestOffering = 3,
    HarvestEcho = 4, // opens stage by stage
    TeamLiveness = 5,
    Daily = 6,
    FrostTreasureDaily = 13,
    FrostTreasure = 14, // of the whole run
}
