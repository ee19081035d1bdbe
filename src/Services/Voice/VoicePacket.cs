using System.Text;

namespace Tavrin.Services.Voice;

/// <summary>One message between a client and the relay: its kind, room and user each behind a byte of length, then the sound.</summary>
readonly record struct VoicePacket(EVoicePacket Kind, string Room, string User = "", ReadOnlyMemory<byte> Sound = default)
{
    public const int MostIdBytes = 100, MostSoundBytes = 300;
    public const int MostBytes = 3 + 2 * MostIdBytes + MostSoundBytes;

    /// <summary>It fits into a packet, and between the commas of an event.</summary>
    public static bool IsId(string text) => text.Length is > 0 and <= MostIdBytes && Ascii.IsValid(text) && !text.Contains(',');

    /// <summary>Null for bytes that are no packet.</summary>
    public static VoicePacket? Read(ReadOnlySpan<byte> bytes)
    {
        if (bytes is not [var kind, .. var rest] || !Enum.IsDefined((EVoicePacket)kind)) return null;
        if (TakeId(ref rest) is not { } room || TakeId(ref rest) is not { } user || rest.Length > MostSoundBytes) return null;
        return new VoicePacket((EVoicePacket)kind, room, user, rest.ToArray());
    }

    public byte[] ToBytes() =>
        [(byte)Kind, (byte)Room.Length, .. Encoding.ASCII.GetBytes(Room), (byte)User.Length, .. Encoding.ASCII.GetBytes(User), .. Sound.Span];

    static string? TakeId(ref ReadOnlySpan<byte> bytes)
    {
        if (bytes is not [<= MostIdBytes and var length, .. var rest] || length > rest.Length) return null;
        bytes = rest[length..];
        return Encoding.ASCII.GetString(rest[..length]);
    }
}
