using System.Numerics;

namespace Tavrin.Battle;

/// <summary>Hands out the places where the two teams begin and return.</summary>
// Shell: lacks all its work.
public sealed partial class AgainstMapBornPointManager : ManagerShell
{
    public (Vector3 Position, Vector3 Euler) GetBornPoint(string teamId, bool isRandom) => default;
}
