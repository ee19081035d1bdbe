using System.Numerics;
using Tavrin.Engine;

namespace Tavrin.Preview;

/// <summary>Effects: eight moments, on sand and on grass.</summary>
sealed partial class Sheets
{
    const int Moments = 8;
    const float StepSeconds = 1 / 60f;
    const float EffectPeakSeconds = 0.04f;
    const float LongestEffectSeconds = 5;

    bool IsEffect(string asset) => AssetFormats.Of(asset) is TemplateFormat && subjects.Template(asset).GetInChildren<ParticleSystem>() != null;

    Sheet OfEffect(string asset)
    {
        var systems = subjects.Template(asset).GetAllInChildren<ParticleSystem>();
        var seconds = options.Seconds ?? MathF.Min(LongestEffectSeconds, systems.Max(static s => s.Life.Y + (s.Rate > 0 ? s.Duration : 0)));
        // A first run tells how much room it needs.
        var points = new List<Vector3>();
        Play(asset, seconds, (effect, _) => points.AddRange(Studio.PointsOf(effect)));

        var sheet = new Sheet(Moments / 2);
        foreach (var ground in (string[])["sand", "grass"])
        {
            studio.Background = Palette.Of(ground);
            Play(asset, seconds, (_, at) => sheet.Add(studio.Shoot(points, options.Look ?? new Vector2(15, 300), options.Size ?? new Vector2(398, 230)), $"{at:0.00} s"));
        }
        return sheet;
    }

    /// <summary>The moments lie closer at the start, where most happens.</summary>
    void Play(string asset, float seconds, Action<SceneObject, float> look)
    {
        var effect = subjects.Show(asset);
        var played = 0f;
        for (var moment = 0; moment < Moments; moment++)
        {
            var share = (float)moment / Moments;
            played += Run(share * share * seconds - played);
            look(effect, played);
        }
        effect.DestroyNow();
    }

    /// <summary>Runs whole frames, one at least. Gives the seconds that they took.</summary>
    static float Run(float seconds)
    {
        var frames = Math.Max(1, (int)MathF.Round(seconds / StepSeconds));
        for (var frame = 0; frame < frames; frame++) FrameLoop.RunFrame(StepSeconds);
        return frames * StepSeconds;
    }
}
