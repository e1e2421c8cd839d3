namespace WireFiles;

public enum WireKind
{
    Struct,
    Union,
    Request,
    Reply,
    Push,
    Table,
}

/// <summary>How the rows of a table are found: one or several under a key, all in file order, only the first, or never.</summary>
public enum WireRows
{
    One,
    Group,
    List,
    First,
    None,
}

public sealed class WireKey(WireRows rows, string[] columns)
{
    public WireRows Rows => rows;
    public string[] Columns => columns;
}

/// <summary>A message, a structure, a union or the row of a table.</summary>
public sealed class WireClass
{
    public WireKind Kind;
    public string Namespace = "",
        Name = "",
        Doc = "";
    public int Id;

    /// <summary>The name under which the packet's body offers the message.</summary>
    public string Member = "";

    /// <summary>The reply of a request where it is not the next id.</summary>
    public string? Reply;

    /// <summary>The ways into a table; a second one serves another lookup of the same rows.</summary>
    public readonly List<WireKey> Keys = [];
    public readonly List<WireField> Fields = [];
    public int Line;

    public bool IsMessage => Kind is WireKind.Request or WireKind.Reply or WireKind.Push;
}
