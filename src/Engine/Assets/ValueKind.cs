/*
 * Turns values into their stored form and back, by the type of the field or member that holds
 * them. Of finds the kind of a type or has Make build it, and kinds for arrays, lists and records
 * use the kinds of what they hold. Write takes the template's form of a value, such as a
 * TemplateNode, an AssetPath or a dictionary of a record's values, while Read gives the finished
 * object. Each Read must take exactly what its Write put down, as nothing between values marks
 * where one ends.
 */
using System.Collections;
using System.Collections.Concurrent;
using System.Numerics;

namespace Tavrin.Engine;

/// <summary>How the values of one type lie in a built template. These are the types that a template can set.</summary>
public abstract class ValueKind
{
    /// <summary>
    /// Make has no case of its own for these types, so they must be listed here. Types that Make
    /// turns down are kept too, as null.
    /// </summary>
    static readonly ConcurrentDictionary<Type, ValueKind?> known = new(new KeyValuePair<Type, ValueKind?>[]
    {
        new(typeof(string), new Text()),
        Plain<bool>(), Plain<byte>(), Plain<short>(), Plain<ushort>(), Plain<int>(), Plain<uint>(), Plain<long>(), Plain<ulong>(),
        Plain<float>(), Plain<double>(), Plain<Vector2>(), Plain<Vector3>(), Plain<Vector4>(), Plain<Quaternion>(), Plain<Color>(),
        Plain<Rect>(), Plain<Bounds>(), Plain<Matrix4x4>(),
    });

    /// <summary>Null for a type that a template cannot set.</summary>
    public static ValueKind? Of(Type type) => known.GetOrAdd(type, static t => Make(t));

    /// <summary>A record value by value, also where it is an asset and other places only name it. Null for a type that is none.</summary>
    public static ValueKind? OfRecord(Type type) => RecordMember.ListOf(type) is { } members ? new Record(type, members) : null;

    /// <summary>
    /// The value is not null: TemplateTree, Many and Record write a flag first and call this only
    /// for a value that is there.
    /// </summary>
    internal abstract void Write(AssetWriter writer, object value, Dictionary<TemplateNode, int> nodes);

    internal abstract object? Read(AssetReader reader, List<SceneObject> nodes);

    static KeyValuePair<Type, ValueKind?> Plain<T>() where T : unmanaged => new(typeof(T), new Numbers<T>());

    static ValueKind? Make(Type type)
    {
        if (type.IsEnum) return new Choice(type);
        // Must come before the record case: an asset that is itself a record is only named here,
        // while OfRecord gives its contents.
        if (type == typeof(SceneObject) || type.IsAssignableTo(typeof(Component)) || type.IsAssignableTo(typeof(Asset))) return new Link(type);
        // An int? goes as an int, since a boxed int? is a plain boxed int and the caller's flag
        // covers null.
        if (Nullable.GetUnderlyingType(type) is { } inner) return Of(inner);
        if (type.IsArray && type.GetArrayRank() == 1) return Of(type.GetElementType()!) is { } ofArray ? new Many(type, type.GetElementType()!, ofArray) : null;
        if (type.IsGenericType && type.GetGenericTypeDefinition() == typeof(List<>) && Of(type.GenericTypeArguments[0]) is { } ofList)
            return new Many(type, type.GenericTypeArguments[0], ofList);
        return OfRecord(type);
    }

    sealed class Numbers<T> : ValueKind where T : unmanaged
    {
        /// <summary>
        /// The cast only unboxes and does not convert: an int given for a float field throws.
        /// </summary>
        internal override void Write(AssetWriter writer, object value, Dictionary<TemplateNode, int> nodes) => writer.Value((T)value);

        internal override object Read(AssetReader reader, List<SceneObject> nodes) => reader.Value<T>();
    }

    sealed class Text : ValueKind
    {
        internal override void Write(AssetWriter writer, object value, Dictionary<TemplateNode, int> nodes) => writer.Text((string)value);

        internal override object? Read(AssetReader reader, List<SceneObject> nodes) => reader.Text();
    }

    /// <summary>An enum goes by the name of its value, since numbers may be given anew.</summary>
    sealed class Choice(Type type) : ValueKind
    {
        readonly ConcurrentDictionary<string, object> values = [];

        internal override void Write(AssetWriter writer, object value, Dictionary<TemplateNode, int> nodes) => writer.Text(value.ToString());

        internal override object Read(AssetReader reader, List<SceneObject> nodes)
        {
            var name = reader.Text() ?? "";
            if (values.TryGetValue(name, out var value)) return value;
            // TryParse also takes several names with commas between them and numbers as text, so
            // flags and values without a name come back from what ToString wrote. Only names that
            // parse are kept.
            return Enum.TryParse(type, name, out value)
                ? values[name] = value
                : throw new InvalidDataException($"{type.Name} has no value '{name}'.");
        }
    }

    /// <summary>An object or component of the same tree, another template, or any other asset.</summary>
    sealed class Link(Type type) : ValueKind
    {
        internal override void Write(AssetWriter writer, object value, Dictionary<TemplateNode, int> nodes)
        {
            // A node must belong to the tree being written, or the lookup throws. −1 says that no
            // object of this tree is meant.
            writer.Int(value is TemplateNode node ? nodes[node] : -1);
            if (value is AssetPath asset) writer.Reference(asset.Path);
        }

        internal override object? Read(AssetReader reader, List<SceneObject> nodes)
        {
            // With 3, the value is object 3 of this tree or a component on it. With −1, an asset
            // field reads a reference of its own type, and an object or component field reads one
            // to another template's root.
            var index = reader.Int();
            var isPart = type == typeof(SceneObject) || type.IsAssignableTo(typeof(Component));
            if (index < 0 && !isPart) return reader.Reference(type);
            if (index >= nodes.Count) throw new InvalidDataException($"There is no object {index}.");
            var o = index < 0 ? reader.Reference<SceneObject>() : nodes[index];
            // Only the object is stored, and the component is found on it by the field's type.
            // TemplateTree has added all components before it reads values.
            return type == typeof(SceneObject) ? o : o?.Get(type);
        }
    }

    /// <summary>An array or list.</summary>
    sealed class Many(Type type, Type element, ValueKind kind) : ValueKind
    {
        internal override void Write(AssetWriter writer, object value, Dictionary<TemplateNode, int> nodes)
        {
            var values = (ICollection)value;
            writer.Int(values.Count);
            foreach (var item in values)
            {
                writer.Bool(item != null);
                if (item != null) kind.Write(writer, item, nodes);
            }
        }

        internal override object Read(AssetReader reader, List<SceneObject> nodes)
        {
            var array = Array.CreateInstance(element, reader.Count());
            // An item stored as null is left at the element type's default, and its place in the
            // array is kept.
            for (var i = 0; i < array.Length; i++)
                if (reader.Bool()) array.SetValue(kind.Read(reader, nodes), i);
            // The variable is of type Array, so it goes to the list's constructor as one argument;
            // typed as object[], its items would be spread out as arguments.
            return type.IsArray ? array : Activator.CreateInstance(type, array)!;
        }
    }

    /// <summary>A record goes by the names of the values that are set.</summary>
    sealed class Record(Type type, RecordMember[] members) : ValueKind
    {
        internal override void Write(AssetWriter writer, object value, Dictionary<TemplateNode, int> nodes)
        {
            var values = (Dictionary<string, object?>)value;
            writer.Int(values.Count);
            foreach (var (name, item) in values)
            {
                writer.Text(name);
                writer.Bool(item != null);
                if (item != null) Of(Find(name).Type)!.Write(writer, item, nodes);
            }
        }

        internal override object Read(AssetReader reader, List<SceneObject> nodes)
        {
            // Members that the file does not name keep what the constructor gives them.
            var record = Activator.CreateInstance(type)!;
            for (var count = reader.Count(); count > 0; count--)
            {
                var member = Find(reader.Text() ?? "");
                member.Set(record, reader.Bool() ? Of(member.Type)!.Read(reader, nodes) : null);
            }
            return record;
        }

        /// <summary>
        /// Throws where TemplateTree.ReadValues only logs, since a record has no block end of its
        /// own to skip to.
        /// </summary>
        RecordMember Find(string name) => Array.Find(members, m => m.Name == name) ?? throw new InvalidDataException($"{type.Name} has no value '{name}'.");
    }
}
