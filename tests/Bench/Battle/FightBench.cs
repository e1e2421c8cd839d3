using System.Diagnostics;
using BattleCore;
using BattleCore.Tests.Actors;
using BattleCore.Tests.Skills;
using ZylFixLib;
using static BattleCore.Tests.Actors.ActorArena;

/// <summary>A crowd that chases, pushes and shoots at four players, as fast as it goes.</summary>
static class FightBench
{
    const uint Shooter = 110;
    const int Monsters = 96;
    const int Players = 4;
    const int Frames = 3000;

    public static void Run(Action<string> print)
    {
        ActorArena arena = Build();
        arena.Step(Frames);

        long bytes = GC.GetAllocatedBytesForCurrentThread();
        long bullets = 0;
        long start = Stopwatch.GetTimestamp();
        for (int i = 0; i < Frames; i++)
        {
            arena.Step();
            bullets += arena.Context.bulletMgr.GetBulletsForDebug().Count;
        }
        double seconds = Stopwatch.GetElapsedTime(start).TotalSeconds;
        bytes = GC.GetAllocatedBytesForCurrentThread() - bytes;
        print($"{"fight",-14} {Frames / seconds,7:0} frames/s with {Monsters + Players} actors and {bullets / Frames} bullets, {bytes / Frames} bytes a frame");
    }

    static ActorArena Build()
    {
        var arena = new ActorArena(1,
            new MonsterCfg
            {
                MonsterID = Shooter, ModelID = 1, Hp = 1000, HpCount = 1, Atk = 1, MoveSpeed = 2, AITaskID = 1, Skills = [1, 0, 0, 0], NeedFlock = 1,
            },
            Task(1, AITaskType.SequeneceType, [2, 3, 4, 5], 1), Task(2, AITaskType.SelectTargetTask, []),
            Task(3, AITaskType.MoveFollowType, [], 4, 2), Task(4, AITaskType.AttackType, [], 1), Task(5, AITaskType.WaitType, [], FP.Half, 1, 1),
            new SkillBaseConfg { SkillID = 1, SkillDispID = 1, AttrDamageData = [Damage(), Damage()] });
        var bullet = new SkillElemBullet();
        bullet.m_bulletData.m_fireGroup.m_autoDegreeCount = 3;
        bullet.m_bulletData.m_shootRange = 14;
        arena.Host.SkillDisps["SkillDisp/1"] = Arena.Cast(FP.Half, Arena.At(FP.EN1, bullet));

        for (int i = 0; i < Players; i++)
        {
            arena.AddPlayer(i * 5 - 8, 0, param =>
            {
                param.HP = 2000000000;
                param.m_baseAttrData.MaxHP = 2000000000;
            });
        }
        for (int i = 0; i < Monsters; i++)
            arena.AddMonster(Shooter, i % 12 * 2 - 12, i / 12 * 2 + 6);
        return arena;
    }

    static SkillAttrDamageData Damage() => new() { AttrType = (int)SkillAttrDamageType.ATTR_TYPE_DMG_WEAPON, Param1 = 1 };
}
