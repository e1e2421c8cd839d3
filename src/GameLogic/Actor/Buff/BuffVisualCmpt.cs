namespace GameLogic;

/// <summary>Light round the edges of a figure.</summary>
public sealed class BuffVisualHighLightData
{
    public Vector3 m_color;
    public float m_bias;

    public void Set(BuffVisualHighLight row) =>
        (m_color, m_bias) = (new(row.HitFlashColorR, row.HitFlashColorG, row.HitFlashColorB), -row.HitFlashBias);
}

/// <summary>What one buff shows on its actor.</summary>
public sealed class BuffVisualItem : IMemPoolObject
{
    readonly List<ulong> m_effectList = [];
    GameActor? m_ownActor;
    bool m_visible;

    public int BuffID { get; private set; }
    public BuffVisualConfig? Config { get; private set; }

    public void InitFromPool() => (BuffID, Config, m_visible) = (0, null, true);

    public void Init(int buffId, GameActor owner, BuffVisualConfig config)
    {
        (BuffID, m_ownActor, Config) = (buffId, owner, config);
        ReloadBuffEffect();
    }

    public void SetVisible(bool visible)
    {
        if (m_visible == visible)
            return;
        m_visible = visible;
        if (visible)
            ReloadBuffEffect();
        else
            DestroyEffects();
    }

    void ReloadBuffEffect()
    {
        foreach (var effect in Config?.Effect ?? [])
        {
            if (string.IsNullOrEmpty(effect.Effect))
                return;
            m_effectList.Add(Play(m_ownActor!, effect, effect.DurTime));
        }
    }

    internal static ulong Play(GameActor owner, BuffEffectDef effect, float durTime) =>
        EffectSys.Instance.CreateFollowingEffect(
            effect.Effect,
            new EffectPos().Init(owner, effect.EffectDummy, effect.OffsetX, effect.OffsetY, effect.OffsetZ),
            Quaternion.Identity,
            1,
            durTime,
            0,
            effect.EffectSyncRotate != 0
        );

    void DestroyEffects()
    {
        foreach (var id in m_effectList)
            EffectSys.Instance.DestroyEffect(id, false);
        m_effectList.Clear();
    }

    public void Destroy()
    {
        DestroyEffects();
        if (Config?.EndEffect is { Effect.Length: > 0 } end && m_ownActor is { IsDestroyed: false } owner)
        {
            if (end.DurTime <= 0)
                DLogger.EditorFatal("BuffVisualID[{0}] EndDurTime[{1}] must bigger than 0", Config.BuffVisualID, end.DurTime);
            else
                Play(owner, end, end.DurTime);
        }
        (Config, m_ownActor) = (null, null);
    }
}

/// <summary>The looks of all buffs of an actor. Of several lights the last one shines.</summary>
public sealed class BuffVisualCmpt : ActorCmpt
{
    const float UsualTriggerTime = 1;
    const int Splash = 201,
        Rope = 418,
        Shield = 451,
        Hush = 452,
        Lullaby = 457,
        Bell = 458;

    readonly List<BuffVisualItem> m_listBuffVisual = [];
    readonly BuffVisualHighLightData m_rimShaderEffect = new();
    bool m_isDead;

    protected override void OnAttach()
    {
        AddEntityEventListener(EntityVisualEvent.ACTOR_BUFF_VISUAL_BIND, OnBuffVisualBind);
        AddEntityEventListener(EntityVisualEvent.ACTOR_BUFF_STACK_CHANGED, id =>
        {
            if (EventParam<BattleCore.EntityBuffStackNumChanged>(id) is { } change)
                AddBuffDispEffect(change.BuffId);
        });
        AddEntityEventListener(EntityVisualEvent.ACTOR_STATE_CHANGE, _ => HideOfTheDead());
    }

    /// <summary>A bubble round nobody looks as if somebody were still in it.</summary>
    void HideOfTheDead()
    {
        bool isDead = OwnActor.BindEntity.CurrState == ActorStateID.Die;
        if (isDead == m_isDead)
            return;
        m_isDead = isDead;
        m_listBuffVisual.ForEach(item => item.SetVisible(!isDead));
    }

    protected override void OnDetach()
    {
        foreach (var item in m_listBuffVisual)
            GameMemPool<BuffVisualItem>.Instance.Free(item);
        m_listBuffVisual.Clear();
        m_isDead = false;
        ActorEventHelper.SendBuffRimEffect(OwnActor, null);
    }

    void OnBuffVisualBind(int eventId)
    {
        if (EventParam<BattleCore.EntityBuffVisualBind>(eventId)?.visualInter is not { } inter)
            return;
        inter.OnBuffAdd = buff =>
        {
            AddBuffDispEffect(buff.BuffID);
            Sound((BuffStateID)buff.m_baseConfig.State.StateID);
        };
        inter.OnBuffRmv = RmvBuffDispEffect;
        inter.OnVisibleChange = visible => m_listBuffVisual.ForEach(item => item.SetVisible(visible));
        inter.OnBuffTriggerEffect = _ => OnBuffTriggerEffect();
    }

    /// <summary>What befalls the player himself is heard as it begins.</summary>
    void Sound(BuffStateID state)
    {
        int sound = state switch
        {
            BuffStateID.BUFF_STATE_STUN => Bell,
            BuffStateID.BUFF_STATE_NO_MOVE => Rope,
            BuffStateID.BUFF_STATE_NO_SKILL => Hush,
            BuffStateID.BUFF_STATE_SLEEP => Lullaby,
            BuffStateID.BUFF_STATE_UNDEAD => Shield,
            BuffStateID.BUFF_STATE_WALK_WATER => Splash,
            _ => 0,
        };
        if (sound != 0 && OwnActor.BindEntity == BattleSys.Instance.GetMainPlayerEntity())
            AudioSys.GameMgr.PlayWorldSoundEffect(GameAudioMixType.Skill, sound, OwnActor.Position);
    }

    void AddBuffDispEffect(int buffId)
    {
        if (BuffConfigMgr.Instance.GetBuffVisualConfig(buffId) is not { } config)
            return;
        if (config.IsVisualRelayOnStackNum == 1 && OwnActor.BindEntity.BuffMgr.GetSpecifiedBuffStack(buffId) < config.VisualRelayOnStackNum)
            return;
        var item = GameMemPool<BuffVisualItem>.Instance.Alloc();
        item.Init(buffId, OwnActor, config);
        m_listBuffVisual.Add(item);
        if (config.HaveHighLight != 0)
            RefreshBuffRimEffect();
    }

    void RmvBuffDispEffect(int buffId)
    {
        for (int i = m_listBuffVisual.Count - 1; i >= 0; i--)
        {
            var item = m_listBuffVisual[i];
            if (item.BuffID != buffId)
                continue;
            m_listBuffVisual.RemoveAt(i);
            if (item.Config?.HaveHighLight == 1)
                RefreshBuffRimEffect();
            GameMemPool<BuffVisualItem>.Instance.Free(item);
        }
    }

    void RefreshBuffRimEffect()
    {
        if (m_listBuffVisual.FindLast(item => item.Config?.HaveHighLight == 1)?.Config?.HighLight is not { } row)
        {
            ActorEventHelper.SendBuffRimEffect(OwnActor, null);
            return;
        }
        m_rimShaderEffect.Set(row);
        ActorEventHelper.SendBuffRimEffect(OwnActor, m_rimShaderEffect);
    }

    void OnBuffTriggerEffect()
    {
        foreach (var item in m_listBuffVisual)
            if (item.Config?.TriggerEffect is { Effect.Length: > 0 } effect)
                BuffVisualItem.Play(OwnActor, effect, effect.DurTime > 0 ? effect.DurTime : UsualTriggerTime);
    }
}

/// <summary>States that buffs bring: who is invisible fades.</summary>
public sealed class BuffStateVisualCmpt : ActorCmpt
{
    readonly bool[] m_running = new bool[(int)BuffStateID.BUFF_STATE_MAX];

    protected override void OnAttach() => AddEntityEventListener(EntityVisualEvent.ACTOR_BUFF_STATE_CHANGE, OnBuffStateChanged);

    protected override void OnDetach()
    {
        for (int i = 0; i < m_running.Length; i++)
            Change(i, false);
    }

    void OnBuffStateChanged(int eventId)
    {
        if (EventParam<BattleCore.EntityBuffStateChangeParam>(eventId) is not { buffStateId: var state })
        {
            DLogger.EditorFatal("invalid event param: {0}", eventId);
            return;
        }
        if (state < 0 || state >= m_running.Length)
            return;
        bool active = OwnActor.BindEntity.BuffMgr.StateMgr.GetStateParamFromVisual(state, out _);
        Change(state, active);
        if (state == (int)BuffStateID.BUFF_STATE_SUPER_ARMOR && OwnActor.IsBoss())
            GameEvent.Get<IBattleUI>().OnBossSuperArmorChg(active);
    }

    void Change(int state, bool active)
    {
        if (m_running[state] == active)
            return;
        m_running[state] = active;
        if ((BuffStateID)state is BuffStateID.BUFF_STATE_INVISIBLE or BuffStateID.BUFF_STATE_VIRTUAL_SPIRIT)
            ActorEventHelper.SendEnterBuffInvisible(OwnActor, active);
    }
}

/// <summary>A player who changes into something else, and back.</summary>
public sealed class BianShenVisualCmpt : ActorCmpt
{
    const uint ShowEffect = 108;

    protected override void OnAttach()
    {
        AddEntityEventListener(EntityVisualEvent.ACTOR_BIANSHEN_START, id => OnStart(TypeOf(id)));
        AddEntityEventListener(EntityVisualEvent.ACTOR_BIANSHEN_END, id => OnEnd(TypeOf(id)));
        AddEntityEventListener(EntityVisualEvent.ACTOR_BIANSHEN_LEFT_COUNT_CHANGE, id =>
        {
            if (EventParam<ActorEntity>(id) is { } entity && entity == BattleSys.Instance.GetMainPlayerEntity())
                GameEvent.Get<IBianShenUI>().BianShenLeftCountChange();
        });
    }

    uint TypeOf(int eventId) => OwnActor.BindEntity.EventParam.GetCurrentParam(eventId) is uint type ? type : 0;

    bool CanChange => BattleSys.Instance.IsInBattle() && !OwnActor.BindEntity.IsDied;

    void OnStart(uint type)
    {
        if (type == 0)
        {
            OnEnd(0);
            return;
        }
        if (!CanChange)
            return;
        OwnActor.Display.DisplayInfo.SetBianShenDisplay(BianShenConfigMgr.Instance.GetBianShenBaseConfig(type)?.ModelID ?? 0);
        if (!EffectMaskSettingCfgMgr.Instance.CheckBattleEffectMask(EffectMaskTypeDef.MaskBianShen))
            EffectSys.Instance.PlayCommonEffect(ShowEffect, OwnActor.Position, OwnActor.Forward);
        GameEvent.Get<IBianShenUI>().BianShenStart(type, OwnActor.BindEntity.ActorID);
    }

    void OnEnd(uint type)
    {
        if (!CanChange || OwnActor is not GamePlayer player)
            return;
        player.CreateModel((PlayerEntity)player.BindEntity);
        if (player.BindEntity == BattleSys.Instance.GetMainPlayerEntity())
            GameEvent.Get<IBianShenUI>().BianShenEnd(type);
    }
}
