using System.Collections.Immutable;
using System.Text;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp.Syntax;
using Microsoft.CodeAnalysis.Text;

namespace GameLogic;

/// <summary>Writes, for each class of the .ui files, its fields, their binding and its window traits.</summary>
[Generator]
public sealed class UiGenerator : IIncrementalGenerator
{
    static readonly DiagnosticDescriptor s_fault = new("UI001", "Fault in a .ui file", "{0}", "ui", DiagnosticSeverity.Error, true);

    public void Initialize(IncrementalGeneratorInitializationContext context)
    {
        var files = context.AdditionalTextsProvider.Where(f => f.Path.EndsWith(".ui"));
        var classes = context
            .SyntaxProvider.CreateSyntaxProvider(
                (node, _) => node is ClassDeclarationSyntax,
                (c, _) => new Declared((ClassDeclarationSyntax)c.Node)
            )
            .Collect()
            .Select((all, _) => new DeclaredClasses(all));
        context.RegisterSourceOutput(files.Combine(classes), (output, pair) => new UiWriter(output, pair.Left, pair.Right).Write());
    }

    readonly record struct Declared(string Name, bool HasBase)
    {
        public Declared(ClassDeclarationSyntax node)
            : this(node.Identifier.Text, node.BaseList != null) { }
    }

    /// <summary>Equal as long as no class appears or vanishes, so that editing a method writes nothing anew.</summary>
    sealed class DeclaredClasses : IEquatable<DeclaredClasses>
    {
        readonly HashSet<string> m_all = [],
            m_withBase = [];

        public DeclaredClasses(ImmutableArray<Declared> all)
        {
            foreach (var c in all)
            {
                m_all.Add(c.Name);
                if (c.HasBase)
                    m_withBase.Add(c.Name);
            }
        }

        public bool HasCode(string name) => m_all.Contains(name);

        public bool HasBase(string name) => m_withBase.Contains(name);

        public bool Equals(DeclaredClasses? other) =>
            other != null && m_all.SetEquals(other.m_all) && m_withBase.SetEquals(other.m_withBase);

        public override bool Equals(object? other) => Equals(other as DeclaredClasses);

        public override int GetHashCode() => m_all.Count * 397 + m_withBase.Count;
    }

    sealed class UiWriter(SourceProductionContext output, AdditionalText file, DeclaredClasses classes)
    {
        readonly StringBuilder m_code = new("#nullable enable\nnamespace GameLogic;\n");

        public void Write()
        {
            foreach (var block in UiFile.Parse(file.GetText()!.ToString(), Fault))
                if (block.Name[0] != '@')
                    WriteClass(block);
            string name = Path.GetFileName(Path.GetDirectoryName(file.Path)) + "." + Path.GetFileNameWithoutExtension(file.Path) + ".ui.cs";
            output.AddSource(name, SourceText.From(m_code.ToString(), Encoding.UTF8));
        }

        void Fault(int row, string message)
        {
            var at = new LinePosition(row - 1, 0);
            output.ReportDiagnostic(Diagnostic.Create(s_fault, Location.Create(file.Path, default, new LinePositionSpan(at, at)), message));
        }

        void WriteClass(UiLine block)
        {
            string name = block.Name;
            var style = new UiStyle();
            block.Words.ForEach(w => style.Add(w));
            m_code.Append(At(block)).Append($"partial class {name}{(classes.HasBase(name) ? "" : " : UIWindowWidget")}\n{{\n");
            if (style.Top)
                m_code.Append("    public override UIWindowType GetWindowType() => UIWindowType.WindowTop;\n");
            if (style.Modal != "")
                m_code.Append($"    public override ModalType GetModalType() => ModalType.{style.Modal};\n");

            var bind = new StringBuilder();
            WriteNode(block, block, bind, []);
            m_code
                .Append("#line hidden\n    protected override void ScriptGenerator()\n    {\n        base.ScriptGenerator();\n")
                .Append(bind)
                .Append("#line hidden\n    }\n}\n");
        }

        void WriteNode(UiLine block, UiLine line, StringBuilder bind, HashSet<string> seen)
        {
            // an unknown text id fails to compile at the line that names it
            if (line.Text.StartsWith("$"))
                bind.Append(At(line)).Append($"        _ = TextDefine.{line.Text.Substring(1)};\n");
            if (line != block && line.Name.StartsWith("m_"))
            {
                string kind = UiKind.Of(line),
                    type = line.Many ? $"Rows<{kind}>" : kind;
                if (UiKind.IsSlip(line))
                    Fault(line.Row, $"{line.Name}: begin its second word with a capital, or name its class");
                if (!seen.Add(line.Name))
                    Fault(line.Row, $"{block.Name} has two nodes {line.Name}");
                m_code.Append(At(line)).Append($"    internal {type} {line.Name} = null!;\n");
                bind.Append(At(line)).Append($"        {line.Name} = Bind<{type}>(\"{line.Name}\");\n");
                if (kind == "Button" && !line.Many && classes.HasCode(block.Name) && line.Name.Length > 5)
                    bind.Append(At(line)).Append($"        {line.Name}.Click(OnClick{line.Name.Substring(5)}Btn);\n");
            }
            foreach (var kid in line.Kids)
                WriteNode(block, kid, bind, seen);
        }

        string At(UiLine line) => $"#line {line.Row} \"{file.Path}\"\n";
    }
}
