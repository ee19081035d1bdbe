using System.Numerics;
using Tavrin.Engine;

namespace Tavrin.ContentBuilder.Tests;

/// <summary>A component with a value of every sort.</summary>
public sealed class Lamp : Component
{
    public float Watts = 40;
    public string? Label;
    public bool IsOn;
    public EClear Mode;
    public ELayer[] Layers = [];
    public int Mask;
    public Color Tint;
    public Vector3 At;
    public Quaternion Turn;
    public float? Limit;
    public List<Vector2> Points = [];
    public SceneObject? Bulb;
    public Lamp[] Others = [];
    public SceneObject? Spark;
    public Material? Glass;
    public Sprite? Icon;
    public List<Station> Stations = [];
    public object? Unsupported;
}
