namespace Tavrin.Skills;

/// <summary>The shape of a hit volume. No volume is a cylinder.</summary>
public enum SkillBoundsType
{
    Sphere = 1,
    Box = 2,
    Cylinder = 3,
}
