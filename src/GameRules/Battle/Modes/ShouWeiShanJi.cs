using BattleCore;
using net;
using ResDef;
using static BattleReplay.ModeTraits;

namespace BattleReplay;

/// <summary>The mountain watch: waves march towards a line, at a difficulty that the player chooses.</summary>
sealed class ShouWeiShanJiMode()
    : BattleMode(
        ChapterType.CHAPTER_TYPE_GUARD_BLITZ,
        LevelLogicType.GuardBlitzLevelType,
        Mana | Moves | Forms | HpBar | OwnCountdown | NoDamageNumbers
    )
{
    protected internal override void Take(CSLevelNotifyEnterStage stage, CSBattleLevelStartParam start) =>
        (start.HasGuardBlitzData, start.GuardBlitzData) = (stage.HasGuardBlitzData, stage.GuardBlitzData);

    protected internal override void Read(CSBattleLevelStartParam start, StartLevelParam param)
    {
        if (start.HasGuardBlitzData != 0)
            param.m_guardBlitzParam = new() { Difficult = start.GuardBlitzData.Difficult };
    }

    protected internal override void Write(StartLevelParam param, CSBattleLevelStartParam start)
    {
        if (param.m_guardBlitzParam is { } watch)
            (start.HasGuardBlitzData, start.GuardBlitzData) = (1, new() { Difficult = watch.Difficult });
    }
}
