/*
 * Owns the things that hordes drop, from the death of a monster until they are used up. OnActorDie
 * draws the drops into m_drops, and Drop sends each through merging and then Create, once or for
 * each player. Create puts an entity on m_itemList, which holds all of them, and on
 * m_needUpdateItemList, which holds those with something left to do; OnUpdate walks only the
 * second. Init must run before the first drop, since it loads the merge limits and the flight time
 * that each entity copies.
 */
namespace BattleCore;

/// <summary>
/// What fallen hordes leave behind: it drops, lies there, is picked up or drawn to somebody, and where too much of it lies
/// small orbs become larger ones.
/// </summary>
public sealed class BeastTideCollectItemMgr(BattleLevelLogic logic)
{
    private const int Guaranteed = 2;

    /// <summary>
    /// Param[0] has two uses: a weight for drawn rows and a number of pieces for guaranteed ones.
    /// Param[1] is optional, and 1 leaves a drawn row in for further draws.
    /// </summary>
    private static readonly Func<BeastTideCollectItemPoolConfig, uint> s_weight = row => row.Param[0];
    private static readonly Func<BeastTideCollectItemPoolConfig, bool> s_putBack = row => row.Param.Length > 1 && row.Param[1] == 1;

    private readonly List<BeastTideCollectItemEntity> m_itemList = new(500);
    private readonly List<BeastTideCollectItemEntity> m_needUpdateItemList = new(100);
    /// <summary>
    /// This and the next three lists are scratch space, kept to avoid new lists for each death;
    /// their contents last only until the next call that fills them.
    /// </summary>
    private readonly List<BeastTideCollectItemPoolConfig> m_drops = [];
    private readonly List<BeastTideCollectItemPoolConfig> m_candidates = [];
    private readonly List<BeastTideCollectItemEntity> m_cell = [];
    private readonly List<MergeItemInfo> m_merges = [];
    private uint m_gid;
    private int m_allExpMaxNum;
    private int m_GridExpMaxNum;

    public BattleLevelLogic Logic => logic;
    public BeastTideCollectItemIndexer CollectDataIndexer { get; } = new(logic);

    /// <summary>Seconds from being picked up to taking effect.</summary>
    public FP CollectTime { get; private set; }

    public int Count => m_itemList.Count;
    private BattleContext Context => logic.Context;
    private static BeastTideCollectItemCfgMgr Tables => BeastTideCollectItemCfgMgr.Instance;

    /// <summary>Orbs of one kind in a crowded cell: so many make one larger orb.</summary>
    private sealed class MergeItemInfo(BeastTideCollectItemConfig row)
    {
        public readonly BeastTideCollectItemConfig Row = row;
        public readonly List<BeastTideCollectItemEntity> Counted = [];
        /// <summary>
        /// Starts at 1 for an orb that is not in Counted: the incoming one for its own kind, the
        /// first one found for other kinds. After a merge it restarts at 0.
        /// </summary>
        public uint Number = 1;
        public int Merged;
    }

    public void Init()
    {
        BeastTideConfigMgr param = BeastTideConfigMgr.Instance;
        m_allExpMaxNum = param.GetBeastTideIntParam(BeastTideParam.MERGE_MAX_NUM);
        m_GridExpMaxNum = param.GetBeastTideIntParam(BeastTideParam.MERGE_GRID_NUM);
        CollectTime =
            param.GetBeastTideFloatParam(BeastTideParam.COLLECT_ITEM_FLY_TIME)
            + param.GetBeastTideFloatParam(BeastTideParam.BEAST_TIDE_ITEM_COLLECTTIME);
    }

    /// <summary>From the last to the first: what is over leaves while the others are walked.</summary>
    public void OnUpdate()
    {
        for (int i = m_needUpdateItemList.Count - 1; i >= 0; i--)
        {
            BeastTideCollectItemEntity item = m_needUpdateItemList[i];
            if (item.ItemState == BeastTideCollectItemState.Free)
            {
                // Takes out entry i itself, which shifts only entries that this walk has already
                // passed.
                Remove(item);
                continue;
            }
            item.FlushVisualEvent();
            // A thing that asks for updates during the walk is appended behind i, so its turn
            // comes with the next call.
            if (item.UpdateState())
                continue;
            // Without this reset RequestUpdate would take the thing for listed, and a later
            // pick-up would never proceed.
            item.IsWaitingForUpdate = false;
            m_needUpdateItemList.RemoveAt(i);
        }
    }

    public void RequestUpdate(BeastTideCollectItemEntity item)
    {
        if (item.IsWaitingForUpdate)
            return;
        item.IsWaitingForUpdate = true;
        m_needUpdateItemList.Add(item);
    }

    public void OnActorDie(ActorEntity actor)
    {
        // With a ratio of 0.3, draws below 0.3 let something fall; a ratio of 0 drops nothing. The
        // draw comes last, so actors without drop data use no random number; moving it forward
        // would shift the later draws of Context.random.
        if (
            actor.CreateData.m_monsterParam
                is not { m_haveBeastTideData: true, m_beastTideExtraData: { m_dropItemGroupID: not 0, m_dropItemCount: not 0 } drop }
            || Context.random.Next(FP.Zero, FP.One) >= drop.m_dropItemRatio
        )
            return;
        RandomDrops(drop.m_dropItemGroupID, drop.m_dropItemCount);
        // Only a kill by a player, or by a pet with an owner, leaves anything behind.
        if (Context.actorMgr.GetActorById(actor.KillCasterId) is not { } killer || OwnerOf(killer) is not { } target)
            return;
        // The config cannot be null here, because RandomDrops skips pool rows whose item is
        // unknown.
        foreach (BeastTideCollectItemPoolConfig entry in m_drops)
            Drop(Tables.GetBeastTideItemConfig(entry.ItemID)!, actor.Position, target);
    }

    /// <param name="num">How many things a magnet looks at, oldest first; 0 or less: all.</param>
    public void CollectItem(ActorEntity actor, int num, uint[] types)
    {
        // The limit counts things looked at, not things drawn: with num 20 and 50 lying there,
        // only the first 20 are checked, even if just 5 of them match.
        int count = num > 0 ? Math.Min(num, m_itemList.Count) : m_itemList.Count;
        for (int i = 0; i < count; i++)
        {
            BeastTideCollectItemEntity item = m_itemList[i];
            if (item.ItemState == BeastTideCollectItemState.Idle && Array.IndexOf(types, (uint)item.FuncType) >= 0)
                item.SetAutoCollect(actor);
        }
    }

    public void OnLevelEndCollectItem()
    {
        foreach (BeastTideCollectItemEntity item in m_itemList)
            item.SendLevelEndEvent();
    }

    public void DestroyAll()
    {
        // Items go before the index: if the cells were cleared first, each item still in the grid
        // would log an error on removal and its node would not return to the pool.
        foreach (BeastTideCollectItemEntity item in m_itemList)
            item.Destroy();
        m_itemList.Clear();
        m_needUpdateItemList.Clear();
        CollectDataIndexer.Destroy();
    }

    public void Create(BeastTideCollectItemConfig row, TSVector position, ActorEntity? target, BootyConfig? booty = null)
    {
        BeastTideCollectItemEntity item = BeastTideCollectItemHelp.CreateCollectItemEntityByType(
            Context,
            ++m_gid,
            (BeastTideCollectItemFuncType)row.FuncType
        );
        item.Init(this, row, target, position, booty);
        // The thing starts in Appear and enters the grid only on its first update, so drops of the
        // same moment do not yet count in their cell.
        m_itemList.Add(item);
        RequestUpdate(item);
    }

    private static ActorEntity? OwnerOf(ActorEntity killer) =>
        killer.ActorType switch
        {
            ActorEntityType.eGamePlayer => killer,
            ActorEntityType.ePet => (killer as PetEntity)?.GetOwnerEntity(),
            _ => null,
        };

    /// <summary>Guaranteed things first; they count towards the number, and may exceed it.</summary>
    private void RandomDrops(uint pool, uint count)
    {
        m_drops.Clear();
        m_candidates.Clear();
        foreach (BeastTideCollectItemPoolConfig row in Tables.GetCollectPoolsCfgs(pool))
        {
            if (Tables.GetBeastTideItemConfig(row.ItemID) == null)
                continue;
            if (row.OutputType != Guaranteed)
                m_candidates.Add(row);
            for (uint i = 0; row.OutputType == Guaranteed && i < row.Param[0]; i++)
                m_drops.Add(row);
        }
        // With count 5 and 2 guaranteed, 3 are drawn; with count 1 and 2 guaranteed, none. The
        // test also keeps the unsigned subtraction from wrapping.
        if (count > m_drops.Count)
            m_drops.AddRange(LevelBootyHelper.RandomItem(Context, m_candidates, count - (uint)m_drops.Count, s_weight, s_putBack));
    }

    private void Drop(BeastTideCollectItemConfig row, TSVector position, ActorEntity target)
    {
        if (TryMergeCollectItem(row, position, target))
            return;
        // A shared thing is made once, for the killer's side. Rewards and things with FuncParam2
        // of 1 are made once for each player, matching the private check in SetCurCollectActor.
        if ((BeastTideCollectItemFuncType)row.FuncType != BeastTideCollectItemFuncType.BeastTideAddBootys && row.FuncParam2 != 1)
        {
            Create(row, position, target);
            return;
        }
        foreach (ActorEntity player in Context.actorMgr.GetPlayerEntityList())
        {
            if ((BeastTideCollectItemFuncType)row.FuncType == BeastTideCollectItemFuncType.BeastTideAddBootys)
                DropBooty(row, position, player);
            else
                Create(row, position, player);
        }
    }

    private void DropBooty(BeastTideCollectItemConfig row, TSVector position, ActorEntity player)
    {
        int level = player.CreateData.m_playerParam?.playerLv ?? 0;
        List<BootyConfig> bootys = LevelBootyHelper.RandomBooty(Context, level, row.FuncParam1);
        // Each reward that passes the check becomes a thing of its own; if none does, nothing
        // falls for this player.
        foreach (BootyConfig booty in LevelBootyHelper.CheckBootyItem(Context, level, ref bootys))
            Create(row, position, player, booty);
    }

    /// <summary>
    /// True when the orb is not to be made: a cell full of orbs that cannot merge takes no more. Once the map holds many, so
    /// many of a kind in one cell become one of the next kind; the new orb counts as one of its own kind and is made all the same.
    /// </summary>
    private bool TryMergeCollectItem(BeastTideCollectItemConfig incoming, TSVector position, ActorEntity target)
    {
        const BeastTideCollectItemFuncType Orb = BeastTideCollectItemFuncType.BeastTideAddExp;
        // False here means the usual drop. With limits of 200 and 10, merging needs 200 things of
        // all kinds on the map and 10 orbs in this cell; orbs that cannot merge count too.
        if (
            m_itemList.Count < m_allExpMaxNum
            || (BeastTideCollectItemFuncType)incoming.FuncType != Orb
            || logic.GetLogicInfo() is not { } info
            || CollectDataIndexer.GetGridExpCollectNode(info.ConvMapPosToGridPos(position)) is not { } node
            || node.Count(Orb) < m_GridExpMaxNum
        )
            return false;
        m_cell.Clear();
        // Works on a copy, since CountMerge removes orbs from the node's own list and may even
        // send the node back to the pool.
        m_cell.AddRange(node.m_listEntity);
        m_merges.Clear();
        foreach (BeastTideCollectItemEntity item in m_cell)
        {
            if (item.ItemCfg.CanMerge != 1 || item.ItemState != BeastTideCollectItemState.Idle)
                continue;
            MergeItemInfo? merge = FindMerge(item.ItemId);
            if (merge == null)
            {
                m_merges.Add(merge = new MergeItemInfo(item.ItemCfg));
                // An orb of the incoming kind still has to be counted, as the opening 1 already
                // stands for the newcomer. For another kind that 1 is this orb itself.
                if (item.ItemId != incoming.ItemID)
                    continue;
            }
            CountMerge(merge, item);
        }
        bool merged = false;
        foreach (MergeItemInfo kind in m_merges)
        {
            merged |= kind.Merged > 0;
            // The larger orbs appear where the new one falls. They are made only after the
            // counting, so one call never merges them further.
            for (int i = 0; i < kind.Merged && Tables.GetBeastTideItemConfig(kind.Row.MergeItemID) is { } larger; i++)
                Create(larger, position, target);
        }
        return !merged;
    }

    private MergeItemInfo? FindMerge(uint itemId)
    {
        foreach (MergeItemInfo merge in m_merges)
        {
            if (merge.Row.ItemID == itemId)
                return merge;
        }
        return null;
    }

    private void CountMerge(MergeItemInfo merge, BeastTideCollectItemEntity item)
    {
        merge.Counted.Add(item);
        // With MergeNum 3, two lying orbs of the incoming kind complete the first group and each
        // later group takes three, so five make two larger orbs. MergeNum has to be at least 2,
        // because the first step already goes from 1 to 2.
        if (++merge.Number != merge.Row.MergeNum)
            return;
        (merge.Number, merge.Merged) = (0, merge.Merged + 1);
        foreach (BeastTideCollectItemEntity counted in merge.Counted)
            Remove(counted);
        merge.Counted.Clear();
    }

    private void Remove(BeastTideCollectItemEntity item)
    {
        // The flag spares a search of the update list for things that are not on it. A merged orb
        // may still be there, waiting for its timer.
        if (item.IsWaitingForUpdate)
            m_needUpdateItemList.Remove(item);
        item.IsWaitingForUpdate = false;
        m_itemList.Remove(item);
        item.Destroy();
    }
}
