/*
 * Makes random arguments for network commands, mixing extreme values with ones the game knows.
 * ArgumentsOf asks Of for each parameter, and Of chooses by type, leaving structs it has no case
 * for to Filled, which calls Of again for their fields. Choices are drawn from one seeded Random,
 * so their sequence depends on the order of calls. Callers add the ids of live objects to NetIds.
 */
using System.Numerics;
using System.Reflection;
using Tavrin.App;
using Tavrin.Character;
using Tavrin.Config;
using Tavrin.Skills;
using static Tavrin.Battle.Tests.Characters.Arena;

namespace Tavrin.Battle.Tests;

/// <summary>What no honest client sends, mixed with enough that is real to get past the first check.</summary>
public sealed class HostileValues(int seed)
{
    public Random Random { get; } = new(seed);

    /// <summary>The objects that arguments name. Add real ones.</summary>
    public List<uint> NetIds { get; } = [0, uint.MaxValue, 50000034, 50001003];

    public object?[] ArgumentsOf(WireCommand command, CharacterNetCore player) => [.. command.Parameters.Select(type => Of(type, player))];

    public object? Of(Type type, CharacterNetCore player)
    {
        // One time in four the number ignores the declared values. In an enum based on byte, -1,
        // 255 and int.MaxValue are all cut down to 255.
        if (type.IsEnum) return Enum.ToObject(type, Random.Next(4) == 0 ? Pick(-1, 255, int.MaxValue) : Pick([.. Enum.GetValues(type).Cast<object>().Select(Convert.ToInt32)]));
        if (type == typeof(bool)) return Pick(true, false);
        if (type == typeof(uint)) return Random.Next(5) == 0 ? player.NetId : Pick([.. NetIds]);
        if (type == typeof(int)) return Pick(int.MinValue, -1, 0, 1, 2, 3, 4, int.MaxValue, Rifle, Bat, Const.RiotId, Bandage, Configs.Expression_Action.Keys.First());
        if (type == typeof(float)) return Number();
        if (type == typeof(Vector3)) return Pick(player.Transform.Position + Vector3.UnitY, -Vector3.UnitZ, Vector3.Zero, new(Number(), Number(), Number()));
        if (type == typeof(Quaternion)) return new Quaternion(Number(), Number(), Number(), Number());
        if (type == typeof(Vector2)) return new Vector2(Number(), Number());
        if (type == typeof(IkPayload)) return new IkPayload(new(Number(), Number(), Number()), Number());
        if (type == typeof(SkillConjureAimData)) return new SkillConjureAimData(Pick(-1, 0, 1), new(Number()), new(Number()), Number());
        if (type == typeof(byte)) return Pick<byte>(0, 1, 255);
        if (type == typeof(int[])) return Pick<int[]?>(null, [], [Bandage], [int.MinValue], [RifleAmmo, -1]);
        if (type == typeof(uint[])) return Pick<uint[]?>(null, [], [.. NetIds]);
        // The run of 2000 characters would take 6000 bytes in UTF-8, so it tests length in bytes
        // as well as in characters.
        if (type == typeof(string)) return Pick(null, "", "blues", "{9}<size=900>%s\0", new string('毒', 2000), player.CharData.TeamId, "Assets/GameAssets/Effect/Prefabs/../x", BATTLE_EFFECT.SMOKE_BANANA_VFX);
        // A parameter or a layer's weight of an animation. What cannot be read at all closes the connection.
        if (type == typeof(byte[])) return Pick<byte[]?>(null, [], [Pick<byte>(0, 2), Pick<byte>(0, 1, 11, 255), .. BitConverter.GetBytes(Number())]);
        return type.IsValueType ? Filled(type, player) : null;
    }

    /// <summary>
    /// The value stays boxed as an object, so SetValue changes the very one that is returned.
    /// Primitives leave early, as they hold a field of their own type and would recurse without
    /// end; a ushort thus stays 0.
    /// </summary>
    object Filled(Type type, CharacterNetCore player)
    {
        var value = Activator.CreateInstance(type)!;
        if (type.IsPrimitive) return value;
        foreach (var field in type.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic)) field.SetValue(value, Of(field.FieldType, player));
        return value;
    }

    /// <summary>
    /// NaN makes both x &lt; min and x &gt; max false, so it slips through a range check written
    /// that way.
    /// </summary>
    float Number() => Pick(float.NaN, float.PositiveInfinity, float.MinValue, float.Epsilon, 0, -1, 1, 100);

    /// <summary>
    /// An array passed alone is the list of choices, and an empty one throws.
    /// </summary>
    public T Pick<T>(params T[] values) => values[Random.Next(values.Length)];
}
