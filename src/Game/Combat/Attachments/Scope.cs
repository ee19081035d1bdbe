using System.Numerics;
using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Character;
using Tavrin.Config;
using Tavrin.Engine;

namespace Tavrin.Combat;

/// <summary>
/// The camera that draws the gun and its scope while the player looks through it. It stands on the camera node. How near the
/// scope brings the world is the <c>Magnification</c> of its row in <c>Slot_Properties</c>.
/// </summary>
public sealed class Scope : Component
{
    // From the scope point to the middle of each kind's lens, in metres.
    const float scope2x_UpOffset = 0.057f;
    const float scope4x_UpOffset = 0.0825f;
    const float scope8x_UpOffset = 0.0616f;
    const float scopeRed_UpOffset = 0.091f;
    const float scopeHolo_UpOffset = 0.074f;
    const float scope2x_RightOffset = -0.0004098177f;
    const float scope4x_RightOffset = -0.00005f;
    const float scope8x_RightOffset = 0.00005f;
    /// <summary>How far the eye is behind the scope point.</summary>
    const float EyeReliefMetres = 0.6f;
    /// <summary>How far from the eye the gun is drawn: behind plain sights to its muzzle, behind a lens only what lies below that.</summary>
    const float WholeGunMetres = 2, GunBelowLensMetres = 0.7f;

    public Camera ScopeCam { get; private set; } = null!;

    public ScopeType CurrentType { get; private set; }

    Vector3 LensOffset => CurrentType switch
    {
        ScopeType.Scope2x => new(scope2x_RightOffset, scope2x_UpOffset, 0),
        ScopeType.Scope4x => new(scope4x_RightOffset, scope4x_UpOffset, 0),
        ScopeType.Scope8x => new(scope8x_RightOffset, scope8x_UpOffset, 0),
        ScopeType.ScopeRed => new(0, scopeRed_UpOffset, 0),
        ScopeType.ScopeHolo => new(0, scopeHolo_UpOffset, 0),
        _ => Vector3.Zero,
    };

    public void InitComponent()
    {
        ScopeCam = new SceneObject("ScopeCamera", SceneObject).Add<Camera>();
        ScopeCam.Clear = EClear.Depth;
        ScopeCam.Order = 1;
        ScopeCam.CullingMask = LayerHelper.GetLayerMask(ELayer.FPS, ELayer.Scope);
        ScopeCam.Near = 0.03f;
        ScopeCam.Background = Color.Clear;
        OnAim(false, null);
    }

    public void SetCurrentScope(int itemId) => CurrentType = ItemConfigUtils.GetScopeType(itemId);

    /// <summary>Puts the camera behind the scope point of the gun that hangs on a node, and turns it on.</summary>
    public void SetFPSNodeOffset(Transform node)
    {
        var offset = CharacterManager.GetLocalCharacter()?.Actor.m_WeaponsManger?.GetActiveWeapon() is { } gun
            ? new Vector3(gun.ScopePointOffsetX, gun.ScopePointOffsetY, gun.ScopePointOffsetZ - EyeReliefMetres)
            : Vector3.Zero;
        ScopeCam.Transform.Position = node.Position + ScopeCam.Transform.TransformDirection(offset);
        ScopeCam.Enabled = true;
        ScopeCam.SceneObject.Active = true;
    }

    /// <summary>Takes the place of the weapon camera, or gives it back. <see cref="SetFPSNodeOffset"/> comes before each aiming in.</summary>
    public void OnAim(bool isAim, Transform? weaponCam)
    {
        if (isAim)
        {
            ScopeCam.Transform.Position += ScopeCam.Transform.TransformDirection(LensOffset);
            ScopeCam.FieldOfView = CommonTool.GetScopeCameraFOV(CurrentType);
            ScopeCam.Far = CommonTool.IsMultipyScope(CurrentType) ? GunBelowLensMetres : WholeGunMetres;
        }
        else
        {
            ScopeCam.SafeSetActive(false);
        }
        weaponCam.SafeSetActive(!isAim);
        EventCenter.fire(Events.WEAPON_SCOPE_STATE, CurrentType, isAim);
    }

    protected override void OnCreated() => InitComponent();
}
