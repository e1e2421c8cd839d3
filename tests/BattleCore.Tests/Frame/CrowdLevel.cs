using ZylFixLib;

namespace BattleCore.Tests.Frame;

/// <summary>Heroes in the middle, monsters in a square around them; it ends when one side is gone.</summary>
internal sealed class CrowdLevel : BattleLevelLogic
{
    private readonly uint m_monster;
    private readonly int m_count;

    private CrowdLevel(BattleContext context, uint monster, int count)
        : base(context)
    {
        m_levelLogicType = LevelLogicType.NormalLevelType;
        m_monster = monster;
        m_count = count;
    }

    public static StartLevelParam Param(uint monster, int monsters, params PlayerCreateParam[] heroes)
    {
        var param = new StartLevelParam
        {
            LevelType = LevelLogicType.NormalLevelType,
            m_needRecordInputSet = true,
            CreateLogic = context => new CrowdLevel(context, monster, monsters),
        };
        foreach (PlayerCreateParam hero in heroes)
            param.AddPlayerCreateParam(hero);
        return param;
    }

    public override bool OnStart()
    {
        for (int i = 0; i < m_startParam.GetPlayerCnt(); i++)
            Place(ActorEntityCreateData.CreatePlayerCreateData(m_startParam.GetPlayerParam(i), ActorEntitySide.SideAtk), i, true);
        int width = (int)Math.Ceiling(Math.Sqrt(m_count));
        for (int i = 0; i < m_count; i++)
        {
            ActorEntityCreateData data = ActorEntityCreateData.CreateMonsterCreateData(m_monster, ActorEntitySide.SideDef);
            data.SetBornPos(new TSVector(i % width - width / 2, 0, i / width + 4), TSVector.back);
            Context.actorMgr.CreateActorEntity(data, false);
        }
        return true;
    }

    public override void OnUpdate() => Context.IsBattleFinish |= IsGone(ActorEntitySide.SideDef) || IsGone(ActorEntitySide.SideAtk);

    private bool IsGone(ActorEntitySide side)
    {
        foreach (ActorEntity actor in Context.actorMgr.GetAllActorsBySide(side))
        {
            if (!actor.IsDied)
                return false;
        }
        return true;
    }

    private void Place(ActorEntityCreateData data, int place, bool isStartActor)
    {
        data.SetBornPos(new TSVector(place, 0, 0), TSVector.forward);
        if (Context.actorMgr.CreateActorEntity(data, isStartActor) == null)
            throw new InvalidOperationException("no hero: weapon or model missing");
    }
}
