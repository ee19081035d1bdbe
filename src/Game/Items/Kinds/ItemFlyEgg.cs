using Tavrin.Engine;

namespace Tavrin.Items;

/// <summary>Marks the model of a flying egg. It is no <see cref="Item"/>.</summary>
public sealed class ItemFlyEgg : Component;
