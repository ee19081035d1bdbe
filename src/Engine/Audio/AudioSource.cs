using System.Numerics;

namespace Tavrin.Engine;

/// <summary>Plays a clip at the place of its object. The clip takes its time even where nothing can be heard.</summary>
public sealed class AudioSource : Component
{
    Voice? voice;

    public AudioClip? Clip;
    public bool Loops;
    /// <summary>From 0 to 1.</summary>
    public float Volume = 1;
    /// <summary>Speed and height of the sound; 1 is as recorded.</summary>
    public float Pitch = 1;
    /// <summary>0 sounds the same everywhere, 1 comes from the object's place.</summary>
    public float SpatialBlend;
    /// <summary>Up to here the sound is at its full volume, in metres.</summary>
    public float MinDistance = 1;
    /// <summary>From here on it is silent.</summary>
    public float MaxDistance = 180;
    /// <summary>The bus of the mixer that it goes through; empty for none.</summary>
    public string Bus = "";
    public bool PlaysOnStart;
    public bool IsMuted;

    /// <summary>Begun and neither ended, paused nor stopped.</summary>
    public bool IsPlaying => voice is { HasEnded: false, IsPaused: false };

    /// <summary>Seconds since the beginning of the clip.</summary>
    public float PlayTime => voice == null ? 0 : (float)(voice.Position / voice.Clip.Rate);

    /// <summary>Plays the clip from its beginning, or goes on after a pause.</summary>
    public void Play()
    {
        if (voice is { IsPaused: true, HasEnded: false } && voice.Clip == Clip)
        {
            voice.IsPaused = false;
            return;
        }
        Stop();
        if (Clip == null || !SceneObject.ActiveInScene || !Enabled) return;
        Clip.Prepare();
        voice = new Voice { Clip = Clip };
        Update(voice);
        SoundMixer.Add(voice);
    }

    public void Pause()
    {
        if (voice != null) voice.IsPaused = true;
    }

    public void Stop()
    {
        if (voice == null) return;
        if (voice.IsMixed) SoundMixer.Remove(voice);
        voice.HasEnded = true;
        voice = null;
    }

    protected internal override void OnStart()
    {
        if (PlaysOnStart && voice == null) Play();
    }

    protected internal override void OnLateFrame()
    {
        if (voice == null) return;
        Update(voice);
        // A loop that lost its place, or found none, may have come nearer since.
        if (voice is { IsMixed: false, Loops: true }) SoundMixer.Add(voice);
        if (!voice.IsMixed) voice.Skip(Time.RealDelta);
        if (voice.HasEnded) Stop();
    }

    protected internal override void OnDisabled() => Stop();

    void Update(Voice voice)
    {
        voice.Loops = Loops;
        voice.Pitch = MathF.Max(0.01f, Pitch);
        var gain = IsMuted ? 0 : Volume * AudioMixer.GainOf(Bus);
        var pan = 0f;
        if (SpatialBlend > 0 && AudioListener.Current is { } ears)
        {
            var way = Transform.Position - ears.Transform.Position;
            var distance = way.Length();
            gain *= Maths.Lerp(1, Falloff(distance), SpatialBlend);
            if (distance > 0.01f) pan = Vector3.Dot(way / distance, ears.Transform.Right) * SpatialBlend * MathF.Min(1, distance);
        }
        // Equal power: what one side loses, the other gains. A sound in the middle keeps its volume.
        var angle = (pan * 0.8f + 1) * MathF.PI / 4;
        voice.Left = gain * MathF.Cos(angle) * MathF.Sqrt(2);
        voice.Right = gain * MathF.Sin(angle) * MathF.Sqrt(2);
    }

    float Falloff(float distance)
    {
        if (distance <= MinDistance) return 1;
        if (distance >= MaxDistance) return 0;
        var left = 1 - (distance - MinDistance) / (MaxDistance - MinDistance);
        // The natural curve never reaches zero, so the last tenth of the way fades it out.
        return MathF.Max(0.001f, MinDistance) / distance * MathF.Min(1, left * 10);
    }
}
