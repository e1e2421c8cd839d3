namespace GameLogic;

/// <summary>Lets the caster of the skill editor's battle play the chosen skill.</summary>
public sealed class SkillEditorPreview
{
    const float AttackRange = 3;

    ActorEntity? m_casterActor;
    bool m_isNew;

    /// <summary>What the first button casts: a file of content/skills.</summary>
    public int SkillDispId { get; private set; }

    /// <summary>What the second one casts: a skill of the tables; 0: there is none.</summary>
    public int NextSkillId { get; private set; }

    public void Set(ActorEntity? caster, SkillEditorRunParam param)
    {
        m_casterActor = caster;
        SkillDispId = param.skillDispId;
        NextSkillId = param.m_nextSkillId;
        m_isNew = true;
    }

    /// <summary>A chosen skill is played once by itself, as soon as everybody can be seen.</summary>
    public void Update()
    {
        if (!m_isNew || BattleCoreUtil.CurrBattle?.Context.actorMgr.GetAllActors().TrueForAll(IsSeen) != true)
            return;
        m_isNew = false;
        OnSkillBtnClick();
    }

    static bool IsSeen(ActorEntity actor) =>
        ActorManager.Instance.GetActorByEntity(actor)?.Display.GetModelGo(ModelType.MainModelType) != null;

    public void OnSkillBtnClick()
    {
        if (SkillConfigMgr.Instance.GetSkillIdByDispIdForEditor(SkillDispId) is not 0 and var skill)
            PlaySkill(skill, SkillDispId);
    }

    public void OnPlayNextSkill() => PlaySkill((uint)NextSkillId, SkillConfigMgr.Instance.GetSkillDispIdBySkillId((uint)NextSkillId));

    void PlaySkill(uint skillId, int skillDispId) =>
        m_casterActor?.GetCmpt<BattleCore.HeroSkillPreviewCtrl>()?.DoSkill(skillId, skillDispId, AttackRange, null);
}
