using System.Diagnostics;
using BattleCore;
using BattleCore.Tests.Skills;
using ZylFixLib;

/// <summary>Runs frames of a crowded battle: 100 actors, 200 piercing bullets among them, and areas that tick.</summary>
static class SkillsBench
{
    const int Side = 10;
    const int Volleys = 10;
    const int Rounds = 12;
    const int Frames = 500;

    public static void Run(Action<string> print)
    {
        var bullet = new SkillElemBullet();
        bullet.m_bulletData.m_initMoveSpeed = FP.Half;
        bullet.m_bulletData.m_hitActorType = SkillBulletHitActorType.HitThrough;
        bullet.m_bulletData.m_fireGroup.m_autoDegreeCount = 20;
        bullet.m_bulletData.m_fireGroup.m_autoDegreeDelta = 18;
        bullet.m_bulletTestParam.m_type = SkillBulletTestType.SphereRay;
        var area = new SkillElemShootPoint();
        area.m_shootFireCount.m_fireCount = 0;
        area.m_shootFireCount.m_fireInterval = FP.EN1;

        using var arena = new Arena((1, Arena.Cast(FP.EN1, Arena.At(FP.Zero, bullet))), (2, Arena.Attach(area)));
        var actors = new List<MonsterEntity>();
        for (int i = 0; i < Side * Side; i++)
        {
            var actor = arena.Add(i % 2 == 0 ? ActorEntitySide.SideAtk : ActorEntitySide.SideDef, i % Side * 2, i / Side * 2);
            actor.ActorData.AttrData.MaxHP = int.MaxValue;
            actor.ActorData.HP = int.MaxValue;
            actors.Add(actor);
        }
        // The first rounds warm pools and compiler up; then the best one counts, for other programs disturb the rest.
        double best = double.MaxValue;
        long memory = 0;
        int bullets = 0;
        for (int round = 0; round < Rounds; round++)
        {
            arena.Context.bulletMgr.ClearBullet();
            for (int i = 0; i < Volleys; i++)
                actors[i * Side + i].SkillCaster!.PlaySkill(1, null, false, false, false);
            arena.Run(5);
            bullets = arena.Bullets.Count;
            memory = GC.GetAllocatedBytesForCurrentThread();
            long start = Stopwatch.GetTimestamp();
            arena.Run(Frames);
            best = Math.Min(best, Stopwatch.GetElapsedTime(start).TotalSeconds);
            memory = GC.GetAllocatedBytesForCurrentThread() - memory;
        }
        Figures.Note("skills", Frames / best, "frames/s", isMuch: true);
        print($"battle: {actors.Count} actors, {bullets} bullets: {Frames / best, 8:0} frames/s, {memory / Frames} bytes a frame");
    }
}
