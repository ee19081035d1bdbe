using Microsoft.CodeAnalysis;

namespace Tavrin.Generators.Wire;

/// <summary>Questions about types that the wire generator asks.</summary>
static class Symbols
{
    const string Network = "Tavrin.Network";

    static readonly SymbolDisplayFormat nullableFormat = SymbolDisplayFormat.FullyQualifiedFormat.AddMiscellaneousOptions(
        SymbolDisplayMiscellaneousOptions.IncludeNullableReferenceTypeModifier);

    /// <summary>With "global::", and with a question mark where null is allowed.</summary>
    public static string FullName(this ITypeSymbol type) => type.ToDisplayString(nullableFormat);

    /// <summary>The same without question marks.</summary>
    public static string PlainName(this ITypeSymbol type) => type.ToDisplayString(SymbolDisplayFormat.FullyQualifiedFormat);

    public static bool IsNetwork(this ISymbol? symbol, string name) =>
        symbol != null && symbol.Name == name && symbol.ContainingNamespace?.ToDisplayString() == Network;

    /// <summary>The class of the network layer from which a type derives, or which it is.</summary>
    public static INamedTypeSymbol? NetworkBase(this ITypeSymbol? type, string name)
    {
        for (; type != null; type = type.BaseType)
            if (type.IsNetwork(name)) return (INamedTypeSymbol)type;
        return null;
    }

    public static AttributeData? NetworkAttribute(this ISymbol symbol, string name) =>
        symbol.GetAttributes().FirstOrDefault(a => a.AttributeClass.IsNetwork(name + "Attribute"));

    public static bool IsPublic(this ITypeSymbol type)
    {
        if (type is IArrayTypeSymbol array) return array.ElementType.IsPublic();
        if (type is INamedTypeSymbol { IsGenericType: true } generic && !generic.TypeArguments.All(IsPublic)) return false;
        for (ITypeSymbol? t = type; t != null; t = t.ContainingType)
            if (t.DeclaredAccessibility != Accessibility.Public) return false;
        return true;
    }
}
