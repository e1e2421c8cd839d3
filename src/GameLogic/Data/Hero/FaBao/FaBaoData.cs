using static ResDef.FuncType;

namespace GameLogic;

/// <summary>The role's magic treasures, and the spirits that live in them.</summary>
public sealed class FaBaoData
{
    readonly List<FaBaoInfo> m_faBaoBagInfos = [];
    readonly KeyedList<uint, FaBaoHunLingInfo> m_hunLings = new(spirit => spirit.m_GID);
    CSNotifyFaBaoSpiritBagData m_bag = new();
    Dictionary<uint, uint> m_wakeSlots = [];

    static FaBaoConfigMgr Tables => FaBaoConfigMgr.Instance;

    // ---- what the server tells
    public void UpdateFaBaoData(CSNotifyFaBaoData data)
    {
        if (data.IsTotal != 0)
            m_faBaoBagInfos.Clear();
        Take(data.FaBaoList.Take(data.FaBaoCount));
        foreach (var row in Tables.GetFaBaoBaseConfigs())
            if (GetFaBaoInfo(row.FaBaoType) == null)
                InfoOf(row.FaBaoType).UpdateInfo(row.FaBaoType);
        ShowSlots();
    }

    /// <summary>Somebody else's.</summary>
    public void UpdateFaBaoData(CSFaBaoData data) => Take(data.FaBaoList.Take(data.FaBaoCount));

    void Take(IEnumerable<CSFaBaoEntry> entries)
    {
        foreach (var entry in entries)
            InfoOf(entry.FaBaoType).UpdateInfo(entry);
    }

    FaBaoInfo InfoOf(uint type)
    {
        if (GetFaBaoInfo(type) is { } known)
            return known;
        var info = new FaBaoInfo();
        m_faBaoBagInfos.Add(info);
        return info;
    }

    public void UpdateFaBaoHunLingBagData(CSNotifyFaBaoSpiritBagData data)
    {
        m_bag = data;
        m_hunLings.Update(data.IsTotal != 0, data.FaBaoSpiritList.Take(data.FaBaoSpiritCnt).Select(entry => new FaBaoHunLingInfo(entry)));
        if (data.IsTotal == 0)
            m_hunLings.Remove(data.DelFaBaoSpiritGidList.Take(data.DelFaBaoSpiritCnt));
    }

    public void UpdateWakeUpSlotData(CSNotifyFaBaoWakeSlotData data)
    {
        m_wakeSlots = data
            .PlayWakeUpFaBaoList.Take(data.PlayWakeUpFaBao)
            .Where(slot => slot.FaBaoType != 0)
            .Latest(slot => slot.SlotID, slot => slot.FaBaoType);
        ShowSlots();
    }

    void ShowSlots()
    {
        foreach (var info in m_faBaoBagInfos)
            info.WakeSlot = m_wakeSlots.FirstOrDefault(slot => slot.Value == info.m_faBaoType).Key;
    }

    // ---- treasures
    public List<FaBaoInfo> GetFaBaoInfos() => m_faBaoBagInfos;

    public FaBaoInfo? GetFaBaoInfo(uint faBaoType) => m_faBaoBagInfos.Find(info => info.m_faBaoType == faBaoType);

    public bool CheckFaBaoActive(uint faBaoType) => GetFaBaoInfo(faBaoType)?.IsActive == true;

    public uint GetFightingFaBaoNum() => (uint)m_faBaoBagInfos.Count(info => info.IsWear);

    public uint GetFightingFaBaoIDLeft() => m_faBaoBagInfos.Find(info => info.IsWear)?.m_faBaoType ?? 0;

    public uint GetFightingFaBaoIDRight() =>
        m_faBaoBagInfos.Find(info => info.IsWear && info.m_faBaoType != GetFightingFaBaoIDLeft())?.m_faBaoType ?? 0;

    /// <summary>What all treasures, and those who live in them, add to the hero.</summary>
    public List<ResAttrImpactData> Gives =>
        AttrSum.Of([.. m_faBaoBagInfos.Where(info => info.IsActive).Select(info => info.Gives.ToArray())]);

    public long Fight => AttrSum.Worth(Gives);

    /// <summary>Worn ones first, then owned ones, the rarer before the others; of those that are missing the next one to come.</summary>
    public IEnumerable<FaBaoInfo> Listed() =>
        m_faBaoBagInfos
            .Where(info =>
                info.GetFaBaoBaseConfig is { } row
                && (
                    info.IsActive
                    || Game.Can(info.Activation)
                    || row.ShowType != 0 && (info.NeedsOthers ? Game.IsOpen(FUNC_TYPE_FA_BAO_FETTERS) : Game.Me?.Level >= row.OpenLevel)
                )
            )
            .OrderBy(info => (!info.IsWear, !info.IsActive, info.IsActive ? -(long)info.m_faBaoType : info.m_faBaoType));

    public bool CheckFaBaoCanFight(FaBaoInfo info) =>
        info is { IsActive: true, IsWear: false } && GetFightingFaBaoNum() < FaBaoInfo.MaxFightFaBaoCnt;

    // ---- those that others call: each waits for a first look
    static FettersFaBaoSaveData Looked => ClientSaveData.Instance.GetSaveData<FettersFaBaoSaveData>();

    static bool IsUnseen(FaBaoInfo info) =>
        info.NeedsOthers
        && Game.IsOpen(FUNC_TYPE_FA_BAO_FETTERS)
        && Looked.m_allClicked != 1
        && !Looked.m_clickedFaBaoList.Contains((int)info.m_faBaoType);

    internal News NewsOf(FaBaoInfo info) => new(() => IsUnseen(info), () => Look(info));

    public bool HasUnseen => m_faBaoBagInfos.Exists(IsUnseen);

    void Look(FaBaoInfo info)
    {
        var looked = Looked;
        looked.m_clickedFaBaoList.Add((int)info.m_faBaoType);
        if (looked.m_clickedFaBaoList.Count >= m_faBaoBagInfos.Count(one => one.NeedsOthers))
            looked.m_allClicked = 1;
        looked.Save();
    }

    // ---- spirits
    public IEnumerable<FaBaoHunLingInfo> GetAllFaBaoHunLingInfo() =>
        m_hunLings.OrderBy(spirit => (-(int)spirit.Quality, -(long)spirit.m_level, -spirit.m_quilification, spirit.m_GID));

    public const int MostHunLings = 256;

    /// <summary>With those who live in treasures.</summary>
    public int HunLingCount => (int)m_bag.FaBaoSpiritShowCnt;

    public FaBaoHunLingInfo? GetFaBaoHunLingInfo(uint gid) =>
        m_hunLings[gid]
        ?? m_faBaoBagInfos
            .SelectMany(info => info.HunLings)
            .Where(entry => entry.GID == gid)
            .Select(entry => new FaBaoHunLingInfo(entry))
            .FirstOrDefault();

    /// <summary>Also when the time has come since the server spoke.</summary>
    public bool CheckQiHunIsFree() =>
        m_bag.IsWishFree == 1 || m_bag.NextWishFreeTime > 0 && m_bag.NextWishFreeTime <= TimeUtil.GetServerSeconds();

    /// <summary>There is room for all whom the incense would call, and it is free or in the bag.</summary>
    public bool CanWish(FaBaoWishType type) =>
        Tables.GetFaBaoHunLingQiHunConfig((int)type) is { } row
        && HunLingCount + row.WishCount <= MostHunLings
        && (type == FaBaoWishType.One && CheckQiHunIsFree() || Game.Have(row.WishItemID) >= row.WishItemCount);

    public bool CheckWishPageRed() => Game.IsOpen(FUNC_TYPE_FABAO_FUHUN) && CanWish(FaBaoWishType.One);

    public long NextWishFreeTime => m_bag.NextWishFreeTime;

    // ---- places for woken skills
    public uint InSlot(uint slot) => m_wakeSlots.GetValueOrDefault(slot);

    public uint GetCountWakeUpFaBao() => (uint)m_faBaoBagInfos.Count(info => info.IsFullyWoken);

    public bool IsSlotOpen(FaBaoWakeUpSkillSlotConfig slot) => GetCountWakeUpFaBao() >= slot.FullWakeUpCount;

    public bool CheckWakeSkillCanEquip() =>
        Tables.GetFaBaoWakeUpSkillSlotCfg().Exists(slot => IsSlotOpen(slot) && InSlot(slot.SlotID) == 0)
        && m_faBaoBagInfos.Exists(info => info.IsWakeUpSkill && info.WakeSlot == 0);

    // ---- red dots
    public bool CheckBasePageRed(FaBaoInfo info) => Game.Can(info.Activation) || CheckFaBaoCanFight(info) || Game.Can(info.LevelUp);

    public bool CheckSkillPageRed(FaBaoInfo info) => info.SkillPlaces.Any(place => Game.Can(info.SkillStep(place)));

    public bool CheckQuenchPageRed(FaBaoInfo info) =>
        Game.IsOpen(FUNC_TYPE_FABAO_TEMPER) && (info.CheckCanQuench() || info.CheckCanBreak());

    public bool CheckWakePageRed(FaBaoInfo info) =>
        Game.IsOpen(FUNC_TYPE_FABAO_WAKE_UP) && (info.CheckCanActiveWakeSkill() || info.CheckCanWakeUp());

    public bool HasRed(FaBaoInfo info) =>
        CheckBasePageRed(info) || CheckSkillPageRed(info) || CheckQuenchPageRed(info) || CheckWakePageRed(info);

    public bool CheckCanOperate() =>
        Game.IsOpen(FUNC_TYPE_FA_BAO)
        && (m_faBaoBagInfos.Exists(HasRed) || Game.IsOpen(FUNC_TYPE_FABAO_WAKE_UP) && CheckWakeSkillCanEquip() || CheckWishPageRed());
}
