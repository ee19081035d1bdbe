using System.Numerics;

namespace Tavrin.Engine;

public partial class Transform
{
    readonly List<Transform> children = [];

    public Transform? Parent { get; private set; }

    /// <summary>In a fixed order, which is also the order of drawing in the UI.</summary>
    public IReadOnlyList<Transform> Children => children;

    public int ChildCount => children.Count;

    public Transform Root => Parent?.Root ?? this;

    /// <summary>The place among its siblings, or among the roots of its scene.</summary>
    public int SiblingIndex
    {
        get => Siblings?.IndexOf(this) ?? 0;
        set
        {
            if (Siblings is not { } siblings || !siblings.Remove(this)) return;
            siblings.Insert(Math.Clamp(value, 0, siblings.Count), this);
            OnTreeChanged();
        }
    }

    List<Transform>? Siblings => Parent?.children ?? SceneObject.Scene?.RootList;

    public Transform GetChild(int index) => children[index];

    public void MoveToFirst() => SiblingIndex = 0;

    public void MoveToLast() => SiblingIndex = int.MaxValue;

    public bool IsBelow(Transform other)
    {
        for (var t = this; t != null; t = t.Parent)
            if (t == other) return true;
        return false;
    }

    /// <summary>The child at a path of names, "a/b/c", hidden ones too.</summary>
    public Transform? Find(ReadOnlySpan<char> path)
    {
        var at = this;
        while (!path.IsEmpty)
        {
            var slash = path.IndexOf('/');
            var name = slash < 0 ? path : path[..slash];
            path = slash < 0 ? default : path[(slash + 1)..];
            if (name.IsEmpty) continue;
            Transform? next = null;
            foreach (var child in at.children)
            {
                if (!name.SequenceEqual(child.SceneObject.Name)) continue;
                next = child;
                break;
            }
            if (next == null) return null;
            at = next;
        }
        return at;
    }

    /// <summary>The first one below with a name, depth first, hidden ones too.</summary>
    public Transform? FindBelow(string name)
    {
        foreach (var child in children)
        {
            if (child.Name == name) return child;
            if (child.FindBelow(name) is { } found) return found;
        }
        return null;
    }

    /// <summary>
    /// Hangs the object below another, or at the root of its scene. It keeps its place in the world, or its
    /// local values where <paramref name="keepLocal"/> says so. One that is being destroyed stays where it
    /// is, and so does one whose new parent is gone.
    /// </summary>
    public void SetParent(Transform? parent, bool keepLocal = false)
    {
        if (parent == Parent || SceneObject.IsDying || parent is { IsDestroyed: true } or { SceneObject.IsDestroyed: true }) return;
        if (parent != null && parent.IsBelow(this))
        {
            EngineLog.Error($"'{SceneObject.Name}' cannot hang below its own child '{parent.SceneObject.Name}'.", SceneObject);
            return;
        }
        var (position, turn, scale) = keepLocal ? default : (Position, Rotation, WorldScale);
        var scene = parent != null ? parent.SceneObject.Scene : SceneObject.Scene;
        Detach();
        Attach(parent, scene);
        if (!keepLocal)
        {
            LocalScale = parent != null ? ScaleBelow(parent.WorldScale, scale) : scale;
            SetPositionAndRotation(position, turn);
        }
        MarkTreeMoved();
        OnTreeChanged();
        SceneObject.UpdateActivity();
    }

    /// <summary>Called after the object got another parent or another place among its siblings.</summary>
    protected virtual void OnTreeChanged() { }

    /// <summary>Called as soon as the transform hangs below a parent, new objects and copies included.</summary>
    protected virtual void OnAttached() { }

    internal void Attach(Transform? parent, Scene? scene)
    {
        Parent = parent;
        SceneObject.SetScene(scene);
        Siblings?.Add(this);
        OnAttached();
    }

    internal void Detach()
    {
        Siblings?.Remove(this);
        Parent = null;
    }

    /// <summary>Takes the place of another transform in the tree, with its local values.</summary>
    internal void Replace(Transform old)
    {
        SetLocal(old.localPosition, old.localRotation, old.localScale);
        if (old.Siblings is { } siblings && siblings.IndexOf(old) is >= 0 and var index) siblings[index] = this;
        Parent = old.Parent;
        children.AddRange(old.children);
        foreach (var child in children) child.Parent = this;
        moved = old.moved;
        old.Parent = null;
        old.children.Clear();
        MarkTreeMoved();
        OnAttached();
    }

    /// <summary>Below a parent without a size, the local one stays: it shows again when the parent grows.</summary>
    Vector3 ScaleBelow(Vector3 parent, Vector3 world) => new(
        parent.X == 0 ? localScale.X : world.X / parent.X,
        parent.Y == 0 ? localScale.Y : world.Y / parent.Y,
        parent.Z == 0 ? localScale.Z : world.Z / parent.Z);
}
