namespace BattleCore;

/// <summary>
/// Modes against time in which players gain levels, learn a skill with each, and pick up what appears on the map. What it
/// keeps of a player lies in <see cref="BattleLogicData"/>; whoever has no <see cref="GatherRecord"/> there picks up nothing.
/// </summary>
public abstract class GrowthModeLogic(BattleContext context) : ModeLogic(context)
{
    private readonly List<TSVector2> m_tempList = [];
    private LevelExpCalc m_levelExpCalc = null!;
    protected LevelRandomSkillCtrl m_randomSkillCtrl = null!;
    protected LevelCollectItemMgr m_collectItemMgr = null!;

    /// <summary>Tells the total of a player; null where nobody sees it.</summary>
    protected virtual EntityVisualEvent? ScoreEvent => null;

    public LevelCollectItemMgr CollectItems => m_collectItemMgr;

    public override LevelExpCalc? GetExpCalc() => m_levelExpCalc;

    public override LevelEventParam? OfferTo(ulong roleId) => m_randomSkillCtrl.FirstOffer(roleId);

    public override bool OnInit()
    {
        m_levelExpCalc = new LevelExpCalc(this);
        m_levelExpCalc.Init(OnExpChange);
        m_randomSkillCtrl = new LevelRandomSkillCtrl(this);
        m_collectItemMgr = new LevelCollectItemMgr(this);
        PvpConfigMgr.Instance.PreloadCfgs();
        return base.OnInit();
    }

    public override void OnUpdate()
    {
        if (!Context.IsBattleFinish)
            m_collectItemMgr.OnUpdate();
        base.OnUpdate();
    }

    public override void OnDestroy()
    {
        m_collectItemMgr.StopTimer();
        m_collectItemMgr.DestroyAll();
        GetBattleLogicData().Reset();
        base.OnDestroy();
    }

    public override void ClientLearnSkill(ulong roleId, int skillId)
    {
        if (Context.actorMgr.FindPlayerEntityByRoleId(roleId) is { } player)
            Learn(player, skillId);
        TellSkill(roleId, skillId, false);
    }

    public override bool IsOffered(ActorEntity actor, uint gid, int skillId) =>
        m_randomSkillCtrl.CheckSkillEvent(RoleOf(actor), gid, skillId, false);

    public override void SelectClientRandomSkill(ActorEntity actor, uint gid, int skillId)
    {
        if (RoleOf(actor) is not 0 and var role && m_randomSkillCtrl.CheckSkillEvent(role, gid, skillId, true))
        {
            ClientLearnSkill(role, skillId);
            OnSkillChosen(role, skillId);
        }
    }

    /// <summary>Into a free place, as strong as the player knows the move.</summary>
    public override void ClientEquipZhaoShi(ActorEntity actor, int zhaoShiId)
    {
        if (GatheredBy(actor) is not { } record)
            return;
        int place = record.GetEmptyZhaoShiIdx();
        if (place < 0)
            return;
        ZhaoShiEntry? move = actor.CreateData.m_playerParam!.GetZhaoShiData(zhaoShiId);
        if (move == null && SkillConfigMgr.Instance.GetWuXueLevelUpCfg((uint)zhaoShiId, 1) is { } row)
            move = new ZhaoShiEntry
            {
                m_id = zhaoShiId,
                m_level = 1,
                m_skillID = (uint)row.SkillID,
            };
        if (move == null)
            return;
        record.CurEquipZhaoShi[place].Set(move);
        actor.SendVisualEvent(EntityVisualEvent.PLAYER_ENTITY_ZHAOSHI_CHG, false, true, false);
    }

    /// <summary>A picked-up move is used once.</summary>
    public override void OnCmdSkill(ActorEntity actor, uint skillID)
    {
        if (
            GatheredBy(actor) is not { } record
            || Array.Find(record.CurEquipZhaoShi, entry => entry.m_id != 0 && entry.m_skillID == skillID) is not { } used
        )
            return;
        used.Set(null);
        actor.SendVisualEvent(EntityVisualEvent.PLAYER_ENTITY_ZHAOSHI_CHG, false, true, false);
    }

    public override bool CheckActorCanCollect(ActorEntity actorEntity, CollectItemEntity collectItemEntity) =>
        RoleOf(actorEntity) != 0
        && (
            GatheredBy(actorEntity)?.GetCollectItemRecore(collectItemEntity.ItemId) is not { TimesLimit: not 0 } known
            || known.CollectTimes < known.TimesLimit
        );

    public override void OnOnCollectSucc(ActorEntity actor, CollectItemEntity collectItemEntity)
    {
        if (GatheredBy(actor) is not { } record)
            return;
        PlayerCollectItemRecore? known = record.GetCollectItemRecore(collectItemEntity.ItemId);
        if (known == null)
            record.CollectItemRecore.Add(
                known = new PlayerCollectItemRecore(collectItemEntity.ItemId, collectItemEntity.ItemCfg.CollectTimesLimit)
            );
        known.CollectTimes++;
    }

    public override bool GetFreePosForCollectItem(out TSVector2 freePos)
    {
        List<TSVector2>? cells = m_tempList;
        m_info.GetEmptyPosList(ref cells);
        cells!.RemoveAll(cell => !m_collectItemMgr.CheckPosEmpty((int)cell.x, (int)cell.y));
        // The last cell never comes up; recorded battles know it so.
        freePos = cells.Count == 0 ? TSVector2.zero : cells[Context.random.Next(0, cells.Count - 1)];
        return cells.Count > 0;
    }

    /// <summary>They hear who comes, and who has felled whom.</summary>
    protected void Follow(LevelMonsters monsters)
    {
        Context.actorMgr.OnActorCreate += monsters.OnActorCreate;
        Context.actorMgr.OnActorKillAction += (killer, victim, _) => monsters.OnActorkill(killer, victim);
    }

    /// <summary>Pick-ups and skills of this level.</summary>
    protected void StartGrowth(CollectItemWaveType items)
    {
        m_randomSkillCtrl.Init(m_curLevelBaseCfg?.ChapterID ?? 0, m_curLevelBaseCfg?.Difficult ?? 0);
        m_collectItemMgr.Init(PvpConfigMgr.Instance.GetAllCollectItemWaveCfgs(items), m_info.GetMapSize());
        m_collectItemMgr.BeginTimer();
    }

    /// <summary>Some moves let a player begin with skills.</summary>
    protected void CheckFirstSkill(PlayerEntity player)
    {
        foreach (ZhaoShiEntry move in player.CreateData.m_playerParam!.m_allZhaoShiList)
        {
            foreach (
                ResAttrImpactData impact in SkillConfigMgr.Instance.GetWuXueLevelUpCfg((uint)move.m_id, (uint)move.m_level)?.ImpactData
                    ?? []
            )
            {
                if (impact.DataType == (int)ActorAttrDataType.InitSkillCount)
                    Offer(m_randomSkillCtrl.GetFirstLevelRandomSkillParam(player.m_roleId));
            }
        }
    }

    /// <summary>The player has gained so many levels at once.</summary>
    protected virtual void OnLevelUp(ulong roleId, int levels) => Offer(m_randomSkillCtrl.GetLvUpRandomSkillParam(roleId));

    protected void Learn(PlayerEntity player, int skillId)
    {
        LearnAgain(player, skillId);
        m_randomSkillCtrl.OnLearnt(player.m_roleId, skillId);
    }

    /// <summary>What he had forgotten; for later offers it counts as it did.</summary>
    protected static void LearnAgain(PlayerEntity player, int skillId)
    {
        player.LearnSkill((uint)skillId);
        player.ApplySubSkills();
    }

    /// <summary>He has learnt it already.</summary>
    protected virtual void OnSkillChosen(ulong roleId, int skillId) { }

    protected virtual void OnExpChange(ActorEntity actor, ExpParam change)
    {
        if (GetBattleLogicData().GetRecord(change.roleId) is not { } record)
            return;
        (record.Level, record.Exp) = (change.newLv, change.newExp);
        if (ScoreEvent is { } score)
            SendVisualEvent(score, change.totalExp, false, false);
        SendVisualEvent(EntityVisualEvent.LEVEL_PLAYER_LV_EXP_CHANGE, change, false, false);
        if (change.newLv > change.oldLv)
            OnLevelUp(change.roleId, change.newLv - change.oldLv);
    }

    protected void Offer(LevelEventParam? offer)
    {
        if (offer != null)
            SendVisualEvent(EntityVisualEvent.LEVEL_START_LEVEL_EVENT, offer, false, false);
    }

    protected void TellSkill(ulong roleId, int skillId, bool isInit) =>
        SendVisualEvent(EntityVisualEvent.LEVEL_PLAYER_LEARN_SKILL, new LearnSkillParam(roleId, skillId, isInit), false, false);

    /// <summary>0 for all who are no players.</summary>
    private static ulong RoleOf(ActorEntity actor) =>
        actor.ActorType == ActorEntityType.eGamePlayer ? actor.CreateData.m_playerParam?.roleId ?? 0 : 0;

    private GatherRecord? GatheredBy(ActorEntity actor) =>
        RoleOf(actor) is not 0 and var role ? GetBattleLogicData().GetRecord(role) as GatherRecord : null;
}
