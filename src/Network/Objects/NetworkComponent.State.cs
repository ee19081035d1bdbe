using Tavrin.Engine;

namespace Tavrin.Network;

/// <summary>
/// What the server writes and the clients follow. Of each class that has such fields, generated code overrides the
/// methods that deal with fields.
/// </summary>
public abstract partial class NetworkComponent
{
    /// <summary>How many synchronised fields a class has, those of its bases included.</summary>
    protected const int FieldCount = 0;

    static readonly Dictionary<Type, NetworkComponent> newOnes = [];

    SyncedCollection[]? collections;
    ulong changedFields;
    ulong changedCollections;
    ulong pendingHooks;
    ulong runningHooks;
    bool isMarked;
    double nextSync;
    int updates;

    internal bool HasChanges => isMarked || (changedFields | changedCollections) != 0;

    internal bool IsDue => SyncInterval <= 0 || Time.Now >= nextSync;

    internal bool IsBeingSent { get; set; }

    /// <summary>The update that is being sent leaves out those who are far away.</summary>
    internal bool SkipsFar => updates % FarStateStride != 0;

    /// <summary>On a pure client.</summary>
    internal bool IsRemote => identity is { IsRemote: true };

    /// <summary>Somebody may have to be told of changes.</summary>
    internal bool IsSynced => identity is { IsServer: true };

    SyncedCollection[] Collections
    {
        get
        {
            if (collections != null) return collections;
            var found = new List<SyncedCollection>();
            ListCollections(found);
            return collections = [.. found];
        }
    }

    /// <summary>Sends the state with the next update although no synchronised field has changed.</summary>
    protected void MarkChanged()
    {
        if (!IsSynced) return;
        isMarked = true;
        identity!.NoteChange();
    }

    /// <summary>
    /// Writes all of the state, or what has changed. A component with a wire form of its own overrides this and
    /// <see cref="ReadState"/>, and calls <see cref="MarkChanged"/>.
    /// </summary>
    protected internal virtual void WriteState(NetworkWriter writer, bool full)
    {
        var all = Collections;
        if (!full) writer.WriteUInt64(changedCollections);
        for (var i = 0; i < all.Length; i++)
        {
            if (full) all[i].WriteAll(writer);
            else if ((changedCollections & (1UL << i)) != 0) all[i].WriteChanges(writer);
        }
        WriteFields(writer, full, full ? ulong.MaxValue : changedFields);
    }

    protected internal virtual void ReadState(NetworkReader reader, bool full)
    {
        var all = Collections;
        var changed = full ? ulong.MaxValue : reader.ReadUInt64();
        for (var i = 0; i < all.Length; i++)
        {
            if ((changed & (1UL << i)) == 0) continue;
            if (full) all[i].ReadAll(reader);
            else all[i].ReadChanges(reader);
        }
        ReadFields(reader, full);
    }

    protected virtual void ListCollections(List<SyncedCollection> into) { }

    protected virtual void WriteFields(NetworkWriter writer, bool full, ulong changed) { }

    protected virtual void ReadFields(NetworkReader reader, bool full) { }

    /// <summary>Runs the hooks of the fields in the mask, in the order of the fields.</summary>
    protected virtual void RunHooks(ulong fields) { }

    /// <summary>Notes the hooks of all fields that differ from those of a new component.</summary>
    protected virtual void CompareFields(NetworkComponent fresh) { }

    /// <summary>A field has got another value.</summary>
    protected void FieldChanged(int field)
    {
        if (!IsSynced) return;
        changedFields |= 1UL << field;
        identity!.NoteChange();
    }

    /// <summary>
    /// Whether a write runs the field's hook at once: on a host whose client has the object, unless the hook itself
    /// writes the field.
    /// </summary>
    protected bool BeginHook(int field)
    {
        var bit = 1UL << field;
        if (identity is not { IsServer: true, HasClientStarted: true } || (runningHooks & bit) != 0) return false;
        runningHooks |= bit;
        return true;
    }

    protected void EndHook(int field) => runningHooks &= ~(1UL << field);

    /// <summary>Has the hook run once all fields of the update are in place.</summary>
    protected void HookLater(int field) => pendingHooks |= 1UL << field;

    internal void RunPendingHooks()
    {
        if (pendingHooks == 0) return;
        var fields = pendingHooks;
        pendingHooks = 0;
        RunHooks(fields);
    }

    internal void CompareWithNew()
    {
        var type = GetType();
        if (!newOnes.TryGetValue(type, out var fresh)) newOnes[type] = fresh = (NetworkComponent)Activator.CreateInstance(type)!;
        CompareFields(fresh);
    }

    /// <summary>Notes a change of a collection. True where it is to be reported at once.</summary>
    internal bool CollectionChanged(int index)
    {
        if (!IsSynced) return false;
        changedCollections |= 1UL << index;
        identity!.NoteChange();
        return identity.HasClientStarted;
    }

    /// <summary>Changes that those who are far away were not sent stay, and go out again with the next update.</summary>
    internal void EndUpdate()
    {
        IsBeingSent = false;
        nextSync = Time.Now + SyncInterval;
        if (updates++ % FarStateStride != 0) return;
        foreach (var collection in Collections) collection.ForgetChanges();
        changedFields = changedCollections = 0;
        isMarked = false;
    }
}
