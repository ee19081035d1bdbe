namespace Tavrin.App;

/// <summary>
/// Listens to an event without arguments. Each list of argument types is a listener type of its own, which is why none
/// of them converts into another.
/// </summary>
public delegate void EventCallBack();

public delegate void EventCallBack<T1>(T1 arg1);

public delegate void EventCallBack<T1, T2>(T1 arg1, T2 arg2);

public delegate void EventCallBack<T1, T2, T3>(T1 arg1, T2 arg2, T3 arg3);

public delegate void EventCallBack<T1, T2, T3, T4>(T1 arg1, T2 arg2, T3 arg3, T4 arg4);

public delegate void EventCallBack<T1, T2, T3, T4, T5>(T1 arg1, T2 arg2, T3 arg3, T4 arg4, T5 arg5);

public delegate void EventCallBack<T1, T2, T3, T4, T5, T6>(T1 arg1, T2 arg2, T3 arg3, T4 arg4, T5 arg5, T6 arg6);
