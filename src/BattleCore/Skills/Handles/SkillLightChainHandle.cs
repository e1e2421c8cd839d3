/*
 * Fires a lightning chain when the element starts and repeats it on a loop timer. The instance
 * part keeps the timer and its count, and skips a shot when a locked target is dead. The static
 * CreateBullet does the firing from its arguments alone, so it also serves callers that have a hit
 * position and an actor to leave out. It makes either one chain or, in parallel mode, one for each
 * enemy it accepts.
 */
namespace BattleCore;

/// <summary>Fires lightning chains.</summary>
public class SkillLightChainHandle(SkillElemLightChain elemData) : SkillShootBaseHandle<SkillElemLightChain>(elemData)
{
    /// <summary>
    /// Counts the chains fired by the timer; the one from OnStart comes on top, so
    /// m_seqTimeBulletNum = 2 gives three in all.
    /// </summary>
    private int m_seqFireIndex;
    private FTimer? m_fireSeqTimer;
    private Action? m_fireForFullSeq;

    public override string? CheckElementConfig(out string? errField)
    {
        errField = null;
        // CreateBulletInst passes a zero hit position, so a chain that starts from a hit point
        // would have no real place here.
        return m_elemData.m_chainData.m_position.m_type == SkillElemPositionType.FromCaster ? null : "只能caster类型的发射";
    }

    public override void OnInit() => m_seqFireIndex = 0;

    public override void OnStart(SkillPlayData playData, SkillTriggleEvent eventType)
    {
        CreateBulletInst(playData, m_damageAttr);
        var data = m_elemData.m_chainData;
        if (data.m_seqTimeBulletNum >= 1)
            m_fireSeqTimer = Context.timerMgr.CreateLoopTimer(
                "LightChainHandle",
                data.m_seqTimeBulletInterval,
                m_fireForFullSeq ??= FireForFullSeq
            );
    }

    public override void OnStop() => DestroySeqTimer();

    public override void OnDestroy() => DestroySeqTimer();

    public void CreateBulletInst(SkillPlayData playData, SkillAttrDamageData[] damageAttr)
    {
        var target = playData.m_targetActor;
        // A skipped shot still counts in FireForFullSeq, so the sequence does not grow longer
        // while the target is dead.
        if (m_elemData.m_chainData.m_position.m_targetType == SkillLightChainFireTarget.SkillLockTarget && ActorEntityHelper.IsDied(target))
            return;
        CreateBullet(Context, m_skillId, m_elemData, damageAttr, CasterActor, target, TSVector.zero, null);
    }

    /// <summary>One chain, or one for each enemy in reach, in the order in which the enemies are listed.</summary>
    public static void CreateBullet(
        BattleContext context,
        uint skillId,
        SkillElemLightChain elemData,
        SkillAttrDamageData[] damageAttr,
        ActorEntity casterActor,
        ActorEntity? target,
        TSVector hitPosition,
        ActorEntity? ignorActor
    )
    {
        var baseParam = context.bulletMgr.CreateBaseParam(casterActor, skillId, damageAttr);
        var position = elemData.m_chainData.m_position;
        var param = CreatLightChainBulletParam.CreateParam(elemData);
        param.initPos = hitPosition;
        param.target = target;
        // The loop over enemies needs both Parallel and RandomTarget; any other pairing makes a
        // single chain with no first actor set here.
        if (
            position.m_selectTargetMode != SkillLightChainSelectTargetMode.Parallel
            || position.m_targetType != SkillLightChainFireTarget.RandomTarget
        )
        {
            context.bulletMgr.CreateLightChainBullet(baseParam, param);
            return;
        }

        var center = position.m_type switch
        {
            SkillElemPositionType.FromHitPoint => hitPosition,
            SkillElemPositionType.FromTarget when target != null => target.Position,
            SkillElemPositionType.FromCaster => casterActor.Position,
            _ => TSVector.zero,
        };
        // Puts the centre on the ground, so the height of a leaping caster does not shorten the
        // reach.
        center.y = MoveUtil.GroundHeight;
        FP reach = position.m_chainFirstSelectDist;
        // This list belongs to the bullet manager and the summon code fills it too. The loop below
        // walks it in place, so nothing called from there may refill it.
        var enemies = context.bulletMgr.m_listResult;
        context.actorMgr.GetAllActorsBySide(ActorEntityHelper.GetEnemySide(casterActor), enemies);
        int made = 0;
        while (enemies.MoveNext())
        {
            var enemy = enemies.Current;
            // The ignored actor is skipped at any distance. A reach of 0 or less means no limit;
            // otherwise squares are compared, so a reach of 5 accepts up to 25.
            if (enemy == ignorActor || reach > FP.Zero && TSVector.DistanceSquare(enemy.Position, center) > reach * reach)
                continue;
            param.firstSelectActor = enemy;
            context.bulletMgr.CreateLightChainBullet(baseParam, param);
            made++;
            // Skipped enemies do not use up the count, and a maximum below 1 means no maximum.
            if (position.m_maxSelectTargetCount >= 1 && made >= position.m_maxSelectTargetCount)
                return;
        }
    }

    private void FireForFullSeq()
    {
        CreateBulletInst(m_playData, m_damageAttr);
        m_seqFireIndex++;
        if (m_seqFireIndex >= m_elemData.m_chainData.m_seqTimeBulletNum)
            DestroySeqTimer();
    }

    private void DestroySeqTimer()
    {
        Context.timerMgr.DestroyTimer(ref m_fireSeqTimer);
    }
}
