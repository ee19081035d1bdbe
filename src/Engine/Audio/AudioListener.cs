namespace Tavrin.Engine;

/// <summary>The ears: sounds are heard from its place. The one that was shown last counts.</summary>
public sealed class AudioListener : Component
{
    static readonly List<AudioListener> running = [];

    static AudioListener() => Statics.OnReset(running.Clear);

    /// <summary>The listener that counts, or null.</summary>
    public static AudioListener? Current => running.Count > 0 ? running[^1] : null;

    protected internal override void OnEnabled() => running.Add(this);

    protected internal override void OnDisabled() => running.Remove(this);
}
