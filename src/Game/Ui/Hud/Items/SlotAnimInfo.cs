namespace Tavrin.Ui;

/// <summary>An attachment whose card is still to be shown.</summary>
/// <param name="Index">The weapon manager's slot of the weapon that carries it.</param>
/// <param name="ItemId">The attachment's config id.</param>
public sealed record SlotAnimInfo(int Index, int ItemId);
