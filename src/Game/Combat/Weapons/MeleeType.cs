namespace Tavrin.Combat;

public enum MeleeType
{
    Knife = 1,
    Axe = 2,
    Saber = 3,
    Rake = 4,
    Bat = 5,
}
