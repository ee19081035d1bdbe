using System.Runtime.CompilerServices;

namespace Tavrin.App;

/// <summary>
/// The name of an event without arguments. Its kin carry their argument types, so that the compiler checks who fires
/// and who listens. Unless a text is given, it is the name of the field that holds it.
/// </summary>
public class EventName([CallerMemberName] string text = "") : EventNameBase<EventCallBack>(text);

/// <inheritdoc cref="EventName"/>
public class EventName<T1>([CallerMemberName] string text = "") : EventNameBase<EventCallBack<T1>>(text);

/// <inheritdoc cref="EventName"/>
public class EventName<T1, T2>([CallerMemberName] string text = "") : EventNameBase<EventCallBack<T1, T2>>(text);

/// <inheritdoc cref="EventName"/>
public sealed class EventName<T1, T2, T3>([CallerMemberName] string text = "") : EventNameBase<EventCallBack<T1, T2, T3>>(text);

/// <inheritdoc cref="EventName"/>
public sealed class EventName<T1, T2, T3, T4>([CallerMemberName] string text = "") : EventNameBase<EventCallBack<T1, T2, T3, T4>>(text);
