using BattleCacheHelper = BattleCore.BattleCacheHelper;

namespace GameLogic;

/// <summary>Everything that a battle may show or play, so that nothing has to be loaded in its middle.</summary>
public static class BattleCorePreCache
{
    const uint FirstRealmEffect = 130008,
        LastRealmEffect = 130013;

    /// <summary>Sounds of every fight.</summary>
    static readonly SysEffectSoundID[] s_sounds =
    [
        SysEffectSoundID.SysSoundMoveA,
        SysEffectSoundID.SysSoundMoveB,
        SysEffectSoundID.SysSoundPlayerAppear,
        SysEffectSoundID.SysSoundPlayerOnHit,
        SysEffectSoundID.SysSoundPlayerRevive,
        SysEffectSoundID.SysSoundDropLevelBooty,
        SysEffectSoundID.SysSoundGetLevelBooty,
        SysEffectSoundID.SysSoundNoBossJinbiDiaoluo01,
        SysEffectSoundID.SysSoundItemDiaoluo,
        SysEffectSoundID.SysSoundBossDiaoluo,
        SysEffectSoundID.SysSoundGetGold,
        SysEffectSoundID.SysSoundGetDiamond,
        SysEffectSoundID.SysSoundInsideLvUp,
        SysEffectSoundID.SysSoundSelectSkill2,
        SysEffectSoundID.SysSoundPowerUp,
        SysEffectSoundID.SysSoundOpenDoor,
        SysEffectSoundID.SysSoundOpenDorrLoop,
    ];

    /// <summary>
    /// The gate, who arrives, who has learnt something, becomes somebody
    /// else, calls a helper or breaks a guard; doubles on the water.
    /// </summary>
    static readonly uint[] s_effects = [2, 5, 12, 13, 48, 108, 123, 150, 151, 152, 170001, 170002, 170003, 170004];

    public static IReadOnlyCollection<string> Collect(StartLevelParam start)
    {
        var meta = new BattleCore.BattleCacheMetaData();
        BattleCacheHelper.BeginCollect();
        BattleCacheHelper.CollectMonsterMeta(meta, start.m_mapID);
        BattleCacheHelper.CollectSceneItem(meta, start.m_mapID);
        BattleCacheHelper.CollectSpecialModeMonsterMeta(meta, start);
        BattleCacheHelper.CollectSpecialModeLearnSkillMeta(meta, start);
        BattleCacheHelper.CollectSpecialModeWeaponMeta(meta, start);
        BattleCacheHelper.CollectSpecialModeCollectMeta(meta, start);
        foreach (var player in start.m_playerCreateParam)
        {
            BattleCacheHelper.CollectPlayerWeaponMeta(meta, player.weaponID);
            foreach (
                var move in start.LevelType == LevelLogicType.PVPLevelType
                    ? player.m_allZhaoShiList
                    : player.m_zhaoShiList.OfType<BattleCore.ZhaoShiEntry>()
            )
                if (move.m_id > 0 && WuXueConfigMgr.Instance.GetWuXueLevelUpConfigByIdAndLv((uint)move.m_id, (uint)move.m_level) is { } row)
                    BattleCacheHelper.CollectSkillMeta(meta, (uint)row.SkillID);
            BattleCacheHelper.CollectPlayerMeta(meta, player);
            CollectForms(meta, player);
        }
        CollectOffers(meta, start.m_levelID);
        BattleCacheHelper.EndCollect();

        var paths = new HashSet<string>(meta.m_prefabList);
        for (uint effect = FirstRealmEffect; effect <= LastRealmEffect; effect++)
            paths.Add(EffectPath(effect));
        paths.UnionWith(s_effects.Select(EffectPath));
        paths.UnionWith([.. ActorWeightVisual.Effects, ActorTargetVisual.Ring, ActorTargetVisual.Arrow]);
        paths.UnionWith(BattleSys.Instance.CameraMgr.Clips);
        paths.UnionWith([
            HeadView.PathOf(HpBar.OfEnemies),
            UiTemplates.PathOf<NewLevelUpRandomSkillUI>(),
            UiTemplates.PathOf<NewLvUpSkillItem>(),
            UiTemplates.PathOf<FittingCard>(),
            UiTemplates.PathOf<ChooseRandomSkillTipUI>(),
            UiTemplates.PathOf<LevelTransitionUI>(),
            UiTemplates.PathOf<FightChangeUI>(),
            UiTemplates.PathOf<BattleResultUI>(),
            UiTemplates.PathOf<ReliveUI>(),
        ]);
        foreach (var player in start.m_playerCreateParam)
        {
            var body = (RoleBodyType)player.bodyType;
            meta.AddModelId(
                (uint)
                    ParamConfigMgr.Instance.GetIntParam(
                        body == RoleBodyType.ROLE_BODY_FEMALE ? FuncIdDef.FemaleDefaultBodyID : FuncIdDef.MaleDefaultBodyID
                    )
            );
            if (player.ShadowData.IsWear)
                meta.AddModelId(SpiritConfigMgr.ModelOf(player.ShadowData.CurShadowEntry.SpiritID));
            if (DResources.LoadResourceAsset<AnimController>(AnimatorPath(player)) is { } moves)
                paths.UnionWith(moves.Files);
        }
        foreach (uint item in meta.m_obstacleList)
            if (MonsterCfgMgr.Instance.GetMapItemCfg(item) is { } row)
            {
                paths.UnionWith(row.ResPath);
                AddBuff(paths, (int)row.BuffId);
                AddBuff(paths, (int)row.ForMonsterBuffId);
            }
        foreach (int buff in meta.m_buffList)
            AddBuff(paths, buff);
        foreach (var drop in (ReadOnlySpan<FuncIdDef>)[FuncIdDef.RecoverBuffId, FuncIdDef.UnDeadBuffId])
            AddBuff(paths, ParamConfigMgr.Instance.GetIntParam(drop));
        var sounds = new HashSet<int>([.. meta.m_soundList, .. s_sounds.Select(sound => (int)sound), .. AudioConfigMgr.Instance.HitSounds]);
        foreach (uint model in meta.m_modelIdList)
            if (ModelConfigMgr.Instance.GetModelConfig(model) is { } row)
            {
                paths.UnionWith([row.ModelFile, row.HitEffect, row.StepVisualEffect, row.HitScaleCurve, row.DeathEffect.Path]);
                sounds.UnionWith([row.DeathEffectSound, row.StepSoundID]);
                if (row.SelfEffectID != 0 && ModelConfigMgr.Instance.GetFashionKindEffectCfg(row.SelfEffectID) is { } worn)
                    paths.UnionWith(worn.Path);
            }
        foreach (int sound in sounds)
            if (AudioConfigMgr.Instance.GetSoundItemCfg(sound) is { } clips)
                paths.UnionWith(clips.m_listList.Select(clip => clip.SoundName));
        // coins that fly to the hero are another thing than those on the ground
        if (ModelConfigMgr.Instance.GetModelConfig((uint)ParamConfigMgr.Instance.GetIntParam(FuncIdDef.BattleBootyGoldID)) is { } coin)
            paths.UnionWith([coin.ModelFile, LevelBootyObjMgr.Flying(coin.ModelFile)]);
        paths.Remove("");
        return paths;
    }

    static string EffectPath(uint id) => CommonEffectConfigMgr.Instance.GetCommonEffectConfig(id)?.EffectPath ?? "";

    /// <summary>With those that it may bring.</summary>
    static void AddBuff(HashSet<string> paths, int id)
    {
        if (BuffConfigMgr.Instance.GetBuffConfig(id) is not { } buff)
            return;
        if (buff.visualConfig is { } look)
            paths.UnionWith([.. look.Effect.Select(effect => effect.Effect), look.EndEffect.Effect, look.TriggerEffect.Effect]);
        foreach (uint next in buff.listAttrConfig[0].FuncData.FuncParam)
            if (next != id)
                AddBuff(paths, (int)next);
    }

    /// <summary>What the player may become, and how that strikes.</summary>
    static void CollectForms(BattleCore.BattleCacheMetaData meta, PlayerCreateParam player)
    {
        foreach (var form in player.GetFightingBianShenData())
        {
            if (BianShenConfigMgr.Instance.GetBianShenBaseConfig((uint)form.m_bianShenType) is not { } row)
                continue;
            meta.AddModelId(row.ModelID);
            BattleCacheHelper.CollectSkillMeta(meta, row.SkillID);
            foreach (uint skill in form.m_allSkillIdList)
                if (BattleCore.BianShenCfgMgr.Instance.GetBianShenSkillIDConfig(skill) is { SkillLibraryID: not 0 } taught)
                    BattleCacheHelper.CollectSkillByLibraryId(meta, taught.SkillLibraryID);
        }
    }

    /// <summary>Preloads effects of all skills that can be offered, and NPCs near the gate.</summary>
    static void CollectOffers(BattleCore.BattleCacheMetaData meta, uint level)
    {
        if (BattleCore.LevelCfgMgr.Instance.GetLevelBaseCfg(level) is not { } stage)
            return;
        foreach (var offer in SkillConfigMgr.Instance.GetRandomSkillConfigById(stage.ChapterID) ?? [])
            if (offer.Difficult == stage.Difficult)
                BattleCacheHelper.CollectSkillByLibraryId(meta, (uint)offer.RandomSkillLibraryId);
        foreach (var who in (ReadOnlySpan<FuncIdDef>)[FuncIdDef.EvilEventModelID, FuncIdDef.ShopEventModelID])
            meta.AddModelId((uint)ParamConfigMgr.Instance.GetIntParam(who));
    }

    /// <summary>How this player moves with that weapon, and on that mount.</summary>
    static string AnimatorPath(PlayerCreateParam player)
    {
        if (
            player.bodyType == 0
            || ItemConfigMgr.Instance.GetWeaponConfig((WeaponType)(ItemConfigMgr.Instance.GetEquipCfg(player.weaponID)?.WeaponType ?? 0))
                is not { } weapon
        )
            return "";
        string path = player.bodyType == (int)RoleBodyType.ROLE_BODY_MALE ? weapon.MaleAnimPath : weapon.FemaleAnimPath;
        return
            player.horse.HorseID != 0
            && HorseCfgMgr.Instance.GetHorseFashionExCfg(player.horse.HorseID) is { PlayerAnimName: { Length: > 0 } rides }
            ? $"{path}_{rides}"
            : path;
    }
}
