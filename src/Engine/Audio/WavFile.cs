/*
 * Makes the header that stands before raw samples, and takes the samples out of a whole file in
 * memory. Read walks the chunks and compares the format chunk with the one Header makes, so both
 * keep to a single definition of the format. WavSpeaker calls Header again for each piece it adds.
 */
using System.Buffers.Binary;
using System.Runtime.InteropServices;

namespace Tavrin.Engine;

/// <summary>WAV files of one kind: 16 bits, mono, at the mixer's rate.</summary>
public static class WavFile
{
    public const int HeaderBytes = 44;
    const int FormatStart = 20, FormatBytes = 16, FirstChunk = 12, ChunkHeadBytes = 8;

    /// <summary>What stands before so many samples.</summary>
    public static byte[] Header(int samples)
    {
        const short pcm = 1, channels = 1, sampleBytes = sizeof(short), sampleBits = 16;
        var header = new byte[HeaderBytes];
        using var writer = new BinaryWriter(new MemoryStream(header));
        writer.Write("RIFF"u8);
        writer.Write(HeaderBytes - ChunkHeadBytes + samples * sampleBytes);
        writer.Write("WAVEfmt "u8);
        writer.Write(FormatBytes);
        writer.Write(pcm);
        writer.Write(channels);
        writer.Write(SoundMixer.Rate);
        writer.Write(SoundMixer.Rate * sampleBytes);
        writer.Write(sampleBytes);
        writer.Write(sampleBits);
        writer.Write("data"u8);
        writer.Write(samples * sampleBytes);
        return header;
    }

    /// <summary>Null for a file of another kind.</summary>
    public static short[]? Read(ReadOnlySpan<byte> file)
    {
        if (file.Length < HeaderBytes || !file.StartsWith("RIFF"u8)) return null;
        var isOurKind = false;
        for (var rest = file[FirstChunk..]; rest.Length >= ChunkHeadBytes;)
        {
            // A size that reaches past the end is cut to what is left, so a truncated file still
            // gives the samples it has.
            var size = (int)Math.Min(BinaryPrimitives.ReadUInt32LittleEndian(rest[4..]), rest.Length - ChunkHeadBytes);
            var body = rest.Slice(ChunkHeadBytes, size);
            // The format bytes are the same for any number of samples, so a header for 0 serves as
            // the pattern. This chunk must come before the data.
            if (rest.StartsWith("fmt "u8)) isOurKind = body.StartsWith(Header(0).AsSpan(FormatStart, FormatBytes));
            if (rest.StartsWith("data"u8)) return isOurKind ? MemoryMarshal.Cast<byte, short>(body).ToArray() : null;
            // An odd chunk is followed by a padding byte: a size of 3 moves on by 8 + 3 + 1 = 12.
            rest = rest[Math.Min(ChunkHeadBytes + size + size % 2, rest.Length)..];
        }
        return null;
    }
}
