using System.Globalization;
using System.Text;

namespace ContentBuilder.Figures;

/// <summary>Writes a figure's template: its nodes, the points where things are hung, the mesh and what moves it.</summary>
static class Template
{
    /// <summary>Points that the game looks for, on the nodes that carry them, in shares of the body.</summary>
    static readonly (string Node, string Point, float Y, float Z)[] s_points =
    [
        ("root", "DM_ACTOR_ROOT", 0, 0),
        ("hip", "DM_ACTOR_BIND", 0, 0),
        ("chest", "DM_ACTOR_BREAST", 0.2f, 0),
        ("chest", "DM_ACTOR_WING", 0.2f, -0.14f),
        ("head", "DM_ACTOR_HEAD", 0.6f, 0),
        ("handR", "DM_ACTOR_R_WEAPON", 0, 0),
        ("handL", "DM_ACTOR_L_WEAPON", 0, 0),
        ("saddle", "DM_HORSE_ACTOR", 0, 0),
    ];

    /// <summary>A saddle lies on its back: the game lifts whoever sits on it upright.</summary>
    const string Seat = " LocalEuler=(-90,0,0)";

    /// <param name="controller">Null for what hangs on a body and follows its animator.</param>
    public static string Write(Figure figure, string folder, string? controller, IEnumerable<string> clips)
    {
        var text = new StringBuilder(figure.Name);
        if (controller != null)
        {
            text.Append(" | Figure | Animator Controller=@").Append(controller);
            string list = string.Join(", ", clips.Select(c => "@" + c));
            if (list != "")
                text.Append(" Clips=(").Append(list).Append(')');
        }
        text.Append('\n');
        WriteNode(text, figure, 0, 1, controller != null, node =>
        {
            string paths = string.Join(", ", figure.Nodes.Select((_, i) => ">" + Path(figure, i)));
            node.Append(
                $" LocalScale={Vector(figure.Size, figure.Size, figure.Size)} |"
                    + $" MeshView Mesh=@{folder}{figure.Name} Shared=(@{folder}{figure.Name}) Nodes=({paths})"
            );
        });
        return text.ToString();
    }

    static void WriteNode(StringBuilder text, Figure figure, int index, int depth, bool points, Action<StringBuilder>? more = null)
    {
        var node = figure.Nodes[index];
        text.Append(' ', depth * 2).Append(node.Name);
        if (node.Position != default)
            text.Append(" LocalPosition=").Append(Vector(node.Position.X, node.Position.Y, node.Position.Z));
        more?.Invoke(text);
        text.Append('\n');
        foreach (var (on, point, y, z) in s_points)
            if (points && on == node.Name)
                text.Append(' ', depth * 2 + 2)
                    .Append(point)
                    .Append(y == 0 && z == 0 ? "" : " LocalPosition=" + Vector(0, y, z))
                    .Append(on == "saddle" ? Seat : "")
                    .Append('\n');
        for (int i = 0; i < figure.Nodes.Count; i++)
            if (figure.Nodes[i].Parent == index)
                WriteNode(text, figure, i, depth + 1, points);
    }

    static string Path(Figure figure, int index)
    {
        var node = figure.Nodes[index];
        return node.Parent < 0 ? node.Name : Path(figure, node.Parent) + "/" + node.Name;
    }

    static string Vector(float x, float y, float z) => $"({Number(x)},{Number(y)},{Number(z)})";

    static string Number(float value) => MathF.Round(value, 4).ToString(CultureInfo.InvariantCulture);
}
