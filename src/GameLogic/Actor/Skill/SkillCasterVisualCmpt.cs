namespace GameLogic;

/// <summary>One skill that is being played, with the elements that the battle has announced.</summary>
public sealed class SkillPlayDataVisual : IMemPoolObject
{
    readonly List<SkillHandleVisual> m_listHandle = [];
    GameActor? m_casterActor;
    uint m_skillId;

    public void InitFromPool() => (m_skillId, m_casterActor) = (0, null);

    public void Create(GameActor caster, BattleCore.EntityVisualSkillPlayParam param)
    {
        (m_casterActor, m_skillId) = (caster, param.m_skillId);
        if (param.m_entityPlayData?.VisualInterface is not { } inter)
            return;
        inter.OnCreateEffectHandle = (id, elem) => AddHandle(new SkillEffectHandleVisual(id, elem));
        inter.OnCreateLineEffectHandle = (id, elem) => AddHandle(new SkillLineEffectHandleVisual(id, elem));
        inter.OnCreateSoundHandle = (id, elem) => AddHandle(new SkillSoundHandleVisual(id, elem));
        inter.OnHandleStart = id => FindHandle(id)?.Start();
        inter.OnHandleStop = id => FindHandle(id)?.Stop();
        inter.OnHandleDestroy = id =>
        {
            if (FindHandle(id) is not { } handle)
                return;
            handle.Stop();
            m_listHandle.Remove(handle);
        };
    }

    void AddHandle(SkillHandleVisual handle)
    {
        handle.Init(m_casterActor!, m_skillId);
        m_listHandle.Add(handle);
    }

    SkillHandleVisual? FindHandle(uint handleGID)
    {
        foreach (var handle in m_listHandle)
            if (handle.HandleGID == handleGID)
                return handle;
        return null;
    }

    public void Destroy()
    {
        foreach (var handle in m_listHandle)
            handle.Stop();
        m_listHandle.Clear();
        m_casterActor = null;
    }
}

/// <summary>All that an actor's skills show and sound like.</summary>
public sealed class SkillCasterVisualCmpt : ActorCmpt
{
    readonly Dictionary<uint, SkillPlayDataVisual> m_dictSkillPlay = [];
    SkillRepeatVisualMgr? m_repeatMgr;

    protected override void OnAttach()
    {
        AddEntityEventListener(EntityVisualEvent.ACTOR_SKILL_PLAY, OnSkillPlay);
        AddEntityEventListener(EntityVisualEvent.ACTOR_SKILL_DESTROY, OnSkillDestroy);
        AddEntityEventListener(EntityVisualEvent.ACTOR_SKILL_ANIM_ID_CHANGE, _ =>
            OwnActor.Animator.SetInteger(AnimatorParamDefine.SkillIndex, OwnActor.BindEntity.VisualRuntime.SkillAnimIndex)
        );
        AddEntityEventListener(EntityVisualEvent.ACTOR_SKILL_ANIM_SCALE_CHANGE, _ =>
            OwnActor.Animator.SetFloat(AnimatorParamDefine.SkillSpeedScale, OwnActor.BindEntity.VisualRuntime.SkillAnimScale)
        );
        AddEntityEventListener(EntityVisualEvent.ACTOR_SKILL_CREATE_REPEAT_MGR, OnCreateRepeatMgr);
        AddEntityEventListener(EntityVisualEvent.ACTOR_LONGHUN_SKILL_PLAY, _ => GameEvent.Get<IBattleUI>().OnPlayLongHunSkill());
        AddEntityEventListener(EntityVisualEvent.ACTOR_SUMMON_OVER, _ => GameEvent.Get<IBattleUI>().OnPlayerSummon());
    }

    protected override void OnDetach()
    {
        foreach (var play in m_dictSkillPlay.Values)
            GameMemPool<SkillPlayDataVisual>.Instance.Free(play);
        m_dictSkillPlay.Clear();
    }

    void OnSkillPlay(int eventId)
    {
        if (EventParam<BattleCore.EntityVisualSkillPlayParam>(eventId) is not { } param)
            return;
        var play = GameMemPool<SkillPlayDataVisual>.Instance.Alloc();
        play.Create(OwnActor, param);
        m_dictSkillPlay[param.m_skillGID] = play;
        ShakeLater(param.m_skillId);
    }

    /// <summary>The battle only carries these elements along: what shakes is the picture.</summary>
    void ShakeLater(uint skillId)
    {
        if (
            BattleCore.SkillConfigMgr.Instance.GetSkillBaseConfig(skillId) is not { } skill
            || BattleCore.SkillDispConfigMgr.Instance.GetSkillDispData((int)skill.SkillDispID) is not { } works
        )
            return;
        foreach (var shake in works.m_allElemShakeCamera)
            if (IsFelt(shake))
                GameTimerMgr.Instance.CreateOnceTimer("shake", shake.m_triggleStart.m_eventTime.AsFloat(), () => Shake(shake));
    }

    void Shake(BattleCore.SkillElemShakeCamera shake)
    {
        if (BattleSys.Instance.IsInBattle() && !OwnActor.BindEntity.IsDied)
            BattleSys.Instance.CameraMgr.Shake(IsStrong(shake.m_shakeType) ? CameraShakeType.eCritHit4 : CameraShakeType.eUnderAtk);
    }

    /// <summary>By the caster alone, or by all within reach.</summary>
    bool IsFelt(BattleCore.SkillElemShakeCamera shake) =>
        OwnActor.IsCtrlActor
        || shake.m_shakeActor == BattleCore.SkillCameraShakeActor.SKILL_SHAKE_ACTOR_ALL
            && (
                shake.m_shakeDist <= 0
                || ActorManager.Instance.CtrlActor is { } hero
                    && Vector3.Distance(hero.Position, OwnActor.Position) <= shake.m_shakeDist.AsFloat()
            );

    static bool IsStrong(BattleCore.SkillCameraShakeType type) =>
        type
            is BattleCore.SkillCameraShakeType.YAXES_BIG_LOOP
                or BattleCore.SkillCameraShakeType.ZOOM_BIG_LOOP
                or BattleCore.SkillCameraShakeType.BORN_SHAKE
                or BattleCore.SkillCameraShakeType.TRANSLATE_CRASH_SHAKE;

    void OnSkillDestroy(int eventId)
    {
        if (EventParam<BattleCore.EntityVisualSkillDestroyParam>(eventId) is not { } param)
            return;
        if (m_dictSkillPlay.Remove(param.m_skillGID, out var play))
            GameMemPool<SkillPlayDataVisual>.Instance.Free(play);
        else
            DLogger.EditorFatal("Invalid skillGId: {0} from {1}", param.m_skillGID, ActorName);
    }

    void OnCreateRepeatMgr(int eventId)
    {
        if (m_repeatMgr == null && EventParam<BattleCore.EntityVisualSkillCreateRepeatMgrParam>(eventId)?.visualInter is { } inter)
            m_repeatMgr = new(OwnActor, inter);
        else
            DLogger.Warning("{0}: a second or empty manager of repeated elements", ActorName);
    }
}
