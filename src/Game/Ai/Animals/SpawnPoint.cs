using Tavrin.Engine;
using Tavrin.Network;

namespace Tavrin.Ai;

/// <summary>A place where the server looks twice a second whether something should appear.</summary>
public abstract class SpawnPoint : Component
{
    const float checkInterval = 0.5f;

    float checkTimer;

    protected bool checkPausing { get; set; }

    /// <summary>Seconds that the next check, and only that, comes later.</summary>
    protected float checkIntervalExtra { get; set; }

    protected abstract void Check();

    protected override void OnStart() => Enabled = NetworkServer.IsActive;

    protected override void OnFixedStep()
    {
        if (checkPausing) return;
        checkTimer += Time.Delta;
        if (checkTimer < checkInterval + checkIntervalExtra) return;
        checkIntervalExtra = 0;
        checkTimer = 0;
        Check();
    }
}
