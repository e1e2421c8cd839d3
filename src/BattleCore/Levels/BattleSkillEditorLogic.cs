namespace BattleCore;

/// <summary>The level of the skill editor: one caster and nothing else.</summary>
public sealed class BattleSkillEditorLogic : BattleLevelLogic
{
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
        m_caster.AddCmpt<HeroSkillPreviewCtrl>();
        m_caster.Position = TSVector.zero;
        return true;
    }

    private ActorEntityCreateData CasterOf(SkillEditorRunParam param)
    {
        if (param.casterResID != 0)
            return ActorEntityCreateData.CreateMonsterCreateData(param.casterResID, ActorEntitySide.SideAtk);
        PlayerCreateParam player = m_startParam.GetPlayerParam(0);
        player.clothID = (uint)ParamConfigMgr.Instance.GetIntParam(FuncIdDef.DefaultClothID);
        return ActorEntityCreateData.CreatePlayerCreateData(player, ActorEntitySide.SideAtk);
    }
}
