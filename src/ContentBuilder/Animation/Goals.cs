namespace Tavrin.ContentBuilder.Animation;

/// <summary>The names in a clip that are no nodes, but say where a part of the figure has to be.</summary>
static class Goals
{
    public const string LeftHand = "leftHand", RightHand = "rightHand", LeftFoot = "leftFoot", RightFoot = "rightFoot", Head = "head", Weapon = "weapon";

    public static readonly string[] Limbs = [LeftHand, RightHand, LeftFoot, RightFoot];

    public static bool IsHand(string name) => name is LeftHand or RightHand;

    /// <summary>What can be said of a goal, or else of a node. A list by itself is the first of these.</summary>
    public static string[] ValuesOf(string name) => name switch
    {
        LeftHand or RightHand => ["at", "grip", "hold", "bend"],
        LeftFoot or RightFoot => ["at", "turn", "bend"],
        Weapon => ["at", "turn"],
        Head => ["turn"],
        _ => ["rotation", "position", "scale"],
    };

    public static string ShortValueOf(string name) => ValuesOf(name)[0];

    /// <summary>Nodes may be called like goals, so the value tells them apart.</summary>
    public static bool IsGoalValue(string value) => value is not ("rotation" or "position" or "scale");

    /// <summary>What does on the right what a node or goal does on the left; null for one that is not on the left.</summary>
    public static string? RightOf(string name) => name switch
    {
        LeftHand => RightHand,
        LeftFoot => RightFoot,
        _ => name.Split(' ', '/').Contains("L") ? string.Join('/', name.Split('/').Select(Sides.Other)) : null,
    };
}
