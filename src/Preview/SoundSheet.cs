using System.Numerics;
using Tavrin.ContentBuilder.Pictures;
using Tavrin.Engine;
using Tavrin.Engine.Desktop;

namespace Tavrin.Preview;

/// <summary>Sounds as the game decodes them: the wave above, the spectrum over time below.</summary>
static class SoundSheet
{
    const int SheetWidth = 1600, Window = 1024;
    const float LowestHertz = 50, HighestHertz = 16000, FaintestDecibels = -85, StrongestDecibels = -15;
    /// <summary>The ear sums up loudness over about this time.</summary>
    const float LoudnessSeconds = 0.1f;
    const int CloseUpFrames = 480;

    static readonly Color[] heat = [Palette.Of("ink"), Palette.Of("denim"), Palette.Of("red"), Palette.Of("amber"), Palette.Of("snow")];

    public static Sheet Of(List<string> assets, Vector2? cellSize)
    {
        var columns = Math.Clamp((int)MathF.Ceiling(MathF.Sqrt(assets.Count)), 1, 7);
        var size = cellSize ?? new Vector2(SheetWidth / columns, MathF.Max(120, 560 / columns));
        var sheet = new Sheet(Math.Max(1, SheetWidth / (int)size.X));
        foreach (var asset in assets)
        {
            var clip = Assets.Load<AudioClip>(asset) ?? throw new PreviewException($"'{asset}' cannot be loaded.");
            var samples = FirstChannelOf(clip);
            var picture = new Raster((int)size.X, (int)size.Y);
            var waveHeight = picture.Height / 3;
            picture.Paste(Wave(samples, picture.Width, waveHeight), 0, picture.Height - waveHeight);
            picture.Paste(Spectrum(samples, clip.Rate, picture.Width, picture.Height - waveHeight), 0, 0);
            sheet.Add(picture, $"{Path.GetFileNameWithoutExtension(asset)}: {clip.Length:0.##} s, {Loudness(samples, clip.Rate):0} dB");
            if (assets.Count > 1) continue;
            var edge = Math.Min(CloseUpFrames, samples.Length);
            sheet.Add(Wave([.. samples[^edge..], .. samples[..edge]], picture.Width, waveHeight), "close up: the end, then the beginning");
        }
        return sheet;
    }

    static float[] FirstChannelOf(AudioClip clip)
    {
        var decoded = SoundOutput.Decode(clip.Encoded) ?? throw new PreviewException($"{clip} is damaged.");
        return [.. decoded.Chunk(clip.Channels).Take(clip.Frames).Select(static frame => frame[0] / 32768f)];
    }

    /// <summary>Of the loudest moment, in decibels below full scale.</summary>
    static float Loudness(float[] samples, int rate)
    {
        var frames = (int)(LoudnessSeconds * rate);
        return 10 * MathF.Log10(samples.Chunk(frames).Max(static moment => moment.Sum(static sample => sample * sample)) / frames);
    }

    static Raster Wave(float[] samples, int width, int height)
    {
        var picture = new Raster(width, height);
        picture.Clear(Palette.Of("slate"));
        var color = Palette.Of("snow");
        for (var x = 0; x < width; x++)
        {
            var first = (int)((long)x * samples.Length / width);
            var column = samples[first..Math.Min(samples.Length, first + samples.Length / width + 2)];
            for (var y = RowOf(column.Min()); y <= RowOf(column.Max()); y++) picture.Paint(x, y, color, 1);
        }
        return picture;

        int RowOf(float sample) => (int)((sample + 1) / 2 * (height - 1));
    }

    /// <summary>Octaves are equally high; the lines are at 100, 1,000 and 10,000 hertz.</summary>
    static Raster Spectrum(float[] samples, int rate, int width, int height)
    {
        var picture = new Raster(width, height);
        var window = new float[Window];
        for (var x = 0; x < width; x++)
        {
            var first = (int)((long)x * samples.Length / width) - Window / 2;
            for (var i = 0; i < Window; i++)
                window[i] = first + i >= 0 && first + i < samples.Length ? samples[first + i] * (1 - MathF.Cos(MathF.Tau * i / Window)) : 0;
            for (var y = 0; y < height; y++)
                picture.Paint(x, y, HeatOf(DecibelsAt(window, LowestHertz * MathF.Pow(HighestHertz / LowestHertz, (float)y / height) / rate)), 1);
        }
        foreach (var hertz in (float[])[100, 1000, 10000])
            picture.Fill(new Rect(0, height * MathF.Log(hertz / LowestHertz, HighestHertz / LowestHertz), width, 1), Palette.Of("snow").WithAlpha(0.2f));
        return picture;
    }

    /// <summary>The strength of one tone, by Goertzel's method.</summary>
    static float DecibelsAt(float[] window, float cyclesASample)
    {
        var factor = 2 * Math.Cos(Math.Tau * cyclesASample);
        double last = 0, before = 0;
        foreach (var sample in window) (last, before) = (sample + factor * last - before, last);
        return (float)(10 * Math.Log10((last * last + before * before - factor * last * before) * 4 / (Window * Window) + 1e-12));
    }

    static Color HeatOf(float decibels)
    {
        var place = Maths.Clamp01((decibels - FaintestDecibels) / (StrongestDecibels - FaintestDecibels)) * (heat.Length - 1);
        var below = Math.Min((int)place, heat.Length - 2);
        return Color.Lerp(heat[below], heat[below + 1], place - below);
    }
}
