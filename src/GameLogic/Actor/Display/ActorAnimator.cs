namespace GameLogic;

/// <summary>The parameters of the animation controllers, by id.</summary>
public static class AnimatorParamDefine
{
    public static readonly int Moving = NameId.Of("Moving"),
        SkillIndex = NameId.Of("SkillIndex"),
        ImpactId = NameId.Of("ImpactId"),
        Death = NameId.Of("Death"),
        SkillSpeedScale = NameId.Of("SkillSpeed"),
        Show = NameId.Of("Show"),
        Appear = NameId.Of("Appear"),
        UIIdleIdx = NameId.Of("UIIdleIdx");
}

/// <summary>Drives all animators of an actor together and remembers what it set, for those that come later.</summary>
public sealed class ActorAnimatorAgent
{
    readonly List<Animator> m_listAnimator = [];
    readonly Dictionary<int, bool> m_boolMap = [];
    readonly Dictionary<int, int> m_intMap = [];
    readonly Dictionary<int, float> m_floatMap = [];
    float m_speed = 1;

    public void AddAnimator(Animator anim)
    {
        if (!m_listAnimator.Contains(anim))
            m_listAnimator.Add(anim);
    }

    public void RmvAnimator(Animator? anim)
    {
        if (anim is not null)
            m_listAnimator.Remove(anim);
    }

    public void ClearAnimator() => m_listAnimator.Clear();

    public void SetBool(int id, bool value)
    {
        foreach (var anim in m_listAnimator)
            anim.Set(id, value);
        m_boolMap[id] = value;
    }

    public void SetInteger(int id, int value)
    {
        foreach (var anim in m_listAnimator)
            anim.Set(id, value);
        m_intMap[id] = value;
    }

    public void SetFloat(int id, float value)
    {
        foreach (var anim in m_listAnimator)
            anim.Set(id, value);
        m_floatMap[id] = value;
    }

    public void SetSpeed(float speed)
    {
        foreach (var anim in m_listAnimator)
            anim.Speed = speed;
        m_speed = speed;
    }

    /// <summary>Brings one that is new, or has new nodes, to the state of the others.</summary>
    public void ReBindAnimator(Animator? animator)
    {
        if (animator == null)
            return;
        animator.Rebind();
        RecoveryAnimator(animator);
    }

    public void RecoveryAnimator(Animator? animator)
    {
        if (animator == null)
            return;
        animator.Speed = m_speed;
        foreach (var (id, value) in m_intMap)
            animator.Set(id, value);
        foreach (var (id, value) in m_boolMap)
            animator.Set(id, value);
        foreach (var (id, value) in m_floatMap)
            animator.Set(id, value);
    }
}

/// <summary>Hands the marks of the clips on to whoever asked for them.</summary>
public sealed class AnimEventBehaviour : Component, IAnimEvents
{
    Action<int>? m_handle;

    public void AddEventHandle(Action<int> handle) => m_handle += handle;

    public void RemoveEventHandle(Action<int> handle) => m_handle -= handle;

    public void OnAnimEvent(int id) => m_handle?.Invoke(id);
}

/// <summary>All animation of an actor: its body's, its mount's, its wings' and, for some weapons, the weapon's.</summary>
public sealed class ActorAnimator : ActorCmpt
{
    const int FootOnGround = 2,
        ImpactEnd = 3,
        MostEqualSteps = 3;

    readonly ActorAnimatorAgent m_agent = new();
    readonly Animator?[] m_animators = new Animator?[(int)ModelType.MaxModelType];
    bool m_lastRandomVal;
    int m_soundEffCnt;
    float m_speed = 1;
    bool m_isHeld;

    /// <summary>The weapon moves too.</summary>
    public bool WeaponHasAnim { get; set; }
    Animator? Body => m_animators[(int)ModelType.MainModelType];

    protected override void OnAttach()
    {
        AddEventListener<ModelType>(ActorEventType.ModelShow, OnModelShow);
        AddEventListener<ModelType>(ActorEventType.ModelDestroy, OnModelDestroy);
    }

    protected override void OnDetach()
    {
        for (var type = ModelType.MainModelType; type < ModelType.MaxModelType; type++)
            OnModelDestroy(type);
    }

    public void SetBool(int id, bool value) => m_agent.SetBool(id, value);

    public void SetInteger(int id, int value) => m_agent.SetInteger(id, value);

    public void SetFloat(int id, float value) => m_agent.SetFloat(id, value);

    public float GetSpeed() => m_speed;

    public void ReBind() => m_agent.ReBindAnimator(Body);

    public void PlayAniToEnd() => Body?.Advance(9999);

    public float GetAnimeLength(string clipName) => Body?.Length(clipName) ?? 1;

    public void SetAllAnimSpeed(float speed)
    {
        m_speed = speed;
        if (!m_isHeld)
            m_agent.SetSpeed(speed);
    }

    /// <summary>Dazed or frozen he stays as he was.</summary>
    public void Hold(bool isHeld)
    {
        m_isHeld = isHeld;
        m_agent.SetSpeed(isHeld ? 0 : m_speed);
    }

    /// <summary>The instances are used again for other actors, so each must be let go. Weapons make no steps.</summary>
    void Take(ModelType type, Animator? next)
    {
        ref var place = ref m_animators[(int)type];
        if (ReferenceEquals(place, next))
            return;
        if (place is not null)
        {
            if (place.Alive)
                place.Node.Get<AnimEventBehaviour>()?.RemoveEventHandle(OnAnimEvent);
            m_agent.RmvAnimator(place);
        }
        place = next;
        if (next is null)
            return;
        if (type != ModelType.WeaponModelType)
            next.Node.Need<AnimEventBehaviour>().AddEventHandle(OnAnimEvent);
        m_agent.AddAnimator(next);
        m_agent.ReBindAnimator(next);
    }

    void OnModelShow(ModelType type)
    {
        bool moves =
            type == ModelType.WeaponModelType
                ? WeaponHasAnim
                : type is ModelType.MainModelType or ModelType.HorseModelType or ModelType.WingModelType;
        if (!moves)
            return;
        var animator = OwnActor.Display.GetModelGo(type)?.Below<Animator>();
        Take(type, animator);
        m_agent.RecoveryAnimator(animator);
    }

    void OnModelDestroy(ModelType type) => Take(type, null);

    void OnAnimEvent(int eventId)
    {
        if (eventId == ImpactEnd)
            ActorEventHelper.SendAnimImpactEnd(OwnActor);
        if (eventId != FootOnGround)
            return;
        ActorEventHelper.SendAnimRun(OwnActor);
        if (OwnActor.IsCtrlActor)
            AudioSys.GameMgr.PlayUISoundEffect(
                NextStep(Calc.Random(0, 100) > 50) ? SysEffectSoundID.SysSoundMoveA : SysEffectSoundID.SysSoundMoveB
            );
    }

    /// <summary>The same sound never more than a few times in a row.</summary>
    internal bool NextStep(bool flag)
    {
        if (flag == m_lastRandomVal)
            m_soundEffCnt++;
        else
            (m_lastRandomVal, m_soundEffCnt) = (flag, 0);
        if (m_soundEffCnt < MostEqualSteps)
            return flag;
        (m_lastRandomVal, m_soundEffCnt) = (!flag, 0);
        return !flag;
    }
}
