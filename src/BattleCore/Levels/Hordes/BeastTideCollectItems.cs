/*
 * Gives each kind of thing its effect by overriding the hooks of BeastTideCollectItemEntity. The
 * helper picks the subclass from FuncType when the manager creates a thing; OnInit then runs once
 * at the drop and OnCollectSucc at the end of the flight, if the collector still stands. Kinds
 * that need a player share BeastTidePlayerItemEntity, which checks the collector and reports to
 * Logic around Use. The meaning of FuncParam1 and FuncParam2 depends on the subclass that reads
 * them.
 */
namespace BattleCore;

/// <summary>Each kind of thing, and what it does for who has picked it up.</summary>
public static class BeastTideCollectItemHelp
{
    public static BeastTideCollectItemEntity CreateCollectItemEntityByType(
        BattleContext context,
        uint gid,
        BeastTideCollectItemFuncType funcType
    ) =>
        funcType switch
        {
            BeastTideCollectItemFuncType.BeastTideAddExp => new BeastTideCollectItemExpEntity(context, gid),
            BeastTideCollectItemFuncType.BeastTideAddBuff => new BeastTideCollectItemBuffEntity(context, gid),
            BeastTideCollectItemFuncType.BeastTideAddSkill => new BeastTideCollectItemSkillEntity(context, gid),
            BeastTideCollectItemFuncType.BeastTideAddZhaoShi => new BeastTideCollectItemZhaoShiEntity(context, gid),
            BeastTideCollectItemFuncType.BeastTideAddBootys => new BeastTideCollectItemBootyEntity(context, gid),
            BeastTideCollectItemFuncType.BeastTideAddRandomSkill => new BeastTideCollectItemBoxEntity(context, gid),
            BeastTideCollectItemFuncType.BeastTideAddCiTie => new BeastTideCollectItemHuLuEntity(context, gid),
            _ => new BeastTideCollectItemEntity(context, gid),
        };
}

/// <summary>Experience for everyone who still stands.</summary>
public sealed class BeastTideCollectItemExpEntity(BattleContext context, uint gid) : BeastTideCollectItemEntity(context, gid)
{
    protected override void OnCollectSucc(ActorEntity actor)
    {
        // Worked out once from the collector's own AddExpRatio, then given in full to each living
        // player, not shared out. Without ActorData the ratio is 0 and the factor 1, so FuncParam1
        // of 10 gives 10.
        int gain = ItemCfg.FuncParam1 * StackCount * (FP.One + (actor.ActorData?.AttrData.AddExpRatio ?? FP.Zero)).AsInt();
        List<ActorEntity> players = Context.actorMgr.GetPlayerEntityList();
        for (int i = 0; i < players.Count; i++)
        {
            if (!players[i].IsDied)
                Logic.GetExpCalc()?.AddExp(players[i], gain);
        }
        Logic.OnBeastTideCollectSucc(actor, this);
    }
}

/// <summary>What only players can use.</summary>
public abstract class BeastTidePlayerItemEntity(BattleContext context, uint gid) : BeastTideCollectItemEntity(context, gid)
{
    protected override void OnCollectSucc(ActorEntity actor)
    {
        // For any other actor nothing happens and Logic is not told, but the thing is still used
        // up, because the base class moves on to Collected regardless.
        if (actor is not PlayerEntity player)
            return;
        Use(player);
        Logic.OnBeastTideCollectSucc(actor, this);
    }

    protected abstract void Use(PlayerEntity player);
}

public sealed class BeastTideCollectItemBuffEntity(BattleContext context, uint gid) : BeastTidePlayerItemEntity(context, gid)
{
    /// <summary>
    /// FuncParam1 selects the buff. StackCount is not read, so one pick-up makes one AddBuff call.
    /// </summary>
    protected override void Use(PlayerEntity player) => player.BuffMgr.AddBuff(ItemCfg.FuncParam1, player, false, 0);
}

public sealed class BeastTideCollectItemSkillEntity(BattleContext context, uint gid) : BeastTidePlayerItemEntity(context, gid)
{
    /// <summary>After the blow that he is at, unless a move of his own waits there.</summary>
    protected override void Use(PlayerEntity player)
    {
        // The skill is forced only while the caster is not busy. Without a caster nothing is
        // played, yet the base class still reports the pick-up.
        if (player.SkillCaster is { } caster)
            caster.PlaySkill((uint)ItemCfg.FuncParam1, forceCaster: !caster.IsBusySkill());
    }
}

public sealed class BeastTideCollectItemZhaoShiEntity(BattleContext context, uint gid) : BeastTidePlayerItemEntity(context, gid)
{
    protected override void Use(PlayerEntity player) => Logic.ClientEquipZhaoShi(player, ItemCfg.FuncParam1);
}

/// <summary>A magnet: it draws things of some kinds to who took it.</summary>
public sealed class BeastTideCollectItemHuLuEntity(BattleContext context, uint gid) : BeastTidePlayerItemEntity(context, gid)
{
    protected override void Use(PlayerEntity player)
    {
        // FuncParam2 is the key of the group that lists the kinds to draw, and FuncParam1 goes
        // along as the number. An unknown group draws nothing. The magnet cannot draw itself, as
        // it is no longer Idle by now.
        if (BeastTideCollectItemCfgMgr.Instance.GetTieFuncConfig((uint)ItemCfg.FuncParam2) is { } group)
            Logic.CollectItem(player, ItemCfg.FuncParam1, group.TypeList);
    }
}

/// <summary>A reward. It belongs to its player from the first moment on; picking it up only shows it.</summary>
public sealed class BeastTideCollectItemBootyEntity(BattleContext context, uint gid) : BeastTideCollectItemEntity(context, gid)
{
    /// <summary>
    /// Holds one reward at most, filled in OnInit and shown again on pick-up; it stays empty when
    /// there is no booty row or the target is not a player.
    /// </summary>
    private readonly List<BootyConfig> m_dropBootys = [];

    protected override void OnInit()
    {
        if (BootyCfg == null || ToAtkActor is not PlayerEntity owner)
            return;
        m_dropBootys.Add(BootyCfg);
        // Granted at the drop, so the reward does not depend on being picked up. Logic is told
        // here and once more in OnCollectSucc.
        owner.GetBootyMgr()?.OnActorDrop(m_dropBootys);
        Logic.OnBeastTideCollectSucc(owner, this);
    }

    protected override void OnCollectSucc(ActorEntity actor)
    {
        (actor as PlayerEntity)?.GetBootyMgr()?.OnActorDropShowItem(m_dropBootys);
        Logic.OnBeastTideCollectSucc(actor, this);
    }
}

/// <summary>Skills for all players, in levels that give them.</summary>
public sealed class BeastTideCollectItemBoxEntity(BattleContext context, uint gid) : BeastTideCollectItemEntity(context, gid)
{
    protected override void OnCollectSucc(ActorEntity actor)
    {
        // 0 means that no skill is set. Unlike the other kinds, this one does not call
        // OnBeastTideCollectSucc.
        if (ItemCfg.FuncParam1 == 0)
            return;
        // Dead players are included, unlike with experience. The cast requires each entry of the
        // list to be a PlayerEntity and throws otherwise.
        foreach (ActorEntity player in Context.actorMgr.GetPlayerEntityList())
            Logic.TriggerBoxRandomSkillEvent(((PlayerEntity)player).m_roleId, (uint)ItemCfg.FuncParam1);
    }
}
