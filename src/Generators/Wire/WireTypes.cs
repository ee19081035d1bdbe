using System.Text;
using Microsoft.CodeAnalysis;

namespace Tavrin.Generators.Wire;

/// <summary>
/// Knows how types travel, and writes the methods of those that have no form yet. Writer and reader come from the same
/// walk over the type, so they cannot differ.
/// </summary>
sealed class WireTypes(WireSource source)
{
    readonly Dictionary<string, WireForm> known = [];

    /// <summary>The form of a type, which <paramref name="user"/> sends; null, with an error, when it cannot travel.</summary>
    public WireForm? Find(ITypeSymbol type, ISymbol user)
    {
        // The compiler reports a type that doesn't exist.
        if (type.TypeKind == TypeKind.Error) return null;
        var name = type.PlainName();
        if (known.TryGetValue(name, out var form)) return form;
        form = BuiltIn(type, name) ?? HandWritten(type, name) ?? Generated(type, name, user);
        if (form != null) known[name] = form;
        else source.Report(WireDiagnostics.Unsupported, user, type.ToDisplayString());
        return form;
    }

    static WireForm? BuiltIn(ITypeSymbol type, string name)
    {
        // Whoever closes a generic class names the type, and registers its form.
        if (type is ITypeParameterSymbol) return new WireForm($"global::Tavrin.Network.Wire<{name}>.Write", $"global::Tavrin.Network.Wire<{name}>.Read", 1);
        (string Method, int Size)? found = type.SpecialType switch
        {
            SpecialType.System_Byte => ("Byte", 1),
            SpecialType.System_Boolean => ("Bool", 1),
            SpecialType.System_UInt16 => ("UInt16", 2),
            SpecialType.System_Int32 => ("Int32", 4),
            SpecialType.System_UInt32 => ("UInt32", 4),
            SpecialType.System_UInt64 => ("UInt64", 8),
            SpecialType.System_Single => ("Float", 4),
            SpecialType.System_String => ("Text", 2),
            _ => name switch
            {
                "global::System.Numerics.Vector2" => ("Vector2", 8),
                "global::System.Numerics.Vector3" => ("Vector3", 12),
                "global::System.Numerics.Quaternion" => ("Quaternion", 16),
                "global::Tavrin.Network.NetworkIdentity" => ("Identity", 4),
                _ => null,
            },
        };
        return found is var (method, size)
            ? new WireForm($"Write{method}", $"Read{method}", size) { IsBuiltIn = true, IsPlain = method is not ("Bool" or "Text" or "Identity") }
            : null;
    }

    WireForm? HandWritten(ITypeSymbol type, string name)
    {
        if (type.NetworkAttribute("WireFormat") is not { } attribute) return null;
        string? writer = null, reader = null;
        foreach (var holder in attribute.ConstructorArguments.SelectMany(static a => a.Values).Select(static v => v.Value).OfType<INamedTypeSymbol>())
            foreach (var method in holder.GetMembers().OfType<IMethodSymbol>())
            {
                if (!method.IsStatic) continue;
                var first = method.Parameters.FirstOrDefault()?.Type;
                if (first.IsNetwork("NetworkWriter") && method.Parameters.Length == 2 && method.Parameters[1].Type.PlainName() == name)
                    writer = $"{holder.PlainName()}.{method.Name}";
                if (first.IsNetwork("NetworkReader") && method.Parameters.Length == 1 && method.ReturnType.PlainName() == name)
                    reader = $"{holder.PlainName()}.{method.Name}";
            }
        if (writer == null || reader == null) return null;
        source.Methods.Add(new WireMethods(name, WireKind.HandWritten, "", $"{writer}, {reader}", ""));
        return new WireForm(writer, reader, 1);
    }

    WireForm? Generated(ITypeSymbol type, string name, ISymbol user)
    {
        var isRecord = type is INamedTypeSymbol { IsGenericType: false, IsAbstract: false, TypeKind: TypeKind.Class or TypeKind.Struct, SpecialType: SpecialType.None }
            && !type.ContainingNamespace.ToDisplayString().StartsWith("System", StringComparison.Ordinal);
        var item = type is IArrayTypeSymbol { Rank: 1, ElementType: not IArrayTypeSymbol } array ? array.ElementType
            : type is INamedTypeSymbol { Name: "List", TypeArguments.Length: 1 } list ? list.TypeArguments[0]
            : null;
        var isEnum = type.TypeKind == TypeKind.Enum;
        if (!isRecord && !isEnum && item == null) return null;

        var suffix = item == null ? type.Name : item.MetadataName + (type is IArrayTypeSymbol ? "Array" : "List");
        var size = item != null || isEnum ? 4 : type.IsValueType ? 0 : 1;
        var form = new WireForm($"GeneratedNetworkCode._Write_{suffix}", $"GeneratedNetworkCode._Read_{suffix}", size);
        // Known before its members are, since a record may hold records of its own kind.
        known[name] = form;

        string write, read;
        if (isEnum)
        {
            write = "        writer.WriteInt32((int)value);\n";
            read = $"        return ({name})reader.ReadInt32();\n";
        }
        else if (item != null)
        {
            if (Find(item, user) is not { } itemForm) return null;
            (write, read) = type is IArrayTypeSymbol ? ArrayMethods(item, itemForm) : ListMethods(item, itemForm);
        }
        else
        {
            var members = RecordMembers((INamedTypeSymbol)type);
            if (members.Count == 0) return null;
            var writes = new StringBuilder();
            var reads = new StringBuilder();
            foreach (var (memberName, memberType, member) in members)
            {
                if (Find(memberType, member.Locations.Any(static l => l.IsInSource) ? member : user) is not { } memberForm) return null;
                if (type.IsValueType) size += memberForm.LeastSize;
                writes.Append($"        {memberForm.Write($"value.{memberName}")};\n");
                reads.Append($"            {memberName} = {memberForm.Read},\n");
            }
            var isMissing = type.IsValueType ? "" : "        writer.WriteBool(value != null);\n        if (value == null) return;\n";
            var mayMiss = type.IsValueType ? "" : "        if (!reader.ReadBool()) return null;\n";
            write = isMissing + writes;
            read = $"{mayMiss}        return new {name}\n        {{\n{reads}        }};\n";
            known[name] = form = form with { LeastSize = size };
        }

        var access = type.IsPublic() ? "public" : "internal";
        source.Methods.Add(new WireMethods(
            name,
            type.AllInterfaces.Any(static i => i.IsNetwork("INetworkMessage")) ? WireKind.Message : WireKind.Generated,
            suffix,
            $"_Write_{suffix}, _Read_{suffix}",
            $"    {access} static void _Write_{suffix}(NetworkWriter writer, {name} value)\n    {{\n{write}    }}\n\n"
            + $"    {access} static {name} _Read_{suffix}(NetworkReader reader)\n    {{\n{read}    }}\n"));
        return form;
    }

    static (string Write, string Read) ArrayMethods(ITypeSymbol item, WireForm form)
    {
        if (form.IsPlain) return ("        writer.WriteArray(value);\n", $"        return reader.ReadArray<{item.PlainName()}>();\n");
        return ($$"""
                    writer.WriteInt32(value?.Length ?? -1);
                    if (value == null) return;
                    foreach (var item in value) {{form.Write("item")}};

            """, $$"""
                    var count = reader.ReadArrayCount({{form.LeastSize}});
                    if (count < 0) return null;
                    var value = new {{item.PlainName()}}[count];
                    for (var i = 0; i < count; i++) value[i] = {{form.Read}};
                    return value;

            """);
    }

    /// <summary>A list is read until the bytes run out, whatever its count claims.</summary>
    static (string Write, string Read) ListMethods(ITypeSymbol item, WireForm form) => ($$"""
                writer.WriteInt32(value?.Count ?? -1);
                if (value == null) return;
                foreach (var item in value) {{form.Write("item")}};

        """, $$"""
                var count = reader.ReadInt32();
                if (count < 0) return null;
                var value = new global::System.Collections.Generic.List<{{item.PlainName()}}>(global::System.Math.Min(count, reader.Remaining / {{form.LeastSize}}));
                for (; count > 0; count--) value.Add({{form.Read}});
                return value;

        """);

    /// <summary>The values of a record, those of its base class first: public fields, and properties that can be set.</summary>
    static List<(string Name, ITypeSymbol Type, ISymbol Member)> RecordMembers(INamedTypeSymbol type)
    {
        var members = type.BaseType is { SpecialType: SpecialType.None } parent ? RecordMembers(parent) : [];
        foreach (var member in type.GetMembers())
        {
            if (member.IsStatic || member.IsImplicitlyDeclared && member is IFieldSymbol || member.DeclaredAccessibility != Accessibility.Public) continue;
            if (member is IFieldSymbol { IsReadOnly: false, IsConst: false } field) members.Add((field.Name, field.Type, field));
            if (member is IPropertySymbol { IsIndexer: false, SetMethod: not null } property) members.Add((property.Name, property.Type, property));
        }
        return members;
    }
}
