/*
 * Maps each type to one converter. Get, for types known only at run time, reads the Instance field
 * of the matching generic Converter, whose initializer calls Create; code that knows the type
 * reads Instance itself, so both share one object. Create holds the choice and tests from the
 * special to the general.
 */
using System.Collections.Concurrent;
using System.Runtime.CompilerServices;

namespace Tavrin.Scripting;

/// <summary>The rules by which a type finds its converter.</summary>
static class Converters
{
    /// <summary>
    /// Spares the reflection on later calls. Threads that race here read the same static field and
    /// so get the same converter.
    /// </summary>
    static readonly ConcurrentDictionary<Type, Converter> byType = new();

    /// <summary>The converter of a type that is only known at run time.</summary>
    public static Converter Get(Type type) => byType.GetOrAdd(type, static type =>
        (Converter)typeof(Converter<>).MakeGenericType(type).GetField(nameof(Converter<>.Instance))!.GetValue(null)!);

    public static Converter Create(Type type)
    {
        if (type == typeof(object)) return new AnyConverter();
        if (type == typeof(bool)) return new BooleanConverter();
        if (type == typeof(string)) return new TextConverter();
        if (type == typeof(byte[])) return new BytesConverter();
        if (type == typeof(ScriptByteBuffer)) return new ByteBufferConverter();
        if (type == typeof(ScriptTable)) return new ReferenceConverter<ScriptTable>(ELuaType.Table, static state => new(state));
        if (type == typeof(ScriptFunction)) return new ReferenceConverter<ScriptFunction>(ELuaType.Function, static state => new(state));
        if (type == typeof(Type)) return new TypeConverter();
        // The exact types above must be tested first: byte[] is an array too, and bool would pass
        // as a primitive below.
        if (type.IsSZArray) return Make(typeof(ArrayConverter<>), type.GetElementType()!);
        if (type.IsEnum) return Make(typeof(EnumConverter<>), type);
        if (type == typeof(long) || type == typeof(ulong)) return Make(typeof(LongConverter<>), type);
        if (type.IsPrimitive && type != typeof(char) && type != typeof(nint) && type != typeof(nuint)) return Make(typeof(NumberConverter<>), type);
        // The inner type is passed on, so int? gets the NullableConverter of int.
        if (Nullable.GetUnderlyingType(type) is { } inner) return Make(typeof(NullableConverter<>), inner);
        if (type.IsSubclassOf(typeof(MulticastDelegate))) return Make(typeof(DelegateConverter<>), type);
        // A struct of three floats lies in the userdata itself; one with a string field stays an
        // object, because the garbage collector does not look for references in Lua's memory.
        return Make(type.IsValueType && !HoldsReferences(type) ? typeof(ValueConverter<>) : typeof(ObjectConverter<>), type);
    }

    static Converter Make(Type converter, Type type) => (Converter)Activator.CreateInstance(converter.MakeGenericType(type))!;

    static bool HoldsReferences(Type type) => (bool)typeof(RuntimeHelpers)
        .GetMethod(nameof(RuntimeHelpers.IsReferenceOrContainsReferences))!.MakeGenericMethod(type).Invoke(null, null)!;
}
