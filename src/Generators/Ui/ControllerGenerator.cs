using System.Linq;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp.Syntax;

namespace GameLogic;

/// <summary>Finds the controllers of all features, so that no list must name them.</summary>
[Generator]
public sealed class ControllerGenerator : IIncrementalGenerator
{
    public void Initialize(IncrementalGeneratorInitializationContext context)
    {
        var names = context
            .SyntaxProvider.CreateSyntaxProvider(
                (node, _) =>
                    node is ClassDeclarationSyntax { BaseList: { } bases } && bases.Types.Any(t => t.Type.ToString() == "UiController"),
                (c, _) => ((ClassDeclarationSyntax)c.Node).Identifier.Text
            )
            .Collect()
            .Select(
                (all, _) =>
                    string.Concat(
                        all.OrderBy(name => name, StringComparer.Ordinal).Select(name => $"        sys.AddController<{name}>();\n")
                    )
            );
        context.RegisterSourceOutput(names, (output, calls) =>
        {
            if (calls != "")
                output.AddSource(
                    "UiControllers.cs",
                    $"namespace GameLogic;\n\nstatic class UiControllers\n{{\n    public static void RegistAll(UISys sys)\n    {{\n{calls}    }}\n}}\n"
                );
        });
    }
}
