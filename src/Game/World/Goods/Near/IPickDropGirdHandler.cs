namespace Tavrin.World;

/// <summary>Keeps an item's entry among the goods that a client's player can reach.</summary>
public interface IPickDropGirdHandler
{
    void PickUp();

    /// <summary>It was dropped, and lies at its new place.</summary>
    void PutDown();

    /// <summary>It has come to rest and may be taken.</summary>
    void UpdatePosition();
}
