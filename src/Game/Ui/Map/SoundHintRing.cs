using Tavrin.Character;

namespace Tavrin.Ui;

/// <summary>Which sounds show in the twelve sectors around the player. Of two kinds in one place, the later of <see cref="MapAudioType"/> wins.</summary>
public sealed class SoundHintRing
{
    public const int Sectors = SurroundingsRules.Sectors;

    const float ShownSeconds = 1;

    /// <summary>A silenced shot is hard to place: its hint also covers the next two sectors.</summary>
    const int SilencedSectors = 3;

    /// <summary>By the first sector that each covers.</summary>
    readonly (MapAudioType Type, MapAlphaType Level, float SecondsLeft)[] hints = new (MapAudioType, MapAlphaType, float)[Sectors];

    /// <summary>The hint that begins in a sector; null for none.</summary>
    public (MapAudioType Type, MapAlphaType Level)? At(int sector) =>
        hints[sector % Sectors] is { SecondsLeft: > 0 } hint ? (hint.Type, hint.Level) : null;

    public void Hear(int sector, MapAlphaType level, MapAudioType type)
    {
        sector %= Sectors;
        for (var other = 0; other < Sectors; other++)
            if (IsInTheWay(other) && hints[other].Type > type) return;
        for (var other = 0; other < Sectors; other++)
            if (IsInTheWay(other)) hints[other] = default;
        hints[sector] = (type, level, ShownSeconds);

        bool IsInTheWay(int other) => At(other) is { } shown && (Covers(other, shown.Type, sector) || Covers(sector, type, other));
    }

    public void Pass(float seconds)
    {
        foreach (ref var hint in hints.AsSpan()) hint.SecondsLeft -= seconds;
    }

    static bool Covers(int first, MapAudioType type, int sector) => (sector - first + Sectors) % Sectors < (type == MapAudioType.SILENCE ? SilencedSectors : 1);
}
