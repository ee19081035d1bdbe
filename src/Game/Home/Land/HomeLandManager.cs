using System.Numerics;
using Tavrin.App;
using Tavrin.Engine;

namespace Tavrin.Home;

/// <summary>
/// Runs the scene of the home land, and is all that the scripts call: it owns the house and the player, builds, and
/// plays the camera shows. Nothing of it is networked.
/// </summary>
public sealed partial class HomeLandManager : Component
{
    const string PlayerPath = "Assets/GameAssets/Config/Managers/homeLandPlayer.prefab";

    public static HomeLandManager? instance;

    /// <summary>The next reset of the player plays the show of the first entry.</summary>
    bool isfirstEnter;
    Camera previewCamera = null!;

    static HomeLandManager() => Statics.OnReset(() => instance = null);

    public HomePlayerLocal? player { get; set; }
    public EHomeLandType HomeType { get; set; } = EHomeLandType.VisitMode;
    /// <summary>Null after <see cref="OnExitHomeLand"/>.</summary>
    public HomeDesign? homeDesign { get; set; }

    /// <summary>Makes the player, or only changes his clothes, and then puts him at the start.</summary>
    /// <param name="idArr">Rows of <c>Avatar</c>.</param>
    public void CreatePlayer(int[] idArr, bool isFirstEnter)
    {
        isfirstEnter = isFirstEnter;
        player ??= PoolHelper.LoadPrefabFromPool(PlayerPath)?.Get<HomePlayerLocal>();
        player?.DressUpPlayerr(idArr, CallResetPlayer);
    }

    public void CallResetPlayer()
    {
        if (player == null || homeDesign == null) return;
        player.ResetPlayer(homeDesign.bornNode);
        if (!isfirstEnter) return;
        isfirstEnter = false;
        playFirstEnterEffect();
    }

    /// <summary>Makes the scene match a layout. The completion does not wait for the furniture's models.</summary>
    public void RefreshAllSuite(HomeLandDataModel? data, bool needResetPlayer, Action? overAction) =>
        homeDesign?.RefreshDesign(data, needResetPlayer, overAction);

    /// <summary>Builds a suite before the player's eyes. <paramref name="data"/> must have it on that slot already.</summary>
    /// <param name="isBuildOver">The home is complete with it: the completion waits for the show that celebrates this.</param>
    public void BuildSuite(HomeLandDataModel data, int index, int suiteID, bool isBuildOver, Action? overAction)
    {
        if (homeDesign == null) return;
        if (homeDesign.GetIndexNode(index) is { } node && HomeDesign.PreviewPoint(homeDesign.GetCurIndexCfg(index)) is { } point)
            player?.SetPlayerLocation(point, node);
        homeDesign.BuildSuite(data, index, suiteID, () =>
        {
            if (isBuildOver) playBuildOverEffect(() => overAction?.Invoke());
            else overAction?.Invoke();
        });
    }

    public void ChangeHomeType(EHomeLandType type)
    {
        HomeType = type;
        EventCenter.fire(Events.HOMElAND_CHANGE_HOMETYPE);
    }

    /// <summary>Shows a slot from close by, without the player, until <see cref="EndPreviewSuiteCamera"/>.</summary>
    public void PreviewSuiteCamera(int index)
    {
        if (homeDesign == null || player == null) return;
        EventCenter.fire(Events.HOMElAND_ENABLE_MAIN_VIEW, false);
        if (homeDesign.GetIndexNode(index) is not { } node)
        {
            Log.logError("地基中节点为空", index);
            return;
        }
        previewCamera.SceneObject.Active = true;
        previewCamera.Transform.Position = HomeDesign.PreviewPoint(homeDesign.GetCurIndexCfg(index)) ?? Vector3.Zero;
        previewCamera.Transform.LookAt(node.Position);
        player.DisablePlayer();
    }

    public void EndPreviewSuiteCamera()
    {
        if (player == null) return;
        player.EnablePlayer();
        enterPreview();
        EventCenter.fire(Events.HOMElAND_ENABLE_MAIN_VIEW, true);
    }

    /// <summary>Switches the preview camera off, and puts it away.</summary>
    public void enterPreview()
    {
        previewCamera.SceneObject.Active = false;
        previewCamera.Transform.SetPositionAndRotation(Vector3.Zero, Quaternion.Identity);
    }

    /// <summary>Call it before the scene is closed, also in the middle of a show.</summary>
    public void OnExitHomeLand()
    {
        clearCameraAnim();
        if (player.IsAlive())
        {
            player.CallDestroy();
            player.DisablePlayer();
            player.SceneObject.DestroyNow();
        }
        player = null;
        callDesignDestory();
    }

    public void callDesignDestory()
    {
        homeDesign?.CallDestory();
        homeDesign = null;
    }

    protected override void OnCreated()
    {
        instance = this;
        previewCamera = SceneObject.Find("HomeCamera")!.Get<Camera>()!;
        animCamera = SceneObject.Find("AnimCamera")!.Get<Camera>()!;
        cameraAnimation = animCamera.Get<ClipPlayer>();
        animCamera.SceneObject.Active = false;
        enterPreview();
        homeDesign = new HomeDesign();
    }

    protected override void OnDestroyed()
    {
        if (instance == this) instance = null;
    }
}
