using BattleCore.Tests.Skills;
using ZylFixLib;
using static BattleCore.Tests.Actors.ActorArena;

namespace BattleCore.Tests.Actors;

/// <summary>Monsters that chase and push players who do not die; they shoot too, if they may.</summary>
internal static class Crowd
{
    private const uint Monster = 110;

    public static ActorArena Build(int seed, int monsters, int players, bool shoots)
    {
        var arena = new ActorArena(
            seed,
            new MonsterCfg
            {
                MonsterID = Monster,
                ModelID = 1,
                Hp = 1000,
                HpCount = 1,
                Atk = 1,
                MoveSpeed = 2,
                AITaskID = 1,
                NeedFlock = 1,
                Skills = [shoots ? 1u : 0u, 0, 0, 0],
            },
            Task(1, AITaskType.SequeneceType, [2, 3, 4, 5, 6], 1),
            Task(2, AITaskType.SelectTargetTask, []),
            Task(3, AITaskType.MoveFollowType, [], 4, 2),
            Task(4, AITaskType.AttackType, [], 1),
            Task(5, AITaskType.WaitType, [], FP.Half, 1, 1),
            Task(6, AITaskType.MoveToPosType, [], 1, 3, -1, 1),
            new SkillBaseConfg
            {
                SkillID = 1,
                SkillDispID = 1,
                AttrDamageData = [Damage(), Damage()],
            }
        );
        var bullet = new SkillElemBullet();
        bullet.m_bulletData.m_fireGroup.m_autoDegreeCount = 3;
        bullet.m_bulletData.m_shootRange = 14;
        bullet.m_impactData.m_ImpactType = SkillImpactType.HIT_BACKOFF;
        bullet.m_impactData.m_backOffDist = FP.Half;
        arena.Host.SkillDisps["SkillDisp/1"] = Arena.Cast(FP.Half, Arena.At(FP.EN1, bullet));

        for (int i = 0; i < players; i++)
        {
            arena.AddPlayer(i * 5 - 8, 0, param =>
            {
                param.HP = 2000000000;
                param.m_baseAttrData.MaxHP = 2000000000;
            });
        }
        for (int i = 0; i < monsters; i++)
            arena.AddMonster(Monster, i % 12 * 2 - 12, i / 12 * 2 + 6);
        return arena;
    }

    private static SkillAttrDamageData Damage() => new() { AttrType = (int)SkillAttrDamageType.ATTR_TYPE_DMG_WEAPON, Param1 = 1 };
}
