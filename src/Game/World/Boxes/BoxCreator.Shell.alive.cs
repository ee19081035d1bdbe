using System.Numerics;
using Tavrin.Battle;
using Tavrin.Engine;
using Tavrin.Network;

namespace Tavrin.World;

// Shell: boxes are empty and bonfires have no food. Delete this file when the real classes are in.
public static class BoxCreator
{
    public static SceneObject? CreateBox(string path, int boxId, Vector3 position, Vector3 rotation)
    {
        if (BattleHelper.LoadResourcesPrefab(path)?.Instantiate(position, Maths.Euler(rotation)) is not { } box) return null;
        box.Get<SceneBox>()!.SetId(boxId);
        NetworkServer.Spawn(box);
        return box;
    }

    extension(BoxConfigCache cache)
    {
        public int[] DragonBoxIds => [1101, 1102];
    }
}

public static class FoodsCreator
{
    public static SceneObject? CreateBonfireFood(Vector3 pos, Vector3 rot) => null;
}
