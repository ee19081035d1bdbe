using Tavrin.Engine;

namespace Tavrin.Home;

/// <summary>A slot in the model of the house.</summary>
/// <param name="SortOrder">The number that the player sees.</param>
public sealed record SuiteNodeData(int SlotsId, int SortOrder, Transform nodeTr);
