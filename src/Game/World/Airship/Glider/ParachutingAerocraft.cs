/*
 * Drives the wings, trails, flames, wind and dissolve of a glider. OnCreated finds the dummies and
 * starts with idle flames and closed wings. SetFireState then picks Idle or Rush, which share
 * playFireEffect, while OpenWing goes to Idle and shuts Rush out until CloseWing. Effects and
 * likeness stay in fields until ReturnEffects, which Disappear calls before the wings fade.
 */
using System.Numerics;
using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Character;
using Tavrin.Engine;
using Tavrin.Items;
using Tavrin.Render;

namespace Tavrin.World;

/// <summary>A jumper's glider as a client shows it: wings, thrusters, and a likeness of the jumper, whose own figure is hidden.</summary>
public sealed class ParachutingAerocraft : Component
{
    /// <summary>What the glider's thrusters do.</summary>
    public enum FireState
    {
        Normal = 0,
        SpeedUp = 1,
        SpeedDown = 2,
        Falling = 3,
        Over = 4,
    }

    const float TiltSeconds = 0.2f;
    const int OpeningPuffMilliseconds = 1000;
    const string Flying = "Flying", Dissolve = "_DissolveFactor";

    public Renderer render = null!;
    public Animator animator = null!;
    public SceneObject leftTrail = null!, rightTrail = null!;
    /// <summary>What the jumper's likeness is built below.</summary>
    public Animator pilot = null!;

    /// <summary>
    /// Null where the model lacks the node; Play then makes the effect without loading it.
    /// </summary>
    Transform? leftFireDummy, rightFireDumy, windDummy;
    PooledEffect? leftFireEffectObj, rightFireEffectObj, windEffect;
    /// <summary>
    /// Stands for both flames, since left and right change together; null while none burns.
    /// </summary>
    string? currentLeftEffectName;
    AvatarChar? likeness;
    /// <summary>
    /// False until SeatPilot, so before that the speed lines are neither played nor cleared.
    /// </summary>
    bool isLocal;

    /// <summary>
    /// The state last asked for, not what burns: SpeedUp under open wings is recorded here while
    /// the flames stay idle.
    /// </summary>
    public FireState currentState { get; private set; }

    public bool isOpenWing { get; private set; }

    public void SeatPilot(CharacterActor jumper)
    {
        isLocal = jumper.IsLocalPlayer;
        likeness = AvatarManager.instance.CreateAvatarByAvatarRoot(pilot.SceneObject, jumper.combineAvatarAndEquip(), ELayer.IgonreRaycast, null, underBattle: true);
    }

    public void SetState(FireState state) => SetFireState(state, forceReset: false);

    public void SetFireState(FireState state, bool forceReset)
    {
        if (state == currentState && !forceReset) return;
        currentState = state;
        // SpeedDown idles with the wings open or closed. Any other state, Normal and Over
        // included, rushes, but only with closed wings.
        if (state == FireState.SpeedDown) Idle();
        else if (!isOpenWing) Rush();
    }

    public void OpenWing()
    {
        SetWings(isOpen: true);
        // Rush is shut out from here on, so the flames and wind of the fall must be put down now.
        Idle();
        BattleEffectManager.PlayBattleEffect(BATTLE_EFFECT.SHIP_WIND2_VFX, Transform, OpeningPuffMilliseconds)?.Transform.LocalPosition = Vector3.Zero;
    }

    public void CloseWing() => SetWings(isOpen: false);

    /// <summary>The pilot goes at once, since the jumper's own figure is back; the wings crumble.</summary>
    public void Disappear(float duration, Action? onFinished)
    {
        ReturnEffects();
        leftTrail.Active = rightTrail.Active = false;
        var values = render.Overrides ??= new ShaderValues();
        // Linear from 1 to 0: with a duration of 2 the factor is 0.5 after one second.
        Tweens.Value(1, 0, duration, left => values.SetFloat(Dissolve, left), this).SetEase(EEase.Linear).OnComplete(onFinished);
    }

    /// <summary>Gives back what came from a pool. Call it before the glider is destroyed, which would take all that with it.</summary>
    public void ReturnEffects()
    {
        StopFire();
        StopAir();
        AvatarManager.instance.ClearAvatar(likeness);
        likeness = null;
    }

    public void OnDoKill(bool complete) => Tweens.Kill(Transform, complete);

    public void OnDoLocalRotate(Vector3 euler, Vector3 additive)
    {
        // The running tilt stops where it is, so that two tweens do not pull at one rotation; the
        // new one sets out from there.
        OnDoKill(complete: false);
        Tweens.LocalRotate(Transform, euler + additive, TiltSeconds).SetEase(EEase.Linear);
    }

    protected override void OnCreated()
    {
        leftFireDummy = Transform.FindBelow("Dummy001_L");
        rightFireDumy = Transform.FindBelow("Dummy001_R");
        windDummy = Transform.FindBelow("Dummy_Wind");
        // The dummies must have been found by now, since Idle hangs its flames on them.
        SetFireState(FireState.SpeedDown, forceReset: true);
        CloseWing();
    }

    static PooledEffect Play(string path, Transform? node)
    {
        var effect = new PooledEffect(path);
        if (node != null) effect.LoadAt(node);
        return effect;
    }

    void SetWings(bool isOpen)
    {
        isOpenWing = isOpen;
        animator.SetBool(Flying, isOpen);
        pilot.SetBool(Flying, isOpen);
        leftTrail.Active = rightTrail.Active = isOpen;
    }

    void Idle()
    {
        playFireEffect(BATTLE_EFFECT.SHIP_FIRE3_VFX_L, BATTLE_EFFECT.SHIP_FIRE3_VFX_R);
        StopAir();
    }

    void Rush()
    {
        playFireEffect(BATTLE_EFFECT.SHIP_FIRE4_VFX_L, BATTLE_EFFECT.SHIP_FIRE4_VFX_R);
        // A wind that already blows is kept; StopAir empties the field, so the next Rush starts a
        // new one.
        windEffect ??= Play(BATTLE_EFFECT.SHIP_WIND1_VFX, windDummy);
        // These lines lie over the whole picture, so they are for one's own glider.
        if (isLocal) BattleScreenEffectHelper.PlayScreenEffect(BATTLE_EFFECT.SPEED_LINE);
    }

    void playFireEffect(string left, string right)
    {
        // A flame that already burns is left alone, so going from SpeedUp to Falling does not
        // restart it.
        if (left == currentLeftEffectName) return;
        StopFire();
        currentLeftEffectName = left;
        leftFireEffectObj = Play(left, leftFireDummy);
        rightFireEffectObj = Play(right, rightFireDumy);
    }

    void StopFire()
    {
        leftFireEffectObj?.Remove();
        rightFireEffectObj?.Remove();
        // Otherwise the next call with the same name would return early and leave the thrusters
        // dark.
        currentLeftEffectName = null;
    }

    void StopAir()
    {
        // The lines belong to the screen, so another jumper's glider must not wipe those of the
        // local player.
        if (isLocal) BattleScreenEffectHelper.ClearScreenEffect(BATTLE_EFFECT.SPEED_LINE);
        windEffect?.Remove();
        windEffect = null;
    }
}
