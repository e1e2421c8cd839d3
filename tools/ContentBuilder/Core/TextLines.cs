namespace ContentBuilder.Core;

/// <summary>Lines of our own text formats: what stands behind // is a remark, and blank lines say nothing.</summary>
static class TextLines
{
    public static IEnumerable<(string Text, int Line)> Read(IEnumerable<string> lines) =>
        lines.Select((text, i) => (text.Split("//")[0].Trim(), i + 1)).Where(line => line.Item1 != "");
}
