/*
 * Plays the stages of the dragon's life as animation, effects and sound. Show begins with Hide,
 * which stops routines and tweens and restores the material, so a model that has died before can
 * appear afresh. Dead starts a falling tween and a dissolving routine side by side, and the
 * routine ends by sending the report and hiding the model. All stages use the animator fetched in
 * OnCreated.
 */
using System.Collections;
using System.Numerics;
using Tavrin.Engine;
using Tavrin.Social;
using Tavrin.View;

namespace Tavrin.World;

/// <summary>The dragon's model on a client: it appears, spits fire, and falls and dissolves.</summary>
public sealed class DragonDisplay : Component
{
    const float FallMetres = 50;
    const float FallSeconds = 2;
    /// <summary>
    /// Delay and dissolve add up to 2 seconds, the length of the fall, so the body is gone about
    /// when the fall ends. Change the three together.
    /// </summary>
    const float DissolveDelaySeconds = 0.5f;
    const float DissolveSeconds = 1.5f;

    /// <summary>The smoke out of which it comes.</summary>
    public SceneObject displayEffect = null!;
    public SceneObject fireEffect = null!;
    public SceneObject fireEffect1 = null!;
    /// <summary>Its body.</summary>
    public SceneObject displayObj = null!;
    /// <summary>Seconds from the first fire effect to the second.</summary>
    public float delayEffectTime;

    readonly ShaderValues propertyBlock = new();
    Animator anim = null!;
    /// <summary>
    /// Stays null where there is no AudioMgr, and the dragon is then silent.
    /// </summary>
    AudioPlayCacheCom? audioPlayCacheCom;
    /// <summary>
    /// Set at creation and not by Show, so the reported time counts from creation.
    /// </summary>
    double bornTime;

    public void Show()
    {
        Hide();
        // Dead leaves the transform 50 metres lower. It can be put back only after Hide has killed
        // the tween, which would otherwise go on moving it.
        Transform.LocalPosition = Vector3.Zero;
        PlaySound(AudioConst.DragonAppear);
        displayObj.Active = true;
        displayEffect.Active = true;
        anim.Play("Appear");
    }

    public void Hide()
    {
        StopAllRoutines();
        Tweens.Kill(Transform);
        setMaterialDisappearValue(1);
        displayObj.Active = false;
        displayEffect.Active = false;
        fireEffect.Active = false;
    }

    public void Attack()
    {
        anim.Play("Attack");
        Restart(fireEffect);
        After(delayEffectTime, PlayEffectDelay);
    }

    public void Dead()
    {
        anim.Play("Dead");
        PlaySound(AudioConst.DragonDie);
        // The target is in world space: from a height of 80 it sinks to 30, slowly at first and
        // then faster.
        Tweens.Move(Transform, Transform.Position - Vector3.UnitY * FallMetres, FallSeconds).SetEase(EEase.InCubic);
        StartRoutine(Dissolve());
    }

    /// <summary>Reports its death to the analytics.</summary>
    public void DotDead() =>
        MatchReport.Send(eDotEvent.DragonDead, ("time", (float)(Time.Real - bornTime)), ("position", Transform.Position));

    protected override void OnCreated()
    {
        anim = Get<Animator>()!;
        audioPlayCacheCom = AudioMgr.instance?.GetAudioPlayCacheComFromPool();
        bornTime = Time.Real;
    }

    protected override void OnDestroyed() => audioPlayCacheCom?.Recycle();

    /// <summary>
    /// Switching off first makes an effect that is still active begin again; setting Active to true
    /// alone would change nothing.
    /// </summary>
    static void Restart(SceneObject effect)
    {
        effect.Active = false;
        effect.Active = true;
    }

    void PlayEffectDelay() => Restart(fireEffect1);

    void PlaySound(int id)
    {
        var place = Transform.Position;
        audioPlayCacheCom?.PlayAudio(id, StateTrackType.SELF, url: "", Transform, (int)place.X, (int)place.Y, (int)place.Z);
    }

    IEnumerator Dissolve()
    {
        yield return Wait.Seconds(DissolveDelaySeconds);
        // With frames of 0.5 s the values are 1, 0.67 and 0.33. The loop ends before 0 is set, and
        // Hide then takes the body away.
        for (var rest = DissolveSeconds; rest > 0; rest -= Time.Delta)
        {
            setMaterialDisappearValue(rest / DissolveSeconds);
            yield return null;
        }
        DotDead();
        Hide();
    }

    /// <param name="value">From 1, whole, to 0, gone.</param>
    void setMaterialDisappearValue(float value)
    {
        propertyBlock.SetFloat("_DissolveFactor", Maths.Clamp01(value));
        // At 1 the override is removed and the renderer uses its plain material again; below 1 it
        // reads the factor from the shared block.
        displayObj.Get<SkinnedMeshRenderer>()?.Overrides = value < 1 ? propertyBlock : null;
    }
}
