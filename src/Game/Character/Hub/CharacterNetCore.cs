using Tavrin.Engine;
using Tavrin.Items;

namespace Tavrin.Character;

// Shell: reaches no component.
/// <summary>The hub of a player object's networked components.</summary>
public sealed class CharacterNetCore : Component
{
    public CharacterActor? Actor { get; set; }
    public SyncComp? SyncNetComp { get; set; }
    public ItemSyncComp? ItemNetComp { get; set; }
}
