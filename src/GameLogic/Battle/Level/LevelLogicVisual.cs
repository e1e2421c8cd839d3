namespace GameLogic;

/// <summary>Hears what the rules of the level say, and tells them what the server says.</summary>
public sealed class LevelLogicVisual : IEntityVisual
{
    const uint ReliveEffect = 1;
    const int MostSkills = 50;

    BattleLevelLogic? m_owner;

    static BattleSys Sys => BattleSys.Instance;

    public void SetOwner(Entity entity) => m_owner = entity as BattleLevelLogic;

    public void OnEntityEvent(int eventId)
    {
        // replays show no choices and send nothing
        if (
            Sys.Replay != null
            && (EntityVisualEvent)eventId
                is EntityVisualEvent.LEVEL_SHOW_RELIVE
                    or EntityVisualEvent.LEVEL_START_LEVEL_EVENT
                    or EntityVisualEvent.LEVEL_MIJING_ENTER_NEXT_STAGE
                    or EntityVisualEvent.LEVEL_MAIN_ENTITY_DECREASE_AUTORELIVE
                    or EntityVisualEvent.LEVEL_MONSTER_GOTO_END_POS
                    or EntityVisualEvent.LEVEL_ISLAND_ADV_SHOW_SELECT_SKILL
                    or EntityVisualEvent.LEVEL_ISLAND_ADV_SHOW_SELECT_WEAPON
        )
            return;
        object? param = m_owner?.EventParam.GetCurrentParam(eventId);
        if (Sys.IsYiJieShouChao && BeastTideVisual.Hears((EntityVisualEvent)eventId, param))
            return;
        switch ((EntityVisualEvent)eventId)
        {
            case EntityVisualEvent.LEVEL_SHOW_MONSTER_WAVE when param is LevelMonsterWaveParam wave:
                GameEvent.Get<IBattleLogic>().ShowMonsterWaveInfo(wave);
                break;
            case EntityVisualEvent.LEVEL_SHOW_RELIVE when IsOwn(param):
                Sys.GetLevelMgr().ShowReliveUI();
                break;
            case EntityVisualEvent.LEVEL_ALL_KILLED:
                Sys.OnLevelEnd();
                GameEvent.Get<IBattleLogic>().OnKillAny();
                break;
            case EntityVisualEvent.LEVEL_SHOW_DROP when param is LevelDropParam drop && ActorHelper.IsSelfRoleId(drop.roleID):
                LevelBootyObjMgr.Instance.OnLevelDrop(drop);
                if (drop.DropGold != 0)
                    Sys.GetRunData(0)?.AddDropGold(drop.DropGold);
                break;
            case EntityVisualEvent.LEVEL_MAIN_ENTITY_DECREASE_AUTORELIVE when IsOwn(param) && !Sys.IsMulti():
                LevelNetMsgMgr.Instance.ReportLevelRunDataReq(((ActorEntity)param!).ActorData);
                break;
            case EntityVisualEvent.LEVEL_PLAYER_ENTITY_RELIVE when param is ActorEntity { visual: GameActor actor }:
                EffectSys.Instance.PlayCommonEffect(ReliveEffect, actor.Position, actor.Forward);
                if (IsOwn(param))
                    GameEvent.Get<IBattleUI>().CloseReliveUI();
                break;
            case EntityVisualEvent.PVP_BATTLE_PLAYER_KDDATE_CHANGE when param is BattleCore.BattlePvpPlayerInfo info:
                GameEvent.Get<IPvpUI>().SendBattlePvpPlayerInfo(info);
                break;
            case EntityVisualEvent.LEVEL_PLAYER_LV_EXP_CHANGE when param is BattleCore.ExpParam exp:
                Sys.GetRunData(exp.roleId)?.OnLevelResult(exp.newLv, (uint)exp.newExp);
                break;
            case EntityVisualEvent.LEVEL_SHOW_BEGIN_COUNT_DOWN when param is int and not 0 and var left:
                GameEvent.Get<IBattleUI>().OnEnterStageLeftTime((uint)left, false);
                break;
            case EntityVisualEvent.LEVEL_PLAYER_LEARN_SKILL when param is BattleCore.LearnSkillParam learnt:
                Sys.LearnSkill(learnt);
                if (ActorHelper.IsSelfRoleId(learnt.RoleId))
                    Sys.GetLevelMgr().EventMgr.OnLearnt(learnt.SkillList);
                break;
            case EntityVisualEvent.LEVEL_START_LEVEL_EVENT
                when param is LevelEventParam offer && Sys.IsInBattle() && ActorHelper.IsSelfRoleId(offer.RoleId):
                if (Sys.IsMiJing)
                    Sys.GetLevelMgr().MiJingLearnSkillCtrl.OnLearnRandomSkillEvent(offer);
                else
                    StartSkillChoice(offer);
                break;
            case EntityVisualEvent.LEVEL_MIJING_SCORE_CHANGE when param is int and not 0 and var score && IsWaves:
                GameEvent.Get<IMiJingUI>().ShowMiJingScoreChange(score);
                break;
            case EntityVisualEvent.LEVEL_GUARD_BLITZ_SCORE_CHANGE when param is int points:
                GameEvent.Get<IShouWeiShanJiUI>().ShowGuardBlitzScoreChange(points);
                break;
            case EntityVisualEvent.LEVEL_PPTT_CHUANSONGMEN_EFF when param is TSVector gate:
                Sys.GetLevelMgr().ShowTotemGate(BattleCoreUtil.TsToVec(gate));
                break;
            case EntityVisualEvent.LEVEL_PPTT_PANDINGXIAN_EFF when param is TSVector line:
                Sys.GetLevelMgr().DrawLine(line.z.AsFloat());
                break;
            case EntityVisualEvent.LEVEL_TANSE_SHOOT_COUNT_CHANGE when param is uint shots:
                GameEvent.Get<IBattleUI>().RefreshTanSheShootCnt(shots);
                break;
            case EntityVisualEvent.LEVEL_PPTT_SCORE_CHANGE when param is int points:
                GameEvent.Get<IPPTuTengUI>().RefreshBattlePPTTScore(points);
                break;
            case EntityVisualEvent.LEVEL_MIJING_REMAIN_MONSTER_CNT when param is int left && IsWaves:
                GameEvent.Get<IMiJingUI>().ShowRemainMonsterCnt(left);
                break;
            case EntityVisualEvent.LEVEL_MIJING_TIPS_CHANGE when param is MiJingTipsType and not 0 and var tips && IsWaves:
                GameEvent.Get<IMiJingUI>().ShowTipsChange(tips);
                break;
            case EntityVisualEvent.LEVEL_MIJING_ENTER_NEXT_STAGE when Sys.IsMiJing && Sys.IsInBattle():
                GameEvent.Get<IMiJingUI>().EnterNextStage();
                break;
            case EntityVisualEvent.LEVEL_MIJING_NEED_PASUE_IN_SELECT_SKILL_UI when param is bool need && Sys.IsMiJing && Sys.IsInBattle():
                GameEvent.Get<IMiJingUI>().NeedPauseBattle(need || UISys.Mgr.CheckWindowValid<PvpLevelUpRandomSkillUI>(true));
                break;
            case EntityVisualEvent.LEVEL_ISLAND_ADV_SCORE_CHANGE when param is int score:
                GameEvent.Get<IIslandAdventureUI>().RefreshBattleHDMXScore(score);
                break;
            case EntityVisualEvent.LEVEL_ISLAND_ADV_SHOW_SELECT_SKILL when param is BattleCore.IslandAdvSelectSkillParam skills:
                GameEvent.Get<IIslandAdventureUI>().ShowSkillSelectUI(skills.OperId, new(skills.SkillIdList));
                break;
            case EntityVisualEvent.LEVEL_ISLAND_ADV_SHOW_SELECT_WEAPON when param is BattleCore.IslandAdvSelectWeaponParam weapons:
                GameEvent.Get<IIslandAdventureUI>().ShowWeaponSelectUI(weapons.OperId, new(weapons.WeaponIdList));
                break;
            case EntityVisualEvent.LEVEL_MONSTER_GOTO_END_POS:
                Sys.GetLevelMgr().OnLineCrossed();
                break;
            case EntityVisualEvent.LEVEL_SACRED_BEAST_REALM_TRIGGER when param is BattleCore.SacredBeastRealmParam realm && !Sys.IsMulti():
                ShowRealm(realm.Type);
                break;
            case EntityVisualEvent.LEVEL_SACRED_BEAST_EFFECT_TRIGGER when param is BattleCore.SacredBeastRealmParam realm:
                Sys.GetLevelMgr().ShowSacredBeastRealmEffect(realm.Type);
                break;
            case EntityVisualEvent.LEVEL_TOUGHNESS_CHANGED when param is ToughnessChangeParam change:
                GameEvent
                    .Get<IBattleUI>()
                    .OnBossToughnessChanged(change.m_actorID, change.m_totalCfgDamage, change.m_toughnessDamage, change.m_toughnessType);
                break;
        }
    }

    static bool IsWaves => Sys.IsInBattle() && Sys.Has(ModeTraits.EndlessWaves);

    static bool IsOwn(object? param) => param is ActorEntity entity && entity == Sys.GetMainPlayerEntity();

    static void ShowRealm(int beast)
    {
        if (!SacredBeastDataMgr.Instance.IsShowRealm(beast))
            return;
        if (UISys.Mgr.GetWindow<SacredBeastRealmUI>() != null)
            SacredBeastDataMgr.Instance.AddWaitingQueue(beast);
        else
            GameEvent.Get<ISacredBeastUI>().OnSacredRealmShow(beast);
    }

    static void StartSkillChoice(LevelEventParam offer)
    {
        int count = Math.Min(offer.SkillList.Count, MostSkills);
        Sys.GetLevelMgr()
            .EventMgr.StartEventGroup(
                new()
                {
                    EventGID = offer.GID,
                    EventType = (int)LevelEventType.LevelEventLevelUpSkill,
                    SkillCount = count,
                    SkillList = [.. offer.SkillList.Take(count)],
                }
            );
    }

    public BattleCore.BattleLogicData? GetBattleLogicData() => m_owner?.GetBattleLogicData();

    // ---- what the server tells the rules
    public void SyncPlayerData(ulong roleID, CSLevelActorRunData run) =>
        m_owner?.SyncPlayerEntityData(
            roleID,
            run.Hp,
            run.AutoReliveNum,
            run.NoDeathCount,
            run.Shield,
            FP.FromFloat(run.AutoReliveHpRate),
            run.ShieldNew,
            run.NoDeathCountNew,
            run.NeedLearnBuffID
        );

    public void SyncPlayerAttr(ulong roleID, BattleCore.ActorAttrData attrData) => m_owner?.SyncPlayerEntityAttr(roleID, attrData);

    public void SyncPlayerSkill(ulong roleID, uint skillID) => m_owner?.SyncPlayerSkill(roleID, skillID);

    public void OpenGate() => m_owner?.OpenGate();
}
