using System.Text;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp.Syntax;
using Microsoft.CodeAnalysis.Text;

namespace Events;

/// <summary>Writes, for each event interface, the ids that listeners name and the sender that raises its events.</summary>
[Generator]
public sealed class EventGenerator : IIncrementalGenerator
{
    const string Marker = "GameLogic.DEventInterface";

    public void Initialize(IncrementalGeneratorInitializationContext context)
    {
        var interfaces = context.SyntaxProvider.ForAttributeWithMetadataName(
            Marker,
            (node, _) => node is InterfaceDeclarationSyntax,
            (c, _) => Read(c)
        );
        context.RegisterSourceOutput(interfaces, (output, one) =>
            output.AddSource(one.Name + ".cs", SourceText.From(Write(one), Encoding.UTF8))
        );
        context.RegisterSourceOutput(interfaces.Select((i, _) => (i.Name, i.Logic)).Collect(), (output, all) =>
        {
            if (all.IsEmpty)
                return;
            var code = new StringBuilder("#pragma warning disable\nnamespace GameLogic;\n");
            foreach (bool logic in new[] { true, false })
            {
                code.Append(
                    $"static class RegisterEventInterface_{(logic ? "Logic" : "UI")}\n{{\npublic static void Register(DEventMgr mgr)\n{{\nvar dispatcher = mgr.GetDispatcher();\n"
                );
                foreach (var (name, _) in all.Where(i => i.Logic == logic).OrderBy(i => i.Name, StringComparer.OrdinalIgnoreCase))
                    code.Append($"mgr.RegWrapInterface<{name}>(new {name}_Gen(dispatcher));\n");
                code.Append("}\n}\n");
            }
            output.AddSource("RegisterEventInterface.cs", SourceText.From(code.ToString(), Encoding.UTF8));
        });
    }

    /// <summary>Texts only, so that an unchanged interface is written once.</summary>
    sealed record Interface(string Name, bool Logic, string Ids, string Sends);

    static Interface Read(GeneratorAttributeSyntaxContext context)
    {
        var symbol = (INamedTypeSymbol)context.TargetSymbol;
        var marker = context.Attributes[0].ConstructorArguments;
        var type = SymbolDisplayFormat.FullyQualifiedFormat.AddMiscellaneousOptions(
            SymbolDisplayMiscellaneousOptions.IncludeNullableReferenceTypeModifier
        );
        var ids = new StringBuilder();
        var sends = new StringBuilder();
        foreach (var method in symbol.GetMembers().OfType<IMethodSymbol>())
        {
            var types = method.Parameters.Select(p => p.Type.ToDisplayString(type)).ToList();
            ids.Append(Id(symbol.Name, method.Name, types.Count == 0 ? "" : $"<{string.Join(", ", types)}>"));
            string declared = string.Join(", ", method.Parameters.Select((p, i) => $"{types[i]} @{p.Name}"));
            string passed = string.Concat(method.Parameters.Select(p => $", @{p.Name}"));
            sends.Append($"public void {method.Name}({declared}) => m_dispatcher.Send({symbol.Name}_Event.{method.Name}.Id{passed});\n");
        }
        foreach (var unraised in marker[1].Values)
            ids.Append(Id(symbol.Name, (string)unraised.Value!, ""));
        return new Interface(symbol.Name, (int)marker[0].Value! == 1, ids.ToString(), sends.ToString());
    }

    static string Id(string owner, string name, string arguments) =>
        $"public static readonly EventId{arguments} {name} = new(\"{owner}.{name}\");\n";

    static string Write(Interface one)
    {
        var code = new StringBuilder("#pragma warning disable\n#nullable enable annotations\nnamespace GameLogic;\n");
        if (one.Ids != "")
            code.Append($"public static class {one.Name}_Event\n{{\n{one.Ids}}}\n");
        return code.Append($"sealed class {one.Name}_Gen(DEventDispatcher m_dispatcher) : {one.Name}\n{{\n{one.Sends}}}\n").ToString();
    }
}
