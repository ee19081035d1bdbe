/*
 * Stores a mixer as its buses, then its snapshots, each list after its count. Buses point at their
 * parents by place in the list, so Read can link them in one pass. A bus keeps its own volume
 * only; what a snapshot is adding at the moment is not written.
 */
namespace Tavrin.Engine;

public sealed class MixerFormat : AssetFormat<AudioMixer>
{
    public override string Extension => ".mixer";

    public override AudioMixer Read(AssetReader reader)
    {
        var buses = new List<AudioBus>();
        for (var count = reader.Count(); count > 0; count--)
        {
            var (name, parameter, parent) = (reader.Text() ?? "", reader.Text() ?? "", reader.Int());
            // The constructor needs the finished parent: the bus at place 2 can hang below 0 or 1,
            // but not below itself.
            if (parent >= buses.Count) throw new InvalidDataException("A bus hangs below a later one.");
            buses.Add(new AudioBus(name, parent < 0 ? null : buses[parent], parameter) { Volume = reader.Float() });
        }
        var snapshots = new List<AudioSnapshot>();
        for (var count = reader.Count(); count > 0; count--)
        {
            var (name, volumes) = (reader.Text() ?? "", new Dictionary<string, float>());
            // The name is read before the volume, as C# evaluates the index first. A repeated name
            // keeps its last volume.
            for (var left = reader.Count(); left > 0; left--) volumes[reader.Text() ?? ""] = reader.Float();
            snapshots.Add(new AudioSnapshot(name, volumes));
        }
        return new AudioMixer(buses, snapshots);
    }

    public override void Write(AssetWriter writer, AudioMixer mixer)
    {
        var buses = mixer.Buses.ToList();
        writer.Int(buses.Count);
        foreach (var bus in buses)
        {
            writer.Text(bus.Name);
            writer.Text(bus.Parameter);
            // Read refuses a parent that stands later, so the mixer's list must have parents
            // first.
            writer.Int(bus.Parent == null ? -1 : buses.IndexOf(bus.Parent));
            writer.Float(bus.Volume);
        }
        writer.Int(mixer.Snapshots.Count);
        foreach (var snapshot in mixer.Snapshots)
        {
            writer.Text(snapshot.Name);
            writer.Int(snapshot.Volumes.Count);
            // Sorted so that equal snapshots give equal bytes, whatever order their dictionaries
            // have.
            foreach (var (bus, volume) in snapshot.Volumes.OrderBy(static v => v.Key, StringComparer.Ordinal))
            {
                writer.Text(bus);
                writer.Float(volume);
            }
        }
    }
}
