using System.Reflection;

namespace Tavrin.App;

/// <summary>
/// Copies values between objects of different classes, from members to those of the same name. Values that fit are
/// shared; others are rebuilt the same way, as a new object of the type that is asked for.
/// </summary>
public static class CopyTool
{
    const MemberTypes Both = MemberTypes.Field | MemberTypes.Property;

    public static T CopyMembers<T, K>(T? self, K? obj, bool ignoreCase) where T : class, new() => Copy(self, obj, ignoreCase, Both)!;

    public static T CopyFields<T, K>(T? self, K? obj, bool ignoreCase) where T : class, new() => Copy(self, obj, ignoreCase, MemberTypes.Field)!;

    public static T CopyProperty<T, K>(T? self, K? obj, bool ignoreCase) where T : class, new() => Copy(self, obj, ignoreCase, MemberTypes.Property)!;

    /// <summary>Takes over into <paramref name="from"/> what <paramref name="to"/> holds; null when that is null.</summary>
    public static T? UpdateInfo<T, K>(T? from, K? to) where T : class, new() =>
        to == null ? null : CopyFields(CopyProperty(from, to, ignoreCase: true), to, ignoreCase: true);

    static T? Copy<T>(T? self, object? source, bool ignoreCase, MemberTypes kinds) where T : class, new()
    {
        if (source == null) return self;
        self ??= new T();
        CopyValues(self, source, ignoreCase, kinds);
        return self;
    }

    static void CopyValues(object self, object source, bool ignoreCase, MemberTypes kinds)
    {
        var comparison = ignoreCase ? StringComparison.OrdinalIgnoreCase : StringComparison.Ordinal;
        var sources = Members(source);
        foreach (var member in Members(self))
        {
            var match = Array.Find(sources, other => string.Equals(other.Name, member.Name, comparison));
            if (match == null || ValueOf(match, source) is not { } value) continue;
            if (member is FieldInfo { IsInitOnly: false } field) field.SetValue(self, Fit(value, field.FieldType, kinds));
            else if (member is PropertyInfo { CanWrite: true } property) property.SetValue(self, Fit(value, property.PropertyType, kinds));
        }

        MemberInfo[] Members(object of) => Array.FindAll(of.GetType().GetMembers(BindingFlags.Public | BindingFlags.Instance),
            member => (member.MemberType & kinds) != 0 && member is not PropertyInfo { GetMethod: null } && (member as PropertyInfo)?.GetIndexParameters().Length is null or 0);
    }

    static object? ValueOf(MemberInfo member, object of) => member is FieldInfo field ? field.GetValue(of) : ((PropertyInfo)member).GetValue(of);

    static object Fit(object value, Type type, MemberTypes kinds)
    {
        if (type.IsInstanceOfType(value)) return value;
        var rebuilt = Activator.CreateInstance(type)!;
        CopyValues(rebuilt, value, ignoreCase: true, kinds);
        return rebuilt;
    }
}
