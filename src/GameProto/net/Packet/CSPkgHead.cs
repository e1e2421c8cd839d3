namespace net;

public sealed partial class CSPkgHead
{
    public const ushort FullMagic = 0x3243;

    public void create() => Magic = FullMagic;
}

public sealed partial class CSMiniPkgHead
{
    /// <summary>A packet with the short head. Only the server sends such.</summary>
    public const ushort MiniMagic = 0x3244;
}
