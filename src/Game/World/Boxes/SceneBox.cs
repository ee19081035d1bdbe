namespace Tavrin.World;

/// <summary>A box of treasure that is shot open.</summary>
// Shell: lacks all its work.
public sealed partial class SceneBox : DamageablePropShell
{
    /// <summary>Client: all boxes that it knows.</summary>
    public static HashSet<SceneBox> ClientSceneBoxCacheList { get; } = [];

    /// <summary>Server: what a buff adds to its goods, in place of what was added before.</summary>
    public void AddBuffReward(List<(int Id, int Count)> goods) { }
}
