using Tavrin.Character;
using Tavrin.View;

namespace Tavrin.Ui;

/// <summary>Small things that several panels need.</summary>
static class HudFeedback
{
    /// <summary>Only the player hears it.</summary>
    public static void PlaySound(int id) => AudioMgr.instance?.PlayAudio(id);

    /// <summary>Swimming and being downed leave no hand free.</summary>
    public static bool BindsHands(this eActorState pose) => pose is eActorState.Swimming or eActorState.Weak;
}
