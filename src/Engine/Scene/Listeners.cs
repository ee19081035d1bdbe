namespace Tavrin.Engine;

/// <summary>Calls the components that want to know of touches. A disabled one hears of them too.</summary>
static class Listeners
{
    public static bool Has(SceneObject o, ECallbacks callbacks)
    {
        for (var i = 0; i < o.Components.Count; i++)
            if ((o.Components[i].Type.Callbacks & callbacks) != 0) return true;
        return false;
    }

    /// <summary>Calls each component of an object that overrides a callback, as long as the object is there.</summary>
    public static void Tell<T>(SceneObject o, ECallbacks callback, T what, Action<Component, T> call)
    {
        for (var i = 0; i < o.Components.Count && o is { IsDestroyed: false, ActiveInScene: true }; i++)
        {
            var component = o.Components[i];
            if ((component.Type.Callbacks & callback) == 0) continue;
            try
            {
                call(component, what);
            }
            catch (Exception error)
            {
                EngineLog.Error(error, component);
            }
        }
    }
}
