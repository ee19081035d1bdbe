namespace Tavrin.Config;

public static partial class Configs
{
    partial class Weapon_SlotItem
    {
        /// <summary>Whether the gun takes a part.</summary>
        public bool Takes(Battle_BagItem part) =>
            Muzzle.Contains(part.Type - Muzzleprefix)
            || Scope.Contains(part.Type - Scopeprefix)
            || Foregrip.Contains(part.Type - Foregripprefix)
            || Magazine.Contains(part.Type - Magazineprefix)
            || part.Type == Stockprefix + Stock
            || part.Type == Uniqueprefix + Unique;
    }
}
