using System.Globalization;

namespace WireFiles;

/// <summary>
/// Reads the records of a .wire file:
/// <code>
/// namespace net
/// request 4121 CSOpenReq -> CSOpenRes     // without an arrow the next id answers, if its class ends in Res
///   RoleName string(64)                   // most bytes, closing 0 included
///   Param    i32[3]                       // always all three
///   ItemCnt  i32
///   Items    CSItem[ItemCnt&lt;=200]         // as many as ItemCnt says; a list that was given counts itself
///   HaveMap  u8
///   Map      CSMap if HaveMap             // travels only if HaveMap is 1
///   Kind     u8 ItemKind                  // holds a value of that enumeration
///   Detail   CSDetail by Kind             // a union; its members are "Name Class = value"
/// table ShopConfig one by ShopID, Slot; group by ShopID
///   ItemID   u32 -> GoodsConfig           // points into that table
/// </code>
/// </summary>
public static class WireFile
{
    public static List<WireClass> Parse(string text, Action<int, string> fault)
    {
        var classes = new List<WireClass>();
        string space = "";
        int number = 0;
        foreach (string whole in text.Split('\n'))
        {
            number++;
            int comment = whole.IndexOf("//", StringComparison.Ordinal);
            string doc = comment < 0 ? "" : whole.Substring(comment + 2).Trim();
            string line = (comment < 0 ? whole : whole.Substring(0, comment)).TrimEnd();
            if (line.Length == 0)
                continue;
            var words = line.Split([' ', '\t'], StringSplitOptions.RemoveEmptyEntries);
            try
            {
                if (line[0] == ' ')
                {
                    if (classes.Count == 0)
                        throw new FormatException("a field before the first record");
                    var field = Field(words, classes[classes.Count - 1]);
                    (field.Doc, field.Line) = (doc, number);
                    classes[classes.Count - 1].Fields.Add(field);
                }
                else if (words[0] == "namespace")
                    space = words[1];
                else
                {
                    var record = Class(words, line);
                    (record.Namespace, record.Doc, record.Line) = (space, doc, number);
                    classes.Add(record);
                }
            }
            catch (FormatException e)
            {
                fault(number, e.Message);
            }
            catch (IndexOutOfRangeException)
            {
                fault(number, "the line breaks off");
            }
        }
        return classes;
    }

    static WireClass Class(string[] words, string line)
    {
        var record = new WireClass();
        switch (words[0])
        {
            case "struct":
                record.Kind = WireKind.Struct;
                break;
            case "union":
                record.Kind = WireKind.Union;
                break;
            case "request":
                record.Kind = WireKind.Request;
                break;
            case "reply":
                record.Kind = WireKind.Reply;
                break;
            case "push":
                record.Kind = WireKind.Push;
                break;
            case "table":
                record.Kind = WireKind.Table;
                break;
            default:
                throw new FormatException($"unknown word '{words[0]}'");
        }
        int next = 1;
        if (record.IsMessage)
            record.Id = Number(words[next++]);
        record.Name = words[next++];
        record.Member = record.Name.StartsWith("CS") ? record.Name.Substring(2) : record.Name;
        if (record.Kind == WireKind.Table)
        {
            string keys = line.Substring(line.IndexOf(record.Name, StringComparison.Ordinal) + record.Name.Length);
            foreach (string key in keys.Split(';'))
                record.Keys.Add(Key(key));
            return record;
        }
        for (; next < words.Length; next += 2)
        {
            if (words[next] == "->")
                record.Reply = words[next + 1];
            else if (words[next] == "as")
                record.Member = words[next + 1];
            else
                throw new FormatException($"unknown word '{words[next]}'");
        }
        return record;
    }

    static WireKey Key(string text)
    {
        var words = text.Split([' ', ','], StringSplitOptions.RemoveEmptyEntries);
        if (words.Length == 0 || !Enum.TryParse(words[0], true, out WireRows rows))
            throw new FormatException("a table says one, group, list, first or none");
        bool keyed = rows is WireRows.One or WireRows.Group;
        if (keyed != words.Length > 2 || (keyed && words[1] != "by"))
            throw new FormatException($"'{words[0]}' and its key columns do not fit");
        return new WireKey(rows, words.Skip(2).ToArray());
    }

    static WireField Field(string[] words, WireClass record)
    {
        var field = new WireField { Name = words[0] };
        string type = words[1];
        if (type.EndsWith("]"))
        {
            int open = type.IndexOf('[');
            string size = type.Substring(open + 1, type.Length - open - 2);
            int counted = size.IndexOf("<=", StringComparison.Ordinal);
            if (counted >= 0)
                field.Count = Known(size.Substring(0, counted), record);
            field.Capacity = Number(counted < 0 ? size : size.Substring(counted + 2));
            type = type.Substring(0, open);
        }
        if (type.StartsWith("string("))
        {
            field.Max = Number(type.Substring(7, type.Length - 8));
            type = "string";
        }
        field.Type = type;
        if (type == "string" && field.Max == 0)
            throw new FormatException("a text says its most bytes: string(64)");
        for (int i = 2; i < words.Length; i += 2)
        {
            if (words[i] == "if")
                field.Gate = Known(words[i + 1], record);
            else if (words[i] == "by")
                field.Selector = Known(words[i + 1], record);
            else if (words[i] == "->")
                field.Ref = words[i + 1];
            else if (words[i] == "=")
                field.Value = Number(words[i + 1]);
            else
                field.Enum = words[i--];
        }
        return field;
    }

    static string Known(string field, WireClass record) =>
        record.Fields.Any(f => f.Name == field) ? field : throw new FormatException($"no field '{field}' stands before this one");

    static int Number(string word) =>
        int.TryParse(word, NumberStyles.None, CultureInfo.InvariantCulture, out int number)
            ? number
            : throw new FormatException($"'{word}' is no number");
}
