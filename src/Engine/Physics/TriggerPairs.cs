namespace Tavrin.Engine;

/// <summary>Who is inside which trigger. Only what has changed since the last step is looked at.</summary>
static class TriggerPairs
{
    readonly record struct News(Collider Owner, Collider Other, bool Entered);

    static readonly List<Collider> changed = [];
    static readonly List<Collider> found = [];
    static readonly List<Solid> solids = [];
    static readonly List<News> news = [];

    static TriggerPairs() => Statics.OnReset(() =>
    {
        changed.Clear();
        news.Clear();
    });

    /// <summary>Notes a collider that came, went, moved or has another shape.</summary>
    public static void Change(Collider collider)
    {
        if (collider.IsPairChanged) return;
        collider.IsPairChanged = true;
        changed.Add(collider);
    }

    /// <summary>Finds out who has entered and left, then tells the components on both sides.</summary>
    public static void Step()
    {
        ColliderTree.Refresh();
        foreach (var collider in changed)
        {
            collider.IsPairChanged = false;
            Update(collider);
        }
        changed.Clear();
        // What a callback changes is looked at in the next step.
        for (var i = 0; i < news.Count; i++) Tell(news[i]);
        news.Clear();
    }

    public static void ClearWorkLists()
    {
        found.Clear();
        solids.Clear();
    }

    static void Update(Collider collider)
    {
        found.Clear();
        if (collider.IsRunning)
        {
            var visitor = new Partners(collider);
            var max = 0f;
            ColliderTree.Cast(new BoxPath(collider.PlacedBounds).Ray, ref max, ref visitor);
        }
        var inside = collider.Inside;
        for (var i = (inside?.Count ?? 0) - 1; i >= 0; i--)
        {
            var other = inside![i];
            if (found.Remove(other) || other.IsPairChanged) continue;
            inside.RemoveAt(i);
            other.Inside!.Remove(collider);
            Note(collider, other, entered: false);
        }
        foreach (var other in found)
        {
            (collider.Inside ??= []).Add(other);
            (other.Inside ??= []).Add(collider);
            Note(collider, other, entered: true);
        }
    }

    static void Note(Collider a, Collider b, bool entered)
    {
        news.Add(new News(a, b, entered));
        news.Add(new News(b, a, entered));
    }

    static void Tell(News what)
    {
        var o = what.Owner.SceneObject;
        Tell(o, what);
        if (BodyObject(what.Owner) is { } body) Tell(body, what);
    }

    static void Tell(SceneObject o, News what)
    {
        if (what.Entered) Listeners.Tell(o, ECallbacks.TriggerEnter, what.Other, static (component, other) => component.OnTriggerEnter(other), disabledToo: true);
        else Listeners.Tell(o, ECallbacks.TriggerExit, what.Other, static (component, other) => component.OnTriggerExit(other), disabledToo: true);
    }

    static bool HasListener(Collider collider) =>
        Listeners.Has(collider.SceneObject, ECallbacks.Triggers) || (BodyObject(collider) is { } body && Listeners.Has(body, ECallbacks.Triggers));

    /// <summary>The object of the rigid body that carries a collider, if that is another one.</summary>
    static SceneObject? BodyObject(Collider collider) =>
        collider.Body is { } body && body.SceneObject != collider.SceneObject ? body.SceneObject : null;

    static bool Touches(Collider a, Collider b)
    {
        solids.Clear();
        a.AddSolids(new BoxPath(b.PlacedBounds), solids);
        foreach (var solid in solids)
            if (Physics.Overlaps(solid, b)) return true;
        return false;
    }

    readonly struct Partners(Collider collider) : IColliderVisitor
    {
        public void Meet(Collider other, ref float max)
        {
            // One that has changed too looks for its partners itself.
            if ((collider.IsTrigger || other.IsTrigger)
                && !other.IsPairChanged
                && collider.SceneObject != other.SceneObject
                && (HasListener(collider) || HasListener(other))
                && !Physics.IsIgnored(collider, other)
                && Touches(collider, other)) found.Add(other);
        }
    }
}
