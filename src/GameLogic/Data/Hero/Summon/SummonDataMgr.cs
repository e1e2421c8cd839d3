using static GameLogic.EnumSummonUITabType;

namespace GameLogic;

/// <summary>Who comes when the role calls, and in which order he does so in a fight.</summary>
public sealed class SummonDataMgr : BaseLogicSys<SummonDataMgr>
{
    sealed class State
    {
        public readonly OrderedDictionary<uint, SummonInfo> Known = [];
        public List<uint> Line = [];
        public CSNotifySummonStoveData Furnace = new();
        public int Fight;
    }

    static State Current => PerRole<State>.Now;

    public IReadOnlyList<uint> SummonFightList => Current.Line;
    public CSNotifySummonStoveData SummonStoveData => Current.Furnace;

    /// <summary>Of all together.</summary>
    public uint FightVal => (uint)Math.Max(0, Current.Fight);

    /// <summary>Those that are here first, then those that could be called.</summary>
    public List<SummonInfo> Listed() =>
        [
            .. SummonCfgMgr
                .Instance.GetSummonBaseConfigList()
                .Select(row => GetSummonInfoById(row.SummonID))
                .Where(info =>
                    info.IsActive || Game.Can(info.Calling) || info.Base is { ShowType: not 0 } row && Game.Me?.Level >= row.OpenLevel
                )
                .OrderBy(info => (!info.IsActive, info.ID)),
        ];

    public SummonInfo GetSummonInfoById(uint id)
    {
        if (!Current.Known.TryGetValue(id, out var info))
            Current.Known.Add(id, info = new(id));
        return info;
    }

    public void UpdateSummonData(CSNotifySummonData data)
    {
        if (data.IsAll != 0)
            Current.Known.Clear();
        Current.Fight = data.FightVal;
        foreach (var entry in data.SummonList.Take((int)data.SummonCnt))
            GetSummonInfoById(entry.SummonID).UpdateInfo(entry);
        GameEvent.Get<ISummonUI>().SummonDataChange();
    }

    public void UpdateSummonFightData(CSNotifySummonFightData data)
    {
        Current.Line = [.. data.FightList.Take((int)data.FightCnt)];
        GameEvent.Get<ISummonUI>().UpdateSummonFightData();
        GameEvent.Get<ISummonUI>().SummonDataChange();
    }

    public void UpdateSummonStoveData(CSNotifySummonStoveData data)
    {
        Current.Furnace = data;
        GameEvent.Get<ISummonUI>().UpdateSummonStoveData();
    }

    public SummonStoveConfig? Furnace => SummonCfgMgr.Instance.GetSummonStoveConfig(Current.Furnace.Level);
    public SummonStoveConfig? NextFurnace => SummonCfgMgr.Instance.GetSummonStoveConfig(Current.Furnace.Level + 1);
    public Step FurnaceUp => SummonSteps.Furnace(Furnace, NextFurnace);

    // ---- red dots
    public int CheckCanFightCount() =>
        Enumerable.Range(0, Places).Count(place => SummonCfgMgr.Instance.GetSummonFightConfig((uint)place)?.PlayerLevel <= Game.Me?.Level);

    public const int Places = 4;

    public bool CheckSummonCanFight(SummonInfo info) =>
        info.IsActive && !Current.Line.Contains(info.ID) && Current.Line.Count(id => id != 0) < CheckCanFightCount();

    public bool CheckPageRedPoint(EnumSummonUITabType page, SummonInfo info) =>
        page switch
        {
            TYPE_BASE_INFO => Game.Can(info.Calling) || Game.Can(info.LevelUp) || CheckSummonCanFight(info),
            TYPE_WAKE_UP => info.Vows.Any(type => Game.Can(info.VowUp(type))),
            TYPE_SKILL => info.Skills.Any(type => Game.Can(info.SkillUp(type))),
            TYPE_FAIRT_FURNACE => Game.Can(FurnaceUp),
            _ => false,
        };

    public bool HasRed(SummonInfo info) =>
        CheckPageRedPoint(TYPE_BASE_INFO, info) || CheckPageRedPoint(TYPE_WAKE_UP, info) || CheckPageRedPoint(TYPE_SKILL, info);

    public bool CheckAllPageRed() => Game.IsOpen(FuncType.FUNC_TYPE_SUMMON) && (Listed().Exists(HasRed) || Game.Can(FurnaceUp));
}
