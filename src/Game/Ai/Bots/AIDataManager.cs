namespace Tavrin.Ai;

// Shell: knows no bots.
/// <summary>The server's records of the bots.</summary>
public sealed partial class AIDataManager
{
    public AIInfo? GetAIInfo(uint netId) => null;

    public sealed partial class AIInfo
    {
        /// <summary>A row of <c>AIConfig</c>.</summary>
        public int LevelID { get; set; }
    }
}
