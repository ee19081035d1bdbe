/*
 * Checks how much of a queued stream reaches the mix, and how samples are read from the bytes of a
 * wav file.
 */
namespace Tavrin.Engine.Tests;

public sealed class SoundStreamTests
{
    const int Millisecond = SoundMixer.Rate / 1000;

    /// <summary>
    /// 40 ms are too few to start and 60 are enough. Of 400 ms only 60 are heard, so 340 are
    /// dropped, while 200 still play in full.
    /// </summary>
    [Theory, InlineData(40, 0), InlineData(60, 60), InlineData(200, 200), InlineData(400, 60)]
    public void A_stream_waits_for_enough_and_skips_what_is_too_late(int queuedMilliseconds, int heardMilliseconds)
    {
        var stream = new SoundStream();
        SoundMixer.Streams.Add(stream);
        stream.Write([.. Enumerable.Repeat((short)4000, queuedMilliseconds * Millisecond)]);
        var output = new float[500 * Millisecond * 2];
        SoundMixer.Mix(output);
        Assert.Equal(heardMilliseconds * Millisecond * 2, output.Count(static sample => sample != 0));
    }

    [Fact]
    public void A_wav_file_is_read_past_other_chunks_unless_it_is_of_another_kind()
    {
        const int dataChunk = 36, channels = 22;
        var header = WavFile.Header(samples: 2);
        // Puts a chunk of length 1 before the data; its one byte is followed by a padding byte, as
        // chunks begin at even offsets.
        byte[] file = [.. header[..dataChunk], .. "LIST"u8, 1, 0, 0, 0, 9, 0, .. header[dataChunk..], 1, 0, 255, 255];
        Assert.Equal([1, -1], WavFile.Read(file)!);
        file[channels] = 2;
        Assert.Null(WavFile.Read(file));
    }
}
