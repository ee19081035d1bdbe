namespace Tavrin.Engine;

/// <summary>A group of sounds with a common volume. Buses hang below one another.</summary>
public sealed class AudioBus(string name, AudioBus? parent = null, string parameter = "")
{
    public const float Silence = -80;

    public string Name { get; } = name;
    public AudioBus? Parent { get; } = parent;
    /// <summary>The name under which its volume can be set; empty for none.</summary>
    public string Parameter { get; } = parameter;

    /// <summary>In decibels: 0 leaves sounds as they are, −80 silences them.</summary>
    public float Volume { get; set; }

    /// <summary>What the mixer's snapshot adds, in decibels.</summary>
    internal float SnapshotVolume { get; set; }

    /// <summary>The factor for the sounds of this bus, everything above it included.</summary>
    public float Gain
    {
        get
        {
            var volume = Volume + SnapshotVolume;
            return volume <= Silence ? 0 : MathF.Pow(10, volume / 20) * (Parent?.Gain ?? 1);
        }
    }
}
