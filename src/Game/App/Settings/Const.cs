using System.Numerics;
using Tavrin.Engine;

namespace Tavrin.App;

/// <summary>Numbers and names on which the whole game relies.</summary>
public static class Const
{
    /// <summary>Weapon slots of a character.</summary>
    public const int Weapon_Count = 4;
    /// <summary>The melee weapon of whoever holds none.</summary>
    public const int RiotId = 10301001;
    public const int Kar98KId = 10103001;
    public const int S686Id = 10106001;
    public const int R1895Id = 10201001;
    public const int DesertEagleId = 10201002;
    public const int MP5KId = 10105005;
    public const int MGLId = 10107001;
    public const int BowId = 10107002;
    public const int EnergySwordId = 10301006;
    public const int BandageId = 40300001;
    /// <summary>Milliseconds that a bullet hole stays.</summary>
    public const int RecycleTime = 5000;
    public const string BattleAtlas = "battle";
    public const string CharacterShaderName = "Zorp/Character/Default - Opaque";
    public const string AlphaCharacterShaderName = "Zorp/Character/Default - Transparent";

    /// <summary>Where collected and hidden items are parked.</summary>
    public static readonly Vector3 OUT_POS = new(0, -100000, 0);
    public static readonly Color WhiteTransparent = new(1, 1, 1, 0);
    /// <summary>Where the trail of a thrown object begins.</summary>
    public static readonly Color TrailColor = new(1, 1, 1, 0.1f);
    /// <summary>From the character to the weapon in the first main slot.</summary>
    public static readonly Vector3 LeftDummyOffset = new(-0.3f, 0.7f, 0.3f);
    public static readonly Vector3 RightDummyOffset = new(-0.4f, 0.7f, -0.1f);
}
