using System.Numerics;

namespace Tavrin.Ui;

/// <summary>The sizes of a rank badge, from 1 to 5, and where its number stands in each.</summary>
public static class CompRankConst
{
    public static readonly Vector3 MinScale = new(0.5f, 0.5f, 1), MinPos = new(0, -20.5f, 0);
    public static readonly Vector3 SmallScale = new(0.6f, 0.6f, 1), SmallPos = new(0, -31, 0);
    public static readonly Vector3 MiddleScale = new(0.8f, 0.8f, 1), MiddlePos = new(0, -47, 0);
    public static readonly Vector3 BigScale = new(0.8f, 0.8f, 1), BigPos = new(0, -57, 0);
    public static readonly Vector3 MaxnScale = Vector3.One, MaxnPos = new(0, -80, 0);
}
