using static ResDef.FuncType;

namespace GameLogic;

/// <summary>The role's elves: who has come, who goes along into battle, and who sits together.</summary>
public sealed class ElvesData
{
    readonly List<ElvesInfo> m_elvesBagInfos = [];
    CSNotifyElfData m_data = new();

    static ElvesConfigMgr Tables => ElvesConfigMgr.Instance;

    /// <summary>Each push brings all of them.</summary>
    public void UpdateElvesData(CSNotifyElfData data)
    {
        ClearData();
        m_data = data;
        foreach (var entry in data.ElfList.Take(data.ElfCnt))
            Of(entry.ID).UpdateInfo(entry);
        foreach (var row in Tables.GetAllElvesBaseConfigs())
            if (GetElvesInfo(row.ElfID) == null)
                Of(row.ElfID).UpdateInfo(row.ElfID);
        foreach (var info in m_elvesBagInfos)
        {
            info.UpdateFightState(Places.LastOrDefault(place => place.ElfID == info.ElvesId)?.SlotID ?? 0);
            info.UpdateElvesHelpState(Groups.FirstOrDefault(group => group.ElfList.Take(group.ElfCnt).Contains(info.ElvesId))?.HelpID ?? 0);
        }
        GameEvent.Get<IElvesUI>().OnElvesDataUpdate();
    }

    public void ClearData()
    {
        m_elvesBagInfos.Clear();
        m_data = new();
    }

    ElvesInfo Of(uint id)
    {
        if (GetElvesInfo(id) is { } known)
            return known;
        var info = new ElvesInfo();
        m_elvesBagInfos.Add(info);
        return info;
    }

    IEnumerable<CSElfPlaceEntry> Places => m_data.ElfPlaceList.Take(m_data.ElfPlaceCnt);
    IEnumerable<CSElfHelpEntry> Groups => m_data.ElfHelpList.Take(m_data.ElfHelpCnt);

    public List<ElvesInfo> GetElvesBagInfos() => m_elvesBagInfos;

    public ElvesInfo? GetElvesInfo(uint elvesId) => m_elvesBagInfos.Find(info => info.ElvesId == elvesId);

    public uint GetElvesIdByPlace(uint slotId) => Places.FirstOrDefault(place => place.SlotID == slotId)?.ElfID ?? 0;

    public List<uint> GetHelpElves(uint helpId) =>
        Groups.FirstOrDefault(group => group.HelpID == helpId) is { } group ? [.. group.ElfList.Take(group.ElfCnt)] : [];

    public int GetFightingElvesNum() => m_elvesBagInfos.Count(info => info.IsFight);

    /// <summary>
    /// Fighters first, then those that have come. Others are listed if
    /// everybody may know of them, or if their sweet is in the bag.
    /// </summary>
    public IEnumerable<ElvesInfo> Listed() =>
        m_elvesBagInfos
            .Where(info => info.GetElvesBaseCfg is { } row && (row.ShowType != 0 || info.IsActive || Game.Can(info.Calling)))
            .OrderBy(info => (!info.IsFight, !info.IsActive, info.ElvesId));

    /// <summary>Levels that a full group of the right kind lends to the skills of all elves.</summary>
    public uint AidAddSkillLevel() =>
        Tables.GetElfParamConfig(ElfParam.SkillBonus) is { } bonus
        && Tables.GetAllElvesHelpCfg().Find(group => group.SpecialElfFuncID == bonus.FuncID) is { } special
        && GetHelpElves((uint)special.HelpID).Count >= special.RequiredCnt
            ? (uint)bonus.FuncValue
            : 0;

    // ---- red dots
    public bool CheckElvesCanFight(ElvesInfo info) =>
        info is { IsActive: true, IsFight: false }
        && GetFightingElvesNum() < Tables.GetAllPlaceCfg().Count(place => place.UnlockLevel <= Game.Me?.Level);

    public bool CheckCanAidCurHelpId(ElfHelpConfig group, ElvesInfo info) =>
        info is { IsActive: true, HelpId: 0 }
        && GetHelpElves((uint)group.HelpID).Count < group.RequiredCnt
        && info.CheckElvesCanAid(group.HelpID);

    public bool CheckCanAidCurElves(ElvesInfo info) =>
        Game.IsOpen(FUNC_TYPE_ELF_HELP) && Tables.GetAllElvesHelpCfg().Exists(group => CheckCanAidCurHelpId(group, info));

    public bool CheckBaseRed(ElvesInfo info) => Game.Can(info.Calling) || Game.Can(info.LevelUp) || CheckElvesCanFight(info);

    public bool CheckPromotionRed(ElvesInfo info) => Game.Can(info.Training) || Game.Can(info.Promoting);

    public bool HasRed(ElvesInfo info) =>
        CheckBaseRed(info) || Game.Can(info.Evolving) || CheckPromotionRed(info) || CheckCanAidCurElves(info);

    public bool CheckCanOperate() => Game.IsOpen(FUNC_TYPE_ELF) && m_elvesBagInfos.Exists(HasRed);
}
