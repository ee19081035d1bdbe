namespace Tavrin.Battle;

/// <summary>Whom a team member follows, and who follows it, on the jump from the airship.</summary>
public sealed class TeamParachutingData
{
    public uint NetId;
    public string? PlayerID;

    /// <summary>The members who follow this one, in the order in which they began to.</summary>
    public uint[]? Follow = [];

    /// <summary>The member whom this one follows, −1 for nobody.</summary>
    public int Target = -1;
    public bool IsJump;
    public bool OnGround;
}
