using BattleCore;
using net;
using ResDef;

namespace BattleReplay;

/// <summary>All kinds of fights. Whoever starts, records or replays one goes through their descriptions.</summary>
public static class BattleModes
{
    static readonly BattleMode s_story = new ChapterMode();

    static readonly BattleMode[] s_all =
    [
        s_story,
        new ZevevOvavMode(),
        new WorldBossMode(),
        new PvpMode(),
        new MiJingMode(),
        new CustomBossMode(),
        new FiveElementCellarMode(),
        new ShouWeiShanJiMode(),
        new PengPengTuTengMode(),
        new XianYuanMode(),
        new ElementTeamMode(),
        new IslandAdventureMode(),
        new ForeverMode(),
        new TanSheMode(),
        new MonsterTideMode(),
        new MHZBMode(),
        new LeagueBossMode(),
    ];

    static readonly Dictionary<ChapterType, BattleMode> s_byChapter = s_all.ToDictionary(mode => mode.Chapter);

    /// <summary>What has no description of its own is fought like the story.</summary>
    public static BattleMode Of(ChapterType chapter) => s_byChapter.GetValueOrDefault(chapter, s_story);

    /// <summary>The record with which the fight of an opened stage begins.</summary>
    public static CSBattleLevelStartParam Begin(CSLevelNotifyEnterStage stage, ChapterType chapter, int fps = 0)
    {
        var start = new CSBattleLevelStartParam
        {
            MapID = (uint)stage.MapID,
            LevelID = (uint)stage.LevelID,
            Progress = stage.Stage,
            RandomSeed = stage.RandSeed,
            Fps = fps,
            BattleType = (int)Of(chapter).Rules,
            MonsterHpWeakenRatio = stage.MonsterWeakenHpRatio,
            IsAutoFin = stage.IsCurrStageAutoFin,
            PlayerCount = stage.PlayerCnt,
            PlayerData = [.. stage.PlayerData.Take(stage.PlayerCnt).Select(fighter => fighter.PlayerData)],
        };
        foreach (var mode in s_all)
            mode.Take(stage, start);
        return start;
    }

    internal static void Read(CSBattleLevelStartParam start, StartLevelParam param)
    {
        foreach (var mode in s_all)
            mode.Read(start, param);
    }

    internal static void Write(StartLevelParam param, CSBattleLevelStartParam start)
    {
        foreach (var mode in s_all)
            mode.Write(param, start);
    }
}
