namespace Tavrin.World;

/// <summary>Draws what boxes hold.</summary>
// Shell: lacks all its work, and draws nothing.
public sealed class BoxConfigCache
{
    public static BoxConfigCache Instance { get; } = new();

    public List<(int Id, int Count)> CreateOutOfBattleGoodsByTmmBuffWeight(int count) => [];
}
