namespace BattleCore;

/// <summary>A member of the player's party in the island adventure, who may change his weapon.</summary>
public sealed class PuppetPlayerEntity(BattleContext context) : ActorEntity(context)
{
    private PlayerEntity? m_ownerEntity;
    private WeaponAttack m_curAttack;
    private uint m_initWeaponId;
    private ActorAttrImpactMgr? m_runtimeImpactMgr;

    /// <summary>Its place in the ranks.</summary>
    public int TeamIdx { get; set; }
    public WeaponType m_weaponType { get; set; }
    public AICmpt? AICmpt { get; set; }
    public override ActorEntityType ActorType => ActorEntityType.ePuppetPlayer;

    public override int GetTypeId() => (int)EntityTypeDefine.EntityPuppetPlayer;

    public override uint GetSkillByIdx(uint idx) => m_curAttack.SkillId;

    public override uint GetAITaskID() => (uint)ParamConfigMgr.Instance.GetIntParam(FuncIdDef.PlayerIslandAdvAIID);

    public override ActorEntity? GetOwnerEntity() => m_ownerEntity;

    public void SetOwnerEntity(PlayerEntity owner) => m_ownerEntity = owner;

    public override bool OnCreate(ActorEntityCreateData createData) =>
        createData.m_playerParam is { } param && PlayerBuild.TryReadWeapon(param.weaponID, out m_curAttack);

    public override bool OnInitActorAttr()
    {
        PlayerCreateParam param = CreateData.m_playerParam!;
        if (param.m_baseAttrData != null)
            ActorData.m_baseData.Set(param.m_baseAttrData);
        ActorData.RefreshAttr();
        PlayerBuild.CopyRunData(this, param);
        PlayerBuild.DieIfWithoutHp(this);
        if (!PlayerBuild.InitBody(this, param, out WeaponType weaponType))
            return false;
        m_weaponType = weaponType;
        m_runtimeImpactMgr = FMemPool<ActorAttrImpactMgr>.Instance.Alloc();
        ActorData.RegRuntimgAttrImpact(m_runtimeImpactMgr);
        return true;
    }

    public override bool OnEnterMap()
    {
        MoveCmpt = AddCmpt<ActorMoveCmpt>();
        if (!m_context.IsSkillEditor)
        {
            AddCmpt<SelectTargetCmpt>();
            AICmpt = AddCmpt<AICmpt>();
        }
        PlayerBuild.AddSkillCaster(this, m_curAttack);
        AddCmpt<SkillEntityImpactCmpt>()!.InitPlayer();
        PlayerBuild.SetMoveAgentParam(MoveCmpt!);
        AddCmpt<IslandAdvColliderCmpt>();
        return true;
    }

    public override void OnDestroy()
    {
        if (m_runtimeImpactMgr == null)
            return;
        ActorData.UnRegRuntimeAttrImpact(m_runtimeImpactMgr);
        FMemPool<ActorAttrImpactMgr>.Instance.Free(m_runtimeImpactMgr);
        m_runtimeImpactMgr = null;
    }

    public void LearnSkill(uint libSkillId)
    {
        RandomSkillLibraryConfig? row = SkillConfigMgr.Instance.GetRandomSkillLibraryConfigById(libSkillId);
        if (row != null && row.IsPetUse != 1 && PlayerBuild.MayLearn(m_context, row))
            ProcessLibrarySkill(libSkillId, false);
    }

    /// <summary>Paths that are missing or empty stay as they are.</summary>
    public void ChangeMainSkill(uint skillId, string? bulletPath, string? hitPath)
    {
        m_curAttack = new WeaponAttack(
            skillId,
            string.IsNullOrEmpty(bulletPath) ? m_curAttack.BulletPath : bulletPath,
            string.IsNullOrEmpty(hitPath) ? m_curAttack.HitPath : hitPath
        );
        PlayerBuild.SetMainSkill(this, m_curAttack);
    }

    public void InitInitialWeaponModel(uint weaponId)
    {
        m_initWeaponId = weaponId;
        if (
            ItemConfigMgr.Instance.GetEquipCfg(weaponId) is { } equip
            && ModelConfigMgr.Instance.GetWeaponModelConfig(equip.EquipModelID) is { } model
        )
            ShowWeapon(model, model.ModelID);
    }

    public void EquipWeapon(IslandAdvWeaponLibraryConfig? cfg)
    {
        if (cfg == null || m_runtimeImpactMgr == null)
            return;
        m_runtimeImpactMgr.ClearImpact();
        foreach (ResAttrImpactData attr in cfg.AttrData)
            m_runtimeImpactMgr.AddAttrImpact(attr);
        m_runtimeImpactMgr.SetDirty();
        ShowWeapon(ModelConfigMgr.Instance.GetWeaponModelConfig((uint)cfg.WeaponModelId), (uint)cfg.WeaponModelId);
    }

    private void ShowWeapon(WeaponClothModelConfig? model, uint modelId)
    {
        if (model != null)
            ChangeMainSkill(m_curAttack.SkillId, model.WeaponBullet, model.WeaponHitPath);
        SendVisualEvent(
            EntityVisualEvent.ACTOR_WEAPON_CHANGE,
            new WeaponChangeParam { WeaponId = m_initWeaponId, ModelId = modelId },
            true,
            false
        );
    }
}
