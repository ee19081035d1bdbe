using Microsoft.CodeAnalysis;

namespace Tavrin.Generators.Components;

/// <summary>Questions about types that the engine treats in a way of their own.</summary>
static class EngineTypes
{
    public static bool IsComponent(this ITypeSymbol? type) => type.IsOrDerivesFrom("Component");

    public static bool IsAsset(this ITypeSymbol? type) => type.IsOrDerivesFrom("Asset");

    public static bool IsPartOfTrees(this ITypeSymbol? type) => type.IsOrDerivesFrom("BehaviourTask") || type.IsOrDerivesFrom("SharedVariable");

    public static bool IsSceneObject(this ITypeSymbol? type) => type.IsOrDerivesFrom("SceneObject");

    /// <summary>A class of plain values, which is copied with whoever holds it; assets are shared.</summary>
    public static bool IsRecord(this ITypeSymbol type) =>
        type.GetAttributes().Any(static a => a.AttributeClass?.Name == "SavedAttribute") && !type.IsAsset();

    /// <summary>What an array or a list holds; null for any other type.</summary>
    public static ITypeSymbol? Element(this ITypeSymbol type) => type switch
    {
        IArrayTypeSymbol { Rank: 1 } array => array.ElementType,
        INamedTypeSymbol { Name: "List", ContainingNamespace.Name: "Generic" } list => list.TypeArguments[0],
        _ => null,
    };

    /// <summary>
    /// Templates can set such values, and copies take them over. Anything else belongs to its component alone: two that
    /// held the same dictionary would spoil it for each other.
    /// </summary>
    public static bool CanBeSaved(this ITypeSymbol type)
    {
        var value = type.Element() ?? type;
        return value.IsValueType || value.SpecialType == SpecialType.System_String
            || value.IsComponent() || value.IsSceneObject() || value.IsAsset() || value.IsRecord();
    }

    static bool IsOrDerivesFrom(this ITypeSymbol? type, string name)
    {
        for (; type != null; type = type.BaseType)
            if (type.Name == name && type.ContainingNamespace is { Name: "Engine", ContainingNamespace.Name: "Tavrin" }) return true;
        return false;
    }
}
