using Tavrin.Character;
using Tavrin.Network;

namespace Tavrin.Ai;

/// <summary>A beast of the island.</summary>
public sealed partial class Animal : EntityBase
{
    // Shell: it has no behaviour and no health yet.
    /// <summary>Its row in CreatureAttributesConfig.</summary>
    [Synced] public partial int ID { get; set; }

    public override bool CanAuthority => true;
}
