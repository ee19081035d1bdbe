using Tavrin.Engine;

namespace Tavrin.Character;

// Shell: has no commands.
/// <summary>What a player tells the server, and the server does for him.</summary>
public sealed class SyncComp : Component
{
    /// <summary>Asks for an item on the ground. The server does it only where test commands are allowed.</summary>
    public void TestCreateItem(int itemId) { }
}
