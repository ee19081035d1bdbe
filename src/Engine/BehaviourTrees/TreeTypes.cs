using System.Globalization;
using System.Numerics;
using System.Reflection;

namespace Tavrin.Engine;

/// <summary>
/// The tasks and kinds of variables that a tree can name. What a tree gets wrong throws
/// <see cref="InvalidDataException"/>, so the content builder finds it by making each task once.
/// </summary>
public static class TreeTypes
{
    /// <summary>A value that begins with it names a variable.</summary>
    public const char VariableMark = '$';

    const string TaskSuffix = "Task";

    static readonly Dictionary<string, Type> types = [];

    /// <summary>Called by generated code.</summary>
    public static void Register<T>() where T : new()
    {
        var name = typeof(T).Name;
        lock (types) types.Add(name.EndsWith(TaskSuffix, StringComparison.Ordinal) ? name[..^TaskSuffix.Length] : name, typeof(T));
    }

    public static Type? Find(string name)
    {
        lock (types) return types.GetValueOrDefault(name);
    }

    public static BehaviourTask MakeTask(string name) => Make<BehaviourTask>(name, "task");

    public static SharedVariable MakeVariable(string name) => Make<SharedVariable>(name, "kind of variable");

    /// <summary>Gives a field of a task its value, or binds it to a variable.</summary>
    public static void SetField(BehaviourTask task, string name, string value, Dictionary<string, SharedVariable> variables)
    {
        var field = task.GetType().GetField(name, BindingFlags.Instance | BindingFlags.Public)
            ?? throw new InvalidDataException($"{task.GetType().Name} has no '{name}'.");
        if (value.StartsWith(VariableMark))
        {
            var variable = variables.GetValueOrDefault(value[1..]) ?? throw new InvalidDataException($"There is no variable '{value[1..]}'.");
            if (variable.GetType() != field.FieldType) throw new InvalidDataException($"'{name}' takes a {field.FieldType.Name}, and '{value}' is none.");
            field.SetValue(task, variable);
        }
        else if (field.GetValue(task) is SharedVariable own)
        {
            own.Parse(value);
        }
        else
        {
            field.SetValue(task, Parse(field.FieldType, value));
        }
    }

    /// <summary>A vector is three numbers with spaces between them.</summary>
    internal static object Parse(Type type, string text)
    {
        if (type == typeof(float)) return Number(text);
        if (type == typeof(int) && int.TryParse(text, CultureInfo.InvariantCulture, out var whole)) return whole;
        if (type == typeof(bool) && bool.TryParse(text, out var flag)) return flag;
        if (type == typeof(Vector3) && text.Split(' ') is [var x, var y, var z]) return new Vector3(Number(x), Number(y), Number(z));
        if (type.IsEnum && Enum.IsDefined(type, text)) return Enum.Parse(type, text);
        throw new InvalidDataException($"'{text}' is no {type.Name}.");
    }

    static float Number(string text) =>
        float.TryParse(text, CultureInfo.InvariantCulture, out var value) ? value : throw new InvalidDataException($"'{text}' is no number.");

    static T Make<T>(string name, string kind) =>
        Find(name) is { } type && Activator.CreateInstance(type) is T made ? made : throw new InvalidDataException($"There is no {kind} '{name}'.");
}
