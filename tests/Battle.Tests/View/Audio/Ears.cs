using Raylib_cs;
using Tavrin.Engine;
using Tavrin.Engine.Desktop;
using Tavrin.View;

namespace Tavrin.Battle.Tests.Audio;

/// <summary>Stands where the sound device would: it takes the mixer's output, frame by frame.</summary>
public sealed class Ears : IDisposable
{
    public Ears()
    {
        AudioClip.Decoder = Decode;
        SoundMixer.IsHeard = true;
    }

    /// <summary>The rows of <c>AudioSetting</c> that have a player now.</summary>
    public static int[] InUse => [.. AudioMgr.instance!.PlayersInUse.Select(static player => player.m_AudioSetting.Id).Order()];

    /// <summary>As the game does, without the library's line for each clip.</summary>
    public static short[]? Decode(ReadOnlyMemory<byte> encoded)
    {
        Raylib.SetTraceLogLevel(TraceLogLevel.None);
        return SoundOutput.Decode(encoded);
    }

    public void Dispose()
    {
        SoundMixer.IsHeard = false;
        AudioClip.Decoder = null;
    }

    /// <summary>Runs the game, and gives what was heard meanwhile.</summary>
    public Recording Listen(double seconds)
    {
        Assert.True(SoundMixer.IsHeard, $"{this} is disposed.");
        var heard = new List<float>();
        Playground.Watch(seconds, () =>
        {
            // The test's clock must not run ahead of the thread that decodes.
            foreach (var player in AudioMgr.instance!.PlayersInUse)
                if (player.m_AudioSou is { IsPlaying: true, Clip: { } clip }) SpinWait.SpinUntil(() => clip.Samples != null);
            var frame = new float[2 * (int)MathF.Round(Time.RealDelta * SoundMixer.Rate)];
            SoundMixer.Mix(frame);
            heard.AddRange(frame);
        });
        return new Recording([.. heard]);
    }

    /// <summary>Runs the game, and gives the sounds that were started meanwhile.</summary>
    public static List<(int Sound, string Clip, double Time)> Starts(double seconds, Action? eachFrame = null)
    {
        var starts = new List<(int, string, double)>();
        var known = AudioMgr.instance!.PlayersInUse.ToList();
        Playground.Watch(seconds, () =>
        {
            foreach (var player in AudioMgr.instance.PlayersInUse.Except(known))
                starts.Add((player.m_AudioSetting.Id, Path.GetFileNameWithoutExtension(player.m_AssestPath), Time.Now));
            known = [.. AudioMgr.instance.PlayersInUse];
            eachFrame?.Invoke();
        });
        return starts;
    }
}
