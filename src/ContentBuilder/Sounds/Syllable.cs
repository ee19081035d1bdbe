using System.Numerics;
using Tavrin.ContentBuilder.Text;

namespace Tavrin.ContentBuilder.Sounds;

/// <summary>A piece of gibberish: perhaps a consonant, then vowels that glide into one another. Each vowel is three bands of the throat.</summary>
sealed class Syllable(char consonant, Vector3[] vowels)
{
    const string Consonants = "bdghklmnpstwy";
    const float ThroatResonance = 5;
    /// <summary>A voice dies away in this many seconds, if it has that long.</summary>
    const float ReleaseSeconds = 0.08f;

    /// <summary>How loud the bands are beside each other.</summary>
    static readonly Vector3 bandVolumes = new(1, 0.8f, 0.5f);

    static readonly Dictionary<char, Vector3> vowelBands = new()
    {
        ['a'] = new(760, 1200, 2600),
        ['e'] = new(500, 1850, 2700),
        ['i'] = new(310, 2300, 3000),
        ['o'] = new(480, 850, 2500),
        ['u'] = new(330, 750, 2500),
    };

    /// <summary>Null for ".", a rest.</summary>
    public static Syllable? Read(TextNode text)
    {
        var letters = text.Text;
        if (letters == ".") return null;
        var consonant = letters.Length > 0 && Consonants.Contains(letters[0]) ? letters[0] : ' ';
        var vowels = consonant == ' ' ? letters : letters[1..];
        if (vowels == "" || !vowels.All(vowelBands.ContainsKey)) throw text.Error($"'{letters}' is no syllable: one of '{Consonants}' or none, then vowels.");
        return new Syllable(consonant, [.. vowels.Select(static vowel => vowelBands[vowel])]);
    }

    /// <param name="voice">The wave that the throat shapes.</param>
    /// <param name="throat">A factor on the bands: above 1 is a smaller throat.</param>
    public void AddTo(Track track, float at, Tone voice, float throat, float volume)
    {
        // The mouth opens from where the consonant has it.
        var opening = consonant switch
        {
            'b' or 'p' or 'm' or 'w' => new Vector3(260, 700, 2500),
            'd' or 't' or 'n' or 'l' or 's' => new Vector3(280, 1700, 2700),
            'g' or 'k' or 'y' => new Vector3(270, 2300, 2900),
            _ => vowels[0],
        };
        Vector3[] bands = [opening, .. vowels.SelectMany(static vowel => Enumerable.Repeat(vowel, 3))];
        var (hissHertz, hissSeconds) = consonant switch
        {
            'p' => (900, 0.015f),
            'k' => (2200, 0.025f),
            't' => (4200, 0.02f),
            'h' => (1400, 0.04f),
            's' => (6500, 0.05f),
            _ => (0, 0f),
        };
        hissSeconds = MathF.Min(hissSeconds, voice.Seconds / 3);
        if (hissHertz > 0)
        {
            var hiss = new Tone(EWave.Noise, hissSeconds, voice.Pitch) { Bands = [(new Slide(hissHertz), 1)], Resonance = 2, Attack = 0.004f, Release = 0.008f, Seed = voice.Seed };
            track.Add(hiss.Render(), at, volume * 0.25f);
        }
        var vowel = voice with
        {
            Seconds = voice.Seconds - hissSeconds,
            Attack = voice.Seconds * 0.12f,
            Release = MathF.Min(ReleaseSeconds, voice.Seconds * 0.4f),
            Bands = [Band(0), Band(1), Band(2)],
            Resonance = ThroatResonance,
        };
        track.Add(vowel.Render(), at + hissSeconds, volume);

        (Slide, float) Band(int index) => (new Slide(Array.ConvertAll(bands, band => band[index] * throat)), bandVolumes[index]);
    }
}
