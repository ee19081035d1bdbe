/*
 * Finds the types that bear SavedAttribute and passes the full names of those that are concrete
 * and derive from Asset to Registrations.Write. The others yield null, as abstract types and plain
 * records are not registered.
 */
using Microsoft.CodeAnalysis;

namespace Tavrin.Generators.Components;

/// <summary>Registers the records that can be files of their own.</summary>
[Generator]
public sealed class DataAssetGenerator : IIncrementalGenerator
{
    public void Initialize(IncrementalGeneratorInitializationContext context)
    {
        var records = context.SyntaxProvider.ForAttributeWithMetadataName("Tavrin.Engine.SavedAttribute",
            static (_, _) => true,
            static (found, _) => found.TargetSymbol is INamedTypeSymbol { IsAbstract: false } type && type.IsAsset() ? type.ToDisplayString(SymbolDisplayFormat.FullyQualifiedFormat) : null);
        Registrations.Write(context, records, "RegisteredData", "DataFormat");
    }
}
