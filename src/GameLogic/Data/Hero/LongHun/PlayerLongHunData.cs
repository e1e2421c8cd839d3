using static ResDef.LongHunEquipPosDefine;

namespace GameLogic;

/// <summary>The role's dragon soul: how far it has grown, what it wears and carries along, what it can do, and its tasks.</summary>
public sealed class PlayerLongHunData
{
    readonly KeyedList<uint, LongHunInfo> m_bagList = new(piece => piece.ItemGID),
        m_equipList = new(piece => piece.ItemGID);
    readonly SortedDictionary<int, int> m_skillLvDic = [];
    readonly Dictionary<uint, CSLongHunTaskDataEntry> m_taskDataDic = [];
    readonly HashSet<uint> m_newEquipItemGidList = [];
    List<int> m_equipSkillIDList = [];
    CSNotifyLongHunData m_longHunData = new();
    uint m_equipFight,
        m_stonesToday;

    static LongHunConfigMgr Tables => LongHunConfigMgr.Instance;
    static int HeroLevel => (int)(Game.Me?.Level ?? 1);

    // ---- what the server tells
    public void UpdateEquipData(CSNotifyLongHunEquipData data)
    {
        m_equipList.Update(data.Total != 0, data.LongHunEquipList.Take((int)data.LongHunEquipCnt).Select(entry => new LongHunInfo(entry)));
        if (data.Total == 0)
            m_equipList.Remove(data.DelLongHunEquipList.Take((int)data.DelLongHunEquipCnt));
        (m_equipFight, m_stonesToday) = (data.FightVal, data.DailyLongShiNum);
    }

    /// <summary>How many stones old gear still gives today.</summary>
    public long StonesLeftToday =>
        Math.Max(0, (PlayerExpConfigMgr.Instance.GetPlayerExpConfig((uint)HeroLevel)?.DailyMaxLongShi ?? 0) - (long)m_stonesToday);

    public void UpdateBagItemData(CSNotifyLongHunBagData data)
    {
        List<LongHunInfo> come = [.. data.LongHunItemList.Take((int)data.LongHunItemCnt).Select(entry => new LongHunInfo(entry))];
        if (data.Total == 0)
            m_newEquipItemGidList.UnionWith(
                come.Where(piece => m_bagList[piece.ItemGID] == null && m_equipList[piece.ItemGID] == null).Select(piece => piece.ItemGID)
            );
        m_bagList.Update(data.Total != 0, come);
        if (data.Total == 0)
            m_bagList.Remove(data.DelLongHunItemList.Take((int)data.DelLongHunItemCnt));
    }

    public void UpdateLongHunData(CSNotifyLongHunData data) => m_longHunData = data;

    public void UpdateSkillData(CSNotifyLongHunSkillData data)
    {
        if (data.IsAll == 1)
            m_skillLvDic.Clear();
        foreach (var skill in data.SkillList.Take(data.SkillCnt))
            m_skillLvDic[skill.SkillID] = skill.Level;
    }

    public void UpdateEquipSkillData(CSNotifyLongHunEquipSkillData data) => m_equipSkillIDList = [.. data.SkillList.Take(data.SkillCnt)];

    public void UpdateTaskData(CSNotifyLongHunTaskData data)
    {
        if (data.IsAll == 1)
            m_taskDataDic.Clear();
        foreach (var task in data.TaskList.Take(data.TaskCnt))
            m_taskDataDic[task.TaskID] = task;
    }

    // ---- the dragon
    public uint GetLongHunLevel() => Math.Max(1, m_longHunData.LongHunLv);

    public uint GetTotalFight() => m_equipFight + m_longHunData.FightVal;

    /// <summary>What the dragon adds to the hero: itself, what it wears, and what is set into that or written on it.</summary>
    public IEnumerable<ResAttrImpactData> Gives
    {
        get
        {
            var worn = GetEquipLongHunInfos();
            return (LevelRow?.ImpactData ?? [])
                .Concat(worn.SelectMany(piece => piece.Gives().Concat(piece.Extras(piece.ExtraAttrs))))
                .Concat(worn.SelectMany(piece => piece.Stones).SelectMany(stone => Tables.GetLongHunStoneCfg(stone)?.ImpactData ?? []))
                .Concat(
                    worn.SelectMany(piece => piece.Engraved)
                        .GroupBy(suit => suit)
                        .SelectMany(same =>
                            same.Key.MingKeSuitActiveCondList.Where(step => step.EquipCnt > 0 && same.Count() >= step.EquipCnt)
                                .Select(step => step.Attr)
                        )
                );
        }
    }

    public LongHunLvUpConfig? LevelRow => Tables.GetLongHunLvUpCCfg(GetLongHunLevel());
    public LongHunLvUpConfig? NextLevelRow => Tables.GetLongHunLvUpCCfg(GetLongHunLevel() + 1);
    public Step Growing => GrowingAt(GetLongHunLevel());

    public Step GrowingAt(uint level) =>
        LongHunRules.Grow(Tables.GetLongHunLvUpCCfg(level), Tables.GetLongHunLvUpCCfg(level + 1), HeroLevel);

    public bool IsBreakthrough => NextLevelRow is { } next && next.TuPoLv != LevelRow?.TuPoLv;

    // ---- gear
    public LongHunInfo? GetEquipLongHunInfoByPos(LongHunEquipPosDefine pos) => m_equipList.FirstOrDefault(piece => piece.EquipPos == pos);

    public LongHunInfo? GetLongHunInfo(uint gid) => m_equipList[gid] ?? m_bagList[gid];

    public bool IsWorn(LongHunInfo piece) => m_equipList[piece.ItemGID] != null;

    public List<LongHunInfo> GetEquipLongHunInfos() => [.. m_equipList.OrderBy(piece => piece.EquipPos)];

    /// <summary>News first, then the best.</summary>
    public IEnumerable<LongHunInfo> GetBag() =>
        m_bagList.OrderBy(piece =>
            (!CheckEquipIsNew(piece.ItemGID), -(int)piece.PinJie, -(int)piece.EquipQuality, piece.EquipPos, piece.ItemGID)
        );

    public bool CheckEquipIsNew(uint gid) => m_newEquipItemGidList.Contains(gid);

    public void RemoveNewEquipItemGid(uint gid)
    {
        if (m_newEquipItemGidList.Remove(gid))
            GameEvent.Get<ILongHunUI>().RefreshLongHunNewEquipItem();
    }

    /// <summary>Better than what is worn there, which lends it its level. The hero may be too low for it yet.</summary>
    public bool IsBetter(LongHunInfo piece) =>
        GetEquipLongHunInfoByPos(piece.EquipPos) is not { } worn || piece.GetFight(worn.Level) > worn.GetFight();

    /// <summary>The best that could be put on now.</summary>
    public bool CheckCanChangeEquippingEquip(LongHunInfo piece)
    {
        uint lent = GetEquipLongHunInfoByPos(piece.EquipPos)?.Level ?? 0;
        return HeroLevel >= piece.WearMinLv
            && IsBetter(piece)
            && m_bagList
                .Where(other => other.EquipPos == piece.EquipPos && HeroLevel >= other.WearMinLv)
                .MaxBy(other => other.GetFight(lent)) == piece;
    }

    public bool CheckCanStronger(LongHunInfo piece) => Game.Can(piece.LevelUp) || Game.Can(piece.StarUp) || piece.CanTakeStone;

    // ---- skills, called one after the other
    public int GetSkillLv(int skillID) => m_skillLvDic.GetValueOrDefault(skillID);

    public int PlaceOf(int skillID) => m_equipSkillIDList.IndexOf(skillID);

    public Step Teaching(int skillID) =>
        LongHunRules.Skill(
            Tables.GetLongHunSkillCfg((uint)skillID, (uint)GetSkillLv(skillID)),
            Tables.GetLongHunSkillCfg((uint)skillID, (uint)GetSkillLv(skillID) + 1)
        );

    // ---- tasks
    public CSLongHunTaskDataEntry? GetLongHunTaskDataEntry(uint taskID) => m_taskDataDic.GetValueOrDefault(taskID);

    // ---- red dots
    /// <summary>Gear comes out of these; the best first.</summary>
    internal static readonly uint[] Chests = [228303, 228302, 228301];

    internal static bool HasChest => Game.IsOpen(FuncType.FUNC_TYPE_LONGHUN) && Array.Exists(Chests, static chest => Game.Have(chest) > 0);

    public bool CheckCanEquip() =>
        m_bagList.Any(piece => HeroLevel >= piece.WearMinLv && IsBetter(piece)) || m_equipList.Any(CheckCanStronger);

    public bool CheckCanUpSkillLv() =>
        Game.IsOpen(FuncType.FUNC_TYPE_LONGHUN_SKILL) && Tables.GetSkillIDList().Exists(id => Game.Can(Teaching((int)id)));

    public bool CheckTaskCanTake() =>
        Game.IsOpen(FuncType.FUNC_TYPE_LONGHUN_TASK) && m_taskDataDic.Values.Any(task => task is { HaveDrawn: 0, CompleteTime: > 0 });

    public bool CheckCanOperare() => Game.Can(Growing) || CheckCanEquip() || HasChest || CheckCanUpSkillLv() || CheckTaskCanTake();

    public static string PosName(LongHunEquipPosDefine pos) =>
        pos switch
        {
            LongJiaoCi => Ui.GetText(ID_LABEL_LONG_HUN_LONG_JIAO_CI),
            LongJia => Ui.GetText(ID_LABEL_LONG_HUN_LONG_AN),
            LongLing => Ui.GetText(ID_LABEL_LONG_HUN_LONG_LING),
            LongZhuaLeft => Ui.GetText(ID_LABEL_LONG_HUN_LONG_ZHUA_TAO_1),
            _ => Ui.GetText(ID_LABEL_LONG_HUN_LONG_ZHUA_TAO_2),
        };
}
