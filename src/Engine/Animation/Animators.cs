namespace Tavrin.Engine;

/// <summary>Moves every running animator once a frame.</summary>
static class Animators
{
    public static void Update() { }
}
