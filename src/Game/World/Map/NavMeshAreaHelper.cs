namespace Tavrin.World;

/// <summary>Masks of areas for <see cref="Engine.Navigation"/>.</summary>
public static class NavMeshAreaHelper
{
    public const int AllAreas = -1;

    public static readonly int AnimalWalkingArea = ~GetAreaMask(ENaveMeshArea.Water);

    public static int GetAreaMask(params ReadOnlySpan<ENaveMeshArea> areas)
    {
        var mask = 0;
        foreach (var area in areas) mask |= 1 << (int)area;
        return mask;
    }
}
