using System.Numerics;
using Tavrin.Battle;

namespace Tavrin.World;

/// <summary>The circle that shrinks, and hurts whoever is outside it.</summary>
// Shell: lacks all its work.
public sealed partial class PoisonCircle : ManagerShell
{
    public int LevelIndex { get; set; }

    public void ShowPoisonEffect(bool isShown) { }

    public bool Poisoning => false;

    public Vector3 OuterCenter => Vector3.Zero;

    public float OuterRadius => 0;
}
