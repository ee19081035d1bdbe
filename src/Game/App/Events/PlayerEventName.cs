using System.Runtime.CompilerServices;

namespace Tavrin.App;

/// <summary>
/// The name of an event that a character's code has for the person who plays him: for his HUD, his hints, his ear. The
/// same code runs for bots, so that only <c>CharacterNetCore.TellPlayer</c> fires it. Anybody may listen.
/// </summary>
public sealed class PlayerEventName([CallerMemberName] string text = "") : EventName(text);

/// <inheritdoc cref="PlayerEventName"/>
public sealed class PlayerEventName<T1>([CallerMemberName] string text = "") : EventName<T1>(text);

/// <inheritdoc cref="PlayerEventName"/>
public sealed class PlayerEventName<T1, T2>([CallerMemberName] string text = "") : EventName<T1, T2>(text);
