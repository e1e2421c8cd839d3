namespace BattleCore;

/// <summary>The level of the skill editor: one caster, and some who stand there to be hit and come back when they fall.</summary>
public sealed class BattleSkillEditorLogic : BattleLevelLogic
{
    /// <summary>As many blows as a look at a skill takes.</summary>
    private static readonly FP s_toughness = 40;

    /// <summary>How fast those who were pushed away walk back.</summary>
    private static readonly FP s_return = FP.EN1 * 12;

    private static readonly TSVector[] s_places =
    [
        new(0, 0, 3),
        new(-FP.EN1 * 22, 0, FP.EN1 * 36),
        new(FP.EN1 * 22, 0, FP.EN1 * 36),
        new(-FP.EN1 * 12, 0, FP.EN1 * 55),
        new(FP.EN1 * 12, 0, FP.EN1 * 55),
    ];

    private readonly uint[] m_targets = new uint[s_places.Length];
    private ActorEntity? m_caster;

    public BattleSkillEditorLogic(BattleContext context)
        : base(context) => m_levelLogicType = LevelLogicType.SkillEditorType;

    public override bool OnStart()
    {
        SkillEditorRunParam? param = m_startParam.SkillEditorParam;
        if (param == null)
            return false;
        m_caster = Context.actorMgr.CreateActorEntity(CasterOf(param), true);
        if (m_caster == null)
            return false;
        Context.input.CreatePlayerCmdMgr(m_caster.ActorID);
        m_caster.AddCmpt<HeroSkillPreviewCtrl>()!.m_needTarget = param.needTarget;
        m_caster.Position = TSVector.zero;
        PlaceTargets(param.targetResID);
        return true;
    }

    public override void OnUpdate() => PlaceTargets(m_startParam.SkillEditorParam!.targetResID);

    private ActorEntityCreateData CasterOf(SkillEditorRunParam param)
    {
        if (param.casterResID != 0)
            return ActorEntityCreateData.CreateMonsterCreateData(param.casterResID, ActorEntitySide.SideAtk);
        PlayerCreateParam player = m_startParam.GetPlayerParam(0);
        player.clothID = (uint)ParamConfigMgr.Instance.GetIntParam(FuncIdDef.DefaultClothID);
        return ActorEntityCreateData.CreatePlayerCreateData(player, ActorEntitySide.SideAtk);
    }

    private void PlaceTargets(uint monster)
    {
        for (int i = 0; monster != 0 && i < s_places.Length; i++)
        {
            if (Context.actorMgr.GetActorById(m_targets[i]) is { } target)
            {
                TSVector way = s_places[i] - target.Position;
                FP step = s_return * Context.deltaTime;
                if (target.CurrState == ActorStateID.Idle && way.sqrMagnitude > step * step)
                    target.Position += way.normalized * step;
                continue;
            }
            var data = ActorEntityCreateData.CreateMonsterCreateData(
                new MonsterCreateParam
                {
                    m_monsterID = monster,
                    m_hpAddRate = s_toughness,
                    m_atkAddRate = FP.One,
                },
                ActorEntitySide.SideDef
            );
            data.SetBornPos(s_places[i], -TSVector.forward);
            m_targets[i] = Context.actorMgr.CreateActorEntity(data, false)?.ActorID ?? 0;
        }
    }
}
