using BattleCore;
using net;
using ResDef;
using ZylFixLib;
using static BattleReplay.ModeTraits;

namespace BattleReplay;

/// <summary>A hundred islands, each with a guard who takes after its holder, and spirits who help him.</summary>
sealed class MHZBMode() : BattleMode(ChapterType.CHAPTER_TYPE_MHZB, LevelLogicType.MHZBType, Gates | Mana | HpBar | TakesTry)
{
    protected internal override void Take(CSLevelNotifyEnterStage stage, CSBattleLevelStartParam start) =>
        (start.HasMHZBData, start.MHZBData) = (stage.HasMHZBData, stage.MHZBData);

    protected internal override void Read(CSBattleLevelStartParam start, StartLevelParam param)
    {
        if (start.HasMHZBData != 0 && start.MHZBData is var told)
            param.m_mhzbStartParam = new()
            {
                AtkRank = told.AtkRank,
                DefRank = told.DefRank,
                MonsterID = told.GuardBeastID,
                GenieIDCnt = told.GenieCnt,
                GenieIDs = told.GenieList,
                m_attrData =
                [
                    .. told
                        .Attr.Take((int)told.AttrCnt)
                        .Select(attr => new InheritAttrData { AttrID = attr.AttrID, AttrVal = FP.FromRaw(attr.AttrVal) }),
                ],
            };
    }

    protected internal override void Write(StartLevelParam param, CSBattleLevelStartParam start)
    {
        if (param.m_mhzbStartParam is not { } island)
            return;
        start.HasMHZBData = 1;
        start.MHZBData = new()
        {
            AtkRank = island.AtkRank,
            DefRank = island.DefRank,
            GuardBeastID = island.MonsterID,
            GenieCnt = island.GenieIDCnt,
            GenieList = island.GenieIDs,
        };
        foreach (var attr in island.m_attrData.Take(start.MHZBData.Attr.Capacity))
            start.MHZBData.Attr[(int)start.MHZBData.AttrCnt++] = new() { AttrID = attr.AttrID, AttrVal = attr.AttrVal.RawValue };
    }
}
