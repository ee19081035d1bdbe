namespace Tavrin.World;

/// <summary>The rack on which a group of goods lies.</summary>
public enum GoodsGroupLayout
{
    None = 0,
    GunRack = 1,
    GunRack2 = 2,
    GunRack3 = 3,
    GunRack4 = 4,
    GunRack5 = 5,
}
