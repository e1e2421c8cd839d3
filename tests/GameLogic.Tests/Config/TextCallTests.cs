using System.Runtime.CompilerServices;
using System.Text.RegularExpressions;
using GameLogic;
using Xunit;

/// <summary>A text that gets another number of arguments than it takes shows its bare placeholders.</summary>
public partial class TextCallTests
{
    [Fact]
    public void Every_call_passes_as_many_arguments_as_its_text_takes()
    {
        var takes = new ResDictionary<uint, ResDef.TextConfig>(row => row.ID);
        var faults = new List<string>();
        foreach (
            string file in Directory.EnumerateFiles(
                Path.GetFullPath(Path.Combine(Here(), "../../../../src/GameLogic")),
                "*.cs",
                SearchOption.AllDirectories
            )
        )
        {
            string code = File.ReadAllText(file);
            foreach (Match call in Call().Matches(code))
            {
                string method = call.Groups[1].Value;
                var arguments = Arguments(code, call.Index + call.Length);
                if (method == "Refuse")
                    arguments.RemoveAt(0); // the condition
                int given = arguments.Count - 1;
                bool filledLater = given == 0 && method == "GetText",
                    passedOn = given > 0 && arguments[1] == "args";
                if (filledLater || passedOn || arguments.Count == 0 || arguments[0].StartsWith("new"))
                    continue;
                foreach (Match name in Name().Matches(WithoutCalls(arguments[0])))
                    if (Enum.TryParse(name.Value, out TextDefine id) && takes[(uint)id]!.ArgNum != given)
                        faults.Add(
                            $"{Path.GetFileName(file)}({code.AsSpan(0, call.Index).Count('\n') + 1}): "
                                + $"{id} takes {takes[(uint)id]!.ArgNum} arguments, not {given}"
                        );
            }
        }
        Assert.True(faults.Count == 0, string.Join("\n", faults));
    }

    [Theory]
    [InlineData("ID_A, F(1, 2), $\"{x}, )\")", 3)]
    [InlineData("cond ? ID_A : ID_B)", 1)]
    [InlineData("ID_A, [1, 2], (a, b) => { f(a, b); })", 3)]
    public void Arguments_are_told_apart(string code, int count) => Assert.Equal(count, Arguments(code, 0).Count);

    /// <summary>Calls within an argument are looked at by themselves.</summary>
    static string WithoutCalls(string argument)
    {
        for (string before = ""; before != argument; )
            (before, argument) = (argument, InnerCall().Replace(argument, ""));
        return argument;
    }

    static List<string> Arguments(string code, int at)
    {
        var found = new List<string>();
        int depth = 0,
            start = at;
        for (bool quoted = false; at < code.Length; at++)
        {
            char c = code[at];
            if (c == '"' && code[at - 1] != '\\')
                quoted = !quoted;
            if (quoted)
                continue;
            if (c is '(' or '[' or '{')
                depth++;
            if ((c == ',' && depth == 0) || (c is ')' or ']' or '}' && depth-- == 0))
            {
                found.Add(code[start..at].Trim());
                start = at + 1;
                if (c != ',')
                    break;
            }
        }
        return found;
    }

    static string Here([CallerFilePath] string path = "") => path;

    [GeneratedRegex(@"\b(GetText|ShowTipMsg|ShowErrTips|Tip|Set|Refuse)\(")]
    private static partial Regex Call();

    [GeneratedRegex(@"\bID_\w+")]
    private static partial Regex Name();

    [GeneratedRegex(@"\w\([^()]*\)")]
    private static partial Regex InnerCall();
}
