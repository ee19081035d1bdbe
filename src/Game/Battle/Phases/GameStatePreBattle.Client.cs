/*
 * Shows the warm-up on clients: the remaining time, the circle around the ready area, and the
 * local player's ready position. Changes of the synced values arrive in UpdateRemainReadyTime and
 * planeColliderIsShowChange. The circle loads asynchronously, so colliderObj stays null until
 * OnBornCircleLoaded stores it, and isLoading and isDestroy cover the time between.
 */
using System.Numerics;
using Tavrin.App;
using Tavrin.Content;
using Tavrin.Engine;
using Tavrin.World;

namespace Tavrin.Battle;

public sealed partial class GameStatePreBattle
{
    const string CircleNodePath = "ReadyPlane/Dummy_001";

    SceneObject? colliderObj;
    Transform? parentNode;
    /// <summary>
    /// True from the request until the callback; without it a second show in that time would load a
    /// second circle, as colliderObj is still null.
    /// </summary>
    bool isLoading;
    bool isDestroy;

    public override void onClientInit() => EventCenter.fire(Events.STATEVIEW_RESETINFO);

    public override void onClientAddListener() => EventCenter.register(Events.CLIENT_ON_START_GAME, OnLocalPlayerReady);

    public override void onClientRemoveListener() => EventCenter.unRegister(Events.CLIENT_ON_START_GAME, OnLocalPlayerReady);

    // A host's phase is older than its maps, so the circle looks for its node when the client starts.
    public override void onClientStart() => planeColliderIsShowChange(false, planeColliderIsShow);

    /// <summary>
    /// A load under way has no colliderObj to destroy yet, so the flag makes its callback discard
    /// the circle.
    /// </summary>
    protected override void OnDestroyed()
    {
        isDestroy = true;
        hideAndDestoryCollider();
        base.OnDestroyed();
    }

    void OnLocalPlayerReady(bool isSoul) => BattleHelper.GetNetManager<MapManager>()?.SetPlayerReadyPosition();

    /// <summary>
    /// Values below zero are shown as 0, so -1 gives 0.
    /// </summary>
    void UpdateRemainReadyTime(int old, int now) => EventCenter.fire(Events.STATEVIEW_COUNTDOWN, Math.Max(now, 0));

    void planeColliderIsShowChange(bool old, bool now)
    {
        if (now) loadAndShowCollider();
        else hideAndDestoryCollider();
    }

    void loadAndShowCollider()
    {
        // Without the node it returns before isLoading is set, so a later call can try again.
        if (colliderObj.IsAlive() || isLoading || Scenes.FindObject(CircleNodePath) is not { } node) return;
        parentNode = node.Transform;
        isLoading = true;
        ResHelper.LoadGameObjectAsync(BATTLE_RES_NAME.RES_BORN_CIRCLE, parentNode, OnBornCircleLoaded);
    }

    void OnBornCircleLoaded(SceneObject? circle)
    {
        isLoading = false;
        // The player may leave while it loads.
        if (isDestroy || parentNode is { IsDestroyed: true })
        {
            circle?.Destroy();
            return;
        }
        if (circle == null)
        {
            Log.logError("OnBornCircleLoaded failed");
            return;
        }
        colliderObj = circle;
        circle.Active = true;
        circle.Transform.SetParent(parentNode);
        circle.Transform.LocalPosition = Vector3.Zero;
        circle.Transform.LocalRotation = Quaternion.Identity;
    }

    void hideAndDestoryCollider()
    {
        if (colliderObj.IsAlive()) colliderObj.Destroy();
        colliderObj = null;
    }
}
