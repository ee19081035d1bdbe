using System.Collections;
using System.Numerics;
using System.Reflection;
using System.Text.Json.Nodes;
using System.Text.RegularExpressions;
using Tavrin.Engine;

namespace Tavrin.Tests;

/// <summary>
/// What the game's objects hold when a test is over. What was not put back, counted or passed on is seen on the screen only later, or by others.
/// Zero, false and nothing are left out.
/// </summary>
static partial class Leftovers
{
    /// <summary>More are a structure of numbers, as a tree of places is.</summary>
    const int MostValues = 30;
    const int LongestText = 200;
    /// <summary>Greater numbers are the seconds of a calendar.</summary>
    const int FirstSecond = 1_000_000_000;
    const BindingFlags Own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    /// <summary>Of these only the simple values count: they are what the game has set.</summary>
    static readonly string[] below = ["Tavrin.Engine", "Tavrin.Network", "Tavrin.Scripting"];
    /// <summary>Tables, and the tests' own.</summary>
    static readonly string[] others = ["Tavrin.Config", "Tavrin.Tests", "Tavrin.Battle.Tests"];

    /// <summary>They tell of the machine, its clock and the tests before.</summary>
    static readonly string[] unsteady = ["CtrlUI_BattleInfo.shownMinute", "MainThread.", "BundleObject.", "AssetBundleManager.", "Log.callers", "AgentActionFactory.pools", "MapCircle.atlasGeneration", "Branch.instID"];

    static readonly Dictionary<Type, FieldInfo[]> fields = [];
    static readonly HashSet<object> known = new(ReferenceEqualityComparer.Instance);
    static readonly Queue<object> waiting = new();
    static readonly Dictionary<string, HashSet<string>> values = [];
    static readonly List<Action> resets = (List<Action>)typeof(Statics).GetField("resets", BindingFlags.Static | BindingFlags.NonPublic)!.GetValue(null)!;

    public static string[] List()
    {
        foreach (var component in Scenes.FindComponents<Component>(hidden: true)) Add(component);
        foreach (var keeper in Keepers())
            foreach (var field in keeper.GetFields(Own & ~BindingFlags.Instance | BindingFlags.Static).Where(IsOurs(keeper) ? IsValue : IsSetting)) Note(keeper.Name, field, null);
        while (waiting.TryDequeue(out var owner))
        {
            foreach (var field in FieldsOf(owner.GetType())) Note(owner.GetType().Name, field, owner);
            if (owner is Component { SceneObject: { Rect: null } thing }) NoteBody(thing);
        }
        known.Clear();
        var lines = values.Where(static each => each.Value.Count <= MostValues).SelectMany(static each => each.Value.Select(value => $"left {each.Key}: {value}")).ToArray();
        values.Clear();
        return lines;
    }

    /// <summary>Whoever keeps static state has told how to clear it.</summary>
    static IEnumerable<Type> Keepers()
    {
        foreach (var clear in resets.ToArray())
        {
            if (clear.Method.DeclaringType is not { } closure) continue;
            var keeper = closure.DeclaringType ?? closure;
            if (keeper.ContainsGenericParameters) keeper = keeper.MakeGenericType(closure.GetGenericArguments());
            if (IsOurs(keeper) || IsBelow(keeper)) yield return keeper;
        }
    }

    static bool IsBelow(Type type) => below.Contains(type.Namespace);

    static bool IsOurs(Type type) =>
        type.Namespace is { } name && name.StartsWith("Tavrin", StringComparison.Ordinal) && !below.Contains(name) && !others.Contains(name);

    static void Add(object? value)
    {
        if (value != null && IsOurs(value.GetType()) && (value.GetType().IsValueType || known.Add(value))) waiting.Enqueue(value);
    }

    /// <summary>Where it is, and what the engine was told of it: its collider, weight, light.</summary>
    static void NoteBody(SceneObject thing)
    {
        if (!known.Add(thing)) return;
        var name = Number().Replace(thing.Name, "#");
        foreach (var part in thing.GetAll<Component>())
            if (IsBelow(part.GetType()))
                foreach (var field in FieldsOf(part.GetType())) Note($"{name}'s {part.GetType().Name}", field, part);
    }

    static void Note(string owner, FieldInfo field, object? o) => Note($"{owner}.{NameOf(field)}", field.GetValue(o));

    static void Note(string name, object? value)
    {
        if (unsteady.Any(name.StartsWith) || TextOf(value) is not { } text) return;
        if (!values.TryGetValue(name, out var all)) values[name] = all = [];
        all.Add(text);
    }

    static FieldInfo[] FieldsOf(Type type)
    {
        if (fields.TryGetValue(type, out var all)) return all;
        var found = new List<FieldInfo>();
        for (var at = type; at != null && (IsOurs(at) || IsBelow(at)) && at != typeof(Component); at = at.BaseType)
            found.AddRange(at.GetFields(Own).Where(IsOurs(at) ? IsValue : IsSetting));
        return fields[type] = [.. found];
    }

    static bool IsValue(FieldInfo field) => !field.IsLiteral && !typeof(Delegate).IsAssignableFrom(field.FieldType) && !IsFixed(field);

    static bool IsFixed(FieldInfo field) => field is { IsStatic: true, IsInitOnly: true } && (field.FieldType.IsValueType || field.FieldType == typeof(string));

    /// <summary>Others can set it: the rest is what the engine makes of it.</summary>
    static bool IsSetting(FieldInfo field) =>
        IsValue(field) && !field.IsInitOnly && (field.IsPublic || field.DeclaringType!.GetProperty(NameOf(field), Own | BindingFlags.Static | BindingFlags.IgnoreCase)?.SetMethod?.IsPublic == true);

    static string NameOf(FieldInfo field) => field.Name.Split('<', '>') is [_, var property, _] ? property : field.Name;

    /// <summary>Null for zero and nothing, and for what is looked into by itself. Of times and the numbers of objects it only says that there is one.</summary>
    static string? TextOf(object? value)
    {
        switch (value)
        {
            case null or false or 0 or 0f or 0d or 0L or 0u or 0ul or "": return null;
            case string { Length: > LongestText } text: return $"a text of {text.Length}";
            case string text: return $"\"{WithoutRun().Replace(text.ReplaceLineEndings(" ").Replace('\t', ' '), "…")}\"";
            case int and > FirstSecond: return "a time";
            case Enum each when Convert.ToInt64(each) == 0: return null;
            case bool or Enum or int or byte: return value.ToString();
            case float number: return $"{number:0.0}";
            case double or long or uint or ulong: return "some";
            case Vector2 v: return $"{v.X:0.0} {v.Y:0.0}";
            case Vector3 v: return $"{v.X:0.0} {v.Y:0.0} {v.Z:0.0}";
            case Color c: return $"{c.R:0.0} {c.G:0.0} {c.B:0.0} {c.A:0.0}";
            // Whole records are written in any order.
            case JsonObject stored: return string.Join(", ", stored.Select(static each => each.Value?.ToString() is ['{', ..] record ? $"{each.Key} of {record.Length}" : $"{each.Key} {each.Value}").Order());
            case IDictionary all: return CountOf(all.Values);
            case ICollection all: return CountOf(all);
            case Component or SceneObject:
                Add(value);
                return "one";
            default:
                Add(value);
                return null;
        }
    }

    static string? CountOf(ICollection all)
    {
        if (all.Count == 0) return null;
        foreach (var each in all)
        {
            if (each == null || !IsOurs(each.GetType())) break;
            Add(each);
        }
        return $"{all.Count} entries";
    }

    /// <summary>Folders and times of this very run.</summary>
    [GeneratedRegex(@"/tmp/[^/]*/\d+|/[^"" ]*/artifacts|\d{9,}")]
    private static partial Regex WithoutRun();

    [GeneratedRegex(@"\d+")]
    private static partial Regex Number();
}
