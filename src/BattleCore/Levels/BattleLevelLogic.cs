namespace BattleCore;

/// <summary>The rules of one kind of level; it also tells the presentation what happens in it.</summary>
public class BattleLevelLogic(BattleContext context) : Entity(context)
{
    public override string name => GetType().Name;
    public virtual LevelLogicType LogicType => LevelLogicType.BaseType;

    public override int GetTypeId() => (int)EntityTypeDefine.BattleLevelLogic;

    public virtual bool Init(Battle battle) => false;
    public virtual bool Start(int mapID, StartLevelParam startParam) => false;

    public virtual void Update()
    {
    }

    public virtual void OnAfterBattleWin()
    {
    }

    public virtual void Destroy()
    {
    }

    public virtual LevelBaseConfig? GetCurLevelBaseCfg() => null;
    public virtual bool CheckPosIsValid(FP x, FP z) => true;

    /// <summary>Leaves the list empty when there is no way.</summary>
    public virtual void FindPath(TSVector startPos, TSVector endPos, List<TSVector> movePath)
    {
    }

    public virtual bool IgnoreAimToTarget() => false;
    public virtual bool PlayerOnlyMoveLeftRight() => false;
    public virtual bool OnlyTurnNoMove() => false;

    public virtual void GetTargetList(ActorEntity selfActor, FMultiList<ActorEntity> listResult) =>
        Context.actorMgr.GetAllActorsBySide(ActorEntityHelper.GetEnemySide(selfActor), listResult);

    public virtual void OnCmdSkill(ActorEntity actor, uint skillID)
    {
    }

    public virtual void RecordMiJingNoDeathUseCount(int count)
    {
    }
}
