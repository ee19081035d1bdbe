using Tavrin.Battle;

namespace Tavrin.Character;

/// <summary>On one's feet and busy with nothing that the server times.</summary>
public sealed class ClientSubStateNormal : ClientSubStateBase
{
    public override void onEnterState(ESubStateType oldState)
    {
        base.onEnterState(oldState);
        // An action that the player has begun meanwhile goes on.
        if (Actor.AgentState == CommonTool.GetAgentState(oldState)) Actor.AgentState = AgentActionFactory.AgentState.Idle;
    }
}
