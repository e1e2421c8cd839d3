namespace WireFiles;

/// <summary>One field of a record, as its line in a .wire file says.</summary>
public sealed class WireField
{
    public string Name = "",
        Doc = "";

    /// <summary>u8 i16 u16 i32 u32 i64 u64 f32 fp string, or the name of another record.</summary>
    public string Type = "";

    /// <summary>Most bytes of a text on the wire, its closing 0 included.</summary>
    public int Max;

    /// <summary>Elements that an array has room for; 0: no array.</summary>
    public int Capacity;

    /// <summary>The field that says how many elements travel; none: always all.</summary>
    public string? Count;

    /// <summary>The field that says whether the structure travels.</summary>
    public string? Gate;

    /// <summary>The field that picks the member of a union.</summary>
    public string? Selector;

    /// <summary>The enumeration whose values a number holds.</summary>
    public string? Enum;

    /// <summary>The table that a number or text points into.</summary>
    public string? Ref;

    /// <summary>Of a union's member: the selector's value that picks it.</summary>
    public int Value;
    public int Line;

    /// <summary>Bytes of one number; 0 for texts and structures.</summary>
    public int Width => WidthOf(Type);

    /// <summary>A number without fractions.</summary>
    public bool IsWhole => Width > 0 && Type is not ("f32" or "fp");
    public bool IsText => Type == "string";
    public bool IsRecord => Width == 0 && !IsText;

    public static int WidthOf(string type) =>
        type switch
        {
            "u8" => 1,
            "i16" or "u16" => 2,
            "i32" or "u32" or "f32" => 4,
            "i64" or "u64" or "fp" => 8,
            _ => 0,
        };
}
