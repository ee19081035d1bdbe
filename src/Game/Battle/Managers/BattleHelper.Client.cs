using System.Numerics;
using Tavrin.App;
using Tavrin.Character;
using Tavrin.Combat;
using Tavrin.Content;
using Tavrin.Engine;
using Tavrin.Render;
using Tavrin.Ui;
using Tavrin.View;

namespace Tavrin.Battle;

// What the player sees and hears of his own hits and wounds.
public static partial class BattleHelper
{
    const int InjuryEffectMilliseconds = (int)(1000 * WoundFlash.Seconds);

    static SceneObject? bloodFxEffect;

    /// <summary>Whether a character's pose takes its weapon out of view.</summary>
    public static bool CurStateHideView(CharacterActor actor) =>
        (actor.IsLocalPlayer ? actor.PoseState : actor.Server_PoseState).BindsHands();

    /// <summary>What the local player can carry beyond his bag; 0 outside a battle.</summary>
    public static int GetLocalActorBagCapacity() => CharacterManager.GetLocalCharacter()?.CharDataOwner.ExtraBagCapacity ?? 0;

    /// <summary>The local player was hit: the screen's edge flashes as red as it hurts, and the HUD points at the causer, if there is one.</summary>
    public static void ShowHitDamageInfo(uint causerId, int damage)
    {
        var me = CharacterManager.GetLocalCharacter();
        var share = me?.CharData is { maxHealth: > 0 and var most } ? damage / most : 1;
        // Nothing points at himself when it was his own grenade.
        var causer = causerId == me?.NetId ? null : CharacterManager.GetCharacterClient(causerId);
        var from = me != null && causer != null ? HintUI.DirectionTo(me.Transform, causer.Transform) : Vector2.Zero;
        if (!bloodFxEffect.IsAlive()) bloodFxEffect = BattleResManager.PlayEffectBloodFx();
        bloodFxEffect?.GetInChildren<WoundFlash>()?.Hit(share, from);
        TimerManager.instance.Once(InjuryEffectMilliseconds, recyleBloodEffect, coverBefore: true);
        if (causer != null) EventCenter.fire(Events.HUD_HIT_DAMAGE_TXT, causerId, share);
    }

    static void recyleBloodEffect()
    {
        BattleEffectManager.RecyleEffect(bloodFxEffect);
        bloodFxEffect = null;
    }

    /// <summary>The local player hit something: the number for the HUD, and a sound if it was a person.</summary>
    public static void ShowTakeDamageInfo(float damage, bool crit, DamagePart canPart, bool canIsDieBoo)
    {
        EventCenter.fire(Events.FireDamage, damage, crit);
        if (!DamagePerson(canPart)) return;
        var sound = canIsDieBoo ? AudioConst.Kill : canPart == DamagePart.Head ? AudioConst.HitHead : AudioConst.HitBody;
        AudioMgr.instance?.PlayAudio(sound);
    }

    /// <summary>Whether a part is one of a person, not of a thing.</summary>
    static bool DamagePerson(DamagePart part) => part is DamagePart.Body or DamagePart.Head or DamagePart.Limb;

    /// <summary>Makes the controller that hides far players, unless the battle has it already.</summary>
    public static void CreatePlayerVisbleController()
    {
        if (ClientPlayerVisibleController.Instance.IsAlive()) return;
        ResHelper.LoadGameObject(RESOURCES_RES_NAME.CLIENTONLY_PLAYERVISIBLE_CONTROLLER)?.Transform.SetLocal(Vector3.Zero, Quaternion.Identity, Vector3.One);
    }
}
