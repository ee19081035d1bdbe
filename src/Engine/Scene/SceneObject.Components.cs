namespace Tavrin.Engine;

public sealed partial class SceneObject
{
    /// <summary>Adds a component. Its <c>OnCreated</c> has run when this returns, if the object is shown.</summary>
    public T Add<T>() where T : Component, new() => (T)Add(new T(), ComponentType.Of(typeof(T)));

    /// <summary>Adds a component by its registered type.</summary>
    public Component Add(ComponentType type) => Add(type.Create(), type);

    public Component Add(Type type) => Add(ComponentType.Of(type));

    public T GetOrAdd<T>() where T : Component, new() => Get<T>() ?? Add<T>();

    /// <summary>The first component of a class or interface on this object.</summary>
    public T? Get<T>() where T : class
    {
        for (var i = 0; i < components.Count; i++)
            if (components[i] is T found) return found;
        return null;
    }

    public Component? Get(Type type)
    {
        foreach (var component in components)
            if (type.IsInstanceOfType(component)) return component;
        return null;
    }

    /// <summary>All components of a class or interface on this object, in their order.</summary>
    public List<T> GetAll<T>() where T : class
    {
        var found = new List<T>();
        GetAll(found);
        return found;
    }

    /// <summary>Adds to the caller's list.</summary>
    public void GetAll<T>(List<T> found) where T : class
    {
        for (var i = 0; i < components.Count; i++)
            if (components[i] is T match) found.Add(match);
    }

    /// <summary>On this object or the nearest one above it.</summary>
    public T? GetInParents<T>() where T : class
    {
        for (var o = this; o != null; o = o.Parent)
            if (o.Get<T>() is { } found) return found;
        return null;
    }

    /// <summary>The first on this object or below it, depth first; shown objects only, unless <paramref name="hidden"/> ones count too.</summary>
    public T? GetInChildren<T>(bool hidden = false) where T : class
    {
        if (!hidden && !IsShown) return null;
        if (Get<T>() is { } own) return own;
        var children = Transform.Children;
        for (var i = 0; i < children.Count; i++)
            if (children[i].SceneObject.GetInChildren<T>(hidden) is { } found) return found;
        return null;
    }

    /// <summary>All on this object and below it, depth first; shown objects only, unless <paramref name="hidden"/> ones count too.</summary>
    public List<T> GetAllInChildren<T>(bool hidden = false) where T : class
    {
        var found = new List<T>();
        GetAllInChildren(found, hidden);
        return found;
    }

    /// <summary>Adds to the caller's list.</summary>
    public void GetAllInChildren<T>(List<T> found, bool hidden = false) where T : class
    {
        if (!hidden && !IsShown) return;
        GetAll(found);
        var children = Transform.Children;
        for (var i = 0; i < children.Count; i++) children[i].SceneObject.GetAllInChildren(found, hidden);
    }

    /// <summary>Inside a template nothing is shown, so there its own switch counts.</summary>
    bool IsShown => IsTemplate ? active : ActiveInScene;

    internal void Remove(Component component) => components.Remove(component);

    Component Add(Component component, ComponentType type)
    {
        if (component is Transform)
        {
            if (component is UiRect && Transform is not UiRect) MakeRect((UiRect)component, type);
            return Transform;
        }
        Own(component, type);
        if (ActiveInScene) Lifecycle.Show(component);
        return component;
    }

    void Own(Component component, ComponentType type)
    {
        component.SceneObject = this;
        component.Type = type;
        components.Add(component);
    }

    /// <summary>Turns an ordinary object into one of the UI, in its place.</summary>
    void MakeRect(UiRect rect, ComponentType type)
    {
        var old = Transform;
        rect.SceneObject = this;
        rect.Type = type;
        Transform = rect;
        components[0] = rect;
        rect.Replace(old);
        old.State |= EComponentState.Destroyed;
        if (ActiveInScene) Lifecycle.Show(rect);
    }
}
