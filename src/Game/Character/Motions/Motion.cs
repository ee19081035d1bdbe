using Tavrin.Engine;

namespace Tavrin.Character;

/// <summary>Moves its object by steps of its own until it is through.</summary>
public abstract class Motion : Component
{
    public bool startMotion;

    public virtual void Initilize() => startMotion = true;
}
