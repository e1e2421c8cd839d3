namespace GameLogic;

/// <summary>Another player, in short.</summary>
public sealed class ContactsData
{
    public ulong roleId;
    public uint worldID;
    public string roleName;
    public RoleBodyType BodyType;
    public uint level;
    public ushort head;
    public ulong fightVal;
    public bool isOnline;

    /// <summary>Gifts of stamina: sent to a friend today, or received from one.</summary>
    public ushort sendCnt;
    public int STMA;
    public bool IsInBattle;
    public byte HeadSex;
    public string HeadURL;
    public int HeadFrame;
    public bool HaveXiaKeLing;
    public bool HaveWarToken;
    public uint LastLoginOutTime;
    public int SealID;
    public int SealLevel;
    public int SealStage;
    public int SealAwakeLevel;
    public int ElementTeamMaxFloor;

    public ContactsData(CSOneFriendData data)
        : this(data.RoleBaseData, data.IsOnline, data.SendCnt)
    {
        var role = data.RoleBaseData;
        IsInBattle = data.IsBattle == 1;
        (SealID, SealLevel, SealAwakeLevel) = (role.SealID, role.SealLevel, role.SealAwakeLevel);
        ElementTeamMaxFloor = role.ElementTeamMaxFloor;
    }

    public ContactsData(CSFriendTiLiData data)
        : this(data.RoleBaseData, data.IsOnline, data.RecvCnt) { }

    ContactsData(CSRoleBaseShowData role, byte online, ushort gifts)
    {
        roleId = role.RoleID;
        worldID = role.WorldID;
        roleName = role.RoleName;
        BodyType = (RoleBodyType)role.BodyType;
        level = role.Level;
        fightVal = role.FightVal;
        STMA = role.Stma;
        LastLoginOutTime = role.LastLogoutTime;
        head = role.Head;
        HeadSex = role.HeadSex;
        HeadURL = role.HeadURL;
        HeadFrame = role.HeadFrame;
        (HaveXiaKeLing, HaveWarToken, SealStage) = (role.IsBuyXaiKeLing == 1, role.IsBuyWarToken == 1, role.SealStage);
        (isOnline, sendCnt) = (online == 1, gifts);
    }
}
