namespace ProtoBase;

/// <summary>What a row is found by: the numbers in its key columns, as its .wire file names them.</summary>
public readonly record struct RowKey(long First, long Second = 0, long Third = 0, long Fourth = 0);

/// <summary>The only row of its key.</summary>
public interface IKeyedRow
{
    RowKey Key { get; }
}

/// <summary>One of several rows that belong together.</summary>
public interface IGroupedRow
{
    RowKey Group { get; }
}
