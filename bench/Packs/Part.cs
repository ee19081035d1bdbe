/*
 * Gives the benchmark's templates a number, text, vector and reference to load.
 */
using System.Numerics;
using Tavrin.Engine;

namespace Tavrin.Bench;

public sealed class Part : Component
{
    public float Weight;
    public string Label = "";
    public Vector3 Size;
    public SceneObject? Owner;
}
