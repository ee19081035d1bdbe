namespace Tavrin.Engine;

/// <summary>Queries over all colliders of the loaded scenes, and the step that moves bodies.</summary>
public static partial class Physics
{
    internal static void Step() { }
}
