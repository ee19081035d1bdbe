using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Character;
using Tavrin.Combat;
using Tavrin.Config;
using Tavrin.Content;
using Tavrin.Engine;
using Tavrin.Items;
using Tavrin.Net;
using Tavrin.Network;
using Tavrin.World;

namespace Tavrin.Ai;

public sealed class SharedActor() : SharedVariable<CharacterActor?>(null)
{
    /// <summary>Null also for a character that has left this client.</summary>
    public CharacterActor? Present => Value.IsAlive() ? Value : null;
}
