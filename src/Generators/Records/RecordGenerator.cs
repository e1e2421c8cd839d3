using System.Text;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.Text;
using WireFiles;

namespace Records;

/// <summary>Writes the classes of the .wire files: their fields, and how they travel.</summary>
[Generator]
public sealed class RecordGenerator : IIncrementalGenerator
{
    static readonly DiagnosticDescriptor s_fault = new("WIRE001", "Fault in a .wire file", "{0}", "wire", DiagnosticSeverity.Error, true);

    public void Initialize(IncrementalGeneratorInitializationContext context)
    {
        var files = context.AdditionalTextsProvider.Where(f => f.Path.EndsWith(".wire")).Select((f, _) => new Source(f));
        var index = files.Collect().Select((all, _) => new RecordIndex(all.SelectMany(f => f.Classes)));
        context.RegisterSourceOutput(files.Combine(index), (output, pair) =>
        {
            var (file, known) = pair;
            foreach (var (line, message) in file.Faults.Concat(known.Faults(file.Classes)))
            {
                var at = new LinePosition(line - 1, 0);
                output.ReportDiagnostic(
                    Diagnostic.Create(s_fault, Location.Create(file.Path, default, new LinePositionSpan(at, at)), message)
                );
            }
            string name =
                Path.GetFileName(Path.GetDirectoryName(file.Path)) + "." + Path.GetFileNameWithoutExtension(file.Path) + ".wire.cs";
            output.AddSource(name, SourceText.From(new RecordWriter(known).Write(file.Classes), Encoding.UTF8));
        });
        context.RegisterSourceOutput(index, (output, known) =>
        {
            if (known.Messages.Count > 0)
                output.AddSource("Body.wire.cs", SourceText.From(BodyWriter.Write(known.Messages), Encoding.UTF8));
        });
    }

    sealed class Source
    {
        public readonly string Path;
        public readonly List<WireClass> Classes;
        public readonly List<(int Line, string Message)> Faults = [];

        public Source(AdditionalText file)
        {
            Path = file.Path;
            Classes = WireFile.Parse(file.GetText()!.ToString(), (line, message) => Faults.Add((line, message)));
        }
    }
}
