using System.Text.Json;

namespace ContentBuilder.Figures;

/// <summary>The one state machine of all figures. What stands first wins: death, appearing, being hit, skills, moving.</summary>
static class Controller
{
    const int Skills = 3,
        Idles = 2;

    /// <param name="folder">Before the names of the clips, "hero/"; empty when each model brings its own.</param>
    public static string Write(string folder)
    {
        object State(string name, string? speed = null) =>
            speed == null
                ? new { name, clip = folder + name }
                : new
                {
                    name,
                    clip = folder + name,
                    speed,
                };
        object Move(string from, string to, bool end = false, params string[] @if) =>
            end
                ? new
                {
                    from,
                    to,
                    @if,
                    end,
                }
                : new
                {
                    from,
                    to,
                    @if,
                };

        List<object> states = [State("idle"), State("run"), State("hit"), State("die"), State("appear"), State("show")];
        List<object> moves =
        [
            Move("*", "die", false, "Death"),
            Move("die", "idle", false, "!Death"),
            Move("*", "appear", false, "Appear", "!Death"),
            Move("appear", "idle", false, "!Appear"),
            Move("*", "hit", false, "ImpactId=1", "!Death", "!Appear"),
            Move("hit", "idle", false, "ImpactId=0"),
        ];
        for (int i = 1; i <= Skills; i++)
        {
            string skill = $"skill{i}";
            states.Add(State(skill, "SkillSpeed"));
            moves.Add(Move("*", skill, false, $"SkillIndex={i}", "ImpactId=0", "!Death", "!Appear"));
            moves.Add(Move(skill, "run", false, "SkillIndex=0", "Moving"));
            moves.Add(Move(skill, "idle", true, "SkillIndex=0"));
        }
        moves.AddRange([
            Move("idle", "run", false, "Moving"),
            Move("run", "idle", false, "!Moving"),
            Move("idle", "show", false, "Show"),
            Move("show", "idle", false, "!Show"),
        ]);
        for (int i = 1; i <= Idles; i++)
        {
            string idle = $"idle{i}";
            states.Add(State(idle));
            moves.AddRange([
                Move("idle", idle, false, $"UIIdleIdx={i}"),
                Move(idle, "run", false, "Moving"),
                Move(idle, "idle", true, "UIIdleIdx=0"),
            ]);
        }
        return JsonSerializer.Serialize(
            new
            {
                @params = new Dictionary<string, object>
                {
                    ["Moving"] = false,
                    ["Death"] = false,
                    ["Appear"] = false,
                    ["Show"] = false,
                    ["SkillIndex"] = 0,
                    ["ImpactId"] = 0,
                    ["UIIdleIdx"] = 0,
                    ["SkillSpeed"] = 1,
                },
                states,
                moves,
            }
        );
    }
}
