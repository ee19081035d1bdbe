namespace Tavrin.Items;

/// <summary>An item that summons or changes something.</summary>
public sealed class ItemSpecial : Item;
