namespace ProtoBase;

/// <summary>First bytes of a table file. Only tag and number of rows matter to a reader.</summary>
public sealed class ResFileHead
{
    public const uint FileTag = 11759;
    public const int Size = 20;

    public uint tag,
        len,
        version,
        resnum,
        crc32;

    /// <summary>Null when the data is too short or no table.</summary>
    public static ResFileHead? Read(PbReadBuf from)
    {
        if (from.getLeftSize() < Size)
            return null;
        var head = new ResFileHead();
        from.readUInt32(out head.tag);
        from.readUInt32(out head.len);
        from.readUInt32(out head.version);
        from.readUInt32(out head.resnum);
        from.readUInt32(out head.crc32);
        return head.tag == FileTag ? head : null;
    }
}
