using System.Numerics;

namespace Tavrin.Engine;

/// <summary>
/// A named object in the tree of a scene: a place with components. A template is the same, kept outside every
/// scene, where nothing of it runs.
/// </summary>
public sealed partial class SceneObject : IHasSceneObject
{
    readonly List<Component> components = [];
    bool active = true;

    /// <summary>An empty object in the active scene, or below a parent.</summary>
    public SceneObject(string name = "object", SceneObject? parent = null)
        : this(name, parent, parent != null ? parent.Scene : Scenes.Active, parent?.Transform is UiRect) { }

    SceneObject(string name, SceneObject? parent, Scene? scene, bool isRect)
    {
        Name = name;
        Transform = isRect ? new UiRect() : new Transform();
        Own(Transform, ComponentType.Of(Transform.GetType()));
        if (isRect && parent != null) Layer = parent.Layer;
        Transform.Attach(parent?.Transform, scene);
        ActiveInScene = scene != null && (parent == null || parent.ActiveInScene);
        if (ActiveInScene) Lifecycle.Show(Transform);
    }

    SceneObject IHasSceneObject.SceneObject => this;

    /// <summary>The root of a new template.</summary>
    public static SceneObject NewTemplate(string name, bool isRect = false) => new(name, null, null, isRect);

    public string Name { get; set; }
    public ELayer Layer { get; set; }
    public string Tag { get; set; } = ETag.Untagged;
    public Transform Transform { get; private set; }

    /// <summary>The rectangle of an object in the UI; null for others.</summary>
    public UiRect? Rect => Transform as UiRect;

    /// <summary>Null for a template.</summary>
    public Scene? Scene { get; private set; }

    public bool IsTemplate => Scene == null;

    public SceneObject? Parent => Transform.Parent?.SceneObject;

    public IReadOnlyList<Component> Components => components;

    /// <summary>Its own switch. Off, it hides the object with all below it.</summary>
    public bool Active
    {
        get => active;
        set
        {
            if (active == value) return;
            active = value;
            UpdateActivity();
        }
    }

    /// <summary>In a scene, and neither it nor an object above it is hidden.</summary>
    public bool ActiveInScene { get; private set; }

    public bool IsDestroyed { get; internal set; }

    /// <summary>It goes at the end of this frame.</summary>
    public bool IsDoomed { get; internal set; }
    /// <summary>Its last callbacks are running or have run.</summary>
    internal bool IsDying { get; private set; }
    /// <summary>Its double, while the tree around it is being copied.</summary>
    internal SceneObject? Copy { get; private set; }

    /// <summary>The descendant at a path of names, "a/b/c", hidden ones too.</summary>
    public SceneObject? Find(ReadOnlySpan<char> path) => Transform.Find(path)?.SceneObject;

    /// <summary>Below another object or, with null, at the root of its scene. Keeps the place in the world.</summary>
    public void SetParent(SceneObject? parent, bool keepLocal = false) => Transform.SetParent(parent?.Transform, keepLocal);

    /// <summary>Goes at the end of the frame. Until then the object lives on in every respect.</summary>
    public void Destroy() => Lifecycle.Destroy(this);

    public void DestroyNow() => Lifecycle.DestroyNow(this);

    /// <summary>Keeps the object and all below it when scenes are replaced.</summary>
    public void KeepAcrossScenes() => MoveTo(Scenes.Kept);

    /// <summary>Makes it a root of a scene, with which it goes.</summary>
    public void MoveTo(Scene scene)
    {
        Transform.SetParent(null);
        if (IsTemplate || IsDying || Scene == scene) return;
        Transform.Detach();
        Transform.Attach(null, scene);
        // Shown for the first time, it may have hung itself elsewhere meanwhile.
        UpdateActivity();
    }

    /// <summary>Sets the layer of the object and of everything below it.</summary>
    public void SetLayerOfAll(ELayer layer)
    {
        Layer = layer;
        foreach (var child in Transform.Children) child.SceneObject.SetLayerOfAll(layer);
    }

    /// <summary>A copy of this object or template with all below it, in the active scene or below a parent.</summary>
    public SceneObject Instantiate(SceneObject? parent = null)
    {
        var copy = CopyTree(parent, parent != null ? parent.Scene : Scenes.Active);
        copy.UpdateActivity();
        return copy;
    }

    /// <summary>The same, at a place in the world. The place is set before anything of the copy runs.</summary>
    public SceneObject Instantiate(Vector3 position, Quaternion rotation, SceneObject? parent = null)
    {
        var copy = CopyTree(parent, parent != null ? parent.Scene : Scenes.Active);
        copy.Transform.SetPositionAndRotation(position, rotation);
        copy.UpdateActivity();
        return copy;
    }

    internal void SetScene(Scene? scene)
    {
        if (Scene == scene) return;
        Scene = scene;
        foreach (var child in Transform.Children) child.SceneObject.SetScene(scene);
    }

    /// <summary>Shows or hides the tree after a change of the switch, the parent or the scene.</summary>
    internal void UpdateActivity()
    {
        var now = active && Scene != null && !IsDying && Parent is not { ActiveInScene: false };
        if (now != ActiveInScene) Lifecycle.SetActivity(this, now);
    }

    /// <summary>Counts as hidden from now on, so that its last callbacks cannot bring anything below it to life.</summary>
    internal void BeginToDie()
    {
        IsDying = true;
        ActiveInScene = false;
    }

    /// <summary>Marks the tree as shown or hidden and lists its objects, parents before children.</summary>
    internal void CollectActivity(bool shown, List<SceneObject> objects)
    {
        ActiveInScene = shown;
        objects.Add(this);
        var children = Transform.Children;
        for (var i = 0; i < children.Count; i++)
            if (children[i].SceneObject is { active: true, IsDying: false } child && child.ActiveInScene != shown) child.CollectActivity(shown, objects);
    }

    SceneObject CopyTree(SceneObject? parent, Scene? scene)
    {
        // Hung into the tree at the end only, since the parent may lie inside what is being copied.
        SceneObject copy;
        try
        {
            copy = CopyObjects(parent?.Transform is UiRect);
            CopyValues();
        }
        finally
        {
            ForgetCopies();
        }
        copy.Transform.Attach(parent?.Transform, scene);
        return copy;
    }

    SceneObject CopyObjects(bool isBelowRect)
    {
        var copy = new SceneObject(this, isBelowRect);
        Copy = copy;
        var children = Transform.Children;
        for (var i = 0; i < children.Count; i++)
            children[i].SceneObject.CopyObjects(copy.Transform is UiRect).Transform.Attach(copy.Transform, null);
        return copy;
    }

    /// <summary>The first pass of a copy: the object and its components, without their values and not yet shown.</summary>
    SceneObject(SceneObject source, bool isBelowRect)
    {
        Name = source.Name;
        Layer = source.Layer;
        Tag = source.Tag;
        active = source.active;
        components.Capacity = source.components.Count;
        var isRect = isBelowRect || source.Transform is UiRect;
        Transform = isRect ? new UiRect() : new Transform();
        Own(Transform, isRect == source.Transform is UiRect ? source.Transform.Type : ComponentType.Of(typeof(UiRect)));
        source.Transform.Copy = Transform;
        for (var i = 1; i < source.components.Count; i++)
        {
            var component = source.components[i];
            var copy = component.Type.Create();
            Own(copy, component.Type);
            component.Copy = copy;
        }
    }

    void CopyValues()
    {
        var copy = Copy!.Transform;
        copy.SetLocal(Transform.LocalPosition, Transform.LocalRotation, Transform.LocalScale);
        if (Transform is UiRect rect) ((UiRect)copy).CopyLayout(rect);
        for (var i = 1; i < components.Count; i++)
            if (components[i] is { Copy: { } target } component) component.Type.Copy(component, target);
        var children = Transform.Children;
        for (var i = 0; i < children.Count; i++) children[i].SceneObject.CopyValues();
    }

    void ForgetCopies()
    {
        Copy = null;
        foreach (var component in components) component.Copy = null;
        var children = Transform.Children;
        for (var i = 0; i < children.Count; i++) children[i].SceneObject.ForgetCopies();
    }

    public override string ToString() => Parent is { } parent ? $"{parent}/{Name}" : Name;
}
