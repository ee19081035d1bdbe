namespace Tavrin.App;

/// <summary>What a mode does when the local player leaves the battle by himself.</summary>
public interface IActiveQuiteHandler
{
    void ActiveQuiteHandle();
}
