namespace Tavrin.App;

/// <summary>The named hooks, each with what its handler is given.</summary>
public static class HandlerEvent
{
    /// <summary>Nothing.</summary>
    public static readonly string AirshipNearGround = nameof(AirshipNearGround);
    public static readonly string SwithPoisonCircle = nameof(SwithPoisonCircle);
    /// <summary>Nothing.</summary>
    public static readonly string RegenerateGoods = nameof(RegenerateGoods);
    /// <summary>A place.</summary>
    public static readonly string AddParadrop = nameof(AddParadrop);
    /// <summary>A pair of box level and place.</summary>
    public static readonly string AddBox = nameof(AddBox);
    /// <summary>A place.</summary>
    public static readonly string AddBombDrum = nameof(AddBombDrum);
    /// <summary>A place.</summary>
    public static readonly string AddBananaTree = nameof(AddBananaTree);
    /// <summary>A place.</summary>
    public static readonly string AddEnergySword = nameof(AddEnergySword);
    public static readonly string SkillTransfer = nameof(SkillTransfer);
    /// <summary>Nothing.</summary>
    public static readonly string RefreshBombArea = nameof(RefreshBombArea);
    /// <summary>Nothing.</summary>
    public static readonly string KillDragon = nameof(KillDragon);
    /// <summary>A pair of monster id and place.</summary>
    public static readonly string AddMonster = nameof(AddMonster);
    /// <summary>
    /// Nothing. The one-shot argument holds the character's hub, <c>BattleDamageType</c>, <c>DamagePart</c> and the
    /// causer's network id.
    /// </summary>
    public static readonly string HP0 = nameof(HP0);
    /// <summary>Nothing. The one-shot argument holds the local player's <c>CharacterActor</c>.</summary>
    public static readonly string ActiveQuite = nameof(ActiveQuite);
}
