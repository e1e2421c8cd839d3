using BattleCore;
using net;
using ResDef;
using ZylFixLib;
using static BattleReplay.ModeTraits;

namespace BattleReplay;

/// <summary>The story. In hell its monsters are hardened by what the player has chosen.</summary>
sealed class ChapterMode() : BattleMode(ChapterType.CHAPTER_TYPE_NORMAL, traits: Story | Marches | HeroLevel)
{
    protected internal override void Take(CSLevelNotifyEnterStage stage, CSBattleLevelStartParam start) =>
        (start.HasHellMonsterExtAddData, start.HellMonsterExtAddData) = (stage.HasHellMonsterExtAddData, stage.HellMonsterExtAddData);

    protected internal override void Read(CSBattleLevelStartParam start, StartLevelParam param)
    {
        if (start.HasHellMonsterExtAddData != 0)
            param.m_hellMonsterExtAddParam = new()
            {
                HpAddRatio = FP.FromRaw(start.HellMonsterExtAddData.HpAddRatio),
                CurHellLevelType = start.HellMonsterExtAddData.CurHellLevelType,
            };
    }

    protected internal override void Write(StartLevelParam param, CSBattleLevelStartParam start)
    {
        if (param.m_hellMonsterExtAddParam is not { } hell)
            return;
        start.HasHellMonsterExtAddData = 1;
        start.HellMonsterExtAddData = new() { HpAddRatio = hell.HpAddRatio.RawValue, CurHellLevelType = hell.CurHellLevelType };
    }
}
