using BattleCore;
using net;
using ResDef;
using ZylFixLib;
using static BattleReplay.ModeTraits;

namespace BattleReplay;

/// <summary>Seats on a mountain, each with a guard who takes after its holder.</summary>
sealed class XianYuanMode() : BattleMode(ChapterType.CHAPTER_TYPE_XIANYUAN, traits: Story | Countdown | TakesTry)
{
    protected internal override void Take(CSLevelNotifyEnterStage stage, CSBattleLevelStartParam start) =>
        (start.HasXianYuanData, start.XianYuanData) = (stage.HasXianYuanData, stage.XianYuanData);

    protected internal override void Read(CSBattleLevelStartParam start, StartLevelParam param)
    {
        if (start.HasXianYuanData != 0 && start.XianYuanData is var told)
            param.m_xianYuanStartParam = new()
            {
                XianYuanID = told.XianYuanID,
                XianYuanRank = told.XianYuanRank,
                MonsterID = told.MonsterID,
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
        if (param.m_xianYuanStartParam is not { } seat)
            return;
        start.HasXianYuanData = 1;
        start.XianYuanData = new()
        {
            XianYuanID = seat.XianYuanID,
            XianYuanRank = seat.XianYuanRank,
            MonsterID = seat.MonsterID,
        };
        foreach (var attr in seat.m_attrData.Take(start.XianYuanData.Attr.Capacity))
            start.XianYuanData.Attr[(int)start.XianYuanData.AttrCnt++] = new() { AttrID = attr.AttrID, AttrVal = attr.AttrVal.RawValue };
    }
}
