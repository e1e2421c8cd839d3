using BattleCore;
using net;
using ResDef;
using ZylFixLib;
using static BattleReplay.ModeTraits;

namespace BattleReplay;

/// <summary>One boss for everybody, who keeps what others have left of him.</summary>
sealed class WorldBossMode()
    : BattleMode(ChapterType.CHAPTER_TYPE_WORLD_BOSS, traits: Story | BackButton | Countdown | CountsDamage | TakesTry)
{
    protected internal override void Take(CSLevelNotifyEnterStage stage, CSBattleLevelStartParam start) =>
        (start.HasWorldBossData, start.WorldBossData) = (stage.HasWorldBossData, stage.WorldBossData);

    protected internal override void Read(CSBattleLevelStartParam start, StartLevelParam param)
    {
        if (start.HasWorldBossData != 0 && start.WorldBossData is var told)
            param.m_worldBossParam = new()
            {
                m_currHP = told.HP,
                m_maxHP = told.MaxHP,
                m_damage = told.Damage,
                m_curHPCount = told.HpMaxRecordCnt,
                m_maxHPCount = told.MaxHpMaxRecordCnt,
                m_damageReduce = FP.FromRaw(told.DamageReduce),
            };
    }

    protected internal override void Write(StartLevelParam param, CSBattleLevelStartParam start)
    {
        if (param.m_worldBossParam is not { } boss)
            return;
        start.HasWorldBossData = 1;
        start.WorldBossData = new()
        {
            HP = boss.m_currHP,
            MaxHP = boss.m_maxHP,
            Damage = boss.m_damage,
            HpMaxRecordCnt = boss.m_curHPCount,
            MaxHpMaxRecordCnt = boss.m_maxHPCount,
            DamageReduce = boss.m_damageReduce.RawValue,
        };
    }
}
