using Tavrin.Config;
using Tavrin.Engine;

namespace Tavrin.Battle.Tests.Audio;

public sealed class ShippedSoundTests
{
    const string Folder = "Assets/GameAssets/Audio/AudioClips/";

    public ShippedSoundTests() => TestBattle.OpenLobby();

    static float[] SamplesOf(string path)
    {
        var clip = Assets.Load<AudioClip>(path)!;
        return Array.ConvertAll(Ears.Decode(clip.Encoded)![..clip.Frames], static sample => sample / 32768f);
    }

    static IEnumerable<string> PathsOf(int soundId, params string[] clips) =>
        clips.Where(static clip => clip != "").Select(clip => clip.Contains('/') ? clip : Configs.AudioSetting[soundId].SoundPre + clip);

    [Fact]
    public void Every_spoken_line_exists()
    {
        IEnumerable<string>[] named =
        [
            Configs.QuickTag.Values.SelectMany(static row => (string[])[$"{Folder}language/CN/{row.VoicePath}", $"{Folder}language/EN/{row.VoicePath}"]),
            Configs.AudioTrigger.Values.SelectMany(static row => InBothVoices("Voice", row.Res)),
            Configs.Expression_Action.Values.Where(static row => row.AudioRes != "").SelectMany(static row => InBothVoices("Expression", row.AudioRes)),
        ];
        Assert.All(named.SelectMany(static paths => paths), static path => Assert.True(Assets.Source.Has(path), path));

        static string[] InBothVoices(string kind, string line) => [$"{Folder}language/Uncle/{kind}_Uncle_{line}.ogg", $"{Folder}language/Loli/{kind}_Loli_{line}.ogg"];
    }

    [Fact]
    public void No_loop_clicks_or_dips_at_its_seam()
    {
        const int Near = 2400;
        Assert.All(Configs.AudioSetting.Values.Where(static row => row.LoopBoo == 1).SelectMany(static row => PathsOf(row.Id, row.SoundUrl)), static path =>
        {
            var samples = SamplesOf(path);
            float[] around = [.. samples[^Near..], .. samples[..Near]];
            var steps = Recording.Steps(around).Select(MathF.Abs).ToList();
            var seam = steps[Near - 1];
            steps.RemoveAt(Near - 1);
            Assert.True(seam <= 1.5f * steps.Max(), $"{path} jumps by {seam}.");
            Assert.True(samples[^(Near / 4)..].Max(MathF.Abs) > samples[^Near..].Max(MathF.Abs) / 4, $"{path} dips.");
        });
    }

    [Fact]
    public void No_sound_is_cut_off_at_its_peaks_or_at_an_end()
    {
        var faults = Assets.Source.List(Folder.TrimEnd('/')).AsParallel().Select(static path =>
        {
            var samples = SamplesOf(path);
            // Silence around it, as it is played. The ends of a loop meet each other.
            var steps = Recording.Steps([0, .. samples, 0]).Select(MathF.Abs).ToArray();
            var steepest = steps[1..^1].Max();
            return samples.Max(MathF.Abs) > 0.999f ? $"{path} is clipped."
                : MathF.Min(MathF.Max(steps[0], steps[^1]), MathF.Abs(samples[0] - samples[^1])) > 2 * steepest ? $"{path} clicks."
                : null;
        });
        Assert.Equal([], faults.OfType<string>());
    }

    [Theory]
    [InlineData("Weapon/fire_rifle.ogg")]
    [InlineData("Weapon/dry_fire.ogg")]
    [InlineData("Interface/hit_body.ogg")]
    public void A_sharp_sound_keeps_its_attack(string clip)
    {
        var samples = SamplesOf(Folder + clip);
        var peak = samples.Max(MathF.Abs);
        Assert.True(peak > 0.25f, $"Only {peak} is left.");
        Assert.True(samples[..(SoundMixer.Rate / 200)].Max(MathF.Abs) > 0.7f * peak);
        Assert.True(MathF.Abs(samples[0]) < 0.2f * peak, "It begins in the middle.");
    }
}
