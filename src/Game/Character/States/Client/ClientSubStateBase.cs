using Tavrin.Combat;
using Tavrin.Config;
using Tavrin.Engine;

namespace Tavrin.Character;

/// <summary>
/// A sub-state as a client shows it, for every character. The body is animated only by the client that simulates it, and
/// the HUD is told only of the local player.
/// </summary>
public class ClientSubStateBase : CharSubStateBase
{
    protected const float FadeSeconds = 0.2f;

    public bool isCreateOver => charCore.IsAlive() && Actor.ClientHasLoadOver;

    protected CharacterActor Actor => charCore.Actor;

    protected WeaponsManger? Weapons => Actor.m_WeaponsManger;

    /// <summary>The body's animator.</summary>
    protected Animator? Body => Actor.m_Animator;

    protected bool isLocalPlayer => charCore.IsLocalPlayer;

    /// <summary>The character's actor has finished loading.</summary>
    public virtual void onClientCreateOver() { }

    protected static string Text(int id) => LanguageUtil.GetDescTextByKey(id);

    /// <summary>Does something at once, or after a while; returns what can call the latter off.</summary>
    protected Routine? Do(Action action, bool isDelayed, float seconds)
    {
        if (isDelayed) return Actor.After(seconds, action);
        action();
        return null;
    }

    /// <summary>Puts the character on its feet and shows its weapons again.</summary>
    protected void StandUp()
    {
        if (Actor.IsLocal)
        {
            Actor.ResetController();
            Actor.ChangePoseState(eActorState.Stand);
        }
        else Body?.SetInt(AnimHelper.poseStateAnimHashId, (int)eActorState.Stand);
        Weapons?.SetWeaponsVisible(true);
    }
}
