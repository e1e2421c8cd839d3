/*
 * Gives the monster, the pet and the summoned pet their looks and components through the hooks of
 * GameActor. OnCreate looks up the config row and puts the model into Display.DisplayInfo; a
 * missing row stops the birth with false. OnEnterMap then adds the fight components, the shader
 * selector and the body, and the extras of each kind: the monster's depend on its row and the
 * battle mode, the summoned pet gets a timed bar and an effect.
 */
namespace GameLogic;

public sealed class GameMonster : GameActor
{
    /// <summary>
    /// Added to the toughness type to find the row of the common effect: type 3 gives row 170003.
    /// </summary>
    const uint FirstToughnessEffect = 170000;
    const float ToughnessEffectTime = 1.5f;

    MonsterCfg m_cfg = null!;

    public override ActorType GetActorType() => ActorType.eMonster;

    /// <summary>
    /// BaseInit may ask for this to name the root node, which is before OnCreate has set m_cfg;
    /// hence the null check and the 0.
    /// </summary>
    public override uint GetActorConfigId() => m_cfg?.MonsterID ?? 0;

    protected override bool OnCreate(ActorEntity entity)
    {
        if (MonsterCfgMgr.Instance.GetMonsterCfg(entity.CreateData.m_monsterID) is not { } row)
            return false;
        m_cfg = row;
        Display.DisplayInfo.SetMonsterDisplay(row.ModelID);
        return true;
    }

    protected override void OnEnterMap()
    {
        IsCtrlActor = GameRuntime.IsSkillEditor && BindEntity.IsStartActor;
        AddFightCmpts();
        // The selector has to be there before the body has loaded, because the loaded model looks
        // it up for its shader values and skips them without it.
        AddCmpt<ShaderSelector>()!.Init(false);
        // With ColorID 0, or without a row for it, no ShaderParamOperator is added and the colours
        // are left alone.
        if (
            Display.DisplayInfo.BodyModelConfig is { ColorID: not 0 } model
            && ModelConfigMgr.Instance.GetModelColorDisplayConfig(model.ColorID) is { } colors
        )
        {
            var shader = AddCmpt<ShaderParamOperator>()!;
            shader.SetMatValue(ShaderParamDefine.NPRBaseColor, ShaderParamValue.Color(colors.BaseColor));
            shader.SetMatValue(ShaderParamDefine.NPRSkinColor, ShaderParamValue.Color(colors.SkinColor));
            shader.SetMatValue(ShaderParamDefine.NPRSkinShadow, ShaderParamValue.Color(colors.SkinShadow));
        }
        Display.AddModel(ModelType.MainModelType);
        AddCmpt<SkillImpactCmptVisual>()!.InitMonster(m_cfg);
        AddCmpt<ActorWeightVisual>();
        if (IsBoss())
            AddCmpt<BossVeilVisual>();
        if (BattleSys.Instance.IsIslandAdventure)
            AddCmpt<IslandMark>();
        // The two kinds read different columns. A boss has a bar if IsShowBossHp is not 0, except
        // in the skill editor; the others have one unless IsHideHpBar is 1 or the battle is of the
        // IsForever mode.
        if (IsBoss() ? !GameRuntime.IsSkillEditor && m_cfg.IsShowBossHp != 0 : !BattleSys.Instance.IsForever && m_cfg.IsHideHpBar != 1)
            AddCmpt<HpBar>();
    }

    /// <summary>Its toughness is broken.</summary>
    public void ShowToughnessEffect(ToughnessChangeParam param)
    {
        // Nothing is shown until the damage reaches the configured total: 99 of 100 returns, 100
        // goes on.
        if (
            param.m_toughnessDamage < param.m_totalCfgDamage
            || CommonEffectConfigMgr.Instance.GetCommonEffectConfig((uint)param.m_toughnessType + FirstToughnessEffect) is not { } row
        )
            return;
        // A scale of 0 counts as not set, like a missing toughness row, and gives 1; the effect
        // could not be seen at 0.
        float scale = m_cfg.ToughnessCfg is { EffectScale: not 0 } own ? own.EffectScale : 1;
        EffectSys.Instance.CreateFollowingEffect(
            row.EffectPath,
            new(this, DummyPoint.DM_ACTOR_BREAST),
            Quaternion.Identity,
            scale,
            ToughnessEffectTime,
            0,
            false
        );
    }
}

public sealed class GamePet : GameActor
{
    PetBaseConfig m_cfg = null!;

    public override ActorType GetActorType() => ActorType.ePet;

    public override uint GetActorConfigId() => m_cfg?.PetID ?? 0;

    protected override bool OnCreate(ActorEntity entity)
    {
        if (entity.CreateData.m_petParam is not { } param || PetConfigMgr.Instance.GetPetBaseConfig((uint)param.m_petID) is not { } row)
            return false;
        m_cfg = row;
        // The same pet row holds both models, and the varied pet takes the second one.
        Display.DisplayInfo.SetMonsterDisplay(param.m_isVaried ? row.VariationModelID : row.ModelID);
        return true;
    }

    protected override void OnEnterMap()
    {
        AddFightCmpts();
        AddCmpt<ShaderSelector>()!.Init(false);
        Display.AddModel(ModelType.MainModelType);
    }
}

/// <summary>Fights for a while and goes; its bar shows how long.</summary>
public sealed class GameSummonPet : GameActor
{
    const uint ShowEffect = 123;

    public override ActorType GetActorType() => ActorType.eSummonPet;

    protected override bool OnCreate(ActorEntity entity)
    {
        if (entity.CreateData.m_summonData is not { } data || SummonCfgMgr.Instance.GetSummonBaseConfig(data.SummonID) is not { } row)
            return false;
        // An awakened summon may have a model of its own; without a row for its awake type and
        // level it takes that of the base row.
        Display.DisplayInfo.SetMonsterDisplay(
            SummonCfgMgr.Instance.GetSummonAwakeConfig(data.SummonID, data.AwakeType, data.AwakeLevel)?.ModelID ?? row.ModelID
        );
        return true;
    }

    protected override void OnEnterMap()
    {
        AddFightCmpts();
        AddCmpt<HpBar>()!.UpdateSummon(BindEntity.CreateData.m_summonCanShowTime, BindEntity.CreateData.m_summonShowTime);
        AddCmpt<ShaderSelector>()!.Init(false);
        Display.AddModel(ModelType.MainModelType);
        // Played at a place in the world, so it stays behind when the summon walks off.
        EffectSys.Instance.PlayCommonEffect(ShowEffect, Position, Forward);
    }
}
