namespace Tavrin.Engine;

/// <summary>What a widget wants along one axis. Less than zero says nothing about it.</summary>
public readonly record struct LayoutSize(float Min, float Preferred, float Flexible)
{
    public static readonly LayoutSize None = new(-1, -1, -1);
}
