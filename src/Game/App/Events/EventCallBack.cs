namespace Tavrin.App;

/// <summary>Listens to an event without arguments. Each list of argument types is a listener type of its own.</summary>
public delegate void EventCallBack();

public delegate void EventCallBack<in T1>(T1 arg1);

public delegate void EventCallBack<in T1, in T2>(T1 arg1, T2 arg2);

public delegate void EventCallBack<in T1, in T2, in T3>(T1 arg1, T2 arg2, T3 arg3);

public delegate void EventCallBack<in T1, in T2, in T3, in T4>(T1 arg1, T2 arg2, T3 arg3, T4 arg4);

public delegate void EventCallBack<in T1, in T2, in T3, in T4, in T5>(T1 arg1, T2 arg2, T3 arg3, T4 arg4, T5 arg5);

public delegate void EventCallBack<in T1, in T2, in T3, in T4, in T5, in T6>(T1 arg1, T2 arg2, T3 arg3, T4 arg4, T5 arg5, T6 arg6);
