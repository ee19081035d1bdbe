using System.Numerics;

namespace Tavrin.Items;

/// <summary>A weapon in the air, thrown out of the hands of a player who slipped.</summary>
sealed class WeaponFlight(Item item, Vector3 origin, Vector3 destination)
{
    const float SlackMetres = 1;
    /// <summary>About as far as it falls before the motion gives up.</summary>
    const float DeepestFallMetres = 50;

    public Item Item => item;

    public Vector3 Destination => destination;

    /// <summary>Whether it can have landed there: a wall may have stopped it short, and the ground may lie lower.</summary>
    public bool CouldEndAt(Vector3 place)
    {
        var reach = Vector3.Distance(origin, destination) + SlackMetres;
        var miss = place - destination;
        return (miss with { Y = 0 }).Length() <= reach && miss.Y <= reach && miss.Y >= -DeepestFallMetres;
    }
}
