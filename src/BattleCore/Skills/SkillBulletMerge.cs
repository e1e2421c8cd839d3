namespace BattleCore;

/// <summary>Applies the bullet changes of a sub-skill to the main skill's bullets.</summary>
public static class SkillBulletMerge
{
    private const int FirstFreeShootId = 101;

    public static void Merge(SkillDispData dest, SkillDispData src, SubSkillAttrConfig subSkillAttr, SkillSubElemBullet[] listSubBullet)
    {
        if (listSubBullet.Length == 0 || dest.m_allElemBullet.Length == 0)
            return;

        foreach (var bullet in dest.m_allElemBullet)
        {
            if (!bullet.m_isMasterElement)
                continue;
            foreach (var change in listSubBullet)
                ChangeBullet(bullet, subSkillAttr, change);
        }
        foreach (var change in listSubBullet)
            if (change.m_changeType == SkillBulletModifyType.AddReflectTargetCount)
                AddBulletForReflectActor(dest, subSkillAttr.AddCount, change.m_addBulletReflectTarget.m_reflectDistance);
    }

    public static void ChangeBullet(SkillElemBullet bullet, SubSkillAttrConfig attr, SkillSubElemBullet change)
    {
        var data = bullet.m_bulletData;
        switch (change.m_changeType)
        {
            case SkillBulletModifyType.AddBulletDir:
                AddBulletDir(data, change.m_addBulletDir.m_bulletDir, attr.AddCount, attr.DamageRatio, attr.FiveEleDamageRatio);
                return;
            case SkillBulletModifyType.AddBulletHitScene:
                data.m_sceneReflectCount += attr.AddCount;
                break;
            case SkillBulletModifyType.HitThrough:
                data.m_hitActorType = SkillBulletHitActorType.HitThrough;
                break;
            case SkillBulletModifyType.AddSeqBulletCount:
                AddSeqBulletCount(bullet, attr.AddCount);
                break;
            case SkillBulletModifyType.AddBulletEffect:
                AddBulletEffect(data, change.m_addBulletEffect, attr.SkillID);
                return;
            case SkillBulletModifyType.AddBulletObstacle:
                data.m_obstacle = true;
                return;
            default:
                return;
        }
        bullet.m_impactData.m_damageRatio *= attr.DamageRatio;
        bullet.m_impactData.m_fiveEleDamageRatio *= attr.FiveEleDamageRatio;
    }

    public static void AddBulletDir(SkillBulletData bulletData, SkillFixedBulletDir dir, int addCount, FP ratio, FP fiveEleRatio)
    {
        var group = bulletData.m_fireGroup;
        if (group.m_groupType == SkillBulletFireGroupType.DirAuto)
        {
            group.m_groupType = SkillBulletFireGroupType.DirFixed;
            group.m_fixedDir = [SkillFixedBulletDir.DirForward];
            group.m_fixDirDamageRatio = [FP.One];
            group.m_fixDirFiveEleDamageRatio = [FP.One];
            group.m_fixDirParallelBulletNum = [1];
        }
        int index = Array.IndexOf(group.m_fixedDir, dir);
        if (index < 0)
        {
            index = group.m_fixedDir.Length;
            group.m_fixedDir = [.. group.m_fixedDir, dir];
            group.m_fixDirDamageRatio = [.. group.m_fixDirDamageRatio, FP.One];
            group.m_fixDirFiveEleDamageRatio = [.. group.m_fixDirFiveEleDamageRatio, FP.One];
            group.m_fixDirParallelBulletNum = [.. group.m_fixDirParallelBulletNum, 0];
        }
        group.m_fixDirDamageRatio[index] *= ratio;
        group.m_fixDirFiveEleDamageRatio[index] *= fiveEleRatio;
        group.m_fixDirParallelBulletNum[index] += addCount;
    }

    public static void AddSeqBulletCount(SkillElemBullet bullet, int addCount)
    {
        var data = bullet.m_bulletData;
        data.m_seqTimeBulletNum += addCount;
        if (bullet.m_triggerType != SkillElemTriggerType.TriggerTypeRange)
            return;

        // The element must live until the last bullet of the sequence has left.
        var start = bullet.m_triggleStart;
        FP startTime = start.m_eventType == SkillTriggleEvent.TimeEvent ? start.m_eventTime : FP.Zero;
        bullet.m_triggleStop.m_eventType = SkillTriggleEvent.TimeEvent;
        bullet.m_triggleStop.m_eventTime = startTime + data.m_seqTimeBulletNum * data.m_seqTimeBulletInterval + FP.EN2 * 5;
    }

    public static void AddBulletEffect(SkillBulletData bulletData, SkillModifyAddBulletEffect add, uint subSkillId)
    {
        var free = FindFreeEffectData(bulletData);
        if (free == null)
        {
            BLogger.Warning("skillId[{0}] bullet effect is all used, cant add new effect", subSkillId);
            return;
        }
        free.m_prefabPath = add.m_prefabPath;
        free.m_scale = add.m_scale;
    }

    public static SkillBulletEffect? FindFreeEffectData(SkillBulletData data)
    {
        if (data.m_bulletEffect.m_prefabPath == "")
            return data.m_bulletEffect;
        if (data.m_bulletEffect2.m_prefabPath == "")
            return data.m_bulletEffect2;
        if (data.m_bulletEffect3.m_prefabPath == "")
            return data.m_bulletEffect3;
        return data.m_bulletEffect4.m_prefabPath == "" ? data.m_bulletEffect4 : null;
    }

    /// <summary>Adds a bullet that starts wherever the main bullet hits and bounces from enemy to enemy.</summary>
    public static void AddBulletForReflectActor(SkillDispData dest, int addReflectCount, FP reflectDistance)
    {
        int newShootId = GetBulletMaxShootId(dest);
        var source = Array.Find(dest.m_allElemBullet, b =>
            b.m_isMasterElement && b.m_triggerType != SkillElemTriggerType.TriggerTypeRepeat
        );
        if (source == null)
            return;

        int shootId = source.m_impactData.m_shootId;
        var bullet = SkillDispMerge.CloneElement(source);
        bullet.m_isMasterElement = false;
        bullet.m_triggerType = SkillElemTriggerType.TriggerTypeRepeat;
        bullet.m_triggleRepeat.m_eventType = SkillRepeatTriggleEvent.ShootEvent;
        bullet.m_triggleRepeat.m_shootId = shootId;
        bullet.m_impactData.m_shootId = newShootId;

        var data = bullet.m_bulletData;
        data.m_flyBack = false;
        data.m_hitActorType = SkillBulletHitActorType.HitReflect;
        data.m_reflectEnemyCount = addReflectCount;
        data.m_reflectEnemyDistance = reflectDistance;
        data.m_position.m_type = SkillElemPositionType.FromTarget;
        data.m_position.m_shootPoint = SkillCoreDummyPoint.DM_ACTOR_S_BREAST;
        data.m_position.m_fireDir = SkillBulletFireDir.FireAsNearEnemy;
        data.m_position.m_distanceEnemy = reflectDistance;

        dest.m_allElemBullet = [.. dest.m_allElemBullet, bullet];
        CloneHitReleateElement(dest, shootId, newShootId);
    }

    /// <summary>A hit id above all those in use.</summary>
    public static int GetBulletMaxShootId(SkillDispData dest)
    {
        int max = 0;
        foreach (var bullet in dest.m_allElemBullet)
            max = Math.Max(max, bullet.m_impactData.m_shootId);
        return Math.Max(max + 1, FirstFreeShootId);
    }

    /// <summary>Lets everything that answers the hits of one id answer those of another as well.</summary>
    public static void CloneHitReleateElement(SkillDispData dest, int shootId, int newShootId)
    {
        CloneArrayElemnet(ref dest.m_allRuleEvent, shootId, newShootId);
        CloneArrayElemnet(ref dest.m_allElemEffect, shootId, newShootId);
        CloneArrayElemnet(ref dest.m_allElemShootPoint, shootId, newShootId);
        CloneArrayElemnet(ref dest.m_allElemBullet, shootId, newShootId);
        CloneArrayElemnet(ref dest.m_allElemTranslate, shootId, newShootId);
        CloneArrayElemnet(ref dest.m_allElemBuff, shootId, newShootId);
        CloneArrayElemnet(ref dest.m_allElemClear, shootId, newShootId);
        CloneArrayElemnet(ref dest.m_allElemShakeCamera, shootId, newShootId);
        CloneArrayElemnet(ref dest.m_allElemSound, shootId, newShootId);
        CloneArrayElemnet(ref dest.m_allElemLineEffect, shootId, newShootId);
        CloneArrayElemnet(ref dest.m_allElemLightChain, shootId, newShootId);
    }

    public static void CloneArrayElemnet<T>(ref T[] list, int shootId, int newShootId)
        where T : SkillElemData, new()
    {
        var copies = list.Where(elem => AnswersHit(elem, shootId)).Select(SkillDispMerge.CloneElement).ToArray();
        foreach (var copy in copies)
        {
            copy.m_isMasterElement = false;
            copy.m_triggleRepeat.m_shootId = newShootId;
        }
        if (copies.Length > 0)
            list = [.. list, .. copies];
    }

    private static bool AnswersHit(SkillElemData elem, int shootId) =>
        elem.m_isMasterElement
        && elem.m_triggerType == SkillElemTriggerType.TriggerTypeRepeat
        && elem.m_triggleRepeat.m_shootId == shootId
        && elem.m_triggleRepeat.m_eventType is SkillRepeatTriggleEvent.ShootEvent or SkillRepeatTriggleEvent.KillTarget;
}
