using Tavrin.Network;

namespace Tavrin.World;

/// <summary>A hot zone on the wire, without a mark of presence: the writer needs one that is there.</summary>
public static class HotZonePositionSerializer
{
    public static void WriteHotZonePosition(this NetworkWriter writer, HotZonePosition value)
    {
        writer.WriteText(value.Id);
        writer.WriteVector3(value.Position);
        writer.WriteFloat(value.Radius);
    }

    public static HotZonePosition ReadHotZonePosition(this NetworkReader reader) => new()
    {
        Id = reader.ReadText(),
        Position = reader.ReadVector3(),
        Radius = reader.ReadFloat(),
    };
}
