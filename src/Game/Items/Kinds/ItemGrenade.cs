namespace Tavrin.Items;

/// <summary>A grenade, in the bag or in flight.</summary>
public sealed class ItemGrenade : Item;
