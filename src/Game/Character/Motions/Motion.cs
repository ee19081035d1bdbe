using Tavrin.Engine;

namespace Tavrin.Character;

/// <summary>Moves its object by steps of its own until it is through. It is only shown: nothing of it is sent.</summary>
public abstract class Motion : Component
{
    /// <summary>It is running.</summary>
    public bool startMotion { get; protected set; }

    /// <summary>Starts it, once its fields are set.</summary>
    public virtual void Initilize() => startMotion = true;

    /// <summary>Ends it, and takes it off its object.</summary>
    protected void Finish()
    {
        startMotion = false;
        DestroyNow();
    }
}
