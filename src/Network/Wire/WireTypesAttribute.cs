namespace Tavrin.Network;

/// <summary>Types that get a wire form although no networked class or message of this assembly names them.</summary>
[AttributeUsage(AttributeTargets.Assembly)]
public sealed class WireTypesAttribute(params Type[] types) : Attribute
{
    public Type[] Types => types;
}
