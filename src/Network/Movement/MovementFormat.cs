using System.Numerics;

namespace Tavrin.Network;

/// <summary>Places to the centimetre and turns to a sixth of a degree, in few bytes.</summary>
static class MovementFormat
{
    const float Steps = 100;
    const float TurnSteps = 511;

    public static void WritePlace(this NetworkWriter writer, Vector3 place)
    {
        WriteSigned(writer, place.X);
        WriteSigned(writer, place.Y);
        WriteSigned(writer, place.Z);
    }

    public static Vector3 ReadPlace(this NetworkReader reader) => new(ReadSigned(reader), ReadSigned(reader), ReadSigned(reader));

    /// <summary>Three of the four parts; the largest follows from them.</summary>
    public static void WriteTurn(this NetworkWriter writer, Quaternion turn)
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

    public static Quaternion ReadTurn(this NetworkReader reader)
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
