namespace GameLogic;

/// <summary>A role as the chat shows it.</summary>
public struct ChatBaseData
{
    public ulong roleId;
    public string roleName;
    public uint worldID;
    public bool HaveXiaKeLing,
        HaveWarToken;
    public RoleBodyType bodyType;
    public uint level,
        roleNo;
    public ulong HeadID;
    public int HeadFrameiD;
    public bool IsCustom;
    public string IconUrl;
    public int ChatFrameId;
    public uint TitleID;
}
