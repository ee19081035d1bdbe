namespace Tavrin.Engine;

/// <summary>Runs the callbacks in the life of objects and components.</summary>
static class Lifecycle
{
    static readonly Stack<List<SceneObject>> spareLists = new();
    static readonly List<SceneObject> doomed = [];
    static readonly List<Component> doomedComponents = [];

    static Lifecycle() => Statics.OnReset(() =>
    {
        doomed.Clear();
        doomedComponents.Clear();
    });

    /// <summary>Shows or hides a tree: parents before children, components in their order.</summary>
    public static void SetActivity(SceneObject root, bool shown)
    {
        var objects = RentList();
        root.CollectActivity(shown, objects);
        Run(objects, shown);
        ReturnList(objects);
    }

    /// <summary>Shows the objects of a scene that was just loaded. All stand before the first callback runs.</summary>
    public static void ShowAll(List<SceneObject> roots)
    {
        var objects = RentList();
        foreach (var root in roots)
            if (root.Active) root.CollectActivity(true, objects);
        Run(objects, true);
        ReturnList(objects);
    }

    static void Run(List<SceneObject> objects, bool shown)
    {
        foreach (var o in objects)
        {
            // A callback may add and remove components, hide objects or destroy them.
            for (var i = 0; i < o.Components.Count && o.ActiveInScene == shown;)
            {
                var component = o.Components[i];
                if (shown) Show(component);
                else Hide(component);
                i = Next(o, i, component);
            }
        }
    }

    /// <summary>The place after a component. All over again when it has moved: nothing is called twice.</summary>
    static int Next(SceneObject o, int index, Component component) =>
        index < o.Components.Count && o.Components[index] == component ? index + 1 : 0;

    public static void Show(Component component)
    {
        if ((component.State & (EComponentState.Created | EComponentState.Dying)) == 0)
        {
            component.State |= EComponentState.Created;
            Call(component, static c => c.OnCreated());
        }
        UpdateEnabled(component, component.SceneObject.ActiveInScene);
    }

    static void Hide(Component component)
    {
        UpdateEnabled(component, false);
        Routines.StopAll(component);
    }

    public static void UpdateEnabled(Component component, bool shown)
    {
        const EComponentState relevant = EComponentState.Created | EComponentState.Dying;
        var now = shown && component.Enabled && (component.State & relevant) == EComponentState.Created;
        if (now == component.IsRunning) return;
        if (now)
        {
            component.State |= EComponentState.Enabled;
            Callbacks.Add(component);
            Call(component, static c => c.OnEnabled());
        }
        else
        {
            component.State &= ~EComponentState.Enabled;
            Call(component, static c => c.OnDisabled());
        }
    }

    public static void Destroy(SceneObject o)
    {
        if (o.IsDoomed || o.IsDestroyed) return;
        o.IsDoomed = true;
        doomed.Add(o);
    }

    public static void Destroy(Component component)
    {
        if ((component.State & (EComponentState.Doomed | EComponentState.Destroyed)) != 0) return;
        component.State |= EComponentState.Doomed;
        doomedComponents.Add(component);
    }

    public static void DestroyNow(SceneObject root)
    {
        if (root.IsDestroyed || root.IsDying) return;
        var objects = RentList();
        CollectAll(root, objects);
        Run(objects, shown: false);
        foreach (var o in objects)
        {
            for (var i = 0; i < o.Components.Count;)
            {
                var component = o.Components[i];
                End(component);
                i = Next(o, i, component);
            }
        }
        foreach (var o in objects) o.IsDestroyed = true;
        foreach (var o in objects) DestroyLateComers(o);
        // Besides the root, these are those that a last callback has hung elsewhere, as into a pool.
        foreach (var o in objects)
            if (o == root || o.Parent is { IsDestroyed: false }) o.Transform.Detach();
        ReturnList(objects);
    }

    /// <summary>What the last callbacks have hung below an object goes as well.</summary>
    static void DestroyLateComers(SceneObject o)
    {
        for (var i = 0; i < o.Transform.ChildCount;)
        {
            var child = o.Transform.GetChild(i).SceneObject;
            i = child.IsDying ? i + 1 : 0;
            DestroyNow(child);
        }
    }

    public static void DestroyNow(Component component)
    {
        if ((component.State & EComponentState.Dying) != 0) return;
        if (component is Transform)
        {
            EngineLog.Error("An object cannot lose its transform.", component);
            return;
        }
        End(component);
        component.SceneObject.Remove(component);
    }

    /// <summary>What was marked for destruction goes.</summary>
    public static void EndFrame()
    {
        // Callbacks may mark more, which goes in the same sweep.
        for (var i = 0; i < doomedComponents.Count; i++) DestroyNow(doomedComponents[i]);
        doomedComponents.Clear();
        for (var i = 0; i < doomed.Count; i++) DestroyNow(doomed[i]);
        doomed.Clear();
    }

    static void End(Component component)
    {
        if ((component.State & EComponentState.Dying) != 0) return;
        component.State |= EComponentState.Dying;
        Hide(component);
        if (component.State.HasFlag(EComponentState.Created)) Call(component, static c => c.OnDestroyed());
        component.State |= EComponentState.Destroyed;
        Routines.StopAll(component);
        component.ForgetListeners();
    }

    static void CollectAll(SceneObject o, List<SceneObject> objects)
    {
        o.BeginToDie();
        objects.Add(o);
        foreach (var child in o.Transform.Children) CollectAll(child.SceneObject, objects);
    }

    static void Call(Component component, Action<Component> callback)
    {
        try
        {
            callback(component);
        }
        catch (Exception error)
        {
            EngineLog.Error(error, component);
        }
    }

    static List<SceneObject> RentList() => spareLists.TryPop(out var list) ? list : [];

    static void ReturnList(List<SceneObject> list)
    {
        list.Clear();
        spareLists.Push(list);
    }
}
