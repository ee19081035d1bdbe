using System.Numerics;
using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Config;
using Tavrin.Engine;

namespace Tavrin.Combat;

// The model: in the hand, on the back, or before the eye.
public sealed partial class WeaponController
{
    const string MuzzlePath = "Bone001/MuzzlePoint";
    const string ScopePath = "Bone001/Scopes";
    const string PistolScopePath = "Bone001/Bone003/Scopes";
    const string MuzzlePartMark = "_Mod";

    /// <summary>The root of the model; null until it is loaded.</summary>
    public Transform? transform;
    public Animator? m_Animator;
    public Transform? MuzzlePoint;
    /// <summary>Scopes are mounted below it.</summary>
    public Transform? ScopePoint;
    /// <summary>From the first-person root to the scope point: right, up and forward.</summary>
    public float ScopePointOffsetX;
    public float ScopePointOffsetY;
    public float ScopePointOffsetZ;
    /// <summary>The pieces of the model that a mounted scope replaces.</summary>
    public readonly List<SceneObject> MuzzlePart = [];

    public Vector3 MuzzlePosition => (MuzzlePoint ?? transform)?.Position ?? Vector3.Zero;

    /// <summary>Whether the weapon camera draws it.</summary>
    public bool IsBeforeEye => Model?.Layer == ELayer.FPS;

    SceneObject? Model => transform.IsAlive() ? transform.SceneObject : null;

    public override void RenderInit(SceneObject model)
    {
        model.SwitchShadow(isOn: true);
        transform = model.Transform;
        m_Animator = model.Get<Animator>();
        if (IsGun) FindGunNodes(model.Transform);
        ResetAnimator();
    }

    /// <summary>Leaves the model as the next taker expects to find it in the pool, and forgets it.</summary>
    public void Dispose()
    {
        ResetAnimator();
        if (m_Animator.IsAlive())
        {
            m_Animator.AnimatesUnseen = false;
            // Else a bow that was dropped while it was drawn stays so for whoever takes it.
            m_Animator.Restart();
        }
        clearBallisticEffect();
        SetSeparateVisible(true);
        MuzzlePart.Clear();
        SetDefaultScope(false);
        SetFpsLayer(false);
        SetRenderVisible(true);
        transform = MuzzlePoint = ScopePoint = null;
        m_Animator = null;
    }

    public void ShowWeapon(bool show, bool visible)
    {
        Model.SafeSetActive(show);
        SetRenderVisible(visible);
    }

    public void SetRenderVisible(bool visible) => Model.SetRenderVisible(visible);

    /// <summary>Whether the model is drawn.</summary>
    public bool WeaponActivate() => Model?.GetInChildren<Renderer>(hidden: true) is { Enabled: true };

    /// <summary>Puts it into a hand.</summary>
    public void Activate(Transform? root, bool visible)
    {
        Hang(root, show: true, visible, new Vector3(ModelScale));
        if (transform.IsAlive()) transform.SetTransform(ConfigId);
    }

    /// <summary>Puts it before the eye.</summary>
    public void FPSActivate(Transform? root, bool visible) => Hang(root, show: true, visible, new Vector3(ModelScale));

    /// <summary>Hangs it on the back.</summary>
    public void DeActivate(Transform? back, bool visible) => Hang(back, show: true, visible, new Vector3(ModelScale));

    /// <summary>Puts it out of sight.</summary>
    public void Disabled(Transform? itemRoot, bool visible) => Hang(itemRoot, show: false, visible, transform?.LocalScale ?? Vector3.One);

    /// <summary>Passes it to the left hand for a reload, or back to the right.</summary>
    public void SwitchRoot(Transform? root, bool right)
    {
        if (!transform.IsAlive()) return;
        transform.SetParent(root);
        if (right) transform.SetTransform(ConfigId);
        else transform.SetTransformReverse(ConfigId);
    }

    public void ResetAnimator()
    {
        if (!m_Animator.IsAlive()) return;
        m_Animator.Enabled = true;
        if (!m_Animator.SceneObject.Active) return;
        m_Animator.Play("Empty");
        m_Animator.Update(0);
    }

    public void SetWeaponWalkSpeed() => m_Animator?.SetFloat("WalkSpeed", Row.WalkAimAnimationSpeed);

    public void PlayAimAnimation(bool hasScope)
    {
        if (!m_Animator.IsAlive()) return;
        m_Animator.Enabled = true;
        m_Animator.Play(hasScope ? "ScopeAim" : "Aim");
    }

    public void SetSeparateVisible(bool visible)
    {
        foreach (var part in MuzzlePart) part.SafeSetActive(visible);
    }

    /// <summary>Shows or hides the piece that would block the iron sights: the first, if its name holds "_1".</summary>
    public void SetMuzzleVisible(bool visible)
    {
        if (MuzzlePart is [var first, ..] && first.Name.Contains("_1", StringComparison.Ordinal)) first.SafeSetActive(visible);
    }

    /// <summary>The model of the built-in scope.</summary>
    public Transform? GetDefaultScope() => ScopePoint is { ChildCount: > 0 } ? ScopePoint.GetChild(0) : null;

    /// <summary>Switches the built-in scope between the view through it and the view from outside.</summary>
    public void SetDefaultScope(bool on)
    {
        if (!ScopePoint.IsAlive()) return;
        var magnifies = DefaultParts != null && CommonTool.IsMultipyScope(DefaultParts.GetDefaultSlot(WeaponPartType.Scope));
        if (magnifies && GetDefaultScope() is { } scope)
        {
            if (on) scope.SceneObject.SetRenderVisible(true);
            SlotController.ShowScopeView(scope, firstPerson: on);
        }
        CommonTool.SetScopeLayer(ScopePoint.SceneObject, (int)(on ? ELayer.Scope : ELayer.Default));
    }

    /// <summary>Hands the model to the weapon camera, in its full size, or back to the world.</summary>
    public void SetFpsLayer(bool on)
    {
        if (Model is not { } model) return;
        model.Transform.LocalScale = new Vector3(on ? 1 : ModelScale);
        foreach (var node in model.GetAllInChildren<Transform>(hidden: true))
        {
            if (!on) node.SceneObject.Layer = ELayer.Default;
            else if (node.SceneObject.Layer != ELayer.Scope) node.SceneObject.Layer = ELayer.FPS;
        }
    }

    void Hang(Transform? parent, bool show, bool visible, Vector3 scale)
    {
        if (!transform.IsAlive()) return;
        ShowWeapon(show, visible);
        transform.SetParent(parent, keepLocal: true);
        transform.SetLocal(Vector3.Zero, Quaternion.Identity, scale);
    }

    void FindGunNodes(Transform root)
    {
        MuzzlePoint = root.Find(MuzzlePath);
        ScopePoint = root.Find(weaponType == WeaponType.Pistol ? PistolScopePath : ScopePath);
        if (ScopePoint != null)
        {
            var offset = ScopeOffset(weaponType, ScopePoint.LocalPosition);
            ScopePointOffsetX = offset.X;
            ScopePointOffsetY = offset.Y;
            ScopePointOffsetZ = offset.Z;
        }

        MuzzlePart.Clear();
        foreach (var child in root.Children)
        {
            var mark = child.Name.IndexOf(MuzzlePartMark, StringComparison.Ordinal);
            var isMarked = mark >= 0 && child.Name.Length > mark + MuzzlePartMark.Length;
            if (isMarked && child.Get<Renderer>() != null) MuzzlePart.Add(child.SceneObject);
        }
    }

    /// <summary>The numbers are where each class of gun has the bone that its scope point hangs on.</summary>
    static Vector3 ScopeOffset(WeaponType type, Vector3 point) => type switch
    {
        WeaponType.Pistol => new(0, point.Z + 0.9893668f, point.Y + 0.4275212f),
        WeaponType.Sniper => new(-point.Z, 0.797959f - point.Y, 0.3003116f - point.X),
        _ => new(-point.Z, 0.7728408f - point.Y, 0.3545628f - point.X),
    };
}
