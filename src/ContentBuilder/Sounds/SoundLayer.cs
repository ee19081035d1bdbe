using System.Numerics;
using Tavrin.ContentBuilder.Text;

namespace Tavrin.ContentBuilder.Sounds;

enum EWave { Sine, Triangle, Square, Saw, Noise }

/// <summary>One wave of a sound: its pitch and brightness can slide, it swells and dies away, alone or note by note.</summary>
sealed class SoundLayer
{
    const string NoteNames = "C D EF G A B";

    EWave wave;
    float volume, start, length, attack, fade;
    /// <summary>Hertz at the beginning and at the end.</summary>
    Vector2 pitch, low, high;
    /// <summary>Hertz of notes that follow one another; 0 is a rest.</summary>
    float[] notes = [];
    float beat;

    public static SoundLayer Read(TextNode text, float soundLength)
    {
        text.AllowOnly("wave", "volume", "at", "length", "attack", "fade", "pitch", "low", "high", "notes", "beat");
        var start = text["at"]?.Float() ?? 0;
        var layer = new SoundLayer
        {
            wave = (text["wave"] ?? throw text.Error("A layer has a 'wave'.")).Choice<EWave>(),
            volume = text["volume"]?.Float() ?? 1,
            start = start,
            length = text["length"]?.Float() ?? soundLength - start,
            attack = text["attack"]?.Float() ?? 0.002f,
            fade = text["fade"]?.Float() ?? 0,
            pitch = Slide(text["pitch"], 440),
            low = Slide(text["low"], 0),
            high = Slide(text["high"], 0),
            notes = text["notes"]?.Items.Select(ReadNote).ToArray() ?? [],
            beat = text["beat"]?.Float() ?? 0.25f,
        };
        return start >= 0 && layer.length > 0 && layer.beat > 0 ? layer : throw text.Error("This layer has no length.");
    }

    public void AddTo(float[] samples, int rate)
    {
        if (notes.Length == 0) AddTone(samples, rate, start, length, pitch);
        for (var i = 0; i < notes.Length; i++)
            if (notes[i] > 0) AddTone(samples, rate, start + i * beat, beat, new Vector2(notes[i]));
    }

    void AddTone(float[] samples, int rate, float from, float seconds, Vector2 tone)
    {
        var first = (int)(from * rate);
        var count = Math.Min((int)(seconds * rate), samples.Length - first);
        var noise = 1u;
        float phase = 0, soft = 0, slow = 0;
        for (var i = 0; i < count; i++)
        {
            var t = i / (float)rate;
            var done = t / seconds;
            phase += At(tone, done) / rate;
            phase -= MathF.Floor(phase);
            noise = noise * 1664525 + 1013904223;
            var value = wave switch
            {
                EWave.Sine => MathF.Sin(phase * MathF.Tau),
                EWave.Triangle => 1 - 4 * MathF.Abs(phase - 0.5f),
                EWave.Square => phase < 0.5f ? 1 : -1,
                EWave.Saw => 2 * phase - 1,
                _ => (int)noise / (float)int.MaxValue,
            };
            // "low" takes away what is higher, "high" what is lower.
            if (low.X > 0) value = soft += (value - soft) * Share(At(low, done), rate);
            if (high.X > 0) value -= slow += (value - slow) * Share(At(high, done), rate);
            // The last moments fade in any case, or it would click.
            var loudness = MathF.Min(1, t / attack) * MathF.Min(1, (seconds - t) / 0.005f) * (fade > 0 ? MathF.Exp(-t / fade) : 1);
            samples[first + i] += value * volume * loudness;
        }
    }

    /// <summary>Pitches slide evenly to the ear, so by factors.</summary>
    static float At(Vector2 slide, float done) => slide.X == slide.Y ? slide.X : slide.X * MathF.Pow(slide.Y / slide.X, done);

    static float Share(float hertz, int rate) => 1 - MathF.Exp(-MathF.Tau * hertz / rate);

    static Vector2 Slide(TextNode? text, float otherwise)
    {
        var slide = text == null ? new Vector2(otherwise) : text.IsList ? text.Vector2() : new Vector2(text.Float());
        return text == null || slide is { X: > 0, Y: > 0 } ? slide : throw text.Error("Hertz are above 0.");
    }

    /// <summary>"A4" is 440 hertz, "C#5" a note above the next C, "." a rest.</summary>
    static float ReadNote(TextNode text)
    {
        var note = text.Text;
        if (note == ".") return 0;
        var step = note.Length is 2 or 3 && note[0] != ' ' ? NoteNames.IndexOf(note[0]) : -1;
        if (step < 0 || !char.IsDigit(note[^1]) || (note.Length == 3 && note[1] != '#')) throw text.Error($"'{note}' is no note like A4 or C#5.");
        return 440 * MathF.Pow(2, (note[^1] - '0' - 4) + (step + (note.Length - 2) - 9) / 12f);
    }
}
