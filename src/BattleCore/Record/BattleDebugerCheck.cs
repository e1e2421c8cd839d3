using System.Text;

namespace BattleCore;

public enum BattleDebugerCheckResult
{
    CheckOK = 0,
    ActorIsNUll = 1,
    ActorDieState = 2,
    ActorDestroyState = 3,
    ActorSide = 4,
    ActorHP = 5,
    ActorMaxHP = 6,
    ActorPos = 7,
    ActorForward = 8,
    ActorMgrActorCnt = 9,
    ActorMgrActorId = 10,
    BulletCnt = 11,
    BulletIsNull = 12,
    BulletPos = 13,
    BulletForward = 14,
    BulletSkill = 15,
    ShieldNew = 16,
}

/// <summary>Names the first difference between a battle and the copy that developers step beside it.</summary>
public static class BattleDebugerCheck
{
    public static BattleDebugerCheckResult CheckBattleSync(Battle battle1, Battle battle2)
    {
        BattleDebugerCheckResult result = CheckBulletMgr(battle1.Context.bulletMgr, battle2.Context.bulletMgr);
        if (result == BattleDebugerCheckResult.CheckOK)
            return CheckActorMgr(battle1.Context.actorMgr, battle2.Context.actorMgr);
        BLogger.Warning("CheckBulletMgr failed: {0}", result);
        return result;
    }

    public static BattleDebugerCheckResult CheckBulletMgr(BulletMgr mgr1, BulletMgr mgr2)
    {
        List<Bullet> list1 = mgr1.GetBulletsForDebug();
        List<Bullet> list2 = mgr2.GetBulletsForDebug();
        if (list1.Count != list2.Count)
        {
            BLogger.Warning("listBullet1Cnt {0} vs {1} not match ret:{2}", list1.Count, list2.Count, BattleDebugerCheckResult.BulletCnt);
            BLogger.Warning("bulletList1:[{0}]", SkillsOf(list1));
            BLogger.Warning("bulletList2:[{0}]", SkillsOf(list2));
            return BattleDebugerCheckResult.BulletCnt;
        }
        for (int i = 0; i < list1.Count; i++)
        {
            BattleDebugerCheckResult result = CheckBullet(list1[i], list2[i]);
            if (result == BattleDebugerCheckResult.CheckOK)
                continue;
            BLogger.Warning("actor {0} vs {1} not match ret:{2}", list1[i].name, list2[i].name, result);
            return result;
        }
        return BattleDebugerCheckResult.CheckOK;
    }

    public static BattleDebugerCheckResult CheckBullet(Bullet? bullet1, Bullet? bullet2)
    {
        if (bullet1 == null || bullet2 == null)
            return bullet1 == bullet2 ? BattleDebugerCheckResult.CheckOK : BattleDebugerCheckResult.BulletIsNull;
        if (bullet1.m_skillId != bullet2.m_skillId)
        {
            BLogger.Warning("bullet skillId err: {0}, {1}", bullet1.m_skillId, bullet2.m_skillId);
            return BattleDebugerCheckResult.BulletSkill;
        }
        if (bullet1.transform.position != bullet2.transform.position)
        {
            BLogger.Warning(
                "bullet pos err: {0}, {1}. skillId:{2}",
                bullet1.transform.position,
                bullet2.transform.position,
                bullet1.m_skillId
            );
            return BattleDebugerCheckResult.BulletPos;
        }
        if (bullet1.transform.forward != bullet2.transform.forward)
        {
            BLogger.Warning(
                "bullet forward err: {0}, {1}. skillId:{2}",
                bullet1.transform.forward,
                bullet2.transform.forward,
                bullet1.m_skillId
            );
            return BattleDebugerCheckResult.BulletForward;
        }
        return BattleDebugerCheckResult.CheckOK;
    }

    public static BattleDebugerCheckResult CheckActorMgr(ActorEntityMgr mgr1, ActorEntityMgr mgr2)
    {
        List<ActorEntity> list1 = mgr1.GetAllActors();
        List<ActorEntity> list2 = mgr2.GetAllActors();
        if (list1.Count != list2.Count)
            return BattleDebugerCheckResult.ActorMgrActorCnt;
        for (int i = 0; i < list1.Count; i++)
        {
            BattleDebugerCheckResult result = CheckActor(list1[i], list2[i]);
            if (result != BattleDebugerCheckResult.CheckOK)
                return result;
        }
        return BattleDebugerCheckResult.CheckOK;
    }

    public static BattleDebugerCheckResult CheckActor(ActorEntity? actor1, ActorEntity? actor2)
    {
        // By reference: a destroyed actor equals null, and its state is still to be compared.
        if (actor1 is null || actor2 is null)
            return ReferenceEquals(actor1, actor2) ? BattleDebugerCheckResult.CheckOK : BattleDebugerCheckResult.ActorIsNUll;
        if (actor1.ActorID != actor2.ActorID)
            return BattleDebugerCheckResult.ActorMgrActorId;
        if (actor1.IsDied != actor2.IsDied)
            return BattleDebugerCheckResult.ActorDieState;
        if (actor1.IsDestroyed != actor2.IsDestroyed)
            return BattleDebugerCheckResult.ActorDestroyState;
        if (actor1.ActorEntitySide != actor2.ActorEntitySide)
            return BattleDebugerCheckResult.ActorSide;
        if (actor1.IsDied)
            return BattleDebugerCheckResult.CheckOK;
        if (actor1.ActorData.HP != actor2.ActorData.HP)
            return BattleDebugerCheckResult.ActorHP;
        if (actor1.ActorData.AttrData.MaxHP != actor2.ActorData.AttrData.MaxHP)
            return BattleDebugerCheckResult.ActorMaxHP;
        if (actor1.Position != actor2.Position)
            return BattleDebugerCheckResult.ActorPos;
        if (actor1.Forward != actor2.Forward)
            return BattleDebugerCheckResult.ActorForward;
        return actor1.ActorData.ShieldNew != actor2.ActorData.ShieldNew
            ? BattleDebugerCheckResult.ShieldNew
            : BattleDebugerCheckResult.CheckOK;
    }

    private static string SkillsOf(List<Bullet> bullets)
    {
        var text = new StringBuilder();
        foreach (Bullet bullet in bullets)
            text.Append(bullet.m_skillId).Append('|');
        return text.ToString();
    }
}
