using LocalServer.Players;

namespace LocalServer.Features;

/// <summary>Where an ordinary player stands after so many days. It brings a developer's role there.</summary>
static class Plan
{
    static readonly (int Day, double Value)[] s_levels = [(1, 8), (7, 19), (14, 28), (21, 34), (30, 42)],
        s_attack = [(1, 189), (2, 346), (3, 510), (7, 1051), (14, 2592), (21, 4975), (30, 8413)];

    /// <summary>The day on which each chapter is passed, from the first one on.</summary>
    static readonly int[] s_chapters = [1, 1, 1, 1, 1, 1, 3, 5, 8, 11, 16, 23],
        s_elites = [1, 1, 1, 1, 2, 2, 4, 7, 11, 15, 21];

    public static void Bring(Role role, Tables tables, int day)
    {
        role.CreateTime = Clock.BeginOf(Clock.Day - day + 1);
        role.Level = (ushort)At(s_levels, day);
        role.Exp = 0;
        Pass(role, tables, s_chapters, 1, day);
        Pass(role, tables, s_elites, 2, day);
        // what a month of growth would give, without choosing for him where it comes from
        role.Training = 0;
        role.Training = (uint)Math.Max(0, At(s_attack, day) - new Attributes(role, tables)[ActorAttrDataType.Damage]);
    }

    static void Pass(Role role, Tables tables, int[] days, int difficulty, int day)
    {
        for (int i = 0; i < days.Length && days[i] <= day; i++)
        {
            if (Story.Row(tables, i + 1, difficulty) is not { } chapter)
                continue;
            role.RecordOf(chapter.ChapterID, difficulty).BestStage = chapter.StageCount;
            if (difficulty == (int)LevelDifficultType.DifficultNormal)
                role.OpenChapter = Math.Max(role.OpenChapter, Story.Row(tables, i + 2, difficulty)?.ChapterID ?? chapter.ChapterID);
        }
    }

    static double At((int Day, double Value)[] curve, int day)
    {
        int next = Math.Clamp(Array.FindIndex(curve, point => point.Day > day), -1, curve.Length);
        if (next < 0)
            return curve[^1].Value;
        var (before, after) = (curve[Math.Max(0, next - 1)], curve[next]);
        return before.Value + (after.Value - before.Value) * (day - before.Day) / Math.Max(1, after.Day - before.Day);
    }
}
