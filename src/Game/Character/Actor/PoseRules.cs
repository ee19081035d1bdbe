namespace Tavrin.Character;

/// <summary>What a pose allows.</summary>
public static class PoseRules
{
    /// <summary>Swimming and being downed leave no hand free.</summary>
    public static bool BindsHands(this eActorState pose) => pose is eActorState.Swimming or eActorState.Weak;
}
