namespace Tavrin.Ai;

public abstract partial class AIManager
{
    // Shell: stays empty.
    public AIDataManager DataManager { get; } = new();
}
