using Tavrin.Character;

namespace Tavrin.World;

// Shell: there are no mounts yet.
/// <summary>A player's flying mount.</summary>
public sealed partial class MountInteraction : CharacterNetCompoentBase
{
    /// <summary>The text that says why the player cannot take off; -1 if he can.</summary>
    public int CheckCanFly() => -1;

    public void Mount(int configId) { }
}
