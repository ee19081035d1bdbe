namespace Tavrin.Character;

public partial class AgentActionFactory
{
    /// <summary>The action that a character is busy with.</summary>
    public enum AgentState
    {
        Idle = 0,
        Attack = 1,
        Hold = 2,
        UseItem = 3,
        Reload = 4,
        Charge = 5,
        Burst = 6,
        Repelled = 7,
        Draw = 8,
        Rescue = 9,
        ManualReload = 10,
        Display = 11,
    }
}
