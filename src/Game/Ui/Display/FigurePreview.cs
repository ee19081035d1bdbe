using System.Numerics;
using Tavrin.App;
using Tavrin.Character;
using Tavrin.Content;
using Tavrin.Engine;
using Tavrin.Items;

namespace Tavrin.Ui;

/// <summary>Shows a figure on a turntable in the <see cref="RawImage"/> beside it. A drag turns it by hand. Scripts use it too.</summary>
public sealed class FigurePreview : Component, IDrag
{
    const string StagePath = "Assets/GameAssets/UI/Figure/Stage.prefab";
    const string EmptyHandsIdle = "Show_Hands_Idle";
    const int LookAroundAction = 80102002;
    /// <summary>It lingers while it faces the player, and hurries while it shows its back.</summary>
    const float FrontDegreesPerSecond = 7, BackDegreesPerSecond = 90;
    const float FrontYaw = -15, BackYaw = 160;
    const float RestSeconds = 4, SwingSeconds = 0.15f;
    const float DragDegreesPerUnit = 0.5f;
    /// <summary>Pixels of the picture to one of the window, each way, where the quality settings do not smooth its edges.</summary>
    const int Oversampling = 2;

    SceneObject? stage;
    Transform turntable = null!;
    Camera camera = null!;
    RawImage picture = null!;
    AvatarChar? figure;
    int heldId;
    float yaw = FrontYaw;
    float wantedYaw = FrontYaw;
    double restsUntil;

    /// <summary>Dresses the figure as a battle would: the plain clothes of the sex fill what the pieces leave free.</summary>
    /// <param name="pieces">Rows of <c>Avatar</c>.</param>
    public void Dress(int sex, int[] pieces)
    {
        var outfit = new Outfit();
        foreach (var id in pieces) outfit.Offer(id);
        if (figure != null) figure.CoverAllParts(outfit.Complete(sex), null);
        else if (stage != null) figure = AvatarManager.instance.CreateAvatar("figure", outfit.Complete(sex), turntable, ELayer.UIModel, null);
    }

    /// <param name="weaponId">0 for empty hands.</param>
    public void Hold(int weaponId)
    {
        if (figure == null || weaponId == heldId) return;
        heldId = weaponId;
        // A figure repeats the voice line of its last emote with every show of a weapon, until it plays something silent.
        figure.Play(LookAroundAction, null, canIsUI: true, isLoop: false);
        figure.SetAvatarWeapon(weaponId);
        if (weaponId == 0) figure.SetIdleAnimatioin(EmptyHandsIdle);
    }

    /// <summary>Plays a row of <c>Expression_Action</c>.</summary>
    public void Play(int motionId) => figure?.Play(motionId, null, canIsUI: true, isLoop: false);

    /// <summary>Swings the figure round to face the player, or away from him, and lets it rest there for a moment.</summary>
    public void Present(bool showsBack) => RestAt(showsBack ? BackYaw : FrontYaw);

    public void OnDrag(PointerEvent e) => RestAt(yaw -= e.Delta.X * Canvas.UnitsPerPixel * DragDegreesPerUnit);

    protected override void OnCreated()
    {
        picture = Get<RawImage>()!;
        stage = ResHelper.LoadGameObject(StagePath, null);
        if (stage == null)
        {
            Enabled = false;
            return;
        }
        stage.KeepAcrossScenes();
        turntable = stage.Find("turntable")!.Transform;
        camera = stage.GetInChildren<Camera>()!;
        FitPicture();
        Present(showsBack: false);
    }

    protected override void OnEnabled() => stage.SafeSetActive(true);

    protected override void OnDisabled() => stage.SafeSetActive(false);

    protected override void OnLateFrame()
    {
        FitPicture();
        if (Time.Now < restsUntil)
        {
            yaw += Maths.DeltaAngle(yaw, wantedYaw) * (1 - MathF.Exp(-Time.Delta / SwingSeconds));
        }
        else
        {
            var awayShare = (1 - MathF.Cos(float.DegreesToRadians(yaw))) / 2;
            yaw += Maths.Lerp(FrontDegreesPerSecond, BackDegreesPerSecond, awayShare) * Time.Delta;
        }
        turntable.LocalRotation = Maths.Euler(new Vector3(0, yaw, 0));
    }

    protected override void OnDestroyed()
    {
        if (!stage.IsAlive()) return;
        AvatarManager.instance.ClearAvatar(figure);
        camera.Target?.Free();
        stage.Destroy();
    }

    void RestAt(float degrees)
    {
        wantedYaw = degrees;
        restsUntil = Time.Now + RestSeconds;
    }

    void FitPicture()
    {
        var pixels = picture.Rect.Area.Size / Canvas.UnitsPerPixel * (Quality.Samples > 0 ? 1 : Oversampling);
        var width = Math.Max(1, (int)pixels.X);
        var height = Math.Max(1, (int)pixels.Y);
        if (camera.Target is { } old && old.Width == width && old.Height == height) return;
        camera.Target?.Free();
        picture.Picture = camera.Target = new RenderTexture(width, height);
    }
}
