using Tavrin.Network;

namespace Tavrin.Items;

/// <summary>A piece of equipment that is worn or held.</summary>
[WireFormat(typeof(CharEqpItemBaseSerializer))]
public class CharEqpItemBase : CharItemBase
{
    public CharEqpItemType EqpType;
}
