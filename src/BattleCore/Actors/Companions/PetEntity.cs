/*
 * Builds a pet from its create param and its config row, then equips it with skills, AI and born
 * buffs. OnCreate has to succeed first, because it sets the m_cfg that the later steps read.
 * OnEnterMap has to come before AfterCreated, which works on the skill caster added there.
 */
namespace BattleCore;

/// <summary>A pet that follows its player through the whole battle.</summary>
public sealed class PetEntity(BattleContext context) : ActorEntity(context)
{
    private PetBaseConfig m_cfg = null!;
    private PlayerEntity? m_ownerEntity;

    public override ActorEntityType ActorType => ActorEntityType.ePet;
    private PetCreateParam PetParam => CreateData.m_petParam!;

    public override int GetTypeId() => (int)EntityTypeDefine.EntityPet;

    /// <summary>
    /// The index is ignored: the pet has one normal skill, and every index returns it.
    /// </summary>
    public override uint GetSkillByIdx(uint idx) => (uint)PetParam.m_normalSkillID;

    public override uint GetAITaskID() => m_cfg.AITaskID;

    public override ActorEntity? GetOwnerEntity() => m_ownerEntity;

    public override bool CanIgnoreBox() => m_cfg.IgnoreBox == 1;

    public override bool CanIgnoreWater() => m_cfg.IgnoreWater == 1;

    public void SetOwnerEntity(PlayerEntity owner)
    {
        // Links both directions, so that the player knows the pet and GetOwnerEntity finds the
        // player.
        owner.AddPetEntity(this);
        m_ownerEntity = owner;
    }

    public override bool OnCreate(ActorEntityCreateData createData)
    {
        // A missing pet param becomes id 0, which then takes the same path as any id without a
        // row: it is logged and OnCreate returns false.
        int petId = createData.m_petParam?.m_petID ?? 0;
        PetBaseConfig? cfg = PetCfgMgr.Instance.GetPetCfg((uint)petId);
        if (cfg == null)
        {
            BLogger.EditorFatal("pet base config cant find {0}", petId);
            return false;
        }
        m_cfg = cfg;
        return true;
    }

    public override bool OnInitActorAttr()
    {
        // The base attributes come ready-made from the create param; the config row supplies only
        // the model here.
        ActorData.m_baseData.Set(PetParam.m_attrData);
        InitModelAttr(m_cfg.ModelID);
        ConfigData.m_defaultNoCollider = true;
        ConfigData.m_noPushMoved = true;
        return true;
    }

    public override bool OnEnterMap()
    {
        AddPetCmpts(this);
        return true;
    }

    public override void AfterCreated()
    {
        var skillId = (uint)PetParam.m_normalSkillID;
        // The manager must exist before sub-skill ids can be added, and they are applied together
        // once the list is complete.
        SkillCaster!.CreateSubSkillMgr();
        PlayerBuild.SetMainSkill(this, new WeaponAttack(skillId, null, null));
        foreach (int subSkillId in PetParam.m_subSkillList)
            SkillCaster.m_subSkillMgr!.AddSubSkillId((uint)subSkillId);
        SkillCaster.m_subSkillMgr!.ApplyAllSubSkill();
        AddBornBuff();
    }

    public void AddBornBuff()
    {
        foreach (uint buffId in m_cfg.BornBuff)
        {
            // A 0 in the row stands for no buff and is skipped.
            if (buffId != 0)
                BuffMgr.AddBuff((int)buffId, null, false, 0);
        }
    }

    /// <summary>
    /// SummonPetEntity uses this too, so a component added or removed here changes both kinds of
    /// pet.
    /// </summary>
    internal static void AddPetCmpts(ActorEntity pet)
    {
        pet.MoveCmpt = pet.AddCmpt<ActorMoveCmpt>();
        pet.AddSkillCaster();
        pet.AddCmpt<SelectTargetCmpt>();
        pet.AddCmpt<AICmpt>();
        pet.AddCmpt<ActorAddMpCmpt>();
    }
}
