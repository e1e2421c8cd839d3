namespace GameLogic;

/// <summary>Elixirs that were taken, and those that could be.</summary>
public sealed class DanYaoDataMgr : BaseLogicSys<DanYaoDataMgr>
{
    readonly Dictionary<uint, uint> m_eaten = [];

    static DanYaoConfigMgr Cfg => DanYaoConfigMgr.Instance;

    public override void OnRoleLogout() => m_eaten.Clear();

    public void UpdateUseData(CSNotifyDanYaoUseData data)
    {
        if (data.Total != 0) m_eaten.Clear();
        foreach (var entry in data.DanYaoUseList.Take((int)data.DanYaoUseCnt)) m_eaten[entry.DanYaoItemID] = entry.UseCnt;
        GameEvent.Get<IHuntUI>().RefreshDanYaoPage();
    }

    public uint GetDanYaoUseCnt(uint elixir) => m_eaten.GetValueOrDefault(elixir);
    public uint Most(uint elixir) => Cfg.GetDanYaoItemLimitCnt(elixir, (int)(Ui.Me?.Level ?? 0));
    public bool CheckCanEatingById(uint elixir) => Ui.Have(elixir) > 0 && GetDanYaoUseCnt(elixir) < Most(elixir);
    public bool CheckCanEating() => Ui.IsOpen(FuncType.FUNC_TYPE_DANYAO) && Cfg.GetDanYaoCfgList().Exists(row => CheckCanEatingById(row.DanYaoItemID));

    /// <summary>How many the ingredients would do for.</summary>
    public static int CanStew(DanYaoConfig row) => (int)row.DanYaoComposeItemList.Where(one => one.ItemID != 0).Select(one => Ui.Have(one.ItemID) / Math.Max(1, one.ItemCnt)).DefaultIfEmpty(0).Min();

    /// <summary>All that they have given.</summary>
    public List<ResAttrImpactData> Gives => AttrSum.Of([.. Cfg.GetDanYaoCfgList().SelectMany(row => row.AttrList.Where(attr => attr.DataType != 0).Select(attr => AttrHelper.Data(attr.DataType, attr.AddType, attr.Value * GetDanYaoUseCnt(row.DanYaoItemID))))]);
}
