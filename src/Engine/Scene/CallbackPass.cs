namespace Tavrin.Engine;

/// <summary>One callback of many components, called in the order in which they were enabled.</summary>
sealed class CallbackPass(ECallbacks kind, Action<Component> call)
{
    readonly List<Component> components = [];

    public int Count => components.Count;

    public void Add(Component component, ECallbacks callbacks)
    {
        // A component that was disabled and enabled again since the last pass is still listed.
        if ((callbacks & kind) == 0 || (component.Passes & kind) != 0) return;
        component.Passes |= kind;
        components.Add(component);
    }

    /// <summary>Calls the first <paramref name="count"/> components and drops those that are disabled.</summary>
    public void Run(int count)
    {
        var kept = 0;
        for (var i = 0; i < count; i++)
        {
            var component = components[i];
            if (!component.IsRunning)
            {
                component.Passes &= ~kind;
                continue;
            }
            components[kept++] = component;
            // Shown again only by another's start, it waits for its own.
            if (!component.HasStarted) continue;
            try
            {
                call(component);
            }
            catch (Exception error)
            {
                EngineLog.Error(error, component);
            }
        }
        if (kept < count) components.RemoveRange(kept, count - kept);
    }

    public void Clear() => components.Clear();
}
