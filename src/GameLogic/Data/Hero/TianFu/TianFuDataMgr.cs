namespace GameLogic;

/// <summary>The role's talents, in the tree and in the bag, and how far the two ways of meeting people have come.</summary>
public sealed class TianFuDataMgr : BaseLogicSys<TianFuDataMgr>
{
    const uint SoulPos = 1,
        FirstPos = 2,
        LastPos = 13;
    const int BagLimit = 255;

    sealed class State
    {
        public readonly Dictionary<uint, TianFuInfo> All = [];

        /// <summary>Met since the window was last closed, the newest first.</summary>
        public readonly List<TianFuInfo> Record = [];
        public CSNotifyQiYuanCollectData? Collect;
    }

    /// <summary>So many levels of one talent.</summary>
    public readonly record struct Plan(TianFuInfo Info, uint Times);

    static State Current => PerRole<State>.Now;
    static TianFuConfigMgr Tables => TianFuConfigMgr.Instance;
    static ITianFuUI Told => GameEvent.Get<ITianFuUI>();

    /// <summary>Up to which quality new ones are refined at once; 0: none.</summary>
    public ColorQuality CurChooseQuality { get; set; }

    // ---- pushes
    public void UpdateCollectData(CSNotifyQiYuanCollectData data)
    {
        Current.Collect = data;
        Told.UpdateTianFuData();
    }

    public void UpdateQiYuanBagData(CSNotifyQiYuanData data) =>
        Update(
            data.Total != 0,
            TianFuDataType.QiYuan,
            data.QiYuanList.Take((int)data.QiYuanCnt)
                .Select(entry => (entry.QiYuanGID, (Action<TianFuInfo>)(info => info.UpdateInfo(entry)))),
            data.DelQiYuanList.Take((int)data.DelQiYuanCnt)
        );

    public void UpdateQiHunBagData(CSNotifyQiHunData data) =>
        Update(
            data.Total != 0,
            TianFuDataType.QiHun,
            data.QiHunList.Take((int)data.QiHunCnt).Select(entry => (entry.QiHunGID, (Action<TianFuInfo>)(info => info.UpdateInfo(entry)))),
            data.DelQiHunList.Take((int)data.DelQiHunCnt)
        );

    /// <param name="whole">Replaces all of this kind, and none of it is news.</param>
    static void Update(bool whole, TianFuDataType kind, IEnumerable<(uint Gid, Action<TianFuInfo> Fill)> entries, IEnumerable<uint> gone)
    {
        if (whole)
            foreach (uint gid in Current.All.Values.Where(info => info.DataType == kind).Select(info => info.TianFuGID).ToArray())
                Current.All.Remove(gid);
        foreach (var (gid, fill) in entries)
        {
            bool known = Current.All.TryGetValue(gid, out var info);
            fill(info ??= Current.All[gid] = new());
            if (!known && !whole && info.EquipPos == 0)
                Current.Record.Insert(0, info);
        }
        foreach (uint gid in gone)
            Current.All.Remove(gid);
        Told.UpdateTianFuData();
    }

    public void ClearRecordTianFuInfo() => Current.Record.Clear();

    // ---- questions
    public IReadOnlyList<TianFuInfo> GetRecordBagInfos() => Current.Record;

    public CSNotifyQiYuanCollectData? GetCollectData() => Current.Collect;

    public QiYuanCollectConfig? GetCollectConfig(bool lucky) =>
        Current.Collect is not { } at
            ? null
            : Tables.GetQiYuanCollectConfig(
                lucky ? at.CurBDiamondQiYuanPos : at.CurQiYuanPos,
                lucky ? QiYuanCollectType.Lucky : QiYuanCollectType.Ordinary
            );

    /// <summary>Souls first.</summary>
    public List<TianFuInfo> GetAllBagInfos() =>
        [.. Current.All.Values.Where(info => info.EquipPos == 0).OrderBy(info => (!info.IsSoul, -(int)info.QiYuanQuality, info.TianFuGID))];

    public List<TianFuInfo> GetAllEquipInfos() => [.. Current.All.Values.Where(info => info.EquipPos != 0).OrderBy(info => info.EquipPos)];

    public TianFuInfo? GetTianFuInfo(uint gid) => Current.All.GetValueOrDefault(gid);

    public TianFuInfo? GetEquipInfoByPos(uint pos) => pos == 0 ? null : Current.All.Values.FirstOrDefault(info => info.EquipPos == pos);

    public List<TianFuInfo> GetEquipInfoByQiYuanType(uint qiYuanType) =>
        GetAllEquipInfos().FindAll(info => !info.IsSoul && info.GetQiYuanType == qiYuanType);

    /// <summary>What the soul in the tree adds to a kind.</summary>
    public float GetQiHunAddRate(uint qiYuanType) =>
        GetEquipInfoByPos(SoulPos)?.QiHunEntry is not { } soul
            ? 0
            : soul.AddQiYuanAttrList.Take(soul.AddQiYuanAttrCnt).Where(add => add.QiYuanType == qiYuanType).Sum(add => add.AddAttrRate);

    public int GetEquipFight() => (int)GetAllEquipInfos().Sum(info => info.GetFight);

    public List<ResAttrImpactData> GetEquipAttrs() => AttrSum.Of([.. GetAllEquipInfos().Select(info => info.GetAttrs(info.Level))]);

    // ---- places
    public bool CheckOpen(uint pos) => Tables.GetTianFuOpenConfig(pos) is { } row && Game.Me?.Level >= row.OpenLevel;

    public List<uint> GetRemainPosList()
    {
        List<uint> free = [];
        for (uint pos = FirstPos; pos <= LastPos; pos++)
            if (CheckOpen(pos) && GetEquipInfoByPos(pos) == null)
                free.Add(pos);
        return free;
    }

    /// <summary>Those of the bag for which there is a place, or that are better than what hangs there.</summary>
    public HashSet<uint> GetBetterInfos()
    {
        int places = 0;
        for (uint pos = FirstPos; pos <= LastPos; pos++)
            places += CheckOpen(pos) ? 1 : 0;
        return
        [
            .. Current
                .All.Values.Where(info => !info.IsSoul)
                .OrderByDescending(info => (info.QiYuanQuality, info.EquipPos != 0))
                .GroupBy(info => info.GetQiYuanType)
                .SelectMany(kind => kind.Take((int)(Tables.GetQiYuanTypeConfig(kind.Key)?.MaxEquipCnt ?? 0)))
                .OrderByDescending(info => (info.QiYuanQuality, info.EquipPos != 0))
                .Take(places)
                .Where(info => info.EquipPos == 0)
                .Select(info => info.TianFuGID),
        ];
    }

    public bool IsBagFull() => Current.All.Values.CountBy(info => info.IsSoul).Any(kind => kind.Value > BagLimit);

    // ---- all that the true qi at hand can raise: a level for each place in turn, until it is spent
    public List<Plan> GetUpLvPlan()
    {
        Dictionary<TianFuInfo, uint> levels = [];
        foreach (var group in GetAllEquipInfos().GroupBy(info => info.GetCurrencyType))
        {
            long left = Game.Me?.GetMoney(group.Key) ?? 0;
            for (bool any = true; any; )
            {
                any = false;
                foreach (var info in group)
                {
                    uint planned = levels.GetValueOrDefault(info);
                    if (
                        info.LevelFrom(info.Level + planned) is not { Exists: true, May: true, Price.Count: > 0 and var cost }
                        || cost > left
                    )
                        continue;
                    (left, levels[info], any) = (left - cost, planned + 1, true);
                }
            }
        }
        return [.. levels.Select(level => new Plan(level.Key, level.Value))];
    }

    public static long CostOf(IEnumerable<Plan> plan, CurrencyType money) =>
        plan.Where(one => one.Info.GetCurrencyType == money)
            .Sum(one => Enumerable.Range((int)one.Info.Level, (int)one.Times).Sum(level => one.Info.LevelFrom((uint)level).Price.Count));

    // ---- red dots
    public bool CheckQiYuanPageRed() =>
        GetCollectConfig(lucky: false) is { } row && ActorHelper.GetItemNum(row.NeedItemID) >= row.NeedItemCnt;

    public bool CheckCanUpLv(TianFuInfo? info) => info != null && Game.Can(info.LevelUp);

    public bool CheckQiHunPageRed() =>
        GetAllEquipInfos().Exists(CheckCanUpLv)
        || GetRemainPosList().Count > 0 && GetAllBagInfos().Exists(info => !info.IsSoul && !info.IsMaxEquipNum);

    public bool CheckCanOperate() => CheckQiYuanPageRed() || CheckQiHunPageRed();
}
