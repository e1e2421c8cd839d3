namespace net;

/// <summary>Kinds of subscription.</summary>
public enum SubscribeType
{
    SignType = 1,
    TerritoryType = 2,
    DispatchType = 3,
}
