namespace GameLogic;

public enum FireworksRewardState
{
    None,
    HasGet,
    NotGet,
    NotReached,
}

/// <summary>The night that a town lights together, as the server tells it: prizes, boxes in groups, ways to more fireworks.</summary>
public sealed class FireworksDataMgr : BaseLogicSys<FireworksDataMgr>
{
    const ActivityType Activity = ActivityType.ACTIVITY_TYPE_YANHUA;
    const uint FirstGroup = 1,
        UsualMultiple = 5;

    static IFireworksUI Windows => GameEvent.Get<IFireworksUI>();

    readonly HashSet<uint> m_taken = [];
    readonly Dictionary<uint, uint> m_progress = [];
    CSNotifyYanHuaActCfg m_cfg = new();
    CSYanHuaActOptionalBootyNotify m_picks = new();

    /// <summary>Lit by the whole town.</summary>
    public uint SvrTotalItemCnt { get; private set; }

    /// <summary>Lit by the player.</summary>
    public uint PlayerItemCnt { get; private set; }

    public void OnLoginData()
    {
        if (Game.IsOpen(Activity))
            FireworksNetMgr.Instance.QueryYanHuaActSvrItemCntReq();
    }

    public override void OnRoleLogout()
    {
        (SvrTotalItemCnt, PlayerItemCnt, m_picks) = (0, 0, new());
        m_taken.Clear();
        m_progress.Clear();
    }

    // ---- news
    public void Update(CSNotifyYanHuaActCfg push) => m_cfg = push;

    public void Update(CSYanHuaActOptionalBootyNotify push)
    {
        m_picks = push;
        Windows.OnNotifyOptionData();
    }

    public void Update(CSQueryYanHuaActSvrItemCntRes push)
    {
        SvrTotalItemCnt = push.SvrTotalItemCnt;
        Windows.FireworksDataChange();
    }

    public void Update(CSNotifyPlayerGetYanHuaItemCnt push)
    {
        (SvrTotalItemCnt, PlayerItemCnt) = (push.SvrTotalItemCnt, (uint)Math.Max(0, push.PlayerGetItemCnt));
        Windows.FireworksDataChange();
    }

    public void Update(CSNotifyPlayerStageBootyRecord push)
    {
        if (push.RecordCnt == 0)
            m_taken.Clear();
        m_taken.UnionWith(push.StageList.Take(push.RecordCnt));
        Windows.FireworksDataChange();
    }

    public void Update(CSNotifyGetYanHuaItemCondition push)
    {
        if (push.YanHuaGetTypeCnt == 0)
            m_progress.Clear();
        foreach (var way in push.YanHuaGetItemList.Take((int)push.YanHuaGetTypeCnt))
            m_progress[way.GetItemType] = way.RecordCnt;
        Windows.FireworksDataChange();
    }

    // ---- fireworks and how to get them
    public uint Item => m_cfg.YanHuaActParamCfg.YanHuaItemID;
    public uint Multiple => m_cfg.YanHuaActParamCfg.ChouJiangMulCnt is > 0 and var several ? several : UsualMultiple;
    public long Held => Item == 0 ? 0 : Game.Have(Item);

    public string GetIconName() => ItemConfigDataMgr.Instance.GetItemConfig(Item)?.IconName ?? "";

    public IEnumerable<CSYanHuaActGetItemCfgEntry> Ways => m_cfg.GetItemCfgList.Take((int)m_cfg.GetItemTypeCnt);
    public IEnumerable<CSYanHuaBuyItemCfgEntry> Offers => m_cfg.BuyItemCfgList.Take((int)m_cfg.BuyItemCfgCnt);

    public uint GetItemHasFinishCnt(uint way) => m_progress.GetValueOrDefault(way);

    public bool IsDone(CSYanHuaActGetItemCfgEntry way) => GetItemHasFinishCnt(way.GetType) >= way.Param;

    // ---- prizes
    public IEnumerable<CSYanHuaActCellEntry> Cells => m_cfg.YanHuaActCellList.Take((int)m_cfg.CellCnt);

    /// <summary>0: none yet.</summary>
    public uint GetOptionBootyId(uint cell) =>
        m_picks.YanHuaActOptionalBootyList.Take(m_picks.OptionalBootyLen).FirstOrDefault(pick => pick.CellID == cell)?.OptionalBootyID ?? 0;

    /// <summary>Null while the player has not chosen one.</summary>
    public CSBootyAwardItem? Prize(CSYanHuaActCellEntry cell) =>
        (
            cell.IsOptional == 0
                ? cell.OptionalBootyList.FirstOrDefault()
                : cell.OptionalBootyList.FirstOrDefault(option => option.BootyID == GetOptionBootyId(cell.CellID))
        )?.BootyList.AwardItem.FirstOrDefault();

    // ---- boxes, in groups of which one opens after the other
    IEnumerable<CSYanHuaActStageBootyCfgEntry> Stages => m_cfg.StageBootyCfgList.Take((int)m_cfg.StageBootyCfgCnt);

    public IReadOnlyList<CSYanHuaActStageBootyCfgEntry> GetYanHuaActStageBootyCfgEntryList(uint group) =>
        [.. Stages.Where(stage => stage.Group == group).OrderBy(stage => stage.PersonalTarget)];

    uint Top(uint group) => Stages.Where(stage => stage.Group == group).Select(stage => stage.SvrTarget).DefaultIfEmpty().Max();

    public FireworksRewardState GetStageRewardState(CSYanHuaActStageBootyCfgEntry stage)
    {
        if (m_taken.Contains(stage.PersonalTarget))
            return FireworksRewardState.HasGet;
        if (PlayerItemCnt >= stage.PersonalTarget && SvrTotalItemCnt >= stage.SvrTarget)
            return FireworksRewardState.NotGet;
        return FireworksRewardState.NotReached;
    }

    bool CanTake(CSYanHuaActStageBootyCfgEntry stage) => GetStageRewardState(stage) == FireworksRewardState.NotGet;

    /// <summary>The last one that is open: the town has lit all that the one before it asks for.</summary>
    public uint GetNowMaxGroup()
    {
        uint group = FirstGroup;
        foreach (var stage in Stages)
            if (stage.Group > group && SvrTotalItemCnt >= Top(stage.Group - 1))
                group = stage.Group;
        return group;
    }

    /// <summary>Where something can be taken, else where the town is now.</summary>
    public uint GetNowShowGroup()
    {
        uint open = GetNowMaxGroup();
        return Stages
            .Where(stage => stage.Group <= open && CanTake(stage))
            .Select(stage => stage.Group)
            .DefaultIfEmpty(Stages.FirstOrDefault(stage => stage.SvrTarget > SvrTotalItemCnt)?.Group ?? FirstGroup)
            .Min();
    }

    public bool CheckIsleftOfRightRed(uint group, bool isLeft)
    {
        uint open = GetNowMaxGroup();
        return Stages.Any(stage => stage.Group <= open && (isLeft ? stage.Group < group : stage.Group > group) && CanTake(stage));
    }

    // ---- red dots
    public bool CheckCanGetItem() => Game.IsOpen(Activity) && Ways.Any(IsDone);

    public bool CheckCanGetReward() => Stages.Any(CanTake);

    public bool CheckCanChouJiang(bool ten) => Game.IsOpen(Activity) && Held >= (ten ? Multiple : 1);

    public bool CheckCanOperate() => CheckCanGetItem() || CheckCanGetReward() || CheckCanChouJiang(false);
}
