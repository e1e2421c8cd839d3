namespace BattleCore;

/// <summary>One row a pair of keys.</summary>
public sealed class ResDictionary2<K1, K2, T>() : TableDictionary2<K1, K2, T>(BattleTables.Instance, null, null, "")
    where K1 : notnull
    where K2 : notnull
    where T : class, BProtoBaseStruct, new();
