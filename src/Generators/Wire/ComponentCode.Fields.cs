using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.CSharp.Syntax;

namespace Tavrin.Generators.Wire;

/// <summary>Synchronised properties: their accessors, and the methods that write, read and compare them.</summary>
sealed partial class ComponentCode
{
    void WriteFields(List<IPropertySymbol> properties)
    {
        if (CountInherited(static t => t.GetMembers().Count(static m => m.NetworkAttribute("Synced") != null)) > MostFields)
            source.Report(WireDiagnostics.TooMany, type, type.Name, $"{MostFields} synchronised properties");

        code.Append($"\n    protected new const int FieldCount = {parent}.FieldCount + {properties.Count};\n");
        string writes = "", reads = "", hooks = "", comparisons = "";
        for (var i = 0; i < properties.Count; i++)
        {
            var property = properties[i];
            if (property is not { IsPartialDefinition: true, GetMethod: not null, SetMethod: not null })
            {
                source.Report(WireDiagnostics.NotPartialProperty, property, property.Name);
                continue;
            }
            if (types.Find(property.Type, property) is not { } form) continue;
            var (name, typeName) = (property.Name, property.Type.FullName());
            var number = $"{name}_Field";
            var bit = $"(1UL << {number})";
            var hook = property.NetworkAttribute("Synced")!.ConstructorArguments.FirstOrDefault().Value as string;
            var isReference = property.Type.IsNetwork("NetworkIdentity");
            code.Append($"    const int {number} = {parent}.FieldCount + {i};\n");
            if (isReference) code.Append($"    LateIdentity {name}_Late;\n");
            if (hook != null) code.Append($"    {typeName} {name}_Old;\n");
            code.Append(Property(property, typeName, number, hook, isReference));

            // The properties may bear the names of the methods' own variables.
            writes += $"        if ((changed & {bit}) != 0) {form.Write($"this.{name}")};\n";
            var (store, read) = isReference ? ($"{name}_Late", "new LateIdentity(reader.ReadUInt32())") : ($"this.{name}", form.Read);
            if (hook == null)
            {
                reads += $"        if ((changed & {bit}) != 0) {store} = {read};\n";
                continue;
            }
            var equals = $"global::System.Collections.Generic.EqualityComparer<{typeName}>.Default.Equals";
            var isSame = isReference ? $"{store}.NetId == value.NetId" : $"{equals}({store}, value)";
            reads += $$"""
                        if ((changed & {{bit}}) != 0)
                        {
                            var value = {{read}};
                            if (!({{isSame}}))
                            {
                                {{name}}_Old = this.{{name}};
                                {{store}} = value;
                                HookLater({{number}});
                            }
                        }

                """;
            hooks += $$"""
                        if ((fields & {{bit}}) != 0)
                        {
                            var old = {{name}}_Old;
                            {{name}}_Old = default!;
                            try { {{hook}}(old, this.{{name}}); }
                            catch (global::System.Exception error) { LogError(error); }
                        }

                """;
            comparisons += $$"""
                        if (!{{equals}}(this.{{name}}, other.{{name}}))
                        {
                            {{name}}_Old = other.{{name}};
                            HookLater({{number}});
                        }

                """;
        }
        code.Append($$"""

                protected override void WriteFields(NetworkWriter writer, bool full, ulong changed)
                {
                    base.WriteFields(writer, full, changed);
                    if (!full) writer.WriteUInt64(changed);
            {{writes}}    }

                protected override void ReadFields(NetworkReader reader, bool full)
                {
                    base.ReadFields(reader, full);
                    var changed = full ? ulong.MaxValue : reader.ReadUInt64();
            {{reads}}    }

            """);
        if (hooks == "") return;
        code.Append($$"""

                protected override void RunHooks(ulong fields)
                {
                    base.RunHooks(fields);
            {{hooks}}    }

                protected override void CompareFields(NetworkComponent fresh)
                {
                    base.CompareFields(fresh);
                    var other = ({{type.PlainName()}})fresh;
            {{comparisons}}    }

            """);
    }

    static string Property(IPropertySymbol property, string typeName, string number, string? hook, bool isReference)
    {
        var syntax = (PropertyDeclarationSyntax)property.DeclaringSyntaxReferences[0].GetSyntax();
        var (store, old) = isReference ? ($"{property.Name}_Late = new LateIdentity(value)", property.Name) : ("field = value", "field");
        var runHook = hook == null ? "" : $$"""

                        if (!BeginHook({{number}})) return;
                        try { {{hook}}(old, value); }
                        catch (global::System.Exception error) { LogError(error); }
                        finally { EndHook({{number}}); }
            """;
        return $$"""

                {{syntax.Modifiers}} {{typeName}} {{property.Name}}
                {
                    {{Accessor(SyntaxKind.GetAccessorDeclaration)}} => {{(isReference ? $"{property.Name}_Late.Value" : "field")}};
                    {{Accessor(SyntaxKind.SetAccessorDeclaration)}}
                    {
                        var old = {{old}};
                        if (global::System.Collections.Generic.EqualityComparer<{{typeName}}>.Default.Equals(old, value)) return;
                        {{store}};
                        FieldChanged({{number}});{{runHook}}
                    }
                }


            """;

        string Accessor(SyntaxKind kind)
        {
            var accessor = syntax.AccessorList!.Accessors.First(a => a.IsKind(kind));
            return $"{accessor.Modifiers} {accessor.Keyword.Text}".TrimStart();
        }
    }
}
