using Tavrin.Character;

namespace Tavrin.Home;

// Shell: shows no step.
/// <summary>Leads a new player through his first battles.</summary>
public sealed partial class GuidanceManager(CharacterActor actor)
{
    public CharacterActor Actor => actor;

    public void Init() { }

    public void Dispose() { }
}
