namespace GameLogic;

public enum ModelType
{
    NoneModelType = 0,
    MainModelType = 1,
    WeaponModelType = 2,
    ClothModelType = 3,
    HorseModelType = 4,
    EffectModelType = 5,
    WingModelType = 6,
    FaBaoModelTypeLeft = 7,
    FaBaoModelTypeRight = 8,
    ShadowPlayerEffectType = 9,
    CompanionPetType = 10,
    MaxModelType = 11,
}

/// <summary>What a player wears, by the ids of the things.</summary>
public sealed class ActorDisplaySource
{
    public RoleBodyType m_bodyType;
    public uint m_clothId,
        m_weaponID,
        m_horseID,
        m_wingID,
        m_equipSuitStarLv,
        m_faBaoIDLeft,
        m_faBaoIDRight,
        m_spiritID;

    public void Clear()
    {
        m_bodyType = 0;
        m_clothId = 0;
        m_weaponID = 0;
        m_horseID = 0;
        m_wingID = 0;
        m_equipSuitStarLv = 0;
        m_faBaoIDLeft = 0;
        m_faBaoIDRight = 0;
        m_spiritID = 0;
    }
}

/// <summary>What an actor looks like: the rows of its models. A change marks the model that must be loaded anew.</summary>
public sealed class ActorDisplayInfo(ActorDisplayCmpt? ownCmpt)
{
    uint m_bodyResId,
        m_weaponResId,
        m_clothResId,
        m_horseResId,
        m_wingResID,
        m_effectID,
        m_faBaoResIDLeft,
        m_faBaoResIDRight,
        m_spiritID;
    bool m_isMiniGameSpecial;

    public ActorDisplaySource Source { get; } = new();
    public ModelConfig? BodyModelConfig { get; private set; }
    public WeaponClothModelConfig? WeaponModelCfg { get; private set; }
    public WeaponClothModelConfig? ClothModelCfg { get; private set; }
    public ModelConfig? HorseModelConfig { get; private set; }
    public string? HorseAnimName { get; private set; }
    public ModelConfig? WingModelCfg { get; private set; }
    public ActorEffectConfig? EffectCfg { get; private set; }
    public ModelConfig? FaBaoModelCfgLeft { get; private set; }
    public ModelConfig? FaBaoModelCfgRight { get; private set; }
    public FashionKindEffectConfig? ShadowEffectConfig { get; private set; }

    /// <summary>Shown in a window, not in a battle.</summary>
    public bool IsShowInUI { get; set; }

    /// <summary>Battle animations even in a window.</summary>
    public bool IsHuntAnime { get; set; }
    public string ModelText { get; set; } = "";
    public int ModelFontSize { get; set; }
    public Vector3 ModelTextLocPos { get; set; }

    public bool NeedXRayShader => m_spiritID != 0;

    public float GetModelCfgHigh() => BodyModelConfig is { } row ? row.CapsuleHeight * (row.ModelScale > 0 ? row.ModelScale : 1) : 0;

    public uint GetFaBaoIDLeft() => m_faBaoResIDLeft;

    public uint GetFaBaoIDRight() => m_faBaoResIDRight;

    static ModelConfigMgr Models => ModelConfigMgr.Instance;

    void MarkModelDirty(ModelType type) => ownCmpt?.SetModelDirty(type);

    bool Change(ref uint id, uint value)
    {
        if (id == value)
            return false;
        id = value;
        return true;
    }

    public uint BodyResId
    {
        get => m_bodyResId;
        set
        {
            if (!Change(ref m_bodyResId, value))
                return;
            BodyModelConfig = Models.GetModelConfig(value);
            MarkModelDirty(ModelType.MainModelType);
            MarkModelDirty(ModelType.CompanionPetType);
        }
    }

    /// <summary>By the weapon itself, not by its model.</summary>
    public uint WeaponResId
    {
        set => ChangeWeaponModel(ItemConfigMgr.Instance.GetEquipCfg(value)?.EquipModelID ?? 0);
    }

    public void ChangeWeaponModel(uint weaponModelId)
    {
        if (!Change(ref m_weaponResId, weaponModelId))
            return;
        WeaponModelCfg = weaponModelId == 0 ? null : Models.GetWeaponModelConfig(weaponModelId);
        MarkModelDirty(ModelType.WeaponModelType);
    }

    public void SetClothResId(uint value, bool useDefault)
    {
        uint cloth = ItemConfigMgr.Instance.GetEquipCfg(value)?.EquipModelID ?? 0;
        if (cloth == 0 && useDefault)
            cloth = (uint)ParamConfigMgr.Instance.GetIntParam(FuncIdDef.DefaultClothID);
        if (!Change(ref m_clothResId, Models.GetPlayerModelId(Source.m_bodyType, cloth)))
            return;
        ClothModelCfg = m_clothResId == 0 ? null : Models.GetWeaponModelConfig(m_clothResId);
        MarkModelDirty(ModelType.ClothModelType);
    }

    public uint HorseResId
    {
        set
        {
            var fashion = HorseCfgMgr.Instance.GetHorseFashionExCfg(value);
            if (!Change(ref m_horseResId, fashion?.ModelID ?? 0))
                return;
            HorseModelConfig = Models.GetModelConfig(m_horseResId);
            HorseAnimName = HorseModelConfig == null ? null : fashion?.PlayerAnimName;
            MarkModelDirty(ModelType.HorseModelType);
        }
    }

    public uint WingResID
    {
        set
        {
            if (!Change(ref m_wingResID, value))
                return;
            WingModelCfg = Models.GetModelConfig(WingCfgMgr.Instance.GetWingModelCfgByFashionID(value));
            MarkModelDirty(ModelType.WingModelType);
        }
    }

    public uint EffectID
    {
        set
        {
            if (!Change(ref m_effectID, value))
                return;
            EffectCfg = Models.GetActorEffectCfg(value);
            MarkModelDirty(ModelType.EffectModelType);
        }
    }

    public uint FaBaoResIDLeft
    {
        set
        {
            if (!Change(ref m_faBaoResIDLeft, value))
                return;
            FaBaoModelCfgLeft = FaBaoModel(value);
            MarkModelDirty(ModelType.FaBaoModelTypeLeft);
        }
    }

    public uint FaBaoResIDRight
    {
        set
        {
            if (!Change(ref m_faBaoResIDRight, value))
                return;
            FaBaoModelCfgRight = FaBaoModel(value);
            MarkModelDirty(ModelType.FaBaoModelTypeRight);
        }
    }

    static ModelConfig? FaBaoModel(uint id) => Models.GetModelConfig(FaBaoConfigMgr.Instance.GetFaBaoBaseConfig(id)?.ModelID ?? 0);

    public uint SpiritID
    {
        get => m_spiritID;
        set
        {
            if (!Change(ref m_spiritID, value))
                return;
            if (value != 0)
                ownCmpt?.OwnActor.GetCmpt<ShaderSelector>()?.SetXRayShader(true);
            ownCmpt?.RefreshShaderParam(ModelType.NoneModelType);
            ShadowEffectConfig = Models.GetFashionKindEffectCfg(SpiritConfigMgr.Instance.GetSpiritBaseConfig(value)?.EffectID ?? 0);
            MarkModelDirty(ModelType.ShadowPlayerEffectType);
        }
    }

    public void SetSpiritID(uint spiritID) => SpiritID = Source.m_spiritID = spiritID;

    public void SetPlayerDisplay(
        RoleBodyType bodyType,
        uint clothId,
        uint weaponID,
        uint horseID,
        uint equipSuitStarLv,
        uint wingID,
        uint faBaoIDLeft,
        uint faBaoIDRight
    )
    {
        Source.m_bodyType = bodyType;
        Source.m_clothId = clothId;
        Source.m_weaponID = weaponID;
        Source.m_horseID = horseID;
        Source.m_equipSuitStarLv = equipSuitStarLv;
        Source.m_wingID = wingID;
        Source.m_faBaoIDLeft = faBaoIDLeft;
        Source.m_faBaoIDRight = faBaoIDRight;
        RefreshPlayerDisplay();
    }

    /// <summary>As <see cref="SetPlayerDisplay"/>, but the cloth is the number of a body.</summary>
    public void SetMiniGamePlayerDisplay(
        RoleBodyType bodyType,
        uint clothId,
        uint weaponID,
        uint horseID,
        uint equipSuitStarLv,
        uint wingID,
        uint faBaoIDLeft,
        uint faBaoIDRight
    )
    {
        m_isMiniGameSpecial = true;
        SetPlayerDisplay(bodyType, clothId, weaponID, horseID, equipSuitStarLv, wingID, faBaoIDLeft, faBaoIDRight);
    }

    void RefreshPlayerDisplay()
    {
        var equip = ItemConfigMgr.Instance.GetEquipCfg(Source.m_clothId);
        if (
            ItemConfigMgr.Instance.GetFashionConfig(equip is { FashionID: not 0 } ? (uint)equip.FashionID : Source.m_clothId) is
            { WithModel: not 0 }
        )
        {
            // this one replaces the whole body
            if (Models.GetWeaponModelConfig(Models.GetPlayerModelId(Source.m_bodyType, equip?.EquipModelID ?? 0)) is { } whole)
                BodyResId = whole.ModelID;
            SetClothResId(0, false);
        }
        else if (m_isMiniGameSpecial)
        {
            BodyResId = Source.m_clothId;
            SetClothResId(0, false);
        }
        else
        {
            BodyResId = (uint)
                ParamConfigMgr.Instance.GetIntParam(
                    Source.m_bodyType == RoleBodyType.ROLE_BODY_FEMALE ? FuncIdDef.FemaleDefaultBodyID : FuncIdDef.MaleDefaultBodyID
                );
            SetClothResId(Source.m_clothId, true);
        }
        (WeaponResId, HorseResId, WingResID) = (Source.m_weaponID, Source.m_horseID, Source.m_wingID);
        EffectID = ItemConfigMgr.Instance.GetEquipStarLvSuitConfig(Source.m_equipSuitStarLv)?.EffectID ?? 0;
        (FaBaoResIDLeft, FaBaoResIDRight) = (Source.m_faBaoIDLeft, Source.m_faBaoIDRight);
    }

    public void SetMonsterDisplay(uint modelID)
    {
        Source.Clear();
        (BodyResId, WeaponResId) = (modelID, 0);
        SetClothResId(0, true);
        HorseResId = 0;
        FaBaoResIDLeft = 0;
        FaBaoResIDRight = 0;
        WingResID = 0;
        EffectID = 0;
    }

    public void SetBianShenDisplay(uint modelID) => SetMonsterDisplay(modelID);

    public void SetHuntMonsterDisplay(uint modelID)
    {
        Source.Clear();
        (BodyResId, WeaponResId) = (modelID, 0);
    }
}
