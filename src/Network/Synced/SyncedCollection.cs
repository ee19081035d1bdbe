namespace Tavrin.Network;

/// <summary>
/// A collection of a networked component that the server changes and the clients follow, change by change.
/// A change counts even where the new value equals the old one.
/// </summary>
public abstract class SyncedCollection
{
    NetworkComponent? component;
    int index;

    /// <summary>The next changes that arrive are in the contents already.</summary>
    uint contained;

    internal abstract bool HasChanges { get; }

    private protected Cursors Cursors { get; } = new();

    internal void Join(NetworkComponent owner, int place)
    {
        component = owner;
        index = place;
    }

    internal void WriteAll(NetworkWriter writer)
    {
        WriteContents(writer);
        writer.WriteUInt32((uint)ChangeCount);
    }

    internal void WriteChanges(NetworkWriter writer)
    {
        writer.WriteUInt32((uint)ChangeCount);
        WriteChangeList(writer);
    }

    /// <summary>Replaces the contents. Nobody is told: who starts later looks at what is there.</summary>
    internal void ReadAll(NetworkReader reader)
    {
        ReadContents(reader);
        contained = reader.ReadUInt32();
    }

    /// <summary>Applies and reports the changes one by one.</summary>
    internal void ReadChanges(NetworkReader reader)
    {
        for (var count = reader.ReadUInt32(); count > 0; count--)
        {
            var isNew = contained == 0;
            if (!isNew) contained--;
            ReadChange(reader, isNew);
        }
    }

    internal abstract void ForgetChanges();

    private protected abstract int ChangeCount { get; }
    private protected abstract void WriteContents(NetworkWriter writer);
    private protected abstract void WriteChangeList(NetworkWriter writer);
    private protected abstract void ReadContents(NetworkReader reader);
    private protected abstract void ReadChange(NetworkReader reader, bool apply);

    /// <summary>False on a pure client, whose collections follow the server alone.</summary>
    private protected bool MayChange()
    {
        if (component is not { IsRemote: true }) return true;
        component.LogError($"{GetType().Name} of {component.GetType().Name} was changed on a client; the change is dropped.");
        return false;
    }

    /// <summary>True while somebody may have to be sent the change.</summary>
    private protected bool Records => component is { IsSynced: true };

    /// <summary>Asks for the recorded change to be sent. True where it is to be reported at once, as this is a client too.</summary>
    private protected bool Record() => component != null && component.CollectionChanged(index);

    private protected void ReportFailed(Exception error) => component?.LogError(error);
}
