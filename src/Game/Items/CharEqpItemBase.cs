namespace Tavrin.Items;

/// <summary>A piece of equipment that is worn or held.</summary>
public class CharEqpItemBase : CharItemBase
{
    public CharEqpItemType EqpType;
}
