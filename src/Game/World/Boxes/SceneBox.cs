namespace Tavrin.World;

/// <summary>A box of treasure that is shot open.</summary>
// Shell: lacks all its work.
public sealed partial class SceneBox : DamageablePropShell
{
    /// <summary>Client: all boxes that it knows.</summary>
    public static HashSet<SceneBox> ClientSceneBoxCacheList { get; } = [];
}
