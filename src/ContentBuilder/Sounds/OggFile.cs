using System.Buffers.Binary;
using OggVorbisEncoder;
using Tavrin.Engine;

namespace Tavrin.ContentBuilder.Sounds;

/// <summary>Sounds in the Ogg Vorbis form.</summary>
static class OggFile
{
    /// <summary>The only one at which the encoder writes whole files with one channel.</summary>
    const float Quality = 0.5f;
    /// <summary>The encoder drops its first samples, which would be the attack of every sound.</summary>
    const int Lost = 1024;
    const int BlockLength = 1024;

    /// <summary>A clip of a file's bytes, with what its headers say.</summary>
    public static AudioClip Read(byte[] file)
    {
        var start = file.AsSpan().IndexOf("\u0001vorbis"u8);
        var last = file.AsSpan().LastIndexOf("OggS"u8);
        if (!file.AsSpan().StartsWith("OggS"u8) || start < 0 || start + 16 > file.Length || last + 14 > file.Length)
            throw new InvalidDataException("This is no Ogg Vorbis sound.");
        var frames = BinaryPrimitives.ReadInt64LittleEndian(file.AsSpan(last + 6));
        return new AudioClip(file, channels: file[start + 11], BinaryPrimitives.ReadInt32LittleEndian(file.AsSpan(start + 12)), checked((int)frames));
    }

    /// <summary>A clip of exactly the track's length. The file is longer: a loop goes on in it, another sound has silence.</summary>
    public static AudioClip Encode(Track track)
    {
        var frames = track.Samples.Length;
        var padded = new float[(frames + 2 * Lost + BlockLength - 1) / BlockLength * BlockLength];
        if (track.Loops)
        {
            for (var i = 0; i < padded.Length; i++) padded[i] = track.Samples[(i + frames - Lost % frames) % frames];
        }
        else
        {
            track.Samples.CopyTo(padded, Lost);
        }
        return new AudioClip(Encode([padded]), channels: 1, Track.Rate, frames);
    }

    static byte[] Encode(float[][] padded)
    {
        var info = VorbisInfo.InitVariableBitRate(1, Track.Rate, Quality);
        var file = new MemoryStream();
        var stream = new OggStream(1);
        stream.PacketIn(HeaderPacketBuilder.BuildInfoPacket(info));
        stream.PacketIn(HeaderPacketBuilder.BuildCommentsPacket(new Comments()));
        stream.PacketIn(HeaderPacketBuilder.BuildBooksPacket(info));
        Flush(force: true);

        var state = ProcessingState.Create(info);
        for (var at = 0; at < padded[0].Length; at += BlockLength)
        {
            state.WriteData(padded, BlockLength, at);
            WritePackets();
        }
        state.WriteEndOfStream();
        WritePackets();
        Flush(force: true);
        return file.ToArray();

        void WritePackets()
        {
            while (!stream.Finished && state.PacketOut(out var packet))
            {
                stream.PacketIn(packet);
                Flush(force: false);
            }
        }

        void Flush(bool force)
        {
            while (stream.PageOut(out var page, force))
            {
                file.Write(page.Header);
                file.Write(page.Body);
            }
        }
    }
}
