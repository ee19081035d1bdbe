/*
 * Renders one layer of a described sound and mixes it into a track. AddTo works out when the layer
 * begins, reads a fresh Tone for each start, and then takes one of three ways: notes, syllables or
 * a plain wave. The Tone carries length, envelope and filters, while notes and syllables only swap
 * in their own pitch or bands. Nothing is kept here between calls. Track.Add scales each rendered
 * piece to its volume by its loudest sample, so volumes are peaks and not factors.
 */
using System.Numerics;
using Tavrin.ContentBuilder.Text;

namespace Tavrin.ContentBuilder.Sounds;

/// <summary>One wave of a sound: alone, at several moments, note by note, or as syllables.</summary>
static class SoundLayer
{
    /// <summary>
    /// The place of a letter is its half steps above C, with spaces for the black keys: C is 0, E
    /// 4, F 5, A 9.
    /// </summary>
    const string NoteNames = "C D EF G A B";
    /// <summary>
    /// Tone gives SlopeFilter this many stages at most, so 8 takes 48 decibels an octave.
    /// </summary>
    const int SteepestSlope = 8;
    /// <summary>Of a voice, which is never a pure tone.</summary>
    const float UsualBreath = 0.15f;

    public static void AddTo(Track track, TextNode text, Variation variation)
    {
        text.AllowOnly("wave", "volume", "at", "length", "attack", "fade", "pitch", "low", "high", "slope", "band", "resonance", "breath", "vibrato", "tremolo", "notes", "say", "beat");
        var volumes = VolumesOf(text);
        var beat = (text["beat"]?.Float() ?? 0.25f) * variation.Stretch;
        var isSeries = text["notes"] != null || text["say"] != null;
        foreach (var (index, start) in StartsOf(text, variation).Index())
        {
            // Only a plain wave uses this one. Notes and syllables go through the volumes by their
            // own index, from the first again at each start.
            var volume = volumes[index % volumes.Length];
            // A written length is stretched here; the beat and the start are stretched already.
            // Without one, a plain wave fills what is left: 1.5 seconds for a start at 0.5 in a
            // track of 2. A start at the end leaves 0, which the next check refuses.
            var seconds = text["length"]?.Float() * variation.Stretch ?? (isSeries ? beat : track.Seconds - start);
            if (seconds <= 0 || beat <= 0) throw text.Error("This layer has no length.");
            // Each start gets another seed, so that repeated noise does not sound the same twice.
            variation = variation with { Seed = variation.Seed + 1 };
            var tone = ReadTone(text, seconds, variation);
            // A looping track takes RenderLoop only for a wave with neither 'at' nor 'length',
            // since just that one is as long as the track and its end can meet its beginning.
            if (text["notes"] is { } notes) AddNotes(track, tone, notes, start, beat, volumes, variation.Pitch);
            else if (text["say"] is { } words) AddSyllables(track, tone, words, start, beat, volumes, variation.Pitch);
            else if (track.Loops && text["at"] == null && text["length"] == null) track.Add(tone.RenderLoop(), 0, volume);
            else track.Add(tone.Render(), start, volume);
        }
    }

    /// <summary>The seconds at which a layer begins.</summary>
    public static float[] StartsOf(TextNode text, Variation variation) => text["at"] is { } starts
        ? Array.ConvertAll(starts.OneOrMore(), start => start.Float() >= 0 ? start.Float() * variation.Stretch : throw start.Error("A sound begins at 0."))
        : [0];

    /// <summary>One for all, or several that the starts, notes or syllables take in turn.</summary>
    public static float[] VolumesOf(TextNode text) => text["volume"] is { } volumes ? Array.ConvertAll(volumes.OneOrMore(), static volume => volume.Float()) : [1];

    /// <summary>
    /// Written hertz follow the pitch factor, written times the stretch. Attack and release have
    /// floors because Tone.Loudness divides by both. Release is a tenth of the length: 0.05 for
    /// half a second.
    /// </summary>
    static Tone ReadTone(TextNode text, float seconds, Variation variation)
    {
        var wave = (text["wave"] ?? throw text.Error("A layer has a 'wave'.")).Choice<EWave>();
        return new Tone(wave, seconds, Slide.Read(text["pitch"], variation.Pitch) ?? new Slide(440 * variation.Pitch))
        {
            Attack = MathF.Max(0.0002f, text["attack"]?.Float() * variation.Stretch ?? 0.001f),
            Fade = (text["fade"]?.Float() ?? 0) * variation.Stretch,
            Release = MathF.Max(0.005f, seconds * 0.1f),
            Low = Slide.Read(text["low"], variation.Pitch),
            High = Slide.Read(text["high"], variation.Pitch),
            Slope = text["slope"]?.Int() is not { } slope ? 1 : slope is > 0 and <= SteepestSlope ? slope : throw text.Error($"A slope is from 1 to {SteepestSlope}."),
            Bands = Slide.Read(text["band"], variation.Pitch) is { } band ? [(band, 1)] : [],
            Breath = text["breath"]?.Float() ?? (text["say"] == null ? 0 : UsualBreath),
            Resonance = MathF.Max(0.3f, text["resonance"]?.Float() ?? 2),
            Vibrato = text["vibrato"]?.Vector2() ?? Vector2.Zero,
            Tremolo = text["tremolo"]?.Vector2() ?? Vector2.Zero,
            Seed = variation.Seed,
        };
    }

    static void AddNotes(Track track, Tone tone, TextNode notes, float start, float beat, float[] volumes, float pitchFactor)
    {
        // A tune comes back to its notes again and again.
        var rendered = new Dictionary<string, float[]>();
        foreach (var (index, note) in notes.Items.Index())
        {
            // A rest keeps its place in the count: in "A4 . C5" the last note begins two beats
            // after the first and takes the third volume.
            if (note.Text == ".") continue;
            if (!rendered.TryGetValue(note.Text, out var samples))
                rendered[note.Text] = samples = (tone with { Pitch = new Slide(HertzOf(note) * pitchFactor) }).Render();
            track.Add(samples, start + index * beat, volumes[index % volumes.Length]);
        }
    }

    /// <summary>The pitch slides over the whole phrase.</summary>
    static void AddSyllables(Track track, Tone tone, TextNode words, float start, float beat, float[] volumes, float pitchFactor)
    {
        // A voice twice as high comes from a throat that is only a little smaller.
        var throat = MathF.Pow(pitchFactor, 0.3f);
        var syllables = words.Items.Select(Syllable.Read).ToArray();
        for (var i = 0; i < syllables.Length; i++)
        {
            // The pitch at the syllable's beginning, middle and end. The second of four spans
            // 0.25, 0.375 and 0.5 of the phrase, and begins where the first ended.
            var pitch = new Slide(PitchAt(i), PitchAt(i + 0.5f), PitchAt(i + 1));
            syllables[i]?.AddTo(track, start + i * beat, tone with { Pitch = pitch }, throat, volumes[i % volumes.Length]);
        }

        // The pitch of the tone holds the pitch factor already, so here that factor shapes only
        // the throat.
        float PitchAt(float syllable) => tone.Pitch.At(syllable / syllables.Length);
    }

    /// <summary>"A4" is 440 hertz, "C#5" a note above the next C.</summary>
    static float HertzOf(TextNode text)
    {
        var note = text.Text;
        // A space must be refused first, as IndexOf would find it between the names.
        var step = note.Length is 2 or 3 && note[0] != ' ' ? NoteNames.IndexOf(note[0]) : -1;
        if (step < 0 || !char.IsDigit(note[^1]) || (note.Length == 3 && note[1] != '#')) throw text.Error($"'{note}' is no note like A4 or C#5.");
        // A4 gives 440 * 2^0. C#5 is one octave up and 8 half steps down, so 440 * 2^(1/3), about
        // 554.
        return 440 * MathF.Pow(2, (note[^1] - '0' - 4) + (step + (note.Length - 2) - 9) / 12f);
    }
}
