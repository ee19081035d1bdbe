using System.Collections.Concurrent;
using System.ComponentModel;
using System.Diagnostics;
using System.Globalization;
using System.Runtime.InteropServices;
using System.Text;

namespace Tavrin.Engine;

/// <summary>One film in the hands of ffmpeg: the sound is read whole, then the pictures come as they are needed.</summary>
sealed class VideoDecoder : IDisposable
{
    /// <summary>Pictures a second, whatever the film has.</summary>
    public const int Rate = 30;
    const int SoundRate = 48000;

    readonly BlockingCollection<byte[]> pictures = new(boundedCapacity: 4);
    readonly ConcurrentBag<byte[]> spare = [];
    readonly Process process;
    readonly Process? soundProcess;
    (int Width, int Height) size;
    volatile bool isSoundRead;

    VideoDecoder(Process process, Process? soundProcess)
    {
        (this.process, this.soundProcess) = (process, soundProcess);
        Task.Run(() =>
        {
            if (!Guard.Run(ReadSound)) Stop(soundProcess);
            isSoundRead = true;
        });
        new Thread(ReadPictures) { IsBackground = true, Name = "film" }.Start();
    }

    /// <summary>Null for a silent film, and before it is ready.</summary>
    public AudioClip? Sound { get; private set; }

    /// <summary>The picture that was shown last; always the same texture.</summary>
    public Texture? Picture { get; private set; }

    public bool IsReady => isSoundRead && (pictures.Count > 0 || pictures.IsAddingCompleted);
    public bool IsOver => pictures.IsCompleted;

    /// <summary>Null where there is no ffmpeg.</summary>
    public static VideoDecoder? Start(string url) =>
        Run("-i", url, "-an", "-vf", "scale=min(1280\\,iw):-2,vflip", "-r", $"{Rate}", "-f", "image2pipe", "-c:v", "pam", "-pix_fmt", "rgba", "-") is { } process
            ? new VideoDecoder(process, Run("-i", url, "-vn", "-f", "s16le", "-ac", "2", "-ar", $"{SoundRate}", "-"))
            : null;

    /// <summary>False when the next picture is not there yet, or there is none.</summary>
    public bool TryShowNext()
    {
        if (!pictures.TryTake(out var next)) return false;
        Picture ??= new Texture(size.Width, size.Height, new byte[next.Length]);
        next.CopyTo(Picture.Pixels, 0);
        Picture.MarkChanged();
        spare.Add(next);
        return true;
    }

    public void Dispose()
    {
        // The thread that reads the pictures meets the end of the pipe, or finds the collection closed.
        Stop(process);
        Stop(soundProcess);
        pictures.CompleteAdding();
    }

    static void Stop(Process? process)
    {
        if (process is { HasExited: false }) process.Kill();
    }

    static Process? Run(params string[] arguments)
    {
        try
        {
            // Each argument for itself, so that nothing in an address is taken for a command.
            return Process.Start(new ProcessStartInfo("ffmpeg", ["-v", "error", "-nostdin", .. arguments]) { RedirectStandardOutput = true });
        }
        catch (Win32Exception)
        {
            return null;
        }
    }

    void ReadSound()
    {
        var bytes = new MemoryStream();
        soundProcess?.StandardOutput.BaseStream.CopyTo(bytes);
        var samples = MemoryMarshal.Cast<byte, short>(bytes.GetBuffer().AsSpan(0, (int)bytes.Length)).ToArray();
        if (samples.Length > 0) Sound = new AudioClip(samples, 2, SoundRate);
    }

    void ReadPictures()
    {
        try
        {
            var stream = new BufferedStream(process.StandardOutput.BaseStream, 1 << 16);
            while (ReadSize(stream) is { } found)
            {
                size = found;
                if (!spare.TryTake(out var pixels)) pixels = new byte[found.Width * found.Height * 4];
                stream.ReadExactly(pixels);
                pictures.Add(pixels);
            }
        }
        catch (Exception error) when (error is IOException or InvalidOperationException)
        {
            // The film was stopped.
        }
        pictures.CompleteAdding();
    }

    /// <summary>The header of a picture: lines such as "WIDTH 640", up to "ENDHDR". Null at the end of the film.</summary>
    static (int Width, int Height)? ReadSize(Stream stream)
    {
        var (width, height) = (0, 0);
        while (ReadLine(stream) is { } line)
        {
            if (line == "ENDHDR") return (width, height);
            if (line.StartsWith("WIDTH ", StringComparison.Ordinal)) width = int.Parse(line[6..], CultureInfo.InvariantCulture);
            if (line.StartsWith("HEIGHT ", StringComparison.Ordinal)) height = int.Parse(line[7..], CultureInfo.InvariantCulture);
        }
        return null;
    }

    static string? ReadLine(Stream stream)
    {
        var line = new StringBuilder();
        for (var next = stream.ReadByte(); next != '\n'; next = stream.ReadByte())
        {
            if (next < 0) return null;
            line.Append((char)next);
        }
        return line.ToString();
    }
}
