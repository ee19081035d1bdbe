using System.Reflection;
using Tavrin.Network;

namespace Tavrin.Battle.Tests;

/// <summary>A command of a networked class, as a client that obeys no rules would write it.</summary>
public sealed record WireCommand(string Name, int Number, Type[] Parameters)
{
    const BindingFlags Any = BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic;
    const string Kind = "Command ";

    /// <summary>It works in any state, and ends the sender's battle.</summary>
    public bool GivesUp => Name is "Cmd_Die" or "Cmd_ActiveDied" or "Cmd_clientQuiteBattle" or "Cmd_confirmAdvanceSettle" or "Cmd_quitWatchState";

    public static List<WireCommand> AllOf(NetworkComponent component)
    {
        var type = component.GetType();
        var count = (int?)type.GetField("CallCount", Any)?.GetValue(null) ?? 0;
        var commands = new List<WireCommand>();
        for (var number = 0; number < count; number++)
        {
            var description = (string)type.GetMethod("NameCall", Any)!.Invoke(component, [number])!;
            if (!description.StartsWith(Kind, StringComparison.Ordinal)) continue;
            var name = description[Kind.Length..];
            commands.Add(new WireCommand(name, number, [.. type.GetMethod(name, Any)!.GetParameters().Select(static parameter => parameter.ParameterType)]));
        }
        return commands;
    }

    public byte[] Write(NetworkComponent target, object?[] arguments)
    {
        var writer = new NetworkWriter();
        writer.WriteUInt16(MessageIds.Command);
        writer.WriteUInt32(target.NetId);
        writer.WriteByte(target.Place);
        writer.WriteByte((byte)Number);
        foreach (var (type, argument) in Parameters.Zip(arguments))
        {
            typeof(Wire<>).MakeGenericType(type).GetMethod(nameof(Wire<>.Write))!.Invoke(null, [writer, argument]);
        }
        return writer.Written.ToArray();
    }
}
