using System.Globalization;
using System.Text;

namespace Engine;

/// <summary>The tree as text: what stands where, what is hidden, what texts say.</summary>
static class Dumps
{
    public static string Of(Node? root)
    {
        var text = new StringBuilder();
        if (root != null)
            Write(text, root, 0);
        else
            foreach (var node in Scenes.Roots.Seen)
                Write(text, node, 0);
        return text.ToString();
    }

    public static int Count()
    {
        int count = 0;
        foreach (var node in Scenes.Roots.Seen)
            Count(node, ref count);
        return count;
    }

    static void Count(Node node, ref int count)
    {
        count++;
        foreach (var child in node.Kids)
            Count(child, ref count);
    }

    static void Write(StringBuilder text, Node node, int depth)
    {
        text.Append(' ', depth * 2).Append(node.Name.Length == 0 ? "-" : node.Name);
        if (!node.Active)
            text.Append(" hidden");
        var at = node.LocalPosition;
        text.Append(CultureInfo.InvariantCulture, $" ({at.X:0.#},{at.Y:0.#}");
        if (node.HasRect)
            text.Append(CultureInfo.InvariantCulture, $" {node.Rect.W:0.#}x{node.Rect.H:0.#}");
        text.Append(')');
        foreach (var c in node.Parts)
        {
            text.Append(" | ").Append(c.GetType().Name);
            if (!c.Enabled)
                text.Append(" off");
            if (c is Text label)
                text.Append(" '").Append(label.Content.Replace("\n", "\\n")).Append('\'');
            if (c is Image { Sprite: { } sprite })
                text.Append(" @").Append(sprite.Path);
            if (c is Canvas canvas)
                text.Append(CultureInfo.InvariantCulture, $" {canvas.Order}");
        }
        text.Append('\n');
        foreach (var child in node.Kids)
            Write(text, child, depth + 1);
    }
}
