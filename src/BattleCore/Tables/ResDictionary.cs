namespace BattleCore;

/// <summary>One row a key.</summary>
public sealed class ResDictionary<K, T>() : TableDictionary<K, T>(BattleTables.Instance, null, "")
    where K : notnull
    where T : class, BProtoBaseStruct, new();
