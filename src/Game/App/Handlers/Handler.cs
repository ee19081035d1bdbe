using Tavrin.Engine;

namespace Tavrin.App;

/// <summary>Raises named hooks, whose handling depends on the battle's mode or on a tool.</summary>
public static class Handler
{
    static HandlerFactory<HandlerBase> handlerFactory = null!;

    static Handler()
    {
        Reset();
        Statics.OnReset(Reset);
    }

    /// <summary>Calls the class named after the hook, "HP0" → <c>HP0Handler</c>; a hook without one does nothing.</summary>
    public static void Handle(string evt, object? arg = null) => handlerFactory.Create(evt)?.Execute(arg);

    static void Reset() => handlerFactory = new HandlerFactory<HandlerBase>("Tavrin.Handler", typeof(Handler).Assembly.GetName().Name!);
}
