/*
 * Fires bullets for a skill element: one shot on start and, when configured, more on a loop timer.
 * CreateBulletInst finds the firing pose and fills the parameters, CreateBullet picks fixed
 * directions or an even fan, and Volley.Place spreads the parallel bullets before
 * CreateBulletByType passes them to the bullet manager. The timer runs either FireForDirSeq, one
 * direction a tick, or FireForFullSeq, a whole volley a tick; both share m_seqFireIndex and
 * m_fireSeqTimer. Ray bullets are remembered and destroyed when the element ends, flying ones are
 * not.
 */
namespace BattleCore;

/// <summary>Fires volleys of flying bullets or rays.</summary>
public class SkillBulletHandle(SkillElemBullet elemData) : SkillShootBaseHandle<SkillElemBullet>(elemData)
{
    public delegate void CreateBulletCallBack(int bulletType, Bullet bullet);

    /// <summary>Degrees from the base direction, in firing order.</summary>
    private static readonly FP[][] s_dirDegree =
    [
        [0],
        [180],
        [-90, 90],
        [-45, 45],
        [225, 135],
        [5],
        [10],
        [15],
        [20],
        [25],
        [30],
        [35],
        [40],
        [45],
        [-5],
        [-10],
        [-15],
        [-20],
        [-25],
        [-30],
        [-35],
        [-40],
        [-45],
    ];

    private readonly List<Bullet> m_listBindBullet = [];
    /// <summary>
    /// In a direction sequence this is the next direction to fire; in a full sequence it counts the
    /// volleys the timer has fired, without the one from OnStart.
    /// </summary>
    private int m_seqFireIndex;
    private FTimer? m_fireSeqTimer;
    /// <summary>
    /// Range factor for the next shot. CreateBulletInst multiplies it by m_seqDistanceRatio after a
    /// shot, so a ratio of 0.5 gives 1, 0.5, 0.25; in a direction sequence it changes from one
    /// direction to the next.
    /// </summary>
    private FP m_distanceRatio = FP.One;
    private CreateBulletCallBack? m_onCreateBullet;
    private Action? m_fireForDirSeq;
    private Action? m_fireForFullSeq;

    public override void OnInit()
    {
        m_seqFireIndex = 0;
        m_listBindBullet.Clear();
        m_distanceRatio = FP.One;
    }

    public override void OnStart(SkillPlayData playData, SkillTriggleEvent eventType)
    {
        var data = m_elemData.m_bulletData;
        // A result above 0 means the group fires its directions one after another and index 0 is
        // out, so the timer goes on at 1 and m_seqTimeBulletNum is ignored. A single direction, or
        // no firing pose, returns 0 and falls through to the full sequence.
        if (CreateBulletInst(playData, m_damageAttr, 0) > 0)
        {
            m_seqFireIndex = 1;
            m_fireSeqTimer = Context.timerMgr.CreateLoopTimer("Bullet", data.m_seqTimeBulletInterval, m_fireForDirSeq ??= FireForDirSeq);
        }
        else if (data.m_seqTimeBulletNum >= 1)
            m_fireSeqTimer = Context.timerMgr.CreateLoopTimer("Bullet", data.m_seqTimeBulletInterval, m_fireForFullSeq ??= FireForFullSeq);
    }

    public override void OnStop() => EndAll();

    public override void OnDestroy() => EndAll();

    public void OnCreateBullet(int bulletType, Bullet bullet)
    {
        if (bulletType == (int)SkillBulletType.RayBullet)
            m_listBindBullet.Add(bullet);
    }

    public int CreateBulletInst(SkillPlayData playData, SkillAttrDamageData[] damageAttr, int bulletIndex)
    {
        var data = m_elemData.m_bulletData;
        if (!GetFirePosition(playData, data, out var firePos, out var fireForward))
            return 0;

        var baseParam = Context.bulletMgr.CreateBaseParam(CasterActor, m_skillId, damageAttr);
        var flyParam = CreatFlyBulletParam.CreateParam(m_elemData);
        flyParam.initPos = firePos;
        flyParam.initForward = fireForward;
        flyParam.hasDestPos = playData.TryGetDestPosition(out flyParam.destPos);
        flyParam.target = ActorEntityHelper.IsDied(playData.m_targetActor) ? null : playData.m_targetActor;
        flyParam.rangeRatio = m_distanceRatio;
        int left = CreateBullet(baseParam, flyParam, m_onCreateBullet ??= OnCreateBullet, bulletIndex);
        m_distanceRatio *= data.m_seqDistanceRatio;
        return left;
    }

    /// <summary>
    /// Takes the pose from the caster or the target, by position type. Another type or a missing
    /// actor gives false with both vectors zero.
    /// </summary>
    public bool GetFirePosition(SkillPlayData playData, SkillBulletData bulletData, out TSVector firePos, out TSVector fireForward)
    {
        var position = bulletData.m_position;
        var actor = position.m_type switch
        {
            SkillElemPositionType.FromCaster => CasterActor,
            SkillElemPositionType.FromTarget => playData.m_targetActor,
            _ => null,
        };
        firePos = fireForward = TSVector.zero;
        if (actor == null)
            return false;
        firePos = actor.DmPoint.GetDummyPosition(position.m_shootPoint, position.m_posOffset);
        fireForward = actor.Forward;
        return true;
    }

    /// <summary>Fires one volley, or its one direction of that index when the directions follow each other.</summary>
    /// <returns>How many directions are still to be fired.</returns>
    public static int CreateBullet(
        CreateBulletBaseParam baseParam,
        CreatFlyBulletParam flyParam,
        CreateBulletCallBack? callback,
        int currBulletIndex
    )
    {
        var data = flyParam.elemData.m_bulletData;
        var group = data.m_fireGroup;
        // This replaces the dummy point and its offset with the caster's own position, even for a
        // pose taken from the target; the forward stays.
        if (data.m_position.m_followCasterPosition)
            flyParam.initPos = baseParam.caster.Position;
        var volley = new Volley(baseParam, flyParam, callback);
        return group.m_groupType switch
        {
            SkillBulletFireGroupType.DirFixed => FireFixed(volley, group, currBulletIndex),
            SkillBulletFireGroupType.DirAuto => FireFan(volley, group, currBulletIndex),
            _ => 0,
        };
    }

    /// <summary>
    /// The cast to uint turns a negative index into a huge one, so one comparison rejects both
    /// ends; an unknown direction yields no angles and so no bullet. Index 3 yields -45 and 45: one
    /// configured direction can place two groups.
    /// </summary>
    public static FP[] GetFixedDirDegreeList(int dir) => (uint)dir < (uint)s_dirDegree.Length ? s_dirDegree[dir] : [];

    public static void CreateBulletByType(CreateBulletBaseParam baseParam, CreatFlyBulletParam flyParam, CreateBulletCallBack? callback)
    {
        switch (flyParam.elemData.m_bulletData.m_bulletType)
        {
            case SkillBulletType.FlyBullet:
                baseParam.bulletMgr.CreateFlyBullet(baseParam, flyParam, callback);
                break;
            case SkillBulletType.RayBullet:
                baseParam.bulletMgr.CreateRayBullet(baseParam, CreateRayBulletParam.CreateParam(flyParam), callback);
                break;
        }
    }

    private static int FireFixed(Volley volley, SkillBulletGroup group, int from)
    {
        int count = group.m_fixedDir.Length;
        int end = group.m_needSeqFire ? Math.Min(from + 1, count) : count;
        for (int i = from; i < end; i++)
        {
            // The three per-direction arrays may be shorter than m_fixedDir: a missing entry means
            // one bullet and an unchanged ratio.
            int parallel = i < group.m_fixDirParallelBulletNum.Length ? group.m_fixDirParallelBulletNum[i] : 1;
            FP ratio = i < group.m_fixDirDamageRatio.Length ? group.m_fixDirDamageRatio[i] : FP.One;
            FP fiveEleRatio = i < group.m_fixDirFiveEleDamageRatio.Length ? group.m_fixDirFiveEleDamageRatio[i] : FP.One;
            foreach (FP angle in GetFixedDirDegreeList((int)group.m_fixedDir[i]))
                volley.Place(angle, parallel, group.m_fireOffset, ratio, fiveEleRatio);
        }
        return LeftOf(group, count, from);
    }

    private static int FireFan(Volley volley, SkillBulletGroup group, int from)
    {
        int count = group.m_autoDegreeCount;
        int end = group.m_needSeqFire ? Math.Min(from + 1, count) : count;
        FP step = group.m_autoDegreeDelta;
        // Centres the fan on the base direction: with a step of 30, three directions run -30, 0,
        // 30 and four run -45, -15, 15, 45.
        FP first = -step * (count - 1) / 2;
        // Nearly equal bounds count as no jitter, even when both are far from zero, and then no
        // number is drawn. Adding or dropping a draw shifts what later users of the battle's
        // random source get.
        bool jitters = TSMath.Abs(group.m_degreeRandomDeltaMax - group.m_degreeRandomDeltaMin) > FP.EN1;
        for (int i = from; i < end; i++)
        {
            FP jitter = jitters ? volley.Context.random.Next(group.m_degreeRandomDeltaMin, group.m_degreeRandomDeltaMax) : FP.Zero;
            volley.Place(first + step * i + jitter, group.m_autoParallelBulletCount, group.m_fireOffset, FP.One, FP.One);
        }
        return LeftOf(group, count, from);
    }

    /// <summary>
    /// Without a sequence the whole group left at once, so nothing remains. With one, three
    /// directions give 2 after index 0 and 0 after index 2, which stops the timer.
    /// </summary>
    private static int LeftOf(SkillBulletGroup group, int count, int fired) => group.m_needSeqFire ? Math.Max(count - (fired + 1), 0) : 0;

    /// <summary>
    /// The shot in OnStart is not counted: m_seqTimeBulletNum = 3 gives three volleys here and four
    /// in all.
    /// </summary>
    private void FireForFullSeq()
    {
        CreateBulletInst(m_playData, m_damageAttr, 0);
        m_seqFireIndex++;
        if (m_seqFireIndex >= m_elemData.m_bulletData.m_seqTimeBulletNum)
            DestroySeqTimer();
    }

    private void FireForDirSeq()
    {
        int left = CreateBulletInst(m_playData, m_damageAttr, m_seqFireIndex);
        m_seqFireIndex++;
        if (left <= 0)
            DestroySeqTimer();
    }

    /// <summary>
    /// Destroying a running handle comes here twice, through OnStop and OnDestroy; the list is
    /// emptied on the first pass, so its bullets are not destroyed again.
    /// </summary>
    private void EndAll()
    {
        DestroySeqTimer();
        DestroyBindBullet();
    }

    private void DestroySeqTimer() => Context.timerMgr.DestroyTimer(ref m_fireSeqTimer);

    private void DestroyBindBullet()
    {
        foreach (var bullet in m_listBindBullet)
            Context.bulletMgr.DestoryBindNormalBullet(bullet);
        m_listBindBullet.Clear();
    }

    /// <summary>The common start of the bullets that leave together.</summary>
    private readonly struct Volley(CreateBulletBaseParam baseParam, CreatFlyBulletParam flyParam, CreateBulletCallBack? callback)
    {
        private readonly TSQuaternion m_look = TSQuaternion.LookRotation(flyParam.initForward);

        public BattleContext Context => baseParam.bulletMgr.Context;

        public void Place(FP angle, int parallel, FP offset, FP ratio, FP fiveEleRatio)
        {
            var turn = TSQuaternion.Euler(FP.Zero, angle, FP.Zero);
            var param = flyParam;
            param.initForward = turn * flyParam.initForward;
            param.damageRatio = flyParam.damageRatio * ratio;
            param.fiveEleDamageRatio = flyParam.fiveEleDamageRatio * fiveEleRatio;
            if (parallel <= 1 && offset <= FP.EN2)
            {
                CreateBulletByType(baseParam, param, callback);
                return;
            }
            FP spacing = flyParam.elemData.m_bulletData.m_parallelBulletDist;
            // Lines the bullets up symmetrically across the direction of flight: three at a
            // spacing of 2 stand at -2, 0 and 2, all moved ahead by offset.
            FP side = -new FP(parallel - 1) / 2 * spacing;
            var facing = m_look * turn;
            for (int i = 0; i < parallel; i++)
            {
                param.initPos = flyParam.initPos + facing * new TSVector(side, FP.Zero, offset);
                CreateBulletByType(baseParam, param, callback);
                side += spacing;
            }
        }
    }
}
