/*
 * Translates an enum's names to numbers and back, giving null for what it lacks.
 */
using Google.Protobuf.Reflection;

namespace Tavrin.Scripting;

sealed class PbEnum(EnumDescriptorProto type)
{
    readonly Dictionary<string, int> numbers = type.Value.ToDictionary(value => value.Name, value => value.Number);
    /// <summary>
    /// Names may share a number; the first one declared stands for it, and ToDictionary would throw
    /// on the second.
    /// </summary>
    readonly Dictionary<int, string> names = type.Value.DistinctBy(value => value.Number).ToDictionary(value => value.Number, value => value.Name);

    public int? GetNumber(string name) => numbers.TryGetValue(name, out var number) ? number : null;

    public string? GetName(int number) => names.GetValueOrDefault(number);
}
