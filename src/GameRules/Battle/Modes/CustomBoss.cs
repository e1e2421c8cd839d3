using BattleCore;
using net;
using ResDef;
using ZylFixLib;
using static BattleReplay.ModeTraits;

namespace BattleReplay;

/// <summary>Champions, with the help that each of them has.</summary>
sealed class CustomBossMode() : BattleMode(ChapterType.CHAPTER_TYPE_CUSTOM_BOSS, traits: Story | BackButton | TrialMusic | TakesTry)
{
    protected internal override void Take(CSLevelNotifyEnterStage stage, CSBattleLevelStartParam start) =>
        (start.HasCustomBossData, start.CustomBossData) = (stage.HasCustomBossData, stage.CustomBossData);

    protected internal override void Read(CSBattleLevelStartParam start, StartLevelParam param)
    {
        if (start.HasCustomBossData != 0 && start.CustomBossData is var told)
            param.m_customBossParam = new()
            {
                BossID = told.BossID,
                IsWeak = told.IsWeak,
                WeakRatio = FP.FromFloat(told.WeakRatio),
                BuffCnt = told.BuffCnt,
                BuffList = told.BuffList,
            };
    }

    protected internal override void Write(StartLevelParam param, CSBattleLevelStartParam start)
    {
        if (param.m_customBossParam is not { } boss)
            return;
        start.HasCustomBossData = 1;
        start.CustomBossData = new()
        {
            BossID = boss.BossID,
            IsWeak = boss.IsWeak,
            WeakRatio = boss.WeakRatio.AsFloat(),
            BuffCnt = boss.BuffCnt,
            BuffList = boss.BuffList,
        };
    }
}
