namespace LocalServer.Players;

/// <summary>All that the world remembers of a role. It is written whole after each request that changes it.</summary>
sealed class Role
{
    public const ulong FirstId = 1000001;

    public ulong Id { get; set; }
    public uint Uin { get; set; }
    public string Name { get; set; } = "";
    public byte BodyType { get; set; }
    public uint CreateTime { get; set; }
    public uint LastLogoutTime { get; set; }
    public ushort Level { get; set; } = 1;
    public uint Exp { get; set; }
    public uint Diamond { get; set; } = 100;
    public uint Gold { get; set; } = 500;
    public uint Stamina { get; set; } = 60;
    public uint LastStaminaTime { get; set; }
    public string Sign { get; set; } = "";
    public Dictionary<uint, int> Items { get; set; } = [];
}
