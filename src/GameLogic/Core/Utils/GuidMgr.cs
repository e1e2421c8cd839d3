namespace GameLogic;

/// <summary>The id under which the account service knows this device. A desktop has no shared place to keep one.</summary>
public sealed class GuidMgr : Singleton<GuidMgr>
{
    public string ZylGameUUID { get; set; } = "";
}
