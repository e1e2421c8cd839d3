using BattleCore;
using net;
using ResDef;
using static BattleReplay.ModeTraits;

namespace BattleReplay;

/// <summary>The five cellars: a boss as strong as the server says, and what heroes and spirits carry against him.</summary>
sealed class FiveElementCellarMode() : BattleMode(ChapterType.CHAPTER_TYPE_WUXING, traits: Story | BackButton)
{
    protected internal override void Take(CSLevelNotifyEnterStage stage, CSBattleLevelStartParam start) =>
        (start.HasWuXingDungeonData, start.WuXingDungeonData) = (stage.HasWuXingDungeonData, stage.WuXingDungeonData);

    protected internal override void Read(CSBattleLevelStartParam start, StartLevelParam param)
    {
        if (start.HasWuXingDungeonData == 0)
            return;
        var told = start.WuXingDungeonData;
        param.m_wuxingBossParam = new()
        {
            BuffCnt = told.BuffCnt,
            BuffList = told.BuffList,
            SpiritBuffCnt = told.SpiritBuffCnt,
            SpiritBuffList = told.SpiritBuffList,
        };
        BattleAttrUtil.CSAttrToBattleAttr(told.AttrData, param.m_wuxingBossParam.m_attrData[0]);
    }

    protected internal override void Write(StartLevelParam param, CSBattleLevelStartParam start)
    {
        if (param.m_wuxingBossParam is not { } cellar)
            return;
        start.HasWuXingDungeonData = 1;
        start.WuXingDungeonData = new()
        {
            BuffCnt = cellar.BuffCnt,
            BuffList = cellar.BuffList,
            SpiritBuffCnt = cellar.SpiritBuffCnt,
            SpiritBuffList = cellar.SpiritBuffList,
        };
        BattleAttrUtil.BattleAttrToCSAttr(cellar.m_attrData[0], start.WuXingDungeonData.AttrData);
    }
}
