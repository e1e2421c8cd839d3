/*
 * Books the rewards of its actor and, where the battle is drawn, shows them. Monster deaths
 * reported by the actor manager bring rolled booty, configured gold and healing drops, while
 * OnActorDrop takes rows that are already chosen. Totals gather in Gold and BootyAwardCfg. Healing
 * waits in a list of due times until FixedUpdate turns each entry into a buff.
 */
namespace BattleCore;

/// <summary>What a player wins from every monster that dies.</summary>
public sealed class ActorBootyCmpt : ActorEntityCmpt
{
    /// <summary>
    /// Due times in battle time, one entry for each healing buff still to come.
    /// </summary>
    private readonly List<FP> m_recoveryItemList = [];
    private int m_playerLv;

    public uint Gold;
    /// <summary>
    /// A sum of its own for display: OnActorDropShowItem raises it without touching Gold.
    /// </summary>
    public ulong ShowGold;
    public readonly List<BootyConfig> BootyAwardCfg = [];

    private bool CanShowDrop => Context.logic?.visual != null;

    public override void Awake()
    {
        m_playerLv = m_actor.CreateData.m_playerParam?.playerLv ?? 0;
        Context.actorMgr.OnActorDieAction += OnActorDie;
    }

    /// <summary>
    /// Without this the manager would go on calling a destroyed component.
    /// </summary>
    public override void OnDestroy() => Context.actorMgr.OnActorDieAction -= OnActorDie;

    public override void FixedUpdate(FP deltaTime)
    {
        // Walks backwards so that RemoveAt moves only entries already visited.
        for (int i = m_recoveryItemList.Count - 1; i >= 0; i--)
        {
            if (m_recoveryItemList[i] > Context.time)
                continue;
            DoAddHp();
            m_recoveryItemList.RemoveAt(i);
        }
    }

    /// <summary>A level does not end while drops that heal are on their way.</summary>
    public bool NoRecoveryItem() => m_recoveryItemList.Count == 0;

    /// <summary>
    /// Gold rows are melted into the sum, other rows are kept whole, and null counts as an empty
    /// list.
    /// </summary>
    public void OnActorDrop(List<BootyConfig>? Bootys)
    {
        foreach (BootyConfig row in Bootys ?? [])
        {
            if ((BootyItemType)row.ItemType == BootyItemType.BOOTY_ITEM_TYPE_GOLD)
                Gold += (uint)row.ItemCnt;
            else
                BootyAwardCfg.Add(row);
        }
    }

    public void OnActorDropShowItem(List<BootyConfig>? Bootys)
    {
        foreach (BootyConfig row in Bootys ?? [])
        {
            if ((BootyItemType)row.ItemType == BootyItemType.BOOTY_ITEM_TYPE_GOLD)
                ShowGold += (ulong)row.ItemCnt;
        }
        // Sent once after the whole list, even an empty one, and carries the new total rather than
        // the increase.
        OnActorDropEvent();
    }

    public void OnActorDropEvent()
    {
        if (m_actor.visual != null)
            m_actor.SendVisualEvent(EntityVisualEvent.LEVEL_BEAST_TIDE_COLLECTITEM_DATA_CHG, ShowGold, true, false);
    }

    public void DoAddHp() => m_actor.BuffMgr.AddBuff(ParamConfigMgr.Instance.GetIntParam(FuncIdDef.RecoverBuffId), null, false, 0);

    /// <summary>
    /// Parameter objects come from a pool with the values of their last use, so every field is
    /// reset here. A field added to LevelDropParam needs a reset too, or an old drop shows through.
    /// </summary>
    public LevelDropParam CreateDropParam(TSVector pos)
    {
        var param = EntityVisualEventParam.CreateEventParam<LevelDropParam>(EntityVisualEvent.LEVEL_SHOW_DROP);
        param.roleID = m_actor.CreateData.m_playerParam?.roleId ?? 0;
        param.dropPos = pos;
        param.itemID = 0;
        param.itemNum = 0;
        param.DropGold = 0;
        param.RecoverNum = 0;
        param.IsFixEquip = false;
        param.IsBoss = false;
        param.IsEquip = false;
        param.Quality = 0;
        return param;
    }

    private void OnActorDie(ActorEntity actor)
    {
        // Who killed the monster is not asked; its death is enough.
        if (actor == null || actor is not MonsterEntity { Cfg: { } cfg })
            return;
        foreach (uint bootyId in cfg.BootyId)
        {
            if (bootyId != 0)
                DropBooty((int)bootyId, cfg, actor.Position);
        }
        if (cfg.GoldNum != 0)
        {
            Gold += cfg.GoldNum;
            if (CanShowDrop)
            {
                LevelDropParam param = CreateDropParam(actor.Position);
                param.DropGold = cfg.GoldNum;
                ShowDrop(param);
            }
        }
        if (cfg.RecoverNum != 0)
        {
            // With RecoverNum 3 at time 12, three entries fall due at 13 and give three buffs.
            for (uint i = 0; i < cfg.RecoverNum; i++)
                m_recoveryItemList.Add(Context.time + FP.One);
            if (CanShowDrop)
            {
                LevelDropParam param = CreateDropParam(actor.Position);
                param.RecoverNum = (int)cfg.RecoverNum;
                ShowDrop(param);
            }
        }
    }

    private void DropBooty(int bootyId, MonsterCfg cfg, TSVector pos)
    {
        List<BootyConfig> rows = LevelBootyHelper.RandomBooty(Context, m_playerLv, bootyId);
        LevelBootyHelper.CheckBootyItem(Context, m_playerLv, ref rows);
        // Booked before the check for a visual, so the reward is the same in a battle that nobody
        // draws. Rows of all types are kept; the filter below concerns only the display.
        BootyAwardCfg.AddRange(rows);
        if (!CanShowDrop)
            return;
        foreach (BootyConfig row in rows)
        {
            var type = (BootyItemType)row.ItemType;
            if (
                type
                is not (
                    BootyItemType.BOOTY_ITEM_TYPE_GOODS
                    or BootyItemType.BOOTY_ITEM_TYPE_EQUIP
                    or BootyItemType.BOOTY_ITEM_TYPE_FIX_ATTR_EQUIP
                )
            )
                continue;
            LevelDropParam param = CreateDropParam(pos);
            param.itemID = row.ItemID;
            param.itemNum = row.ItemCnt;
            // Only the lowest bit counts: 1 and 3 mark a boss, 2 does not.
            param.IsBoss = (cfg.BossType & 1) != 0;
            param.IsFixEquip = type == BootyItemType.BOOTY_ITEM_TYPE_FIX_ATTR_EQUIP;
            param.IsEquip = type == BootyItemType.BOOTY_ITEM_TYPE_EQUIP;
            param.Quality = type == BootyItemType.BOOTY_ITEM_TYPE_EQUIP ? row.BootyQuality : 0;
            ShowDrop(param);
        }
    }

    /// <summary>
    /// Callers check CanShowDrop first, which is why logic cannot be null here.
    /// </summary>
    private void ShowDrop(LevelDropParam param) => Context.logic!.SendVisualEvent(EntityVisualEvent.LEVEL_SHOW_DROP, param, false, false);
}
