/*
 * Keeps the handles of a skill and passes its events to those whose trigger settings match.
 * AddElementHandle checks a handle and sorts it by event, into a list here or into one of the
 * manager's actor-wide lists; Init then starts the accepted ones together. Most On methods compare
 * an id, and for struck walls the layer too, before they call a handle. Destroy undoes the sorting
 * by asking ListOf once more.
 */
namespace BattleCore;

/// <summary>The armed elements of one skill of one actor. They are built at the first cast and keep their state.</summary>
public class SkillRepeatPlayData(SkillRepeatMgr repeatMgr, uint skillId, int skillDispId, uint skillGID)
{
    /// <summary>
    /// Holds every accepted handle, even one whose event has no list, and so decides who gets Init
    /// and Destroy.
    /// </summary>
    private readonly List<SkillElementRepeatHandle> m_listHandle = [];
    private readonly RepeatHandleList m_listShootHandle = new();
    private readonly RepeatHandleList m_listTranslateStartHandle = new();
    private readonly RepeatHandleList m_listTranslateHandle = new();
    private readonly RepeatHandleList m_listHitSceneHandle = new();
    private readonly RepeatHandleList m_listkillHandle = new();
    private readonly RepeatHandleList m_listSelfTriggerHandle = new();
    private readonly RepeatHandleList m_listStartBattleHandle = new();
    private readonly RepeatHandleList m_listRandomTriggerHandle = new();
    private uint m_gcdId;
    private SkillShootPointNumLimit? m_shareShootlimit;

    public readonly SkillRepeatMgr m_repeatMgr = repeatMgr;
    public readonly uint m_skillId = skillId;
    public readonly int m_skillDispId = skillDispId;
    public readonly uint m_skillGID = skillGID;
    public int m_stackCount = 1;

    public BattleContext Context => m_repeatMgr.Context;

    public void Init(SkillBaseConfg skillBaseConfig)
    {
        // Taken before the handles start, so that an OnInit which asks IsInGCD already uses the
        // skill's own id.
        m_gcdId = skillBaseConfig.GCDID;
        foreach (var handle in m_listHandle)
            handle.Init(Context, this, skillBaseConfig);
    }

    public void AddElementHandle(SkillElementRepeatHandle handle)
    {
        string? error = handle.CheckElementConfig(out _);
        if (!string.IsNullOrEmpty(error))
        {
            BLogger.EditorWarning(
                "skill elemnet config[{0}] error: {1}, RandomSkillLibraryId[{2}]",
                handle.GetType().Name,
                error,
                m_skillId
            );
            // Only this element is left out; it gets neither Init nor Destroy, and the skill goes
            // on with the rest.
            return;
        }
        m_listHandle.Add(handle);
        ListOf(handle)?.Add(handle);
    }

    public void Destroy()
    {
        m_stackCount = 0;
        foreach (var handle in m_listHandle)
        {
            // This has to be the list chosen in AddElementHandle, so a handle's trigger type and
            // event type must not change in between. The handle leaves it before its own Destroy,
            // since the actor-wide lists live on after this skill.
            ListOf(handle)?.Remove(handle);
            handle.Destroy();
        }
        m_listHandle.Clear();
        m_shareShootlimit?.Destroy();
    }

    public bool IsInGCD() => m_repeatMgr.GCDMgr.IsInGCD(m_gcdId);

    /// <summary>
    /// The id goes to the manager's GCDMgr, the one that all skills of the actor use, and not to a
    /// record of this skill.
    /// </summary>
    public void RecordGCD() => m_repeatMgr.GCDMgr.RecordGCD(m_gcdId);

    /// <summary>The hit limit that all areas of the skill's armed elements share; the first caller sets its time.</summary>
    public SkillShootPointNumLimit TryGetOrCreateShareLimit(FP durTime)
    {
        // A later duration is ignored: after a first call with 2, a call with 5 returns the limit
        // that was set up with 2.
        if (m_shareShootlimit != null)
            return m_shareShootlimit;
        m_shareShootlimit = new SkillShootPointNumLimit();
        m_shareShootlimit.Init(durTime);
        return m_shareShootlimit;
    }

    public void OnShootTarget(ActorEntity caster, SkillTriggleShootData shootData)
    {
        foreach (var handle in m_listShootHandle)
            if (handle.GetRepeatTriggleParam().m_shootId == shootData.m_shootId)
                handle.OnShootTarget(caster, shootData);
    }

    public void OnKillTarget(ActorEntity caster, int shootId, ActorEntity? target)
    {
        // Handles in this skill's list can rely on a target, while those in the manager's
        // actor-wide lists may be given null.
        if (target is null)
            return;
        foreach (var handle in m_listkillHandle)
        {
            int wanted = handle.GetRepeatTriggleParam().m_shootId;
            // A negative id accepts a kill by whichever hit of the skill; with 3, only a kill by
            // shoot id 3 counts.
            if (wanted < 0 || wanted == shootId)
                handle.OnKillTarget(caster, target);
        }
    }

    public void OnTranslateStart(ActorEntity caster, int transId)
    {
        foreach (var handle in m_listTranslateStartHandle)
            if (handle.GetRepeatTriggleParam().m_translateId == transId)
                handle.OnTranslateStart(caster, transId);
    }

    public void OnTranslateFinish(ActorEntity caster, int transId)
    {
        foreach (var handle in m_listTranslateHandle)
            if (handle.GetRepeatTriggleParam().m_translateId == transId)
                handle.OnTranslateFinish(caster, transId);
    }

    public void OnHitScene(ActorEntity caster, HitWallTriggerData triggerData)
    {
        foreach (var handle in m_listHitSceneHandle)
        {
            var param = handle.GetRepeatTriggleParam();
            if (param.m_shootId == triggerData.shootId && AcceptsLayer(param, triggerData.wallLayer))
                handle.OnHitScene(caster, triggerData);
        }
    }

    public void OnSelfTrigger(ActorEntity caster, int eventId)
    {
        foreach (var handle in m_listSelfTriggerHandle)
            if (handle.GetRepeatTriggleParam().m_triggerSelfId == eventId)
                handle.OnSelfTrigger(caster);
    }

    public void OnRuleRandomEventTrigger(ActorEntity caster, int eventId)
    {
        foreach (var handle in m_listRandomTriggerHandle)
            if (handle.GetRepeatTriggleParam().m_triggerRandomId == eventId)
                handle.OnRuleRandomEventTrigger(caster);
    }

    /// <returns>Whether the skill has elements that fire at the start of a battle.</returns>
    public bool OnStartBattleTrigger(ActorEntity caster, int triggerSkillCount)
    {
        // The stack count becomes the maximum number of shots, so 3 stacks let each handle fire
        // three times. The skill count sets the wait before the first shot, and the result tells
        // the manager whether the next skill has to wait one delay longer.
        foreach (var handle in m_listStartBattleHandle)
            handle.TriggerStartBattle(caster, m_stackCount, triggerSkillCount);
        return m_listStartBattleHandle.Count > 0;
    }

    private static bool AcceptsLayer(SkillRepeatTriggleParam param, int layer)
    {
        // The walker layer passes whatever the settings say. The bounder layer needs m_maskWall,
        // the three collider layers need m_maskItem, and other layers are refused.
        if (layer == BattleLayer.WalkerLayer)
            return true;
        if (layer == BattleLayer.BounderLayer)
            return param.m_maskWall;
        return param.m_maskItem
            && (layer == BattleLayer.ColliderSceneBoxLayer || layer == BattleLayer.ColliderAtkBox || layer == BattleLayer.ColliderDefBox);
    }

    private RepeatHandleList? ListOf(SkillElementRepeatHandle handle)
    {
        var eventType = handle.GetRepeatTriggleParam().m_eventType;
        // The trigger type picks the scope and the event type picks the list. A KillTarget element
        // of the repeat type goes to m_listkillHandle, one of another type to the manager's
        // m_listGlobaKillTargetHandle. Null means that the chosen scope has no list for the event.
        if (handle.GetTriggerType() != SkillElemTriggerType.TriggerTypeRepeat)
            return m_repeatMgr.GlobalListOf(eventType);
        return eventType switch
        {
            SkillRepeatTriggleEvent.ShootEvent => m_listShootHandle,
            SkillRepeatTriggleEvent.TranslateFinishEvent => m_listTranslateHandle,
            SkillRepeatTriggleEvent.HitSceneEvent => m_listHitSceneHandle,
            SkillRepeatTriggleEvent.KillTarget => m_listkillHandle,
            SkillRepeatTriggleEvent.TriggerSelf => m_listSelfTriggerHandle,
            SkillRepeatTriggleEvent.TriggerStartBattle => m_listStartBattleHandle,
            SkillRepeatTriggleEvent.TranslateStartEvent => m_listTranslateStartHandle,
            SkillRepeatTriggleEvent.TriggerRandom => m_listRandomTriggerHandle,
            _ => null,
        };
    }
}
