namespace Tavrin.Buffs;

/// <summary>He sees the listed kinds of objects through walls; value2 has a distance for each.</summary>
public sealed class BufferPerspectiveItem : LastingEffect
{
    protected override void Apply(int sign)
    {
        foreach (var (type, metres) in BuffValues.Wholes(value1).Zip(BuffValues.Wholes(Values2)))
            Data.changePerspectiveTypeList((SceneObjectType)type, metres, add: sign > 0);
    }
}
