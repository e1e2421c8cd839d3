using System.Globalization;

namespace GameLogic;

/// <summary>The logged-in role: who it is, what it owns, and the models of its features.</summary>
public sealed partial class PlayerData
{
    static IActorLogicEvent Actor => GameEvent.Get<IActorLogicEvent>();

    uint m_level,
        m_diamond;
    ulong m_fightVal;
    readonly PlayerHeadInfo m_playerHeadInfo = new();

    public uint roleNo { get; private set; }
    public ulong roleid { get; private set; }
    public uint CreateTime { get; private set; }
    public string roleName { get; private set; } = "";
    public uint WorldID { get; private set; }

    /// <summary>Before the last push that changed it: the result window shows the rise.</summary>
    public uint LastLevel { get; private set; }
    public uint Exp { get; private set; }
    public uint LastExp { get; private set; }
    public uint LastAddStmaTime { get; private set; }
    public int DailyBuyStmaCount { get; private set; }
    public int DailyRoleRenameCount { get; private set; }
    public int FreeRenameTimes { get; private set; }
    public byte IsModifyBodyType { get; private set; }
    public RoleBodyType BodyType { get; private set; }
    public string Sign { get; private set; } = "";
    public uint WingFashionID => WingDataMgr.Instance.Look;
    public uint FreeReliveCnt { get; private set; }
    public bool IsFinGuide { get; private set; }
    public bool IsMinGameActOn { get; set; }
    public bool m_inited { get; private set; }

    public PlayerLevelData m_levelData { get; } = new();
    public PlayerEquipData EquipData { get; } = new();
    public PlayerFashionData FashionData { get; } = new();
    public PlayerPetData PetData { get; } = new();
    public FaBaoData FaBaoData { get; } = new();
    public PlayerLongHunData LongHunData { get; } = new();
    public BianShenData BianShenData { get; } = new();
    public WuXingLingData WuXingLingData { get; } = new();
    public PlayerWuXueData WuXueData { get; } = new();
    public SpiritData SpiritData { get; } = new();
    public TianGongData TianGongData { get; } = new();
    public ElvesData ElvesData { get; } = new();
    public PlayerHeadInfo HeadInfo => m_playerHeadInfo;

    public uint Level
    {
        get => m_level;
        private set => Report(ref m_level, value, 5);
    }
    public uint Diamond
    {
        get => m_diamond;
        private set => Report(ref m_diamond, value, 8);
    }
    public ulong FightVal
    {
        get => m_fightVal;
        private set => Report(ref m_fightVal, value, 10);
    }

    /// <summary>The platform hears of some values when they change.</summary>
    static void Report<T>(ref T field, T value, int code)
        where T : IFormattable, IEquatable<T>
    {
        if (field.Equals(value))
            return;
        field = value;
        DZylLib.DealMessage(code, value.ToString(null, CultureInfo.InvariantCulture));
    }

    // ---- the base block

    /// <param name="isDirty">False at a login, when everything arrives at once; true for a change during play.</param>
    public void UpdateRoleBaseData(CSRoleBaseData b, bool isDirty)
    {
        (roleid, WorldID, CreateTime) = (b.RoleID, b.WorldID, b.CreateTime);
        if (roleName == "" || roleName != b.RoleName)
        {
            roleName = b.RoleName;
            Actor.OnMainPlayerNameChange();
        }
        roleNo = b.RoleNO;
        LastLevel = Level;
        if (b.Level != Level)
        {
            Level = b.Level;
            if (!isDirty)
                LastLevel = Level;
            Actor.OnMainPlayerLevelChange();
        }
        LastExp = Exp;
        if (b.Exp != Exp)
        {
            Exp = b.Exp;
            if (!isDirty)
                LastExp = Exp;
            Actor.OnMainPlayerExpChange();
        }
        UpdateMoney(b);
        if (b.LastAddStmaTime != LastAddStmaTime)
        {
            LastAddStmaTime = b.LastAddStmaTime;
            Actor.OnMainPlayerLastAddStmaTimeChange();
        }
        if (b.DailyBuyStmaCount != DailyBuyStmaCount)
        {
            DailyBuyStmaCount = b.DailyBuyStmaCount;
            Actor.OnMainPlayerBuyStmaCntChange();
        }
        if (b.FightVal != FightVal)
        {
            if (b.FightVal > FightVal && isDirty)
                GameEvent.Get<IBattleUI>().OnShowFigthChange(FightVal, b.FightVal);
            FightVal = b.FightVal;
            Actor.OnMainPlayerFightValChange();
        }
        if (b.Sign != Sign)
        {
            Sign = b.Sign;
            Actor.OnMainPlayerSignDataChange();
        }
        FreeRenameTimes = b.FreeRenameTimes;
        UpdataPlayerHeadInfo(b);
        FreeReliveCnt = b.FreeRelive;
        IsFinGuide = b.IsFinGuide == 1;
        BodyType = (RoleBodyType)b.BodyType;
        DailyRoleRenameCount = b.DailyRoleRenameCount;
        if (b.IsModifyBodyType != IsModifyBodyType)
        {
            IsModifyBodyType = b.IsModifyBodyType;
            Actor.OnMainPlayerChangeSex();
        }
        m_inited = true;
    }

    public void UpdataPlayerHeadInfo(CSRoleBaseData b)
    {
        var head = m_playerHeadInfo;
        ulong id = ResBinUtil.Make64Key((uint)b.Head, (uint)b.HeadSex);
        if (
            (head.HeadID, head.HeadFrameiD, head.IconUrl, head.ChatFrameID, head.TitleID)
            == (id, (int)b.HeadFrame, b.HeadURL, (int)b.ChatFrame, b.TitleID)
        )
            return;
        head.IsCustom = b.Head == 0;
        head.HeadID = id;
        head.HeadFrameiD = (int)b.HeadFrame;
        head.IconUrl = b.HeadURL;
        head.ChatFrameID = (int)b.ChatFrame;
        head.TitleID = b.TitleID;
        GameEvent.Get<IHeadSettingUI>().HeadInfoChange();
    }

    // ---- blocks that the models keep

    public void UpdataLevelData(CSLevelData levelData)
    {
        m_levelData.InitData(levelData);
        Actor.OnMainPlayerLevelDataChange();
    }

    /// <param name="isWhole">The bag holds nothing else.</param>
    public void UpdateBagItemData(CSBagData bagData, bool isWhole) => EquipData.UpdateBagItemData(bagData, isWhole);

    public void UpdataEquipData(CSEquipData equipData) => EquipData.UpdateEquipData(equipData, true);

    public void UpdateFashionData(CSFashionData fashionData) => FashionData.UpdateFashionData(fashionData);

    public void UpdatePetData(CSPetEntry petData) => PetData.UpdatePetData(petData);

    /// <summary>Those who fight beside the role.</summary>
    public void SetFightPetGID(uint firstFightPetGID, uint secondFightPetGID) =>
        PetData.SetFightPetGID(firstFightPetGID, secondFightPetGID, false);

    public void UpdateLongHunEquipData(CSNotifyLongHunEquipData data) => LongHunData.UpdateEquipData(data);

    public void UpdateLongHunBagData(CSNotifyLongHunBagData data) => LongHunData.UpdateBagItemData(data);

    public void UpdateLongHunData(CSNotifyLongHunData data) => LongHunData.UpdateLongHunData(data);

    public void UpdateLongHunSkillData(CSNotifyLongHunSkillData data) => LongHunData.UpdateSkillData(data);

    public void UpdateLongHunEquipSkillData(CSNotifyLongHunEquipSkillData data) => LongHunData.UpdateEquipSkillData(data);

    public void UpdateLongHunTaskData(CSNotifyLongHunTaskData data) => LongHunData.UpdateTaskData(data);

    public void UpdateWuXingLingData(CSNotifyFiveElemTokenData data) => WuXingLingData.UpdateData(data);

    public uint GetItemNum(uint itemId) => EquipData.GetItemNum(itemId);

    public int GetItemCountByItemId(uint itemId) => EquipData.GetItemCountByItemId(itemId);
}
