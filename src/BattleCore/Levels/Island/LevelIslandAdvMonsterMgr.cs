namespace BattleCore;

/// <summary>
/// Sends one wave after the other down the lane. Guardians leave what they guard; what nobody stops drifts past the band and is gone.
/// </summary>
public sealed class LevelIslandAdvMonsterMgr(BattleIslandAdventureLevelLogic owner)
{
    private readonly List<ActorEntity> m_monsters = [];

    /// <summary>What is still to come of each wave.</summary>
    private readonly Dictionary<int, int> m_dictWaveMonsterNum = [];
    private List<IslandAdvItemGroupData> m_waveDatas = [];
    private FTimer? m_spawnTimer;
    private FP m_endPosZ;
    private int m_curWave;

    public IReadOnlyList<ActorEntity> Monsters => m_monsters;
    public bool IsOver => m_monsters.Count == 0 && m_curWave >= m_waveDatas.Count - 1;
    private BattleContext Context => owner.Context;
    private static IslandAdventureCfgMgr Configs => IslandAdventureCfgMgr.Instance;

    public void Start(List<IslandAdvItemGroupData> waves)
    {
        m_waveDatas = waves;
        m_curWave = -1;
        m_endPosZ =
            owner.GetLogicInfo()!.ConvGridPosToMapPos(new TSVector2(0, 2), true).z
            + Configs.GetFloatParam(IslandAdventureParamIdDef.ISLAND_ADVENTURE_CHECK_END_POS_OFFSET);
        owner.SendVisualEvent(EntityVisualEvent.LEVEL_ISLAND_ADV_SCORE_CHANGE, 0, false, false);
        AwaitNext();
    }

    /// <summary>They drift straight towards the band, at their own pace.</summary>
    public void Update()
    {
        for (int i = m_monsters.Count - 1; i >= 0; i--)
        {
            ActorEntity monster = m_monsters[i];
            TSVector pos = monster.Position;
            pos.z -= monster.ActorData.AttrData.MoveSpeed * Context.deltaTime;
            monster.Position = pos;
            if (pos.z > m_endPosZ)
                continue;
            m_monsters.RemoveAt(i);
            CountOut(monster);
            owner.CheckItemLogic(WaveOf(monster));
            Leave(monster);
        }
    }

    public void OnActorCreate(ActorEntity actor)
    {
        if (actor.ActorType == ActorEntityType.eMonster)
            m_monsters.Add(actor);
    }

    public void OnActorDie(ActorEntity actor) => m_monsters.Remove(actor);

    /// <summary>By the band; nobody else is paid for it.</summary>
    public void OnActorkill(ActorEntity killer, ActorEntity victim)
    {
        if (
            killer.ActorType != ActorEntityType.ePuppetPlayer
            || victim.CreateData.m_monsterParam is not { m_haveIslandAdvData: true } param
        )
            return;
        if (
            (IslandAdvItemType)param.m_islandAdvExtraData.ItemType
            is IslandAdvItemType.IA_ITEMTYPE_SKILL
                or IslandAdvItemType.IA_ITEMTYPE_WEAPON
        )
            LeaveBooty(param, victim.Position);
        CountOut(victim);
        owner.AddToTotalScore(param.m_score);
    }

    /// <summary>Beaten, taken or gone by. The last of a wave lets it take effect.</summary>
    public void CountOut(ActorEntity monster)
    {
        int wave = WaveOf(monster);
        if (!m_dictWaveMonsterNum.TryGetValue(wave, out int left))
            return;
        m_dictWaveMonsterNum[wave] = left - 1;
        if (left <= 1)
            owner.CheckItemLogic(wave);
    }

    public IslandAdvItemData? GetItemData(ActorEntity actor) =>
        actor.CreateData.m_monsterParam is { m_haveIslandAdvData: true } param && param.m_wave < m_waveDatas.Count
            ? m_waveDatas[param.m_wave].ItemDatas.ElementAtOrDefault(param.m_islandAdvExtraData.WaveDataIdx)
            : null;

    public void Leave(ActorEntity monster) => ActorEntityEventHelper.SendStateEvent(monster, ActorStateEvent.Actor_Die, null);

    /// <summary>Nothing is left to fight.</summary>
    public void LeaveAll()
    {
        Context.timerMgr.DestroyTimer(ref m_spawnTimer);
        for (int i = m_monsters.Count - 1; i >= 0 && m_monsters.Count > 0; i = Math.Min(i, m_monsters.Count) - 1)
            Leave(m_monsters[i]);
        m_monsters.Clear();
    }

    public void DestroyAll()
    {
        m_monsters.Clear();
        Context.timerMgr.DestroyTimer(ref m_spawnTimer);
    }

    private static int WaveOf(ActorEntity monster) => monster.CreateData.m_monsterParam?.m_wave ?? 0;

    private void AwaitNext()
    {
        if (m_curWave + 1 < m_waveDatas.Count)
            m_spawnTimer = Context.timerMgr.CreateOnceTimer("islandAdv monsterMgr.", m_waveDatas[m_curWave + 1].WaveTime, SpawnNext);
    }

    private void SpawnNext()
    {
        m_spawnTimer = null;
        m_curWave++;
        List<IslandAdvItemData> items = m_waveDatas[m_curWave].ItemDatas;
        for (int i = 0; i < items.Count; i++)
            Spawn(items[i], i);
        AwaitNext();
    }

    private void Spawn(IslandAdvItemData item, int index)
    {
        IslandAdvItemConfig row = item.ItemCfg;
        var type = (IslandAdvItemType)row.ItemType;
        bool isFriendly = type is IslandAdvItemType.IA_ITEMTYPE_CALC or IslandAdvItemType.IA_ITEMTYPE_JIESUAN;
        Create(
            row.LinkMonsterID,
            item.BornPos,
            isFriendly,
            item.m_score,
            m_curWave,
            row,
            new IslandAdvExtraData
            {
                ItemType = row.ItemType,
                WaveDataIdx = index,
                ColliderX = row.ColliderX,
                ColliderY = row.ColliderY,
                LinkSkillLibId = item.SkillLibCfg?.SkillID ?? 0,
                WeaponId = item.WeaponLibCfg?.WeaponID ?? 0,
                CalcId = item.CalcLibCfg?.CalcID ?? 0,
            }
        );
    }

    private void LeaveBooty(MonsterCreateParam old, TSVector pos)
    {
        IslandAdvExtraData guarded = old.m_islandAdvExtraData;
        Create(
            (uint)Configs.GetIntParam(IslandAdventureParamIdDef.ISLAND_ADVENTURE_EMPTY_MONSTER_ID),
            pos,
            true,
            0,
            old.m_wave,
            m_waveDatas[old.m_wave].ItemDatas[guarded.WaveDataIdx].ItemCfg,
            new IslandAdvExtraData
            {
                ItemType = guarded.ItemType,
                WaveDataIdx = guarded.WaveDataIdx,
                LinkSkillLibId = guarded.LinkSkillLibId,
                WeaponId = guarded.WeaponId,
                IsBooty = true,
            }
        );
    }

    private void Create(
        uint monsterId,
        TSVector pos,
        bool isFriendly,
        int score,
        int wave,
        IslandAdvItemConfig item,
        IslandAdvExtraData extra
    )
    {
        if (MonsterCfgMgr.Instance.GetMonsterCfg(monsterId) is not { } row)
            return;
        var param = new MonsterCreateParam
        {
            m_monsterID = monsterId,
            m_wave = wave,
            m_score = score,
            m_haveIslandAdvData = true,
            m_islandAdvExtraData = extra,
        };
        ActorEntityCreateData data = ActorEntityCreateData.CreateMonsterCreateData(
            param,
            isFriendly ? ActorEntitySide.SideAtk : ActorEntitySide.SideDef
        );
        if (Context.actorMgr.CreateActorEntity(data, false) is not { } monster)
            return;
        monster.SetScale(row.ModelScale);
        monster.transform.SetInitPos(pos, TSVector.back);
        owner.AddBuffs(monster, row.BornBuffID, row.BornBuffID.Length);
        ActorAttrData attr = monster.ActorData.m_baseData;
        if (item.Atk != 0)
            attr.Damage = item.Atk;
        if (item.Hp != 0)
            attr.MaxHP = item.Hp;
        if (item.speed != 0)
            attr.MoveSpeed = (int)item.speed;
        monster.ActorData.MarkBaseImpactDirty();
        m_dictWaveMonsterNum[wave] = m_dictWaveMonsterNum.GetValueOrDefault(wave) + 1;
    }
}
