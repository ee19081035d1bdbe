namespace Tavrin.Engine;

/// <summary>Buses in decibels and settings between which they glide. Sources name a bus of the current mixer.</summary>
public sealed class AudioMixer(IReadOnlyList<AudioBus> buses, IReadOnlyList<AudioSnapshot> snapshots) : Asset
{
    readonly Dictionary<string, float> startVolumes = [];
    /// <summary>An array, since every playing sound searches it each frame, and an interface's enumerator is allocated.</summary>
    readonly AudioBus[] allBuses = [.. buses];
    AudioSnapshot? snapshot;
    double glideStart, glideLength;

    static AudioMixer() => Statics.OnReset(() => Current = null);

    /// <summary>The mixer that sources go through; null leaves all of them as loud as they are.</summary>
    public static AudioMixer? Current { get; set; }

    public IReadOnlyList<AudioBus> Buses => allBuses;
    public IReadOnlyList<AudioSnapshot> Snapshots { get; } = snapshots;

    public AudioBus? FindBus(string name)
    {
        foreach (var bus in allBuses)
            if (bus.Name == name) return bus;
        return null;
    }

    public AudioSnapshot? FindSnapshot(string name)
    {
        foreach (var found in Snapshots)
            if (found.Name == name) return found;
        return null;
    }

    /// <summary>The volume behind a parameter, in decibels; false when there is none of this name.</summary>
    public bool TryGet(string parameter, out float decibels)
    {
        var bus = FindParameter(parameter);
        decibels = bus?.Volume ?? 0;
        return bus != null;
    }

    public bool Set(string parameter, float decibels)
    {
        if (FindParameter(parameter) is not { } bus) return false;
        bus.Volume = decibels;
        return true;
    }

    /// <summary>Glides to another setting.</summary>
    public void TransitionTo(AudioSnapshot to, float seconds)
    {
        foreach (var bus in allBuses) startVolumes[bus.Name] = bus.SnapshotVolume;
        snapshot = to;
        glideStart = Time.Real;
        glideLength = seconds;
        Glide();
    }

    internal static float GainOf(string bus)
    {
        if (Current is not { } mixer || bus == "") return 1;
        mixer.Glide();
        return mixer.FindBus(bus)?.Gain ?? 1;
    }

    void Glide()
    {
        if (snapshot == null) return;
        var part = glideLength <= 0 ? 1 : Maths.Clamp01((float)((Time.Real - glideStart) / glideLength));
        foreach (var bus in allBuses)
            bus.SnapshotVolume = Maths.Lerp(startVolumes[bus.Name], snapshot.Volumes.GetValueOrDefault(bus.Name), part);
        if (part >= 1) snapshot = null;
    }

    AudioBus? FindParameter(string name)
    {
        if (name == "") return null;
        foreach (var bus in allBuses)
            if (bus.Parameter == name) return bus;
        return null;
    }
}
