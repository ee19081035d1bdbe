using Tavrin.Items;

namespace Tavrin.Combat;

/// <summary>A part that is fitted to a weapon.</summary>
public sealed partial class SlotController(int itemId) : BaseController(itemId);
