using Tavrin.Battle;

namespace Tavrin.Ai;

/// <summary>Keeps the bots of a battle. The managers of all modes are found under this class.</summary>
// Shell: lacks all its work.
public abstract class AIManager : ManagerShell
{
    public AIDataManager DataManager { get; } = new();
}
