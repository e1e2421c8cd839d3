using System.Reflection;

namespace GameLogic;

/// <summary>Another player's role as the server described it: who he is, what he wears and owns, and how far he has come.</summary>
public sealed class OtherPlayerData
{
    /// <summary>The fields of his strength, by attribute; one is spelt differently.</summary>
    static readonly Dictionary<int, FieldInfo> s_attributes = (
        from attr in Enum.GetValues<ActorAttrDataType>().Distinct()
        join field in typeof(CSActorAttrData).GetFields().Where(field => !field.IsStatic && field.FieldType.IsPrimitive)
            on attr == ActorAttrDataType.AddGetMoneyRatio
                ? nameof(CSActorAttrData.AddGetoneyRatio).ToLowerInvariant()
                : attr.ToString().ToLowerInvariant() equals field.Name.ToLowerInvariant()
        select (attr, field)
    ).ToDictionary(pair => (int)pair.attr, pair => pair.field);

    readonly PlayerLevelData m_levelData = new();
    readonly CSActorAttrData m_attrData;

    public CSRoleBaseData Base { get; }
    public PlayerEquipData EquipData { get; } = new();
    public PlayerFashionData FashionData { get; } = new();
    public PlayerPetData PetData { get; } = new();
    public PlayerWuXueData WuXueData { get; } = new();
    public SacredEquipData[] SacredGear { get; }
    public uint SacredFight { get; }
    public PlayerHeadInfo HeadInfo { get; }
    public uint WingID { get; }
    public uint Sect { get; }
    public int HuntLevel { get; }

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
        foreach (var pet in data.PetData.PetList)
            PetData.UpdatePetData(pet);
        PetData.SetFightPetGID(data.PetData.FirstFightPetGID, data.PetData.SecondFightPetGID, false);
        WuXueData.UpdateWuXueData(data.WuXueData);
        SacredGear = [.. data.SacredEquipShowData.EquipList.Select(piece => new SacredEquipData(piece)).OrderBy(piece => piece.Type)];
        SacredFight = data.SacredEquipShowData.FightVal;
        (m_attrData, HuntLevel) = (data.AttrData, (int)data.HuntData.Level);
        (WingID, Sect, Treasures) = (
            data.WingData.WingID,
            data.MenPaieData.MenPaiID,
            [.. data.FaBaoData.FaBaoList.Where(treasure => treasure.IsWear == 1).Select(treasure => treasure.FaBaoType)]
        );
    }

    public int GetCurUnlockChapterID(LevelDifficultType difficult, ChapterType type) =>
        m_levelData.GetChapterGroupInfo(difficult, type).UnlockChapterID;

    public int GetMaxPassStage(LevelDifficultType difficult, int chapterId) =>
        m_levelData.GetChapterInfo(difficult, chapterId)?.MaxPassStage ?? 0;

    /// <summary>0 for what he is not told to have.</summary>
    public double GetAttrVal(int attr) => s_attributes.TryGetValue(attr, out var field) ? Convert.ToDouble(field.GetValue(m_attrData)) : 0;

    /// <summary>What he has beyond what everybody has.</summary>
    public IEnumerable<ResAttrImpactData> Attributes =>
        AttrDataConfigMgr
            .Instance.GetShowAttrCfg()
            .Select(row =>
            {
                float value = (float)(GetAttrVal(row.AttrID) - row.FightValCalcBase);
                if (value != 0)
                    EquipData.SetAttackStepVal(row.AttrID, ref value);
                return AttrHelper.Data(row.AttrID, (int)ActorAttrAddType.ABSOLUTE_VAL, value);
            })
            .Where(attr => attr.Value != 0);

    /// <summary>As the chat knows somebody.</summary>
    public ChatBaseData ForChat() =>
        new()
        {
            roleId = roleid,
            worldID = worldID,
            roleName = roleName,
            bodyType = BodyType,
            level = Base.Level,
            roleNo = Base.RoleNO,
            HeadID = HeadInfo.HeadID,
            HeadFrameiD = HeadInfo.HeadFrameiD,
            IsCustom = HeadInfo.IsCustom,
            IconUrl = HeadInfo.IconUrl,
            ChatFrameId = (int)Base.ChatFrame,
            TitleID = Base.TitleID,
        };
}
