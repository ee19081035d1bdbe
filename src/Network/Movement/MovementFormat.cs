using System.Numerics;

namespace Tavrin.Network;

/// <summary>Places to the centimetre and turns to a sixth of a degree, in few bytes: an upright figure turns in two.</summary>
static class MovementFormat
{
    const float Steps = 100;
    const float TurnSteps = 511;
    /// <summary>Stands where an upright turn has its yaw.</summary>
    const ushort Tilted = ushort.MaxValue;

    public static void WritePlace(this NetworkWriter writer, Vector3 place)
    {
        WriteSigned(writer, place.X);
        WriteSigned(writer, place.Y);
        WriteSigned(writer, place.Z);
    }

    public static Vector3 ReadPlace(this NetworkReader reader) => new(ReadSigned(reader), ReadSigned(reader), ReadSigned(reader));

    public static void WriteTurn(this NetworkWriter writer, Quaternion turn)
    {
        if (MathF.Max(MathF.Abs(turn.X), MathF.Abs(turn.Z)) * MathF.Sqrt(2) * TurnSteps < 0.5f)
        {
            var yaw = 2 * MathF.Atan2(turn.Y, turn.W) / MathF.Tau;
            writer.WriteUInt16((ushort)(MathF.Round((yaw - MathF.Floor(yaw)) * Tilted) % Tilted));
            return;
        }
        writer.WriteUInt16(Tilted);
        WriteTilted(writer, turn);
    }

    public static Quaternion ReadTurn(this NetworkReader reader)
    {
        var yaw = reader.ReadUInt16();
        return yaw == Tilted ? ReadTilted(reader) : Quaternion.CreateFromAxisAngle(Vector3.UnitY, yaw * MathF.Tau / Tilted);
    }

    /// <summary>Three of the four parts; the largest follows from them.</summary>
    static void WriteTilted(NetworkWriter writer, Quaternion turn)
    {
        var largest = 0;
        for (var i = 1; i < 4; i++)
            if (MathF.Abs(turn[i]) > MathF.Abs(turn[largest])) largest = i;
        var sign = turn[largest] < 0 ? -1 : 1;
        var packed = (uint)largest;
        for (var i = 0; i < 4; i++)
            if (i != largest) packed = (packed << 10) | (uint)(MathF.Round(turn[i] * sign * MathF.Sqrt(2) * TurnSteps) + TurnSteps);
        writer.WriteUInt32(packed);
    }

    static Quaternion ReadTilted(NetworkReader reader)
    {
        var packed = reader.ReadUInt32();
        var largest = (int)(packed >> 30);
        var turn = new Quaternion();
        var left = 1f;
        for (var i = 3; i >= 0; i--)
        {
            if (i == largest) continue;
            turn[i] = ((packed & 1023) - TurnSteps) / (TurnSteps * MathF.Sqrt(2));
            left -= turn[i] * turn[i];
            packed >>= 10;
        }
        turn[largest] = MathF.Sqrt(MathF.Max(left, 0));
        return Quaternion.Normalize(turn);
    }

    static void WriteSigned(NetworkWriter writer, float value) => writer.WriteSignedVarint((int)MathF.Round(value * Steps));

    static float ReadSigned(NetworkReader reader) => reader.ReadSignedVarint() / Steps;
}
