/*
 * Builds a player's shadow from that player's own create param: body and weapon as he has them,
 * attributes and extra effects from his spirit. OnCreate reads the weapon that OnEnterMap hands to
 * the skill caster, and AfterCreated adds the buffs and spirit skills on top. The shadow's
 * ShadowActionCtrlCmpt holds the owner's recorded actions.
 */
namespace BattleCore;

/// <summary>The spirit at a player's side, which repeats what he does.</summary>
public sealed class ShadowPlayerEntity(BattleContext context) : ActorEntity(context)
{
    private const int ShadowBuffId = 13020;

    private PlayerEntity? m_ownerEntity;
    private WeaponAttack m_attack;

    public WeaponType m_weaponType { get; set; }
    public ShadowActionCtrlCmpt? ActionCtrlCmpt { get; private set; }
    public override ActorEntityType ActorType => ActorEntityType.eShadowPlayer;

    public override int GetTypeId() => (int)EntityTypeDefine.EntityShadowPlayer;

    /// <summary>
    /// Every index returns the weapon's attack, which is also the skill that ShadowActionCtrlCmpt
    /// casts.
    /// </summary>
    public override uint GetSkillByIdx(uint idx) => m_attack.SkillId;

    public override uint GetAITaskID() => (uint)ParamConfigMgr.Instance.GetIntParam(FuncIdDef.ShadowPlayerAIID);

    public override ActorEntity? GetOwnerEntity() => m_ownerEntity;

    public void SetOwnerEntity(PlayerEntity owner)
    {
        owner.AddShadowPlayerEntity(this);
        m_ownerEntity = owner;
    }

    /// <summary>
    /// Before OnEnterMap has added the component, the record is silently dropped.
    /// </summary>
    public void RecordOwnerAction(ShadowActionData data) => ActionCtrlCmpt?.AddAction(data);

    /// <summary>
    /// Reports false without a player param or when the weapon cannot be read, so a shadow that was
    /// created has a valid m_attack.
    /// </summary>
    public override bool OnCreate(ActorEntityCreateData createData) =>
        createData.m_playerParam is { } param && PlayerBuild.TryReadWeapon(param.weaponID, out m_attack);

    public override bool OnInitActorAttr()
    {
        PlayerCreateParam param = CreateData.m_playerParam!;
        // The attributes come from the spirit, not from the player's own m_baseAttrData.
        if (param.ShadowData.CurShadowEntry != null)
            ActorData.m_baseData.Set(param.ShadowData.CurShadowEntry.m_attrData);
        // Runs after the base data is set, so that the refresh works from the spirit's values.
        ActorData.RefreshAttr();
        if (!PlayerBuild.InitBody(this, param, out WeaponType weaponType))
            return false;
        m_weaponType = weaponType;
        return true;
    }

    public override bool OnEnterMap()
    {
        AddCmpt<AICmpt>();
        MoveCmpt = AddCmpt<ShadowPlayerMoveCmpt>()!;
        // These three switches keep the shadow from pushing enemies, blocking others and flocking
        // with its own side.
        MoveCmpt.CanPushOtherEnemy = false;
        MoveCmpt.CanBlockOther = false;
        MoveCmpt.NeedFlockWithSelfSide = false;
        AddCmpt<ActorAddMpCmpt>();
        PlayerBuild.AddSkillCaster(this, m_attack);
        ActionCtrlCmpt = AddCmpt<ShadowActionCtrlCmpt>();
        return true;
    }

    public override void AfterCreated()
    {
        BuffMgr.AddBuff(ShadowBuffId, null, false, 0);
        ProcessSpiritSkill();
    }

    public void ProcessSpiritSkill()
    {
        PlayerCreateParam param = CreateData.m_playerParam!;
        SpiritConfigMgr configs = SpiritConfigMgr.Instance;
        foreach (ShadowSkillEntry entry in param.ShadowData.SkillList)
        {
            // An effect needs a skill id and a row for its level. If the row names a ReferSkillID,
            // the player must also have picked that skill; 0 sets no such condition.
            if (
                entry.SkillID != 0
                && configs.GetSpiritSkillLvUpConfig(entry.SkillID, entry.SkillLevel) is { } level
                && (level.ReferSkillID == 0 || param.SelectSkillList.Contains(level.ReferSkillID))
            )
                ProcessSpiritSkillEffect(level.EffectID);
        }
        ShadowEntry spirit = param.ShadowData.CurShadowEntry;
        // The star row is found by spirit and star level together; without one, neither its skill
        // nor its special buff is added.
        if (configs.GetSpiritUpStarLvConfig(spirit.SpiritID, spirit.StarLevel) is { } star)
        {
            uint skillId = (uint)star.SkillID;
            // The star's skill need not be among the player's spirit skills: if it is not listed
            // there, the row for level 1 is used.
            if (configs.GetSpiritSkillLvUpConfig(skillId, param.GetShadowSkillEntry(skillId)?.SkillLevel ?? 1) is { } level)
                ProcessSpiritSkillEffect(level.EffectID);
            if (star.SpecialBuffID != 0)
                BuffMgr.AddBuff(star.SpecialBuffID, this, false, 0);
        }
        // Comes after all effects have been processed, so that one call covers what they added to
        // the manager.
        SkillCaster?.m_subSkillMgr?.ApplyAllSubSkill();
    }

    public void ProcessSpiritSkillEffect(int effectId)
    {
        if (SpiritConfigMgr.Instance.GetSpiritSkillEffectConfig(effectId) is not { } effect)
            return;
        // Library skill and buff are independent: a row can give both, one or neither, with 0
        // meaning none.
        if (effect.SkillLibraryID != 0)
            ProcessLibrarySkill(effect.SkillLibraryID, true);
        if (effect.BuffID != 0)
            BuffMgr.AddBuff((int)effect.BuffID, this, false, 0);
    }
}
