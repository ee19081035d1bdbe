/*
 * Turns the text of a mixer into the bytes of MixerFormat, reading all buses before the snapshots,
 * because both refer to buses by name through Find.
 */
using Tavrin.ContentBuilder.Build;
using Tavrin.ContentBuilder.Text;
using Tavrin.Engine;

namespace Tavrin.ContentBuilder;

/// <summary>Mixers: buses with their parameters, and the volumes of each snapshot, all in decibels.</summary>
static class MixerSource
{
    public static byte[] Build(BuildInput input)
    {
        var text = input.ReadText();
        text.AllowOnly("buses", "snapshots");
        var buses = new List<AudioBus>();
        foreach (var (name, bus) in (text["buses"] ?? throw text.Error("A mixer has 'buses'.")).Entries)
        {
            bus.AllowOnly("below", "parameter", "volume");
            // Find sees the buses added so far, and this one is not among them yet. A parent must
            // therefore come first in the text, and no bus can hang below itself.
            var parent = bus["below"] is { } below ? Find(below) : null;
            buses.Add(new AudioBus(name.Text, parent, bus["parameter"]?.Text ?? "") { Volume = bus["volume"]?.Float() ?? 0 });
        }
        // By now all buses are known, so a snapshot may name them in any order.
        var snapshots = new List<AudioSnapshot>();
        if (text["snapshots"] is { } all)
            foreach (var (name, volumes) in all.Entries)
                snapshots.Add(new AudioSnapshot(name.Text, volumes.Entries.ToDictionary(v => Find(v.Key).Name, static v => v.Value.Float())));
        return new MixerFormat().ToBytes(new AudioMixer(buses, snapshots));

        AudioBus Find(TextNode name) => buses.Find(b => b.Name == name.Text) ?? throw name.Error($"There is no bus '{name.Text}' before this.");
    }
}
