namespace GameLogic;

/// <summary>Another player's role as the server described it: who he is, what he wears and owns, and how far he has come.</summary>
public sealed class OtherPlayerData
{
    readonly PlayerLevelData m_levelData = new();

    public CSRoleBaseData Base { get; }
    public PlayerEquipData EquipData { get; } = new();
    public PlayerFashionData FashionData { get; } = new();
    public PlayerHeadInfo HeadInfo { get; }
    public uint WingID { get; }
    public uint Sect { get; }
    /// <summary>Those that fly beside him.</summary>
    public uint[] Treasures { get; }

    public ulong roleid => Base.RoleID;
    public uint worldID => Base.WorldID;
    public string roleName => Base.RoleName;
    public RoleBodyType BodyType => (RoleBodyType)Base.BodyType;

    public OtherPlayerData(CSPublicRoleData data)
    {
        Base = data.BaseData;
        HeadInfo = PlayerHeadInfo.Of((uint)Base.Head, (uint)Base.HeadSex, (int)Base.HeadFrame, Base.HeadURL);
        EquipData.UpdateEquipData(data.EquipData, false);
        FashionData.UpdateFashionData(data.FashionData);
        m_levelData.InitData(data.LevelData);
        (WingID, Sect, Treasures) = (data.WingData.WingID, data.MenPaieData.MenPaiID, [.. data.FaBaoData.FaBaoList.Where(treasure => treasure.IsWear == 1).Select(treasure => treasure.FaBaoType)]);
    }

    public int GetCurUnlockChapterID(LevelDifficultType difficult, ChapterType type) => m_levelData.GetChapterGroupInfo(difficult, type).UnlockChapterID;
    public int GetMaxPassStage(LevelDifficultType difficult, int chapterId) => m_levelData.GetChapterInfo(difficult, chapterId)?.MaxPassStage ?? 0;

    /// <summary>As the chat knows somebody.</summary>
    public ChatBaseData ForChat() => new()
    {
        roleId = roleid, worldID = worldID, roleName = roleName, bodyType = BodyType, level = Base.Level, roleNo = Base.RoleNO, HeadID = HeadInfo.HeadID, HeadFrameiD = HeadInfo.HeadFrameiD,
        IsCustom = HeadInfo.IsCustom, IconUrl = HeadInfo.IconUrl, ChatFrameId = (int)Base.ChatFrame, TitleID = Base.TitleID,
    };
}
