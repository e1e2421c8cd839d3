namespace LocalServer.Players;

/// <summary>What goes with a hero from stage to stage where points, skills and moves last as long as the run.</summary>
sealed class RealmRun
{
    public int Wave { get; set; }
    public int Score { get; set; }
    public int Level { get; set; }
    public int LevelScore { get; set; }

    /// <summary>Deaths that a skill has prevented.</summary>
    public int Saved { get; set; }
    public List<int> Skills { get; set; } = [];
    public List<Move> Moves { get; set; } = [];
    public List<Find> Finds { get; set; } = [];

    public sealed record Move(int Pos, int Id, int Level, int Skill);

    public sealed record Find(uint Item, uint Times, uint Most);

    public static RealmRun Of(CSLevelActorMiJingData end) =>
        new()
        {
            Wave = end.MiJingMaxWave,
            Score = end.MiJingScore,
            Level = end.MiJingPlayerLevel,
            LevelScore = end.MiJingCurScore,
            Saved = end.UseNoDeathCount,
            Skills = [.. end.SubSkillList.Take(end.SubSkillCount)],
            Moves =
            [
                .. end
                    .ZhaoShiSkillList.Take(end.ZhaoShiSkillCount)
                    .Select(move => new Move(move.Pos, move.ZhaoShiID, move.Level, move.SkillID)),
            ],
            Finds =
            [
                .. end
                    .CollectItemRecordList.Take(end.CollectItemRecordCount)
                    .Select(find => new Find(find.ItemId, find.CollectTimes, find.TimesLimit)),
            ],
        };

    public CSLevelActorMiJingData Tell() =>
        new()
        {
            MiJingMaxWave = Wave,
            MiJingScore = Score,
            MiJingPlayerLevel = Level,
            MiJingCurScore = LevelScore,
            UseNoDeathCount = Saved,
            SubSkillList = [.. Skills],
            ZhaoShiSkillList =
            [
                .. Moves.Select(move => new ZhaoShiSkillEntry
                {
                    Pos = move.Pos,
                    ZhaoShiID = move.Id,
                    Level = move.Level,
                    SkillID = move.Skill,
                }),
            ],
            CollectItemRecordList =
            [
                .. Finds.Select(find => new CollectItemRecordEntry
                {
                    ItemId = find.Item,
                    CollectTimes = find.Times,
                    TimesLimit = find.Most,
                }),
            ],
        };
}
