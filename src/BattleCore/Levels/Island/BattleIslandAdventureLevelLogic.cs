namespace BattleCore;

/// <summary>
/// A band of doubles runs on while things drift towards it: obstacles, guarded skills and weapons, gates that make it larger or
/// smaller. It ends at the finish, with the last wave, or when nobody runs any more. The player himself stands beside the lane.
/// </summary>
public sealed class BattleIslandAdventureLevelLogic : ModeLogic
{
    private const int BesideBuff = 1050007;

    private readonly Dictionary<int, List<IslandAdvItemLogicData>> m_itemLogicCache = [];

    /// <summary>Offers that the player has not answered; of each he may take everything, once.</summary>
    private readonly Dictionary<uint, (IslandAdvItemType Type, List<uint> Ids)> m_offers = [];
    private readonly DamageInfo m_dmgInfo = new();
    private readonly SkillImpactData m_impactData = new()
    {
        m_damageType = SkillHitDamageType.BodyCollider,
        m_ImpactType = SkillImpactType.NORMAL_HIT,
    };
    private readonly IslandAdvTeam m_team;
    private readonly LevelIslandAdvMonsterMgr m_monsterMgr;
    private int m_maxPuppetPlayerNum;
    private uint m_waitingUid;
    private bool m_isTouchedJieSuan;

    public BattleIslandAdventureLevelLogic(BattleContext context)
        : base(context)
    {
        m_levelLogicType = LevelLogicType.IslandAdventure;
        m_team = new IslandAdvTeam(this);
        m_monsterMgr = new LevelIslandAdvMonsterMgr(this);
    }

    public IslandAdvTeam Team => m_team;
    public LevelIslandAdvMonsterMgr Items => m_monsterMgr;
    public BattleIslandAdvLevelData SelfBattleData => GetBattleLogicData().m_battleHDMXLevelData;
    private static IslandAdventureCfgMgr Configs => IslandAdventureCfgMgr.Instance;

    public override bool PlayerOnlyMoveLeftRight() => true;

    public override bool IgnoreAimToTarget() => true;

    public override bool OnInit()
    {
        Context.actorMgr.OnActorCreate += m_monsterMgr.OnActorCreate;
        Context.actorMgr.OnActorKillAction += (killer, victim, _) => m_monsterMgr.OnActorkill(killer, victim);
        GetBattleLogicData().HaveHDMXLevelData = true;
        return base.OnInit();
    }

    public override bool OnStart()
    {
        if (LoadMap() == null)
            return false;
        m_maxPuppetPlayerNum = Configs.GetIntParam(IslandAdventureParamIdDef.ISLAND_ADVENTURE_MAX_PLAYER_NUMBER);
        if (m_startParam.GetPlayerCnt() > 0)
            AddPlayer(m_startParam.GetPlayerParam(0));
        m_monsterMgr.Start(GenMonsterWaveData());
        return true;
    }

    public override void OnUpdate()
    {
        if (Context.IsBattleFinish)
            return;
        m_monsterMgr.Update();
        if (m_team.Count == 0)
        {
            Lose();
            return;
        }
        base.OnUpdate();
    }

    public override void OnDestroy()
    {
        m_monsterMgr.DestroyAll();
        base.OnDestroy();
    }

    public void AddToTotalScore(int score)
    {
        if (SelfBattleData.BattleIslandAdvPlayerInfo is not { } own)
            return;
        own.TotalScore += score;
        SendVisualEvent(EntityVisualEvent.LEVEL_ISLAND_ADV_SCORE_CHANGE, own.TotalScore, true, false);
    }

    public void OnCtrlMoveDir(bool move, TSVector2 moveDir)
    {
        if (move)
            m_team.Move(moveDir.x);
    }

    /// <summary>A member has run into something.</summary>
    public void OnColliderByActor(ActorEntity member, ActorEntity item)
    {
        if (member.ActorType != ActorEntityType.ePuppetPlayer || m_monsterMgr.GetItemData(item) is not { } data)
            return;
        MonsterCreateParam param = item.CreateData.m_monsterParam!;
        var type = (IslandAdvItemType)data.ItemCfg.ItemType;
        IslandAdvItemLogicData effect = EffectOf(param.m_wave, type);
        switch (type)
        {
            case IslandAdvItemType.IA_ITEMTYPE_SKILL or IslandAdvItemType.IA_ITEMTYPE_WEAPON when param.m_islandAdvExtraData.IsBooty:
                if (data.SkillLibCfg != null)
                    effect.SkillIdList.Add(data.SkillLibCfg.SkillID);
                if (data.WeaponLibCfg != null)
                    effect.WeaponIdList.Add(data.WeaponLibCfg.WeaponID);
                m_monsterMgr.CountOut(item);
                m_monsterMgr.Leave(item);
                break;
            case IslandAdvItemType.IA_ITEMTYPE_CALC:
                if (data.CalcLibCfg is { } calc)
                    effect.AddCalcEvent((IslandAdvCalcType)calc.CalcType, calc.CalcValue, member.ActorID);
                break;
            case IslandAdvItemType.IA_ITEMTYPE_JIESUAN:
                m_isTouchedJieSuan = true;
                break;
            default:
                m_dmgInfo.Reset();
                m_dmgInfo.damage = 1;
                ActorEntityEventHelper.SendSkillImpacted(member, item, m_dmgInfo, m_impactData, null);
                break;
        }
    }

    /// <summary>What a wave has brought takes effect: all at once, and only once.</summary>
    public void CheckItemLogic(int wave)
    {
        if (!m_itemLogicCache.Remove(wave, out List<IslandAdvItemLogicData>? effects))
            return;
        foreach (IslandAdvItemLogicData effect in effects)
        {
            if (effect.ItemType == IslandAdvItemType.IA_ITEMTYPE_CALC)
                m_team.RefreshMember(Math.Clamp(m_team.Count + effect.GetCalcResult(), 1, m_maxPuppetPlayerNum));
            else
                m_team.RefreshMember();
            if (effect.SkillIdList.Count > 0)
                SendVisualEvent(
                    EntityVisualEvent.LEVEL_ISLAND_ADV_SHOW_SELECT_SKILL,
                    new IslandAdvSelectSkillParam(Offer(effect.ItemType, effect.SkillIdList), effect.SkillIdList),
                    false,
                    false
                );
            if (effect.WeaponIdList.Count > 0)
                SendVisualEvent(
                    EntityVisualEvent.LEVEL_ISLAND_ADV_SHOW_SELECT_WEAPON,
                    new IslandAdvSelectWeaponParam(Offer(effect.ItemType, effect.WeaponIdList), effect.WeaponIdList),
                    false,
                    false
                );
        }
    }

    public override void SelectClientRandomSkill(ActorEntity actor, uint gid, int skillId)
    {
        if (
            actor.CreateData.m_playerParam is not { } player
            || !m_offers.TryGetValue(gid, out var offer)
            || !offer.Ids.Remove((uint)skillId)
        )
            return;
        if (offer.Type == IslandAdvItemType.IA_ITEMTYPE_SKILL)
            ClientLearnSkill(player.roleId, skillId);
        else if (Configs.GetWeaponLibCfgByWeaponId((uint)skillId) is { } weapon)
            m_team.EquipWeapon(weapon);
    }

    public override void ClientLearnSkill(ulong roleId, int skillId)
    {
        Context.actorMgr.FindPlayerEntityByRoleId(roleId)?.LearnSkill((uint)skillId);
        SendVisualEvent(EntityVisualEvent.LEVEL_PLAYER_LEARN_SKILL, new LearnSkillParam(roleId, skillId, false), false, false);
        m_team.LearnSkill((uint)skillId);
    }

    protected override bool IsWon() => m_isTouchedJieSuan || m_monsterMgr.IsOver;

    protected override void OnWon()
    {
        m_monsterMgr.LeaveAll();
        base.OnWon();
    }

    protected override void OnOtherDie(ActorEntity actor)
    {
        m_monsterMgr.OnActorDie(actor);
        m_team.OnActorDie(actor);
    }

    private void AddPlayer(PlayerCreateParam param)
    {
        if (CreatePlayer(param, m_info.ConvGridPosToMapPos(new TSVector2(-3, 10), true)) is not { } player)
            return;
        player.GetCmpt<AICmpt>()?.PauseAI();
        SelfBattleData.BattleIslandAdvPlayerInfo = new BattleIslandAdvPlayerInfo();
        m_team.Init(player, m_info.ConvGridPosToMapPos(new TSVector2(TSMath.Ceiling(m_info.GetMapSize().x / 2), 9), true));
        player.ActorData.m_baseData.MoveSpeed = FP.Zero;
        player.ActorData.MarkBaseImpactDirty();
        player.BuffMgr.AddBuff(BesideBuff, player, false, 0);
    }

    private uint Offer(IslandAdvItemType type, List<uint> ids)
    {
        m_offers[++m_waitingUid] = (type, [.. ids]);
        return m_waitingUid;
    }

    private IslandAdvItemLogicData EffectOf(int wave, IslandAdvItemType type)
    {
        if (!m_itemLogicCache.TryGetValue(wave, out List<IslandAdvItemLogicData>? effects))
            m_itemLogicCache[wave] = effects = [];
        IslandAdvItemLogicData? known = effects.Find(effect => effect.ItemType == type);
        if (known == null)
            effects.Add(known = new IslandAdvItemLogicData(type));
        return known;
    }

    // ---- the waves of a run
    private List<IslandAdvItemGroupData> GenMonsterWaveData()
    {
        var waves = new List<IslandAdvItemGroupData>();
        uint chapter = (uint)(m_curLevelBaseCfg?.ChapterID ?? Configs.GetIntParam(IslandAdventureParamIdDef.ISLANDAD_VENTURE_CHAPTERID));
        foreach (IslandAdvWaveConfig row in Configs.GetAllHDMXMonsterWaveCfgs(chapter) ?? [])
        {
            var wave = new IslandAdvItemGroupData { WaveTime = row.WaveTime };
            waves.Add(wave);
            if (Configs.GetGroupLibCfgs(row.LibraryID) is not { } layouts)
                BLogger.Warning("Gen IslandAdv MonsterWaveData fail. libId:{0}", row.LibraryID);
            else if (Draw(layouts, layout => layout.Weight) is { } layout && Configs.GetItemGroupCfgs(layout.GroupID) is { } cells)
                LayOut(cells, row, wave.ItemDatas);
        }
        return waves;
    }

    private T? Draw<T>(List<T>? library, Func<T, uint> weight)
        where T : class => library == null ? null : LevelBootyHelper.RandomItem(Context, library, 1, weight, _ => true).FirstOrDefault();

    /// <summary>Cells of one id are one thing, in the middle of them.</summary>
    private void LayOut(List<IslandAdvItemGroupConfig> cells, IslandAdvWaveConfig wave, List<IslandAdvItemData> items)
    {
        FP height = FP.One + Configs.GetFloatParam(IslandAdventureParamIdDef.ISLAND_ADVENTURE_MONSTER_COL_SPACING);
        var places = new List<(uint Id, TSVector2 Min, TSVector2 Max)>();
        foreach (IslandAdvItemGroupConfig row in cells)
        {
            for (int column = 0; column < row.itemID.Length; column++)
            {
                uint id = row.itemID[column];
                if (id == 0)
                    continue;
                var cell = new TSVector2(column, (int)(row.RowIdx - 1) * height);
                int known = places.FindIndex(place => place.Id == id);
                if (known < 0)
                    places.Add((id, cell, cell));
                else
                    places[known] = (id, TSVector2.Min(places[known].Min, cell), TSVector2.Max(places[known].Max, cell));
            }
        }
        FP top = m_info.GetMapSize().y - 1;
        foreach ((uint id, TSVector2 min, TSVector2 max) in places)
        {
            if (Configs.GetItemCfg(id) is not { } row)
            {
                BLogger.Warning("islandAdventure. getItemCfg fail. id:{0}", id);
                continue;
            }
            TSVector2 middle = min + (max - min) / 2;
            var type = (IslandAdvItemType)row.ItemType;
            items.Add(
                new IslandAdvItemData
                {
                    ItemCfg = row,
                    m_score = (wave.KillScoreRate * (int)row.KillScore).AsInt(),
                    BornPos = m_info.ConvGridPosToMapPos(new TSVector2(2 * middle.x + 1, top + middle.y), true),
                    SkillLibCfg =
                        type == IslandAdvItemType.IA_ITEMTYPE_SKILL
                            ? Draw(Configs.GetSkillLibCfgs(row.LibID), skill => skill.Weight)
                            : null,
                    WeaponLibCfg =
                        type == IslandAdvItemType.IA_ITEMTYPE_WEAPON
                            ? Draw(Configs.GetWeaponLibCfgs(row.LibID), weapon => weapon.Weight)
                            : null,
                    CalcLibCfg =
                        type == IslandAdvItemType.IA_ITEMTYPE_CALC ? Draw(Configs.GetCalcLibCfgs(row.LibID), calc => calc.Weight) : null,
                }
            );
        }
    }
}
