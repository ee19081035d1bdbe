namespace Tavrin.Ai;

public sealed partial class SurvivalAIManager
{
    // Shell: no bot is held in reserve yet.
    public object? GetSparedAI(uint netId) => null;
}
