namespace Tavrin.Engine;

/// <summary>Calls the components of one object that want to know of something.</summary>
static class Listeners
{
    public static bool Has(SceneObject o, ECallbacks callbacks)
    {
        for (var i = 0; i < o.Components.Count; i++)
            if ((o.Components[i].Type.Callbacks & callbacks) != 0) return true;
        return false;
    }

    /// <summary>Calls each component that overrides a callback, as long as the object is there.</summary>
    /// <param name="disabledToo">Touches are told to disabled components as well.</param>
    public static void Tell<T>(SceneObject o, ECallbacks callback, T what, Action<Component, T> call, bool disabledToo = false)
    {
        for (var i = 0; i < o.Components.Count && o is { IsDestroyed: false, ActiveInScene: true };)
        {
            var component = o.Components[i];
            if ((component.Type.Callbacks & callback) != 0 && (component.IsRunning || disabledToo))
            {
                try
                {
                    call(component, what);
                }
                catch (Exception error)
                {
                    EngineLog.Error(error, component);
                }
            }
            // One that removed itself has left its place to the next.
            if (i < o.Components.Count && o.Components[i] == component) i++;
        }
    }
}
