using System.Reflection;

namespace Tavrin.Engine;

/// <summary>One value of a saved record.</summary>
public sealed record RecordMember(string Name, Type Type, Action<object, object?> Set)
{
    /// <summary>The public fields and settable properties of a record; null for a type that is none.</summary>
    public static RecordMember[]? ListOf(Type type)
    {
        if (type.IsAbstract || !type.IsDefined(typeof(SavedAttribute), inherit: false)) return null;
        var fields = type.GetFields(BindingFlags.Instance | BindingFlags.Public)
            .Where(static f => !f.IsInitOnly)
            .Select(static f => new RecordMember(f.Name, f.FieldType, f.SetValue));
        var properties = type.GetProperties(BindingFlags.Instance | BindingFlags.Public)
            .Where(static p => p.SetMethod is { IsPublic: true } && p.GetIndexParameters().Length == 0 && p.DeclaringType != typeof(Asset))
            .Select(static p => new RecordMember(p.Name, p.PropertyType, p.SetValue));
        return [.. fields, .. properties];
    }
}
