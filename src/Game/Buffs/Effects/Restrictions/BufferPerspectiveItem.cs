namespace Tavrin.Buffs;

/// <summary>He sees the listed kinds of objects through walls; value2 has a distance for each.</summary>
public sealed class BufferPerspectiveItem : LastingEffect
{
    List<SceneObjectType> wTypeList = [];
    List<int> wTypeDisList = [];

    public override void OnAdd()
    {
        wTypeList = BuffValues.Wholes(value1).ConvertAll(static type => (SceneObjectType)type);
        wTypeDisList = BuffValues.Wholes(Values2);
    }

    protected override void Apply(int sign)
    {
        foreach (var (type, metres) in wTypeList.Zip(wTypeDisList)) Data.changePerspectiveTypeList(type, metres, add: sign > 0);
    }
}
