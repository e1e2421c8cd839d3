using BattleCore;
using net;
using ResDef;
using static BattleReplay.ModeTraits;

namespace BattleReplay;

/// <summary>A boss a week that no league can beat.</summary>
sealed class LeagueBossMode()
    : BattleMode(ChapterType.CHAPTER_TYPE_LEAGUE_BOSS, LevelLogicType.LeagueBossType, Story | CountsDamage | TakesTry)
{
    protected internal override void Take(CSLevelNotifyEnterStage stage, CSBattleLevelStartParam start) =>
        (start.HasLeagueData, start.LeagueData) = (stage.HasLeagueData, stage.LeagueData);

    protected internal override void Read(CSBattleLevelStartParam start, StartLevelParam param)
    {
        if (start.HasLeagueData != 0)
            param.m_leagueBossStartParam = new() { MonsterID = start.LeagueData.MonsterID };
    }

    protected internal override void Write(StartLevelParam param, CSBattleLevelStartParam start)
    {
        if (param.m_leagueBossStartParam is { } boss)
            (start.HasLeagueData, start.LeagueData) = (1, new() { MonsterID = boss.MonsterID });
    }
}
