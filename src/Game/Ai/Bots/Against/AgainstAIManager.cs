using Tavrin.Net;

namespace Tavrin.Ai;

/// <summary>Fills the two teams with bots.</summary>
// Shell: lacks all its work.
public sealed partial class AgainstAIManager : AIManager
{
    public void onServerCreateAI(CreatePlayerMessage bot) { }

    public void AddSpareAi(CreatePlayerMessage bot) { }
}
