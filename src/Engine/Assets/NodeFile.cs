using System.Text;

namespace Engine;

/// <summary>
/// Template text: one node a line, two blanks deeper a child.
/// `Name key=value ... | Component key=value ...`; anything with blanks stands in single quotes.
/// </summary>
sealed class NodeFile(string path)
{
    readonly List<(EngineObject Owner, Setting Setting, string Target, int Line)> references = [];
    readonly List<Node> open = [];

    public static Node? Read(string text, string path) => Template.Build(() => new NodeFile(path).Read(text));

    Node? Read(string text)
    {
        var number = 0;
        foreach (var line in text.Split('\n'))
        {
            number++;
            var content = line.TrimEnd();
            if (content.Length == 0 || content.TrimStart().StartsWith('#'))
                continue;
            var depth = (content.Length - content.TrimStart(' ').Length) / 2;
            if (depth > open.Count || depth == 0 && open.Count > 0)
            {
                Complain(number, depth == 0 ? "a second root" : "stands too deep");
                continue;
            }
            open.RemoveRange(depth, open.Count - depth);
            open.Add(ReadNode(Words(content.Trim(), number), depth == 0 ? null : open[depth - 1], number));
        }
        if (open.Count == 0)
        {
            Complain(number, "holds no node");
            return null;
        }
        foreach (var (owner, setting, target, line) in references)
            Point(owner, setting, target, line);
        return open[0];
    }

    Node ReadNode(List<string> words, Node? parent, int line)
    {
        var node = new Node(words.Count > 0 && words[0] != "|" ? Text(words[0]) : "", parent);
        EngineObject? owner = node;
        for (var i = 1; i < words.Count; i++)
        {
            if (words[i] == "|")
            {
                owner = ++i < words.Count ? AddComponent(node, words[i], line) : null;
                continue;
            }
            var at = words[i].IndexOf('=');
            if (owner is null)
                continue;
            if (at < 1)
                Complain(line, $"'{words[i]}' is no key=value");
            else
                Set(owner, words[i][..at], words[i][(at + 1)..], line);
        }
        return node;
    }

    Component? AddComponent(Node node, string name, int line)
    {
        if (ComponentNames.Find(name) is not { } type)
        {
            Complain(line, $"no component '{name}'");
            return null;
        }
        var component = (Component)Activator.CreateInstance(type)!;
        node.Add(component);
        return component;
    }

    void Set(EngineObject owner, string key, string value, int line)
    {
        if (key == "Enabled" && owner is Component c && bool.TryParse(value, out var enabled))
            c.Enabled = enabled;
        else if (Setting.Find(owner.GetType(), key) is not { } setting)
            Complain(line, $"{owner.GetType().Name} has no '{key}'");
        else if (value.StartsWith('>') || value.StartsWith("(>"))
            references.Add((owner, setting, value, line));
        else if (key == "Layer" && Layers.Of(value) is >= 0 and var layer)
            setting.Set(owner, layer);
        else if (!Values.TryParse(Text(value), setting.Type, out var parsed))
            Complain(line, $"'{value}' does not fit {key}");
        else if (parsed is null)
            Complain(line, $"{key}: no '{value}'");
        else
            setting.Set(owner, parsed);
    }

    void Point(EngineObject owner, Setting setting, string target, int line)
    {
        var item = Values.ItemType(setting.Type);
        if (item is null)
        {
            if (Find(target, setting.Type, line) is { } found)
                setting.Set(owner, found);
            return;
        }
        setting.Set(owner, Values.MakeList(setting.Type, item, [.. Values.Items(target).Select(t => Find(t, item, line))]));
    }

    object? Find(string target, Type type, int line)
    {
        var node = open[0].Find(target[1..].Trim('\''));
        object? found = type == typeof(Node) ? node : node?.Parts.FirstOrDefault(type.IsInstanceOfType);
        if (found is null)
            Complain(line, $"nothing at '{target}'");
        return found;
    }

    /// <summary>Blanks part words, except inside quotes and brackets. Quotes stay, so that '|' in a text is no bar.</summary>
    List<string> Words(string line, int number)
    {
        var words = new List<string>();
        var word = new StringBuilder();
        var quoted = false;
        var deep = 0;
        foreach (var c in line)
        {
            if (c == '\'')
                quoted = !quoted;
            else if (!quoted && c == '(')
                deep++;
            else if (!quoted && c == ')')
                deep--;
            if (c != ' ' || quoted || deep > 0)
            {
                word.Append(c);
                continue;
            }
            if (word.Length > 0)
                words.Add(word.ToString());
            word.Clear();
        }
        if (word.Length > 0)
            words.Add(word.ToString());
        if (quoted)
            Complain(number, "a quote is not closed");
        return words;
    }

    /// <summary>Without its quotes; a doubled quote is one, \n a line feed.</summary>
    static string Text(string word) =>
        word.Length >= 2 && word[0] == '\'' && word[^1] == '\'' ? word[1..^1].Replace("''", "'").Replace("\\n", "\n") : word;

    void Complain(int line, string what) => Log.Error($"{path}.node({line}): {what}");
}
