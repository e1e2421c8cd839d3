using System.Text;
using WireFiles;

namespace Records;

/// <summary>The packet's body: each message under its name, and a new one for an id.</summary>
static class BodyWriter
{
    const int Block = 64;

    public static string Write(List<WireClass> messages)
    {
        var code = new StringBuilder(
            "#pragma warning disable\n#nullable enable annotations\nnamespace net;\npublic sealed partial class CSPkgBody\n{\n"
        );
        foreach (var m in messages)
            code.Append($"public {m.Name} {m.Member} {{ get => As<{m.Name}>(); set => Message = value; }}\n");
        code.Append($"public static readonly int[] Ids = [{string.Join(", ", messages.Select(m => m.Id))}];\n");

        // blocks, so that the first message does not compile code for all of them
        code.Append($"public static IMessage? Make(int id) => (id / {Block}) switch\n{{\n");
        var blocks = messages.GroupBy(m => m.Id / Block).ToList();
        foreach (var block in blocks)
            code.Append($"{block.Key} => Make{block.Key}(id),\n");
        code.Append("_ => null,\n};\n");
        foreach (var block in blocks)
        {
            code.Append($"static IMessage? Make{block.Key}(int id) => id switch\n{{\n");
            foreach (var m in block)
                code.Append($"{m.Id} => new {m.Name}(),\n");
            code.Append("_ => null,\n};\n");
        }
        return code.Append("}\n").ToString();
    }
}
