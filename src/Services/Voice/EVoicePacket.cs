namespace Tavrin.Services.Voice;

enum EVoicePacket : byte
{
    /// <summary>The relay answers with <see cref="Joined"/> or <see cref="Refused"/>.</summary>
    Join,
    Joined,
    Refused,
    Leave,
    /// <summary>One frame of speech. The relay writes the speaker's id into it.</summary>
    Sound,
}
