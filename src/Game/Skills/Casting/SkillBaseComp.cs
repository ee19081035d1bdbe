namespace Tavrin.Skills;

/// <summary>A plain part of a networked skill component, which hands it the hooks that some part needs.</summary>
public abstract class SkillBaseComp
{
    public virtual void onServerUpdate(float milliseconds) { }

    public virtual void onServerClear() { }

    public virtual void onClientAddListenerLocal() { }

    public virtual void onClientUpdate(float milliseconds) { }

    public virtual void onClientRemoveListenerLocal() { }

    public virtual void onClientClear() { }
}
