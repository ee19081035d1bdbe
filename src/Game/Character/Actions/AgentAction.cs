namespace Tavrin.Character;

/// <summary>An action of a character that takes time. It comes from <see cref="AgentActionFactory"/> and goes back there.</summary>
public abstract class AgentAction(AgentActionFactory.AgentActionType type)
{
    public AgentActionFactory.AgentActionType Type => type;

    public bool IsFinished { get; private set; }

    public void SetFinished(bool isFinished) => IsFinished = isFinished;

    public abstract void Excute(CharacterActor actor);

    public virtual void End() => AgentActionFactory.Collect(this);

    public virtual void ShutDown(CharacterActor actor) { }
}
