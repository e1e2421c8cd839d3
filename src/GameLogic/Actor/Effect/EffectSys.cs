/*
 * Makes world, following and line effects and hands out numeric ids in place of the objects.
 * Creation goes through CreateEffectObject, which refuses an empty path or a full kind, then
 * enters the effect in a dictionary for lookup, a list for the frame loop and a counter for its
 * kind. OnLateUpdate ticks the list and clears away what is marked destroyed, while DestroyEffect
 * either starts a fade or removes at once. Both removals end in FreeEffectObejct, and the three
 * records must stay in step. Carrier nodes are pooled apart from the effect objects.
 */
namespace GameLogic;

/// <summary>
/// The values index m_effectNumRecord, so a new kind needs a longer array there, and a case in
/// GetEffectLimitCnt if it is to have a limit.
/// </summary>
public enum EffectNumLimitType
{
    NotLimit = 0,
    HitEffect = 1,
    SkillEffect = 2,
}

/// <summary>Kinds that may come in hundreds have a limit; what must be seen is forced past it.</summary>
public readonly record struct EffectNumLimitParam(EffectNumLimitType LimitType, bool ForceCreate = false);

/// <summary>All effects of the world. Callers keep an id; 0 means that there is none.</summary>
public sealed class EffectSys : BaseLogicSys<EffectSys>
{
    readonly Dictionary<ulong, EffectObject> m_allEffect = [];
    readonly List<EffectObject> m_listAllEffect = [];
    readonly Stack<Node> m_listEffectTransPool = [];
    readonly int[] m_effectNumRecord = new int[3];
    /// <summary>
    /// Counts from 1, so that 0 stays free to mean no effect.
    /// </summary>
    ulong m_nextEffectId = 1;
    Node? m_effectRoot;

    public override bool OnInit()
    {
        m_effectRoot = new("EffectRoot") { Keep = true };
        return true;
    }

    // ---- making effects
    public ulong CreateWorldPosEffect(
        string effectPath,
        Vector3 pos,
        Quaternion rot,
        float scale,
        float duration,
        float delayDestroy = 0,
        float delayShowTime = 0,
        EffectNumLimitParam numLimitParam = default,
        int skillAni = -1
    )
    {
        if (CreateEffectObject(effectPath, duration, delayDestroy, numLimitParam) is not { } effect)
            return 0;
        // Set before CreateWorldEffect, so that the delay is already known when the effect is set
        // up.
        effect.m_delayShowTime = delayShowTime;
        effect.CreateWorldEffect(effectPath, pos, rot, scale, skillAni);
        return effect.m_effectId;
    }

    public ulong CreateWorldPosEffect(
        string effectPath,
        Vector3 pos,
        Vector3 forward,
        float scale,
        float duration,
        float delayDestroy = 0,
        float delayShowTime = 0,
        EffectNumLimitParam numLimitParam = default
    ) => CreateWorldPosEffect(effectPath, pos, Calc.Look(forward), scale, duration, delayDestroy, delayShowTime, numLimitParam);

    public ulong CreateFollowingEffect(
        string effectPath,
        EffectPos effect_pos,
        Quaternion localRot,
        float scale,
        float duration,
        float delayDestroy,
        bool syncRot,
        EffectNumLimitParam numLimitParam = default
    )
    {
        if (CreateEffectObject(effectPath, duration, delayDestroy, numLimitParam) is not { } effect)
            return 0;
        effect.CreateFollowEffect(effectPath, effect_pos, localRot, scale, syncRot);
        return effect.m_effectId;
    }

    public ulong CreateLineRenderEffect(
        string effectPath,
        EffectPos effect_pos,
        Quaternion localRot,
        float scale,
        float duration,
        float delayDestroy,
        bool syncRot,
        int colliderLayerMask,
        int colliderCount,
        float lineMaxDist,
        EffectNumLimitParam numLimitParam = default,
        bool special = false
    )
    {
        if (CreateEffectObject(effectPath, duration, delayDestroy, numLimitParam) is not { } effect)
            return 0;
        effect.CreateLineEffect(effectPath, effect_pos, localRot, scale, syncRot, colliderLayerMask, colliderCount, lineMaxDist, special);
        return effect.m_effectId;
    }

    /// <summary>A row of the table of common effects; nothing without one.</summary>
    public ulong PlayCommonEffect(uint id, Vector3 pos, Vector3 forward) =>
        CommonEffectConfigMgr.Instance.GetCommonEffectConfig(id) is not { } row
            ? 0
            : CreateWorldPosEffect(row.EffectPath, pos, forward, row.Scale, row.DurTime, row.DelayDestroyTime);

    public ulong PlayCommonEffect(uint id, GameActor actor, DummyPoint at) =>
        CommonEffectConfigMgr.Instance.GetCommonEffectConfig(id) is not { } row
            ? 0
            : CreateFollowingEffect(
                row.EffectPath,
                new(actor, at),
                Calc.Look(actor.Forward),
                row.Scale,
                row.DurTime,
                row.DelayDestroyTime,
                false
            );

    /// <summary>
    /// The limit is checked before anything is allocated, so a refusal leaves no trace. ForceCreate
    /// skips the check but not the counting: with a limit of 2 and two living, a forced third makes
    /// the count 3, and unforced ones are refused until it falls to 1.
    /// </summary>
    EffectObject? CreateEffectObject(string effectPath, float duration, float delayDestroy, EffectNumLimitParam limit)
    {
        if (string.IsNullOrEmpty(effectPath) || !limit.ForceCreate && !CheckCnt(limit.LimitType))
            return null;
        var effect = GameMemPool<EffectObject>.Instance.Alloc();
        // The pooled object must carry a fresh id by now, as Add throws on a key that is already
        // there.
        m_allEffect.Add(effect.m_effectId, effect);
        m_listAllEffect.Add(effect);
        // The kind is stored on the effect because FreeEffectObejct must lower the same counter
        // that is raised here.
        AddCnt(effect.NumLimitType = limit.LimitType);
        (effect.m_durTime, effect.m_delayDestroyTime) = (duration, delayDestroy);
        return effect;
    }

    // ---- how many may live
    public bool CheckCnt(EffectNumLimitType type) =>
        GetEffectLimitCnt(type) is var most && (most == -1 || m_effectNumRecord[(int)type] < most);

    public void AddCnt(EffectNumLimitType type) => m_effectNumRecord[(int)type]++;

    public void FreeCnt(EffectNumLimitType type) => m_effectNumRecord[(int)type]--;

    /// <summary>
    /// CheckCnt reads -1 as no limit. A configured 0 refuses every unforced effect of the kind,
    /// since 0 &lt; 0 is false.
    /// </summary>
    public static int GetEffectLimitCnt(EffectNumLimitType type) =>
        type switch
        {
            EffectNumLimitType.HitEffect => ParamConfigMgr.Instance.GetIntParam(FuncIdDef.HitEffectMaxNum),
            EffectNumLimitType.SkillEffect => ParamConfigMgr.Instance.GetIntParam(FuncIdDef.SkillEffectMaxNum),
            _ => -1,
        };

    // ---- ending them
    public EffectObject? GetEffectObject(ulong effectId) => m_allEffect.GetValueOrDefault(effectId);

    public Node? GetEffectTransform(ulong effectId) => GetEffectObject(effectId)?.m_trans;

    /// <summary>Not forced: it fades for as long as it was told when it was made.</summary>
    public void DestroyEffect(ulong effectId, bool force)
    {
        // An id that has already ended, or 0, is not found, so callers may end an effect that ran
        // out by itself.
        if (GetEffectObject(effectId) is not { } effect)
            return;
        if (!force)
            effect.DelayDestroy();
        else
        {
            // FreeEffectObejct leaves the list alone; without this line OnLateUpdate would go on
            // ticking a freed object.
            m_listAllEffect.Remove(effect);
            FreeEffectObejct(effect);
        }
    }

    /// <summary>For what was no effect of its own, but shall not vanish at once.</summary>
    public void RunOut(Node go) => CreateEffectObject(go.Name, 0, 0, default)?.TakeOver(go);

    /// <summary>Ends it and forgets its id.</summary>
    public void End(ref ulong effectId, bool force = false)
    {
        DestroyEffect(effectId, force);
        // Cleared even when the effect is still fading, so the caller cannot reach it again
        // through this variable.
        effectId = 0;
    }

    public void ClearDurEffect()
    {
        // Marks instead of removing, since removing from the list inside foreach would throw.
        // OnLateUpdate clears away those whose m_destroy is set.
        foreach (var effect in m_listAllEffect)
            effect.MarkDurEffectToDestroy();
    }

    public override void OnLateUpdate()
    {
        for (int i = 0; i < m_listAllEffect.Count; )
        {
            var effect = m_listAllEffect[i];
            effect.LateTick();
            if (!effect.m_destroy)
            {
                i++;
                continue;
            }
            // The last effect moves into the gap, which spares shifting the rest. The index stays,
            // so the moved one is ticked next: of A, B, C, when A ends the list is C, B and slot 0
            // is looked at again.
            m_listAllEffect[i] = m_listAllEffect[^1];
            m_listAllEffect.RemoveAt(m_listAllEffect.Count - 1);
            FreeEffectObejct(effect);
        }
    }

    /// <summary>
    /// Kind and id are read before Free, because afterwards the object belongs to the pool. The
    /// caller has to take the effect out of m_listAllEffect.
    /// </summary>
    void FreeEffectObejct(EffectObject effect)
    {
        FreeCnt(effect.NumLimitType);
        m_allEffect.Remove(effect.m_effectId);
        GameMemPool<EffectObject>.Instance.Free(effect);
    }

    // ---- carriers
    internal ulong AllocEffectId() => m_nextEffectId++;

    internal Node AllocEffectObject()
    {
        // Carriers that compare equal to null by now are dropped and the next is tried. When the
        // pool runs empty, a new node is made under EffectRoot.
        while (m_listEffectTransPool.TryPop(out var carrier))
            if (carrier != null)
            {
                carrier.Active = true;
                return carrier;
            }
        return new("EffectObject", m_effectRoot);
    }

    internal void FreeEffectObject(Node carrier)
    {
        carrier.Active = false;
        m_listEffectTransPool.Push(carrier);
    }
}
