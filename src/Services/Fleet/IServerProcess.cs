namespace Tavrin.Services.Fleet;

/// <summary>A battle server that the fleet has started.</summary>
public interface IServerProcess
{
    bool HasEnded { get; }

    /// <summary>Asks it to end, and does not wait.</summary>
    void End();

    /// <summary>Waits a moment for it to end, and kills it if it does not.</summary>
    void EndNow();

    void Kill();
}
