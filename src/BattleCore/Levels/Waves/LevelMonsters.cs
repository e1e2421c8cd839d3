namespace BattleCore;

/// <summary>
/// The monsters that live in a level, how they come in, and who
/// is paid for them. When they come, each kind of level decides.
/// </summary>
public abstract class LevelMonsters(BattleLevelLogic logic)
{
    /// <summary>On every monster of a level with several waves.</summary>
    private const int FirstWaveBuff = 90001;
    private const int SecondWaveBuff = 90002;

    protected readonly List<ActorEntity> m_monsters = [];

    protected BattleLevelLogic Logic => logic;
    protected BattleContext Context => logic.Context;

    public virtual void OnActorCreate(ActorEntity actor)
    {
        if (actor.ActorType == ActorEntityType.eMonster)
            m_monsters.Add(actor);
    }

    public virtual void OnActorDie(ActorEntity actor) => m_monsters.Remove(actor);

    /// <summary>Where monsters are worth points.</summary>
    public abstract void OnActorkill(ActorEntity killer, ActorEntity victim);

    protected bool AnybodyLeft()
    {
        foreach (ActorEntity monster in m_monsters)
        {
            if (monster.BuffMgr != null && monster.BuffMgr.CanBeSelect())
                return true;
        }
        return false;
    }

    protected ActorEntity? Create(ActorEntityCreateData data, MonsterCfg row, TSVector2 cell)
    {
        ActorEntity? monster = Context.actorMgr.CreateActorEntity(data, false);
        if (monster == null)
            return null;
        monster.SetScale(row.ModelScale);
        monster.transform.SetInitPos(logic.GetLogicInfo()!.ConvGridPosToMapPos(cell, true), TSVector.back);
        monster.Target = Context.actorMgr.GetAllActorsBySide(ActorEntitySide.SideAtk).Find(ActorEntityHelper.CanBeSelectAsTarget);
        logic.AddBuffs(monster, row.BornBuffID, row.BornBuffID.Length);
        return monster;
    }

    protected static void AddWaveBuffs(ActorEntity monster)
    {
        monster.BuffMgr.AddBuff(FirstWaveBuff, null, false, 0);
        monster.BuffMgr.AddBuff(SecondWaveBuff, null, false, 0);
    }

    /// <summary>Players, and those who fight for them.</summary>
    protected static bool IsPaid(ActorEntity killer, ActorEntity victim) =>
        victim.ActorType != ActorEntityType.eGamePlayer
        && killer.ActorType is ActorEntityType.eGamePlayer or ActorEntityType.ePet or ActorEntityType.eShadowPlayer;

    protected void Pay(ActorEntity killer, int points)
    {
        if (logic.GetExpCalc() is { } calc)
            calc.AddExp(killer, points);
        else
            BLogger.Warning("expCalc is null!");
    }
}
