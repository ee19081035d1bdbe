/*
 * Builds source text for copying values: Copy returns an expression, and Method adds a copying
 * method for each record on the way. The two call each other, so records within records are
 * covered. ToString gives the methods gathered so far, so it is of use only after the calls to
 * Copy.
 */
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
        if (type.IsRecord()) return $"{Method(type)}({value})";
        // A list of records needs the element's method as well, to copy each one. Strings, numbers
        // and assets fall through to the last line and are taken as they are.
        if (type.Element() is { } element) return element.IsRecord() ? $"Copies.Of({value}, {Method(element)})" : $"Copies.Of({value})";
        return type.IsSceneObject() || type.IsComponent() ? $"Copies.Of({value})" : value;
    }

    string Method(ITypeSymbol type)
    {
        // Without the annotation, a nullable and a plain reference share one method.
        var typeName = type.WithNullableAnnotation(NullableAnnotation.None).ToDisplayString(SymbolDisplayFormat.FullyQualifiedFormat);
        var name = "CopyOf_" + new string([.. typeName.Replace("global::", "").Select(static c => char.IsLetterOrDigit(c) ? c : '_')]);
        // Noted before its members are visited: a record that holds its own kind finds the name
        // here, and the recursion ends.
        if (!known.Add(name)) return name;
        var values = new StringBuilder();
        foreach (var member in Members(type))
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

    /// <summary>Its own and those that it inherits.</summary>
    static IEnumerable<ISymbol> Members(ITypeSymbol type)
    {
        // Goes from the type up to its bases, so a name that is hidden or overridden is set once,
        // by the most derived member.
        var seen = new HashSet<string>();
        for (ITypeSymbol? t = type; t is { SpecialType: not SpecialType.System_Object }; t = t.BaseType)
            foreach (var member in t.GetMembers())
                if (seen.Add(member.Name)) yield return member;
    }
}
