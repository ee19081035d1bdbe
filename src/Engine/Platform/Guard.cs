namespace Tavrin.Engine;

/// <summary>Calls what others registered: a failure is logged and stops nothing else.</summary>
public static class Guard
{
    public static bool Run(Action action, object? context = null)
    {
        try
        {
            action();
            return true;
        }
        catch (Exception error)
        {
            EngineLog.Error(error, context ?? action.Target);
            return false;
        }
    }
}
