namespace net;

/// <summary>What a broadcast tells of.</summary>
public enum BroadcastType : byte
{
    News = 1,
    WorldBoss = 4,
}
