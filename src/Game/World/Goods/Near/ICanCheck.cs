namespace Tavrin.World;

/// <summary>Something that can lie within a player's reach: an item, a death box, an airdrop.</summary>
public interface ICanCheck
{
    /// <summary>The class that shows an item; for a box its own class.</summary>
    Type? ClientBehaviourType { get; }

    /// <summary>The player who carries it; negative for none.</summary>
    int OwnerId { get; }

    /// <summary>The player who left it.</summary>
    int ThrowId { get; }

    string Name { get; }

    /// <summary>How far along the ground it is reached, in metres.</summary>
    float CheckDistace { get; set; }

    /// <summary>How far above or below it is reached, in metres.</summary>
    float CheckHigh { get; set; }
}
