using System.Numerics;
using System.Reflection;
using ContentBuilder.Figures;

namespace ContentBuilder.Maps;

/// <summary>
/// Things that stand on the ground, each built once and shown at many
/// places. The foot is at 0. Their functions lie in the folder Things.
/// </summary>
static class Props
{
    static readonly Dictionary<string, (PropAttribute Kind, Action<Sculptor, FigureLine> Build)> s_all = (
        from method in typeof(Props).Assembly.GetTypes().SelectMany(t => t.GetMethods(BindingFlags.Static | BindingFlags.Public))
        let kind = method.GetCustomAttribute<PropAttribute>()
        where kind != null
        select (kind, Build: method.CreateDelegate<Action<Sculptor, FigureLine>>())
    ).ToDictionary(p => p.kind.Word, p => (p.kind, p.Build));

    public static PropAttribute KindOf(FigureLine line) =>
        s_all.TryGetValue(line.Key, out var prop) ? prop.Kind : throw line.Fault($"no prop is called '{line.Key}'");

    /// <summary>Where its light burns, and the effect that shows it.</summary>
    public static (Vector2 At, string Effect)? LightOf(FigureLine line) =>
        KindOf(line).Light is [var x, var y] && !line.Has("unlit") ? (new(x, y), line.Word("glow", "lamp")) : null;

    public static Sculptor Build(FigureLine line)
    {
        LightOf(line);
        var shape = new Sculptor(1);
        s_all[line.Key].Build(shape, line);
        line.CheckAllRead();
        return shape;
    }
}
