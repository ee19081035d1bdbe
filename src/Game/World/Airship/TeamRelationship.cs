namespace Tavrin.World;

/// <summary>What a member is in his team's jump.</summary>
public enum TeamRelationship
{
    None = 0,
    Leader = 1,
    Follower = 2,
}
