namespace GameLogic;

/// <summary>Elixirs that were taken, those that could be, and what is on the stove.</summary>
public sealed class DanYaoDataMgr : BaseLogicSys<DanYaoDataMgr>
{
    readonly Dictionary<uint, uint> m_eaten = [];
    readonly Dictionary<uint, (uint Since, uint Count)> m_stove = [];

    static DanYaoConfigMgr Tables => DanYaoConfigMgr.Instance;

    public override void OnRoleLogout()
    {
        m_eaten.Clear();
        m_stove.Clear();
    }

    public void UpdateUseData(CSNotifyDanYaoUseData data)
    {
        if (data.Total != 0)
            m_eaten.Clear();
        foreach (var entry in data.DanYaoUseList.Take((int)data.DanYaoUseCnt))
            m_eaten[entry.DanYaoItemID] = entry.UseCnt;
        GameEvent.Get<IHuntUI>().RefreshDanYaoPage();
    }

    public void UpdateComposeData(CSNotifyDanYaoComposeData data)
    {
        if (data.Total != 0)
            m_stove.Clear();
        foreach (var entry in data.DanYaoComposeList.Take((int)data.DanYaoComposeCnt))
            m_stove[entry.DanYaoItemID] = (entry.StartComposeTime, entry.ItemCnt);
        foreach (uint done in data.DelDanYaoComposeList.Take((int)data.DelDanYaoComposeCnt))
            m_stove.Remove(done);
        GameEvent.Get<IHuntUI>().RefreshDanYaoPage();
    }

    public uint GetDanYaoUseCnt(uint elixir) => m_eaten.GetValueOrDefault(elixir);

    public uint Most(uint elixir) => Tables.GetDanYaoItemLimitCnt(elixir, (int)(Game.Me?.Level ?? 0));

    public bool CheckCanEatingById(uint elixir) => Game.Have(elixir) > 0 && GetDanYaoUseCnt(elixir) < Most(elixir);

    public bool CheckCanEating() =>
        Game.IsOpen(FuncType.FUNC_TYPE_DANYAO) && Tables.GetDanYaoCfgList().Exists(row => CheckCanEatingById(row.DanYaoItemID));

    /// <summary>Those that can be made at home.</summary>
    public static List<DanYaoConfig> Stewed =>
        Tables.GetDanYaoCfgList().FindAll(row => ItemConfigDataMgr.Instance.GetItemConfig(row.DanYaoItemID)?.CanCompose == true);

    /// <summary>How many the ingredients would do for.</summary>
    public static int CanStew(DanYaoConfig row) =>
        (int)
            row
                .DanYaoComposeItemList.Where(one => one.ItemID != 0)
                .Select(one => Game.Have(one.ItemID) / Math.Max(1, one.ItemCnt))
                .DefaultIfEmpty(0)
                .Min();

    /// <summary>When what simmers will be done; null: nothing does.</summary>
    public long? ReadyAt(DanYaoConfig row) =>
        m_stove.TryGetValue(row.DanYaoItemID, out var stew) ? stew.Since + (long)row.ComposeTime * stew.Count : null;

    /// <summary>What repetition adds by now.</summary>
    public SameDanYaoAttrAddConfig? More(uint elixir) => Tables.GetSameDanYaoAttrAddCfg(elixir, GetDanYaoUseCnt(elixir));

    public SameDanYaoAttrAddConfig? NextMore(uint elixir) =>
        Tables.GetSameDanYaoAttrAddCfgs(elixir)?.Find(step => step.UseCnt > GetDanYaoUseCnt(elixir));

    /// <summary>All that they have given.</summary>
    public List<ResAttrImpactData> GetAttrs() =>
        AttrSum.Of([
            .. Tables
                .GetDanYaoCfgList()
                .Where(row => GetDanYaoUseCnt(row.DanYaoItemID) > 0)
                .SelectMany(row => DanYaoRules.Gives(row, GetDanYaoUseCnt(row.DanYaoItemID), More(row.DanYaoItemID))),
        ]);
}
