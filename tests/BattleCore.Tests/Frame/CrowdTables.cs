using BattleCore.Tests.Base;
using BattleCore.Tests.Skills;
using ZylFixLib;

namespace BattleCore.Tests.Frame;

/// <summary>The least tables with which heroes and monsters fight by themselves.</summary>
internal static class CrowdTables
{
    public const uint Monster = 1;
    public const uint Guardian = 2;
    private const uint Weapon = 1;
    private const uint HeroSkill = 1;
    private const uint MonsterSkill = 2;

    public static TestHost Register()
    {
        TestHost host = TestHost.Register();
        TestTables.ForgetAll();
        AddSkill(host, HeroSkill, Shot());
        AddSkill(host, MonsterSkill, Claw());
        host.SetRows(Skill(HeroSkill), Skill(MonsterSkill));
        host.SetRows(
            new EquipConfig
            {
                ItemID = Weapon,
                EquipModelID = 1,
                WeaponType = 1,
            }
        );
        host.SetRows(new WeaponConfig { WeaponType = 1, AttackSkillID = HeroSkill });
        host.SetRows(
            new ModelConfig
            {
                ModelID = 1,
                BaseMoveSpeed = 2,
                CapsuleRadius = FP.EN1 * 4,
                CapsuleHeight = 2,
                WalkRadius = FP.EN1 * 3,
                MoveRotSpeed = 360,
                ShootRotSpeed = 720,
            }
        );
        host.SetRows(Foe(Monster), Foe(Guardian));
        MonsterCfg Foe(uint id) =>
            new()
            {
                MonsterID = id,
                ModelID = 1,
                Hp = 300,
                HpCount = 1,
                Atk = 5,
                MoveSpeed = 2,
                ModelScale = 1,
                NeedFlock = 1,
                DiedDestroyTime = 1,
                Skills = [MonsterSkill, 0, 0, 0],
                AITaskID = 10,
            };
        host.SetRows(
            Task(1, AITaskType.PlayerAttackTask, []),
            Task(10, AITaskType.SequeneceType, [11, 12, 13, 14], 1),
            Task(11, AITaskType.SelectTargetTask, []),
            Task(12, AITaskType.MoveFollowType, [], FP.One + FP.Half, 3),
            Task(13, AITaskType.AttackType, [], 1),
            Task(14, AITaskType.WaitType, [], FP.Half, 1, 1)
        );
        host.SetRows(
            Param(FuncIdDef.MaleDefaultBodyID, 1),
            Param(FuncIdDef.FemaleDefaultBodyID, 1),
            Param(FuncIdDef.PlayerAIID, 1),
            Param(FuncIdDef.HeroCheckTargetInterval, FP.Half),
            Param(FuncIdDef.FlockStatusDistScale, 1),
            Param(FuncIdDef.FlockSlowDurTime, FP.EN1 * 3),
            Param(FuncIdDef.FlockSlowScale, FP.Half),
            Param(FuncIdDef.CheckWallDist, FP.EN1),
            Param(FuncIdDef.CheckMonsterColliderDurTime, FP.EN1 * 2),
            Param(FuncIdDef.PlayerPushMonsterSpeedScale, FP.Half),
            Param(FuncIdDef.MonsterPushPlayerSpeedScale, FP.Half),
            Param(FuncIdDef.BulletMaxFlyHeight, 4),
            Param(FuncIdDef.RecordMaxDamage, 1_000_000)
        );
        return host;
    }

    public static PlayerCreateParam Hero(ulong roleId = 1)
    {
        PlayerCreateParam hero = BattleStage.MakeHero(Weapon, 2000, 60);
        hero.roleId = roleId;
        return hero;
    }

    private static void AddSkill(TestHost host, uint id, SkillDispData disp) => host.SkillDisps[$"SkillDisp/{id}"] = disp;

    private static SkillDispData Shot()
    {
        var bullet = new SkillElemBullet();
        bullet.m_bulletData.m_initMoveSpeed = 12;
        bullet.m_bulletData.m_shootRange = 12;
        return Arena.Cast(FP.Half, Arena.At(FP.EN1 * 2, bullet));
    }

    private static SkillDispData Claw()
    {
        var area = new SkillElemShootPoint();
        area.m_shootTestParam.m_range.m_radiusOut = 2;
        area.m_shootTestParam.m_range.m_angle = 120;
        return Arena.Cast(FP.Half, Arena.At(FP.EN1 * 2, Arena.Until(FP.EN1 * 4, area)));
    }

    private static SkillBaseConfg Skill(uint id)
    {
        var row = new SkillBaseConfg { SkillID = id, SkillDispID = id };
        row.AttrDamageData[0] = new SkillAttrDamageData { AttrType = (int)SkillAttrDamageType.ATTR_TYPE_DMG_WEAPON, Param1 = FP.One };
        return row;
    }

    private static FuncParamConfig Param(FuncIdDef id, FP value) => new() { FuncID = (int)id, FuncVal = value };

    private static AITaskConfig Task(uint id, AITaskType type, uint[] children, params FP[] values)
    {
        var row = new AITaskConfig { ID = id, Type = (uint)type };
        children.CopyTo(row.SubAIList, 0);
        values.CopyTo(row.Param, 0);
        return row;
    }
}
