/*
 * Routes an actor's battle events to the skill elements that listen for them. CreateRepeatSkill
 * turns a skill's data into handles, grouped in one play data per skill. Handles of the repeat
 * trigger type hear their own skill through that play data; the others sit in the actor-wide lists
 * kept here. A skill event finds its play data, takes a depth token against endless recursion and
 * serves the skill's own handles, and for hits and kills the actor-wide ones after them.
 * DestoryFromActor ends it all, at once or when the bullet count has dropped below one.
 */
namespace BattleCore;

/// <summary>
/// Holds the armed elements of all skills that an actor has cast, and tells them what happens: hits, kills, displacements,
/// struck walls, the owner's own fate. It outlives its owner until his last bullet is gone.
/// </summary>
public class SkillRepeatMgr(ActorEntity ownActor)
{
    /// <summary>How deep events may raise each other. Skills are data, and their rules can form a circle.</summary>
    private const int MaxDepth = 64;

    private readonly List<SkillRepeatPlayData> m_listRepeat = [];
    /// <summary>
    /// The play data fill these lists through GlobalListOf. For hits and kills there are two each:
    /// the Globa lists hear the main skill, m_listSkillShootHandle and m_listSkillKillHandle hear
    /// the other skills.
    /// </summary>
    private readonly RepeatHandleList m_listGlobaOnShootHandle = new();
    private readonly RepeatHandleList m_listGlobaKillTargetHandle = new();
    private readonly RepeatHandleList m_listPlaySkillHandle = new();
    private readonly RepeatHandleList m_listGlobalOnKilledHandle = new();
    private readonly RepeatHandleList m_listGlobalOnHittedHandle = new();
    private readonly RepeatHandleList m_listSkillShootHandle = new();
    private readonly RepeatHandleList m_listSkillKillHandle = new();
    private readonly HitWallTriggerData m_hitWallTriggerData = new();
    private FTimer? m_checkDestroyTimer;
    private int m_bulletRefCount;
    /// <summary>
    /// Nesting level of the running events, shared by all skills of the actor, since a circle can
    /// lead through several of them.
    /// </summary>
    private int m_depth;

    public readonly ActorEntity m_ownActor = ownActor;
    public bool m_hasCreateVisual;
    public bool m_destroy;
    public uint m_mainSkillId;

    public SkillRepeatVisualInterface VisualInter { get; } = new();
    public SkillGCDMgr GCDMgr { get; } = new(ownActor.Context);
    public BattleContext Context => m_ownActor.Context;

    /// <summary>
    /// The range type is the one that gets no handle; AddHandles skips it.
    /// </summary>
    public static bool CheckElementCondition(SkillElemData elem) => elem.m_triggerType != SkillElemTriggerType.TriggerTypeRange;

    /// <summary>Runs at the start of every cast; only the first one of a skill builds its elements.</summary>
    public void CreateRepeatSkill(uint skillId, int skillDispId, SkillDispData dispData, SkillBaseConfg skillBaseConfig, uint skillGID)
    {
        // Stands before the early return because it must happen on repeated casts too; a dead
        // owner keeps his records.
        if (!m_ownActor.IsDied)
            m_ownActor.SkillCaster?.PlayCntRecordData.ClearList();
        if (FindRepeatPlayData(skillId) != null)
            return;

        var playData = new SkillRepeatPlayData(this, skillId, skillDispId, skillGID);
        AddHandles(playData, dispData.m_allRuleEvent, static e => new SkillRepeatRuleEventHandle(e));
        AddHandles(playData, dispData.m_allElemShootPoint, static e => new SkillRepeatShootPointHandle(e));
        AddHandles(playData, dispData.m_allElemBullet, static e => new SkillRepeatBulletHandle(e));
        AddHandles(playData, dispData.m_allElemTranslate, static e => new SkillRepeatTranslateHandle(e));
        AddHandles(playData, dispData.m_allElemBuff, static e => new SkillRepeatBuffHandle(e));
        AddHandles(playData, dispData.m_allElemSound, static e => new SkillRepeatSoundHandle(e));
        AddHandles(playData, dispData.m_allElemEffect, static e => new SkillRepeatEffectHandle(e));
        AddHandles(playData, dispData.m_allElemSummonNpc, static e => new SkillRepeatSummonNpcHandle(e));
        AddHandles(playData, dispData.m_allElemLightChain, static e => new SkillRepeatLightChainHandle(e));
        AddHandles(playData, dispData.m_allElemClear, static e => new SkillRepeatClearHandle(e));
        AddHandles(playData, dispData.m_AllElemHideObj, static e => new SkillRepeatHideObjHandle(e));
        // Init visits the handles present now, so all have to be added before it. The skill joins
        // m_listRepeat only afterwards, so an event raised for it during Init finds no play data
        // and is dropped.
        playData.Init(skillBaseConfig);
        m_listRepeat.Add(playData);
    }

    /// <summary>
    /// The count starts at 1 and is handed to the handles at battle start as their number of shots.
    /// A stack added later does not lengthen a chain that is already running.
    /// </summary>
    public void AddRepeatSkillStack(uint skillId)
    {
        var playData = FindRepeatPlayData(skillId);
        if (playData != null)
            playData.m_stackCount++;
    }

    public void DestroyRepeatSkill(uint skillId)
    {
        var playData = FindRepeatPlayData(skillId);
        if (playData == null)
            return;
        // Leaves the list first, so that events which the teardown raises for this skill are
        // dropped.
        m_listRepeat.Remove(playData);
        playData.Destroy();
    }

    public SkillRepeatPlayData? FindRepeatPlayData(uint skillId)
    {
        foreach (var playData in m_listRepeat)
            if (playData.m_skillId == skillId)
                return playData;
        return null;
    }

    public void TriggerShootEvent(uint skillId, SkillTriggleShootData shootData)
    {
        using var depth = BeginSkillEvent(skillId, out var playData);
        if (playData == null)
            return;
        // Handlers see the id of the cast that built the elements, not that of the cast behind
        // this hit.
        shootData.m_skillGID = playData.m_skillGID;
        playData.OnShootTarget(m_ownActor, shootData);
        // With main skill 10, a hit by skill 10 goes to m_listGlobaOnShootHandle and a hit by
        // skill 20 to m_listSkillShootHandle. Handles of the hitting skill itself are passed over,
        // so a skill does not answer its own hit here. The shoot id is not compared in this pass.
        foreach (var handle in skillId == m_mainSkillId ? m_listGlobaOnShootHandle : m_listSkillShootHandle)
            if (handle.SkillId != skillId)
                handle.OnShootTarget(m_ownActor, shootData);
    }

    public void TriggerKillTargetEvent(uint skillId, int shootId, ActorEntity? target)
    {
        using var depth = BeginSkillEvent(skillId, out var playData);
        if (playData == null)
            return;
        playData.OnKillTarget(m_ownActor, shootId, target);
        foreach (var handle in skillId == m_mainSkillId ? m_listGlobaKillTargetHandle : m_listSkillKillHandle)
            if (handle.SkillId != skillId)
                handle.OnKillTarget(m_ownActor, target);
    }

    public void TriggerTranslateStartEvent(uint skillId, int transId)
    {
        using var depth = BeginSkillEvent(skillId, out var playData);
        playData?.OnTranslateStart(m_ownActor, transId);
    }

    public void TriggerTranslateFinEvent(uint skillId, int transId)
    {
        using var depth = BeginSkillEvent(skillId, out var playData);
        playData?.OnTranslateFinish(m_ownActor, transId);
    }

    public void TriggerSelfEvent(uint skillId, int eventId)
    {
        using var depth = BeginSkillEvent(skillId, out var playData);
        playData?.OnSelfTrigger(m_ownActor, eventId);
    }

    public void TriggeRuleRandomEvent(uint skillId, int eventId)
    {
        using var depth = BeginSkillEvent(skillId, out var playData);
        playData?.OnRuleRandomEventTrigger(m_ownActor, eventId);
    }

    public void TriggerHitSceneEvent(uint skillId, int shootId, TSVector hitInDir, PhyHitInfo hitInfo) =>
        TriggerHitSceneEvent(skillId, shootId, hitInDir, hitInfo.point, hitInfo.normal, hitInfo.go!.layer);

    /// <summary>A hit of the ground that a rule made up.</summary>
    public void TriggerHitSceneEvent(uint skillId, int shootId, TSVector hitPos) =>
        TriggerHitSceneEvent(skillId, shootId, TSVector.down, hitPos, TSVector.up, BattleLayer.WalkerLayer);

    public void TriggerHitSceneEvent(uint skillId, int shootId, TSVector hitInDir, TSVector point, TSVector normal, int layer)
    {
        using var depth = BeginSkillEvent(skillId, out var playData);
        if (playData == null)
            return;
        // The one record serves again unless this event came out of another of its kind.
        var data = m_hitWallTriggerData.isInUse ? new HitWallTriggerData() : m_hitWallTriggerData;
        // Marked before the handlers run, so that a nested hit takes a record of its own and does
        // not overwrite the one being read.
        data.isInUse = true;
        data.shootId = shootId;
        data.wallLayer = layer;
        data.hitPos = point;
        data.hitNormal = normal;
        data.hitInDir = hitInDir;
        try
        {
            playData.OnHitScene(m_ownActor, data);
        }
        finally
        {
            // Released even when a handler throws; otherwise each later hit would have to allocate
            // a record.
            data.isInUse = false;
        }
    }

    /// <summary>An active skill has entered its cast proper.</summary>
    public void TriggerPlaySkillEvent(SkillPlayData playData)
    {
        if (m_destroy)
            return;
        using var depth = BeginEvent(playData.m_skillId);
        if (depth.IsTooDeep)
            return;
        // Handles with m_useSkillTrigger off answer the main skill, those with it on answer the
        // others. With main skill 10, a cast of 20 reaches the handles that have it on, except
        // those of skill 20.
        bool byOtherSkill = playData.m_skillId != m_mainSkillId;
        foreach (var handle in m_listPlaySkillHandle)
            if (handle.GetRepeatTriggleParam().m_useSkillTrigger == byOtherSkill && handle.SkillId != playData.m_skillId)
                handle.OnPlaySkill(m_ownActor, playData);
    }

    public void TriggleKilledByOtherEvent()
    {
        // No skill id belongs to this event; the 0 appears in the warning text alone.
        using var depth = BeginEvent(0);
        if (depth.IsTooDeep)
            return;
        foreach (var handle in m_listGlobalOnKilledHandle)
            handle.OnKilled(m_ownActor);
    }

    public void TriggerOnHittedEvent(DamageInfo damageInfo)
    {
        if (m_listGlobalOnHittedHandle.Count == 0)
            return;
        using var depth = BeginEvent(0);
        if (depth.IsTooDeep)
            return;
        bool isMiss = damageInfo.isMiss;
        // Negative damage is healing, and 0 is not. A heal of 50 arrives as -50 and reaches only
        // handles with m_addHpTriggle; if it is also marked as a miss, they need m_isMissTriggle
        // as well.
        bool isHeal = damageInfo.damage < 0;
        foreach (var handle in m_listGlobalOnHittedHandle)
        {
            var param = handle.GetRepeatTriggleParam();
            if ((param.m_isMissTriggle || !isMiss) && (param.m_addHpTriggle || !isHeal))
                handle.OnHitted(m_ownActor);
        }
    }

    /// <param name="triggerSkillCount">Counts the skills with such elements over all players, so that they fire one after another.</param>
    public void TriggerStartBattle(ref int triggerSkillCount)
    {
        if (m_destroy)
            return;
        // Skills without such elements take no place in the queue. If the count comes in as 0 and
        // the second of three skills has none, the first gets 0, the third gets 1, and the count
        // leaves as 2.
        foreach (var playData in m_listRepeat)
            if (playData.OnStartBattleTrigger(m_ownActor, triggerSkillCount))
                triggerSkillCount++;
    }

    /// <summary>
    /// Must be paired with DecBulletCnt, because destruction waits until the count is below one.
    /// </summary>
    public void AddBulletCnt() => m_bulletRefCount++;

    public void DecBulletCnt() => m_bulletRefCount--;

    public void DestoryFromActor()
    {
        if (m_bulletRefCount < 1)
        {
            Destroy();
            return;
        }
        // While bullets remain, m_destroy stays false, so the hits they bring are still answered.
        // The frame timer asks again until the last one is gone.
        m_checkDestroyTimer = Context.timerMgr.CreateLoopFrameTimer("RepeatMgr", CheckCanDestroy);
        Context.bulletMgr.m_listWaitFree.Add(this);
    }

    internal void CheckCanDestroy()
    {
        if (m_bulletRefCount >= 1)
            return;
        Context.timerMgr.DestroyTimer(ref m_checkDestroyTimer);
        Context.bulletMgr.m_listWaitFree.Remove(this);
        Destroy();
    }

    /// <summary>
    /// Null means that the event has no actor-wide list. The play data still initialises and
    /// destroys such a handle, but no list here brings it events.
    /// </summary>
    internal RepeatHandleList? GlobalListOf(SkillRepeatTriggleEvent eventType) =>
        eventType switch
        {
            SkillRepeatTriggleEvent.ShootEvent => m_listGlobaOnShootHandle,
            SkillRepeatTriggleEvent.KillTarget => m_listGlobaKillTargetHandle,
            SkillRepeatTriggleEvent.PlaySkill => m_listPlaySkillHandle,
            SkillRepeatTriggleEvent.KilledByOther => m_listGlobalOnKilledHandle,
            SkillRepeatTriggleEvent.TriggerHitted => m_listGlobalOnHittedHandle,
            SkillRepeatTriggleEvent.SkillShootEvent => m_listSkillShootHandle,
            SkillRepeatTriggleEvent.SkillKillEvent => m_listSkillKillHandle,
            _ => null,
        };

    private static void AddHandles<T>(SkillRepeatPlayData playData, T[] elements, Func<T, SkillElementRepeatHandle> make)
        where T : SkillElemData
    {
        foreach (var elem in elements)
            if (CheckElementCondition(elem))
                playData.AddElementHandle(make(elem));
    }

    /// <param name="playData">None when the skill does not answer.</param>
    private Depth BeginSkillEvent(uint skillId, out SkillRepeatPlayData? playData)
    {
        // The play data comes out null after destruction, for a skill without play data and when
        // events nest too deep. In these cases the token is empty too, so callers need to test the
        // play data alone.
        playData = m_destroy ? null : FindRepeatPlayData(skillId);
        if (playData == null)
            return default;
        var depth = BeginEvent(skillId);
        if (depth.IsTooDeep)
            playData = null;
        return depth;
    }

    private Depth BeginEvent(uint skillId)
    {
        // Levels 0 to 63 let an event in, so 64 can nest and the 65th is refused with a warning.
        if (m_depth < MaxDepth)
            return new Depth(this);
        BLogger.Warning("skill events raise each other without end, SkillId[{0}]", skillId);
        return default;
    }

    private void Destroy()
    {
        if (m_destroy)
            return;
        // Set before the play data go, so that skill events raised by their teardown are dropped.
        m_destroy = true;
        foreach (var playData in m_listRepeat)
            playData.Destroy();
        m_listRepeat.Clear();
        if (!m_hasCreateVisual)
            return;
        m_hasCreateVisual = false;
        HostCall.Guard("[Exception]SkillRepeatVisualInterface.OnSelfDestroy", 0, VisualInter.OnSelfDestroy);
        // Comes after the farewell call, which still needs the OnSelfDestroy delegate.
        VisualInter.Clear();
    }

    /// <summary>An event is one deeper than the one that raised it, until it is over.</summary>
    private readonly ref struct Depth
    {
        /// <summary>
        /// Null in a default token, which makes IsTooDeep true and lets Dispose do nothing, so that
        /// only a counted event is counted down.
        /// </summary>
        private readonly SkillRepeatMgr? m_owner;

        public Depth(SkillRepeatMgr owner)
        {
            m_owner = owner;
            owner.m_depth++;
        }

        public bool IsTooDeep => m_owner == null;

        public void Dispose()
        {
            if (m_owner != null)
                m_owner.m_depth--;
        }
    }
}
