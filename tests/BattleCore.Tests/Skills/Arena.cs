using BattleCore.Tests.Base;
using ZylFixLib;

namespace BattleCore.Tests.Skills;

/// <summary>A battle without level: two sides of monsters that do nothing by themselves, and skills made by the test.</summary>
internal sealed class Arena : IDisposable
{
    public const uint MainSkill = 1;

    private readonly Battle m_battle;
    private readonly List<SkillBaseConfg> m_skills = [];
    private uint m_frame;

    public readonly TestHost Host = TestHost.Register();
    public readonly BattleContext Context;

    public Arena(params (uint id, SkillDispData? disp)[] skills)
        : this(null, skills) { }

    public Arena(Action<SkillBaseConfg>? change, params (uint id, SkillDispData? disp)[] skills)
    {
        TestTables.ForgetAll();
        foreach (var (id, disp) in skills)
        {
            var row = new SkillBaseConfg
            {
                SkillID = id,
                SkillDispID = id,
                SkillType = (byte)(disp?.m_allElemAnimation.Length == 0 ? 1 : 0),
            };
            row.AttrDamageData[0] = new SkillAttrDamageData { AttrType = (int)SkillAttrDamageType.ATTR_TYPE_DMG_WEAPON, Param1 = FP.One };
            change?.Invoke(row);
            m_skills.Add(row);
            if (disp != null)
                Host.SkillDisps[$"SkillDisp/{id}"] = disp;
        }
        Host.SetRows([.. m_skills]);
        Host.SetRows(
            new ModelConfig
            {
                ModelID = 1,
                BaseMoveSpeed = 2,
                CapsuleRadius = FP.Half,
                CapsuleHeight = 2,
                WalkRadius = FP.EN1 * 3,
                MoveRotSpeed = 360,
                ShootRotSpeed = 720,
            }
        );
        Host.SetRows(
            new MonsterCfg
            {
                MonsterID = 1,
                ModelID = 1,
                Hp = 1000,
                HpCount = 1,
                Atk = 100,
                MoveSpeed = 2,
                ModelScale = 1,
            }
        );
        Host.SetRows(new FuncParamConfig { FuncID = (int)FuncIdDef.BulletMaxFlyHeight, FuncVal = 4 });
        Context = BattleCoreMgr.CreateContext(30, 7, 0);
        m_battle = BattleCoreMgr.CreateBattle(Context)!;
    }

    public FP Now => Context.time;
    public List<Bullet> Bullets => Context.bulletMgr.GetBulletsForDebug();

    public MonsterEntity Add(ActorEntitySide side, FP x, FP z)
    {
        var data = ActorEntityCreateData.CreateMonsterCreateData(1, side);
        data.SetBornPos(new TSVector(x, FP.Zero, z), TSVector.forward);
        return (MonsterEntity)Context.actorMgr.CreateActorEntity(data, false)!;
    }

    public void Step()
    {
        m_frame++;
        Context.time = Context.deltaTime * (int)m_frame;
        Context.timerMgr.CallFixedUpdate();
        Context.actorMgr.CallFixedUpdate();
        Context.agentMgr.CallFixedUpdate();
        Context.bulletMgr.CallFixedUpdate();
    }

    public void Run(int frames)
    {
        for (int i = 0; i < frames; i++)
            Step();
    }

    public void Dispose() => BattleCoreMgr.DestroyBattle(m_battle);

    /// <summary>An active skill: its cast lasts as long as its one animation.</summary>
    public static SkillDispData Cast(FP duration, params SkillElemData[] elements)
    {
        var disp = Attach(elements);
        disp.m_allElemAnimation =
        [
            new SkillElemAnimation
            {
                m_animatorId = 1,
                m_animatorTime = new SkillAnimationTime { m_durTime = duration },
            },
        ];
        return disp;
    }

    /// <summary>An attached skill.</summary>
    public static SkillDispData Attach(params SkillElemData[] elements) =>
        new()
        {
            m_allElemBullet = [.. elements.OfType<SkillElemBullet>()],
            m_allElemShootPoint = [.. elements.OfType<SkillElemShootPoint>()],
            m_allElemBuff = [.. elements.OfType<SkillElemBuff>()],
            m_allRuleEvent = [.. elements.OfType<SkillElemRuleEvent>()],
            m_allElemTranslate = [.. elements.OfType<SkillElemTranslate>()],
            m_allElemLightChain = [.. elements.OfType<SkillElemLightChain>()],
            m_allElemEffect = [.. elements.OfType<SkillElemEffect>()],
        };

    public static T At<T>(FP time, T element)
        where T : SkillElemData
    {
        element.m_triggleStart.m_eventType = SkillTriggleEvent.TimeEvent;
        element.m_triggleStart.m_eventTime = time;
        return element;
    }

    public static T Until<T>(FP time, T element)
        where T : SkillElemData
    {
        element.m_triggleStop.m_eventType = SkillTriggleEvent.TimeEvent;
        element.m_triggleStop.m_eventTime = time;
        return element;
    }

    public static T On<T>(SkillRepeatTriggleEvent eventType, int shootId, T element, bool global = false)
        where T : SkillElemData
    {
        element.m_triggerType = global ? SkillElemTriggerType.TriggerGlobalRepeat : SkillElemTriggerType.TriggerTypeRepeat;
        element.m_triggleRepeat.m_eventType = eventType;
        element.m_triggleRepeat.m_shootId = shootId;
        return element;
    }
}
