/*
 * Gives the animal its model and animator when a client dresses it up, and fades it out after its
 * death. The client that is granted the animal also gets a CharacterController and a state
 * machine, which OnFrame and OnFixedStep drive. Both are taken away again when the grant is
 * revoked or the client clears the animal.
 */
using System.Numerics;
using Tavrin.App;
using Tavrin.Character;
using Tavrin.Content;
using Tavrin.Engine;

namespace Tavrin.Ai;

// Its model and its fading on every client; its legs and its mind on the one that moves it.
public sealed partial class Animal
{
    const float FadeSeconds = 1;

    float diedClientTime;
    List<Material>? deadMaterials;

    /// <summary>Only on the client that moves it.</summary>
    public AnimalStateMachine? stateMachine { get; private set; }

    /// <inheritdoc cref="stateMachine"/>
    public CharacterController? Controller { get; private set; }

    public static string ModelPath(string modelUrl) => $"Assets/GameAssets/Animal/{modelUrl}/Model.prefab";

    public override void onClientDreeUp()
    {
        base.onClientDreeUp();
        // An id without a row has disabled the animal and left Row null, so nothing below may run.
        if (!Enabled) return;
        if (ResHelper.LoadGameObject(ModelPath(Row.ModelUrl)) is { } model)
        {
            model.MoveChildTo(SceneObject);
            model.Destroy();
        }
        if (animator != null) DressAnimator(animator);
        // Must follow the model: on a host the colliders are copied onto children of the same
        // name, which come with it.
        if (IsServer && LoadColliders() is { } colliders) CopyColliders(colliders, SceneObject);
    }

    public override void onClientClear()
    {
        base.onClientClear();
        ClearStateMachine();
    }

    public override void OnGranted()
    {
        base.OnGranted();
        // The null check keeps a repeated grant from adding a second controller.
        if (Enabled && stateMachine == null) CreateStateMachine();
    }

    public override void OnRevoked()
    {
        base.OnRevoked();
        ClearStateMachine();
    }

    protected override void OnFrame()
    {
        stateMachine?.OnUpdate();
        if (IsClient && died) Fade();
    }

    /// <summary>A new controller starts from the beginning, but who meets a walking animal has heard already that it walks.</summary>
    void DressAnimator(Animator animator)
    {
        var (moveState, isDead) = (animator.GetInt(nameof(AnimalStateMachine.MoveState)), animator.GetBool("Died"));
        // Without a url the model keeps the controller it came with.
        if (Row.AnimatorControllerUrl.Length > 0) animator.Controller = ResHelper.LoadAnimatorController(Row.AnimatorControllerUrl);
        animator.Rebind();
        animator.SetInt(nameof(AnimalStateMachine.MoveState), moveState);
        animator.SetBool("Died", isDead);
    }

    /// <summary>
    /// Walks both trees together by name; a child without a partner is skipped with everything
    /// below it.
    /// </summary>
    static void CopyColliders(SceneObject source, SceneObject target)
    {
        CopyCollider(source, target);
        foreach (var child in source.Transform.Children)
            if (target.Find(child.Name) is { } partner) CopyColliders(child.SceneObject, partner);
    }

    void CreateStateMachine()
    {
        Controller = Add<CharacterController>();
        Controller.Radius = 0.5f;
        Controller.Height = 1;
        Controller.SlopeLimit = 85;
        Controller.StepOffset = 0.5f;
        // With height 1 the capsule reaches from 0.05 to 1.05, just clear of the animal's origin.
        Controller.Center = new Vector3(0, 0.55f, 0);
        // It keeps out of walls itself, and stands in nobody's way.
        Controller.IsTrigger = true;
        // Covers the characters visible at this moment; without a collection the loop is empty.
        foreach (var character in CharacterManager.GetVisibleCharactersClient()?.Values.AsEnumerable() ?? [])
            if (character.IsAlive() && character.Actor.m_Controller is { } theirs) Physics.Ignore(Controller, theirs);
        stateMachine = new AnimalStateMachine(this);
        stateMachine.OnEnter();
    }

    /// <summary>
    /// Can be called twice, as on a revoke followed by a clear. The state machine leaves its state
    /// while the controller still exists.
    /// </summary>
    void ClearStateMachine()
    {
        stateMachine?.OnExit();
        stateMachine = null;
        if (Controller.IsAlive()) Controller.Destroy();
        Controller = null;
    }

    /// <summary>
    /// Runs on the client's own clock. With a DeathAniTime of 5 nothing happens for 4 seconds; at
    /// 4.5 the alpha is 0.5, and from 5 on it stays 0.
    /// </summary>
    void Fade()
    {
        diedClientTime += Time.Delta;
        var remaining = DeathAniTime - diedClientTime;
        if (remaining >= FadeSeconds) return;
        deadMaterials ??= [.. SceneObject.GetAllInChildren<Renderer>().Select(MakeTransparent)];
        foreach (var material in deadMaterials) material.Color = material.Color.WithAlpha(Maths.Clamp01(remaining / FadeSeconds));
    }

    /// <summary>
    /// Works on a copy, so that other renderers sharing the material stay opaque. The copy is put
    /// on the renderer and returned, so Fade changes what is drawn.
    /// </summary>
    static Material MakeTransparent(Renderer renderer)
    {
        var copy = renderer.SharedMaterial?.Copy() ?? new Material(Const.AlphaCharacterShaderName);
        copy.Shader = Const.AlphaCharacterShaderName;
        return renderer.SharedMaterial = copy;
    }
}
