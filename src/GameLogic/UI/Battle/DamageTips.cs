namespace GameLogic;

/// <summary>The place of each number over an actor, so that several can be read at once.</summary>
public static class DamgeTipsCtrl
{
    const int MaxCount = 7;
    const float OffsetX = 0.5f,
        OffsetY = 0.8f;

    static readonly Dictionary<GameActor, int> m_dicDamageTips = [];

    public static int GetTipsNum { get; private set; }

    public static int Add(GameActor actor)
    {
        GetTipsNum++;
        int older = m_dicDamageTips.GetValueOrDefault(actor);
        m_dicDamageTips[actor] = older + 1;
        return older;
    }

    public static void Remove(GameActor actor)
    {
        GetTipsNum--;
        int left = m_dicDamageTips.GetValueOrDefault(actor) - 1;
        if (left > 0)
            m_dicDamageTips[actor] = left;
        else
            m_dicDamageTips.Remove(actor);
    }

    /// <summary>From the head upwards, right and left in turn.</summary>
    public static Vector3 GetPosByIndex(int index)
    {
        index %= MaxCount;
        return new((index % 2 == 0 ? 0.5f : -0.5f) * index * OffsetX, OffsetY * index, 0);
    }
}

/// <summary>A number that rises from whoever was hit and is gone after a second.</summary>
public sealed class DamageTips : IMemPoolObject
{
    const int FontSize = 38;
    const float LifeTime = 1,
        Speed = 4.8f,
        Moment = 0.35f,
        FirstScale = 0.7f,
        LastScale = 1.2f;

    readonly record struct Look(TextDefine Top, TextDefine Bottom, TextDefine Outline);

    static readonly Look s_normal = new(ID_LABEL_ACT_UP_COLOR, ID_LABEL_ACT_DOWN_COLOR, ID_LABEL_ACT_OUTLINE_COLOR),
        s_crit = new(ID_LABEL_CRIT_UP_COLOR, ID_LABEL_CRIT_DOWN_COLOR, ID_LABEL_CRIT_OUTLINE_COLOR),
        s_addMp = new(ID_LABEL_ADD_MP_UP_COLOR, ID_LABEL_ADD_MP_DOWN_COLOR, ID_LABEL_ADD_MP_OUTLINE_COLOR),
        s_shield = new(ID_LABEL_HIT_SHIELD_UP_COLOR, ID_LABEL_HIT_SHIELD_DOWN_COLOR, ID_LABEL_SHIELD_OUTLINE_COLOR),
        s_noDeath = new(ID_LABEL_NO_DEATH_BOLCK_UP_COLOR, ID_LABEL_NO_DEATH_BOLCK_DOWN_COLOR, ID_LABEL_NO_DEATH_OUTLINE_COLOR),
        s_miss = new(ID_LABEL_MISS_UP_COLOR, ID_LABEL_MISS_DOWN_COLOR, ID_LABEL_MISS_OUTLINE_COLOR),
        s_addHp = new(ID_LABEL_ADD_HP_UP_COLOR, ID_LABEL_ADD_HP_DOWN_COLOR, ID_LABEL_ADD_HP_OUTLINE_COLOR),
        s_parry = new(ID_LABEL_PARRY_UP_COLOR, ID_LABEL_PARRY_DOWN_COLOR, ID_LABEL_PARRY_OUTLINE_COLOR),
        s_hurt = new(ID_LABEL_PLAYER_HURT_UP_COLOR, ID_LABEL_PLAYER_HURT_DOWN_COLOR, ID_LABEL_PLAYER_HURT_OUTLINE_COLOR),
        s_wind = new(ID_LABEL_WIND_UP_COLOR, ID_LABEL_WIND_DOWN_COLOR, ID_LABEL_WIND_OUTLINE_COLOR),
        s_thunder = new(ID_LABEL_THUNDER_UP_COLOR, ID_LABEL_THUNDER_DOWN_COLOR, ID_LABEL_THUNDER_OUTLINE_COLOR),
        s_fire = new(ID_LABEL_FIRE_UP_COLOR, ID_LABEL_FIRE_DOWN_COLOR, ID_LABEL_FIRE_OUTLINE_COLOR),
        s_ice = new(ID_LABEL_ICE_UP_COLOR, ID_LABEL_ICE_DOWN_COLOR, ID_LABEL_ICE_OUTLINE_COLOR);
    static readonly Dictionary<Look, (Color Top, Color Bottom, Color Outline)> s_colors = [];

    /// <summary>The number over each monster to which the blows of the same moment are added.</summary>
    static readonly Dictionary<GameActor, DamageTips> s_open = [];

    internal static int Open => s_open.Count;

    static readonly string[] s_elementLabels = ["m_textSky", "m_textTerra", "m_textOcean", "m_textChaos"];

    readonly Action m_onLateUpdate;
    readonly Text?[] m_elements = new Text?[DamageInfo.ELEM_TYPE_MAX];
    HeadView? m_view;
    Text? m_text,
        m_textFiveEle;
    Node? m_imageCrit;
    TextOutline? m_outline;
    GameTimer? m_timer;
    GameActor m_owner = null!;
    Vector3 m_initPos,
        m_moveTo;
    long m_sum;
    float m_startTime,
        m_extraSpeedScale,
        m_extraFontScale,
        m_scale;

    public DamageTips() => m_onLateUpdate = OnLateUpdate;

    public static void CreateDamageTips(GameActor? actor, DamageInfo? damage, uint casterActorID)
    {
        if (
            actor == null
            || damage == null
            || !HasText(damage)
            || damage.skillAttrDamageType == (int)BattleCore.SkillAttrDamageType.ATTR_TYPE_SHIELD_NEW_RECOVER
        )
            return;
        // the blows of minutes in one second cannot be read
        if (BattleCoreSys.Instance.IsCatchingUp)
            return;
        var battle = BattleSys.Instance;
        // where everybody strikes everybody, each reads his own blows and wounds
        if (battle.IsPvp && !actor.IsCtrlActor && !ActorHelper.IsCtrlActor(casterActorID))
            return;
        bool isBlow = IsBlow(actor, damage);
        if (isBlow && s_open.TryGetValue(actor, out var open) && GameTime.time - open.m_startTime < Moment)
        {
            open.Add(damage, casterActorID);
            return;
        }
        if (
            (battle.IsMiJing || battle.IsYiJieShouChao)
            && DamgeTipsCtrl.GetTipsNum >= MiJingConfigMgr.Instance.GetMiJingParam(MiJingFuncID.MiJingMaxTipsNum)
        )
            return;
        if (battle.IsForever && DamgeTipsCtrl.GetTipsNum >= ForeverConfigMgr.Instance.GetParam(ForeverFuncID.ForeverMaxTipsNum))
            return;
        var tip = GameMemPool<DamageTips>.Instance.Alloc();
        tip.ShowDamage(actor, damage, casterActorID);
        if (isBlow)
            (tip.m_sum, s_open[actor]) = (damage.damage, tip);
    }

    /// <summary>Plain harm to a monster, which needs no words of its own.</summary>
    static bool IsBlow(GameActor actor, DamageInfo damage) =>
        actor.GetActorType() == ActorType.eMonster
        && damage is { damage: > 0, addMP: < 1, isMiss: false, isBlockDamage: false, isCauseDeath: false }
        && damage is { isHaveFiveEleDamage: false, isHaveElemDamage: false, m_runtimeOption: { m_hitShield: < 1, m_noDeathBlock: < 1 } };

    void Add(DamageInfo damage, uint casterActorId)
    {
        m_sum += damage.damage;
        if (damage.isCrit)
        {
            m_extraFontScale = ParamConfigMgr.Instance.GetFloatParam(FuncIdDef.CritFontScale);
            Paint(s_crit);
            ShowBurst();
            if (ActorHelper.IsCtrlActor(casterActorId))
                ShakeCamera();
        }
        m_text?.Set(m_sum);
    }

    /// <summary>It belongs to the number: who wants none sees no burst either.</summary>
    void ShowBurst() => m_imageCrit?.Show(BattleSys.Instance is { IsNormalDamageTips: true, IsYiJieShouChao: false });

    static bool HasText(DamageInfo damage) =>
        damage.damage != 0
        || damage.isMiss
        || damage.isShowZero
        || damage.m_runtimeOption.m_hitShield > 0
        || damage.m_runtimeOption.m_noDeathBlock > 0
        || damage.addMP >= 1;

    void ShowDamage(GameActor actor, DamageInfo damage, uint casterActorId)
    {
        m_owner = actor;
        m_extraSpeedScale = damage.isCrit ? ParamConfigMgr.Instance.GetFloatParam(FuncIdDef.CritSpeedScale) : 1;
        m_extraFontScale = damage.isCrit ? ParamConfigMgr.Instance.GetFloatParam(FuncIdDef.CritFontScale) : 1;
        m_initPos = EffectUtil.GetDummyPointPosition(actor, DummyPoint.DM_ACTOR_S_HEAD);
        m_moveTo = m_initPos + BattleSys.Instance.CameraMgr.Upright(DamgeTipsCtrl.GetPosByIndex(DamgeTipsCtrl.Add(actor)));
        (m_scale, m_startTime) = (FirstScale, GameTime.time);
        SetText(damage, casterActorId);
        Place();
        m_timer = GameTimerMgr.Instance.CreateLoopFrameLateTimer("update damage tips", m_onLateUpdate);
    }

    void OnLateUpdate()
    {
        if (GameTime.time - m_startTime > LifeTime)
        {
            DamgeTipsCtrl.Remove(m_owner);
            GameMemPool<DamageTips>.Instance.Free(this);
            return;
        }
        float step = Math.Min(1, GameTime.deltaTime * Speed * m_extraSpeedScale);
        m_initPos = Vector3.Lerp(m_initPos, m_moveTo, step);
        m_scale += (LastScale - m_scale) * step;
        Place();
    }

    void Place()
    {
        if (m_view == null)
            return;
        m_view.Go.Position = UISys.ConvertToUISpace(m_initPos);
        m_view.Go.LocalScale = new(m_scale * m_extraFontScale, m_scale * m_extraFontScale, 1);
    }

    // ---- what it says
    void SetText(DamageInfo damage, uint casterActorId)
    {
        if (m_text == null)
            return;
        m_text.FitMax =
            BattleSys.Instance.IsYiJieShouChao
            && BeastTideConfigMgr.Instance.GetBeastTideParam(BeastTideParam.BEAST_TIDE_DAMAGE_FONT_SIZE) is > 0 and var small
                ? (int)small
                : FontSize;
        var option = damage.m_runtimeOption;
        bool plain = false,
            sounds = false,
            hasFive = damage.isHaveFiveEleDamage;
        var (text, look) = damage switch
        {
            { addMP: >= 1 } => (damage.addMP.ToString(), s_addMp),
            _ when option.m_hitShield >= 1 => (Ui.GetText(ID_TIPS_SHILED_DAMAGE, option.m_hitShield), s_shield),
            _ when option.m_noDeathBlock >= 1 => (Ui.GetText(ID_TIPS_NODEATH_BUFF, option.m_noDeathBlock), s_noDeath),
            { isCrit: true } => (damage.damage.ToString(), s_crit),
            { isMiss: true } => ("MISS!", s_miss),
            { damage: < 0, isDead: false } => ((-damage.damage).ToString(), s_addHp),
            { magicType: not 0 } => (
                damage.damage.ToString(),
                damage.magicType switch
                {
                    1 => s_wind,
                    2 => s_thunder,
                    3 => s_fire,
                    4 => s_ice,
                    _ => s_normal,
                }
            ),
            _ => (
                WithoutFive(damage, ref hasFive),
                m_owner.GetActorType() == ActorType.eGamePlayer && (m_owner.IsCtrlActor || !BattleSys.Instance.IsPvp) ? s_hurt : s_normal
            ),
        };
        if (damage.addMP < 1 && option.m_hitShield < 1)
        {
            bool hit = !damage.isMiss && damage.damage >= 0;
            (plain, sounds) = (hit && option.m_noDeathBlock < 1, hit && (damage.magicType == 0 || damage.isCrit));
        }
        if (look == s_crit && ActorHelper.IsCtrlActor(casterActorId))
            ShakeCamera();
        if (damage.isBlockDamage)
            (text, look, sounds) = (Ui.GetText(ID_LABEL_PARRY) + text, s_parry, false);
        if (damage.isCauseDeath)
            (text, look, sounds) = (
                damage.damage < 1 ? Ui.GetText(ID_TIPS_CAUSE_DEATH_NUM_TIP) : Ui.GetText(ID_TIPS_CAUSE_DEATH, damage.damage),
                s_hurt,
                false
            );
        bool showsNumbers = BattleSys.Instance.IsNormalDamageTips;
        text = ShowElements(damage) ?? text;
        m_textFiveEle?.SetOrHide(hasFive && showsNumbers ? damage.fiveEleDamage.ToString() : null);
        if (damage.isCrit)
        {
            ShowBurst();
            if (ActorHelper.IsCtrlActor(casterActorId))
                AudioSys.GameMgr.PlayWorldSoundEffect(GameAudioMixType.Skill, (int)SysEffectSoundID.SysSoundCritical, m_owner.Position);
        }
        else
            m_imageCrit?.Show(false);
        m_text.SetOrHide(plain && !damage.isCauseDeath && !showsNumbers ? null : text);
        Paint(look);
        if (sounds && m_owner.BindEntity.IsStartActor)
            AudioSys.GameMgr.PlayUISoundEffect(SysEffectSoundID.SysSoundPlayerOnHit);
    }

    /// <summary>What the five elements did stands beside it, unless it was more than all.</summary>
    static string WithoutFive(DamageInfo damage, ref bool hasFive)
    {
        hasFive &= damage.damage >= damage.fiveEleDamage;
        long rest = hasFive ? damage.damage - damage.fiveEleDamage : damage.damage;
        return rest < 0 ? "" : rest.ToString();
    }

    /// <summary>What sky, earth, ocean and chaos did; returns what is left for the number itself, null if they did nothing.</summary>
    string? ShowElements(DamageInfo damage)
    {
        bool any = damage is { isHaveElemDamage: true, isCauseDeath: false };
        long rest = damage.damage;
        for (int i = 0; i < m_elements.Length; i++)
        {
            if (any)
                rest -= damage.elemDamage[i];
            m_elements[i]
                ?.SetOrHide(
                    any && damage.isHaveElemDamageType[i] && BattleSys.Instance.IsElementalDamageTips
                        ? damage.elemDamage[i].ToString()
                        : null
                );
        }
        if (!any)
            return null;
        if (rest < 1)
            return "";
        return rest.ToString();
    }

    void ShakeCamera()
    {
        int own = MonsterCfgMgr.Instance.GetMonsterCfg(m_owner.GetActorConfigId())?.CritHitShakeType ?? (int)CameraShakeType.eCritHit;
        if (own > 0)
            BattleSys.Instance.CameraMgr.Shake((CameraShakeType)own);
    }

    void Paint(Look look)
    {
        if (!s_colors.TryGetValue(look, out var colors))
            s_colors.Add(
                look,
                colors = (
                    UICommonCfg.ParseColor(Ui.GetText(look.Top)),
                    UICommonCfg.ParseColor(Ui.GetText(look.Bottom)),
                    UICommonCfg.ParseColor(Ui.GetText(look.Outline))
                )
            );
        (m_text!.Color, m_text.Bottom) = (colors.Top, colors.Bottom);
        if (m_outline != null)
            m_outline.Color = colors.Outline;
    }

    // ---- kept for the next one
    /// <summary>Enough for the first blows of a fight.</summary>
    public static void Prepare()
    {
        const int Count = 12;
        var tips = new DamageTips[Count];
        for (int i = 0; i < Count; i++)
            tips[i] = GameMemPool<DamageTips>.Instance.Alloc();
        foreach (var tip in tips)
            GameMemPool<DamageTips>.Instance.Free(tip);
    }

    public void InitFromPool()
    {
        if (m_view is { Alive: true })
        {
            m_view.Show(true);
            return;
        }
        m_view = HeadView.Create("DamageTip", "DamageTipRoot", true);
        m_text = m_view?.Part<Text>("m_text");
        if (m_text == null)
            return;
        (m_text.Wrap, m_text.Slant) = (false, 0.16f);
        m_outline = m_text.Node.Get<TextOutline>();
        (m_textFiveEle, m_imageCrit) = (m_view!.Part<Text>("m_textFiveEle"), m_view.Part("m_imageCrit"));
        for (int i = 0; i < m_elements.Length; i++)
            m_elements[i] = m_view.Part<Text>(s_elementLabels[i]);
    }

    public void Destroy()
    {
        GameTimerMgr.Instance.DestroyTimer(m_timer);
        if (m_owner is not null && s_open.GetValueOrDefault(m_owner) == this) // `!=` would say that who has fallen is nobody
            s_open.Remove(m_owner);
        (m_timer, m_owner) = (null, null!);
        m_view?.Show(false);
    }
}
