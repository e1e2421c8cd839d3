using System.Globalization;

namespace BattleCore;

/// <summary>
/// Commands for a battle as text, one a line; a number sign starts a comment:
/// <code>
/// 30-90 move 90        # hold the stick for these frames, degrees from +x towards +z
/// 45 skill 1001
/// 200 relive 1
/// </code>
/// </summary>
public sealed class BattleScript
{
    private readonly record struct Line(uint First, uint Last, string Verb, FP Value);

    private readonly List<Line> m_lines = [];

    public static BattleScript Parse(string text)
    {
        var script = new BattleScript();
        string[] lines = text.Split('\n');
        for (int i = 0; i < lines.Length; i++)
        {
            string[] words = lines[i].Split('#')[0].Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);
            if (words.Length > 0)
                script.m_lines.Add(ParseLine(words) ?? throw new FormatException($"line {i + 1}: {lines[i].Trim()}"));
        }
        return script;
    }

    /// <summary>Gives the commands of the frame that runs next to the first player.</summary>
    public void Feed(BattleRuntimeInput input, uint frame)
    {
        List<ActorEntity> players = input.Context.actorMgr.GetPlayerEntityList();
        if (players.Count == 0)
            return;
        ActorEntity hero = players[0];
        bool moves = false;
        foreach (Line line in m_lines)
        {
            if (frame < line.First || frame > line.Last)
                continue;
            switch (line.Verb)
            {
                case "move":
                    input.SetInputMoveCmd(hero, true, (uint)(line.Value * 100));
                    moves = true;
                    break;
                case "skill":
                    input.SendSkillCmd(hero, (uint)line.Value);
                    break;
                case "relive":
                    input.SendReliveCmd(hero, (uint)line.Value);
                    break;
            }
        }
        if (!moves)
            input.SetInputMoveCmd(hero, false, 0);
    }

    private static Line? ParseLine(string[] words)
    {
        if (words.Length != 3 || words[1] is not ("move" or "skill" or "relive"))
            return null;
        string[] frames = words[0].Split('-');
        if (frames.Length > 2 || !uint.TryParse(frames[0], out uint first) || !uint.TryParse(frames[^1], out uint last))
            return null;
        return decimal.TryParse(words[2], NumberStyles.Number, CultureInfo.InvariantCulture, out decimal value)
            ? new Line(first, last, words[1], FP.FromDecimal(value))
            : null;
    }
}
