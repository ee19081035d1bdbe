namespace Tavrin.Engine;

/// <summary>
/// Plays a film into the <see cref="RawImage"/> and the <see cref="AudioSource"/> beside it. The program ffmpeg decodes
/// it; on a machine without that the film is over as soon as it begins.
/// </summary>
public sealed class VideoPlayer : Component
{
    static bool hasComplained;

    VideoDecoder? film;
    double time;
    int shown;

    static VideoPlayer() => Statics.OnReset(() => hasComplained = false);

    /// <summary>A path or a web address.</summary>
    [Saved] public string Url { get; set; } = "";
    [Saved] public bool Loops { get; set; }

    public bool IsPlaying { get; private set; }

    /// <summary>The film is over, also one that could not be played. A looping one begins anew afterwards.</summary>
    public Signal Ended { get; } = new();

    /// <summary>Begins the film from its start.</summary>
    public void Play()
    {
        Stop();
        film = VideoDecoder.Start(Url);
        IsPlaying = true;
        if (film != null || hasComplained) return;
        hasComplained = true;
        EngineLog.Warning("Films are skipped, since this machine has no ffmpeg.");
    }

    /// <summary>Ends the film without telling anybody.</summary>
    public void Stop()
    {
        film?.Dispose();
        film = null;
        IsPlaying = false;
        (time, shown) = (0, 0);
        Get<AudioSource>()?.Stop();
    }

    protected internal override void OnFrame()
    {
        if (!IsPlaying || film is { IsReady: false } || (film != null && Advance(film))) return;
        var goesOn = Loops && film != null;
        Stop();
        Ended.Invoke();
        if (goesOn && !IsPlaying) Play();
    }

    protected internal override void OnDisabled() => Stop();

    protected internal override void ForgetListeners() => Ended.Clear();

    /// <summary>Shows the picture that is due; false after the last one.</summary>
    bool Advance(VideoDecoder film)
    {
        if (shown == 0 && film.Sound is { } clip && Get<AudioSource>() is { } sound)
        {
            sound.Clip = clip;
            sound.Play();
        }
        for (var due = (int)(time * VideoDecoder.Rate) + 1; shown < due && film.TryShowNext(); shown++) { }
        time += Time.RealDelta;
        if (Get<RawImage>() is { } image) image.Picture = film.Picture;
        return !film.IsOver;
    }
}
