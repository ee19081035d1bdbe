using System.Text;
using Microsoft.CodeAnalysis;

namespace Tavrin.Generators.Components;

/// <summary>Writes the code that copies a value into a copied tree, with a method for each record that it meets.</summary>
sealed class RecordCopies
{
    /// <summary>Stands between the methods.</summary>
    public const char Separator = '\0';

    readonly HashSet<string> known = [];
    readonly StringBuilder methods = new();

    public override string ToString() => methods.ToString();

    /// <summary>The expression for the copy of a value.</summary>
    public string Copy(ITypeSymbol type, string value)
    {
        if (IsRecord(type)) return $"{Method(type)}({value})";
        var element = type switch
        {
            IArrayTypeSymbol { Rank: 1 } array => array.ElementType,
            INamedTypeSymbol { Name: "List", ContainingNamespace.Name: "Generic" } list => list.TypeArguments[0],
            _ => null,
        };
        if (element != null) return IsRecord(element) ? $"Copies.Of({value}, {Method(element)})" : $"Copies.Of({value})";
        var isPart = type is { Name: "SceneObject", ContainingNamespace.Name: "Engine" } || ComponentGenerator.IsComponent(type as INamedTypeSymbol);
        return isPart ? $"Copies.Of({value})" : value;
    }

    /// <summary>A type marked as saved; assets are shared, not copied.</summary>
    static bool IsRecord(ITypeSymbol type) =>
        type.GetAttributes().Any(static a => a.AttributeClass?.Name == "SavedAttribute") && type.BaseType?.Name != "Asset";

    string Method(ITypeSymbol type)
    {
        var typeName = type.WithNullableAnnotation(NullableAnnotation.None).ToDisplayString(SymbolDisplayFormat.FullyQualifiedFormat);
        var name = "CopyOf_" + new string([.. typeName.Replace("global::", "").Select(static c => char.IsLetterOrDigit(c) ? c : '_')]);
        if (!known.Add(name)) return name;
        var values = new StringBuilder();
        foreach (var member in type.GetMembers())
        {
            if (member.IsStatic || member.IsImplicitlyDeclared || member.DeclaredAccessibility != Accessibility.Public) continue;
            var memberType = member switch
            {
                IFieldSymbol { IsReadOnly: false, IsConst: false } field => field.Type,
                IPropertySymbol { IsIndexer: false, GetMethod: not null, SetMethod.DeclaredAccessibility: Accessibility.Public } property => property.Type,
                _ => null,
            };
            if (memberType != null) values.Append($" {member.Name} = {Copy(memberType, "v." + member.Name)},");
        }
        var none = type.IsValueType ? "" : "v == null ? null : ";
        methods.Append($"\n    static {typeName} {name}({typeName} v) => {none}new() {{{values} }};\n").Append(Separator);
        return name;
    }
}
