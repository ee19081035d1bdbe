/*
 * Declares callbacks without a result, for up to four arguments. Their parameters are
 * contravariant, so a callback that takes a base class fits where a derived one is passed.
 */
namespace Tavrin.App;

/// <summary>Called when something is done.</summary>
public delegate void CallBack();

public delegate void CallBack<in T>(T arg);

public delegate void CallBack<in T1, in T2>(T1 arg1, T2 arg2);

public delegate void CallBack<in T1, in T2, in T3>(T1 arg1, T2 arg2, T3 arg3);

public delegate void CallBack<in T1, in T2, in T3, in T4>(T1 arg1, T2 arg2, T3 arg3, T4 arg4);
