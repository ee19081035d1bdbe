/*
 * Finds concrete classes that derive from BehaviourTask or SharedVariable and passes their full
 * names to Registrations.Write. The first step looks at syntax alone: a class without a base list
 * cannot be one of them, so the dearer question to the semantic model is spared.
 */
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp.Syntax;

namespace Tavrin.Generators.Components;

/// <summary>Registers the tasks and kinds of variables that behaviour trees can name.</summary>
[Generator]
public sealed class TreeTypeGenerator : IIncrementalGenerator
{
    public void Initialize(IncrementalGeneratorInitializationContext context)
    {
        var types = context.SyntaxProvider.CreateSyntaxProvider(
            static (node, _) => node is ClassDeclarationSyntax { BaseList: not null },
            static (syntax, cancel) => syntax.SemanticModel.GetDeclaredSymbol(syntax.Node, cancel) is INamedTypeSymbol { IsAbstract: false } type && type.IsPartOfTrees()
                ? type.ToDisplayString(SymbolDisplayFormat.FullyQualifiedFormat)
                : null);
        Registrations.Write(context, types, "RegisteredTreeTypes", "TreeTypes");
    }
}
