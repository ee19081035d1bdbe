using Tavrin.App;
using Tavrin.Engine;

namespace Tavrin.Character;

/// <summary>What each action of a character forbids, and a pool of action objects.</summary>
public static class AgentActionFactory
{
    /// <summary>The action that a character is busy with.</summary>
    public enum AgentState
    {
        Idle = 0,
        Attack = 1,
        /// <summary>A grenade is held ready.</summary>
        Hold = 2,
        UseItem = 3,
        Reload = 4,
        Charge = 5,
        /// <summary>The energy sword's rush.</summary>
        Burst = 6,
        Repelled = 7,
        /// <summary>Pulling the energy sword out of the ground.</summary>
        Draw = 8,
        Rescue = 9,
        ManualReload = 10,
        Display = 11,
    }

    public enum AgentActionType
    {
        Attack = 0,
        Count = 1,
    }

    public enum TrapState
    {
        None = 0,
        BananaPeel = 1,
    }

    static readonly Queue<AgentAction>[] pools = [.. Enumerable.Range(0, (int)AgentActionType.Count).Select(_ => new Queue<AgentAction>())];

    static AgentActionFactory() => Statics.OnReset(ReleaseAll);

    public static bool CanAim(AgentState state) => state is not (AgentState.Reload or AgentState.Repelled or AgentState.ManualReload or AgentState.UseItem);

    public static bool CanMove(AgentState state) => state is not (AgentState.Burst or AgentState.Repelled);

    public static bool CanFire(AgentState state) => state is not (AgentState.Repelled or AgentState.ManualReload);

    public static bool CanPickUp(AgentState state) => state is not (AgentState.Hold or AgentState.Charge or AgentState.Burst or AgentState.Repelled);

    public static bool CanSprint(AgentState state) => state is not (AgentState.UseItem or AgentState.Reload);

    public static bool CanUseItem(AgentState state) => state is not (AgentState.Attack or AgentState.UseItem or AgentState.Repelled);

    /// <summary>Whoever presses the fire button has done with it.</summary>
    public static bool EndsWithFire(AgentState state) => state is AgentState.UseItem or AgentState.Draw or AgentState.Rescue or AgentState.Display;

    /// <summary>The hands are at the magazine or the bolt.</summary>
    public static bool IsReloading(AgentState state) => state is AgentState.Reload or AgentState.ManualReload;

    public static AgentAction GetAction(AgentActionType type)
    {
        var action = pools[(int)type].TryDequeue(out var idle) ? idle : new AgentActionAttack();
        action.SetFinished(false);
        return action;
    }

    public static void Collect(AgentAction action)
    {
        action.SetFinished(true);
        pools[(int)action.Type].Enqueue(action);
    }

    public static void Release(AgentActionType type)
    {
        Log.log("Release AgentAction of the type:", type);
        pools[(int)type].Clear();
    }

    public static void ReleaseAll()
    {
        foreach (var pool in pools) pool.Clear();
    }
}
