using Tavrin.App;
using Tavrin.Character;
using Tavrin.Engine;

namespace Tavrin.Ui;

/// <summary>
/// A panel of the HUD: a plain object in charge of one group of controls. It reads the battle directly, and changes it
/// only by firing events. A panel that overrides a hook calls the base first.
/// </summary>
public abstract partial class CtrlUI_Base
{
    public Camera? UICamera;
    /// <summary>The HUD's root object.</summary>
    public SceneObject mainUIObj = null!;
    public ControlMainUI mainUI = null!;
    /// <summary>A watched player has taken the local player's place.</summary>
    public bool isWatchBatle;

    public Transform transform => mainUIObj.Transform;

    /// <summary>Hints lie over the controls, and under the maps.</summary>
    protected Transform GuideLayer => Find("recGuide").Transform;

    /// <summary>The local player, or the watched one who has taken his place; null while there is none.</summary>
    public CharacterActor? player => CharacterManager.GetLocalCharacter()?.Actor;

    public void SetData(SceneObject UIObj, ControlMainUI ctrlMainUI)
    {
        mainUIObj = UIObj;
        mainUI = ctrlMainUI;
    }

    /// <summary>Binds the controls. Only the panels before this one have been created.</summary>
    public virtual void onCreate() => UICamera ??= UiCamera.Current;

    public virtual void onAddListener() => Listen(Events.Custom_Setting, setRecInfo);

    public virtual void onStart() => setRecInfo();

    public virtual void onUpdate() { }

    /// <summary>When the camera has moved: for what stands over things of the world.</summary>
    public virtual void onLateUpdate() { }

    public virtual void onLocalPlayerCreated() { }

    public virtual void onLocalPlayerStateChange(EStateType type, ESubStateType subType) { }

    /// <summary>The local player's pose has changed.</summary>
    public virtual void onLocalPlayerClientStateChange(eActorState state) { }

    public virtual void onLocalPlayerDied() => hideViewCompOnPlayerDied();

    public virtual void onLocalPlayerReborn() => ShowViewCompOnPlayerReborn();

    public virtual void hideViewCompOnPlayerDied() { }

    public virtual void ShowViewCompOnPlayerReborn() { }

    public virtual void onWatchdPlayerChanged(uint netId)
    {
        isWatchBatle = true;
        hideViewCompOnPlayerDied();
    }

    /// <summary>Ends all that <c>Listen</c> began.</summary>
    public virtual void onRemoveListener() => listeners.Clear();

    public virtual void onDestory() { }

    /// <summary>Places each control that the player can move.</summary>
    public virtual void setRecInfo() { }

    public virtual void setRecInfo(eCustomSelectType type, UiRect rec, Image img) { }

    /// <inheritdoc cref="CustomSettingData.Place"/>
    public virtual void setRecInfo(eCustomSelectType type, UiRect rec) => CustomSettingData.Instance.Place(type, rec, transform.Position.Z);

    /// <summary>False for a watched player.</summary>
    public bool checkLocalPlayerState(EStateType type) => player is { IsLocalPlayer: true } actor && actor.Core.StateComp.CheckCurState(type);

    /// <inheritdoc cref="checkLocalPlayerState"/>
    public bool checkLocalPlayerPoseState(eActorState state) => player is { IsLocalPlayer: true } actor && actor.PoseState == state;

    /// <inheritdoc cref="Bindings.Waits"/>
    protected bool Waits(EBinding wanted) => player is { IsLocalPlayer: true } && mainUI.Get<Bindings>()?.Waits(wanted) == true;

    /// <summary>A control by its path below the HUD's root.</summary>
    protected SceneObject Find(string path) => mainUIObj.Node(path);

    /// <inheritdoc cref="Find"/>
    protected T Find<T>(string path) where T : class => mainUIObj.Node<T>(path);

    /// <summary>Another panel. Ask only once all have been created.</summary>
    protected T Panel<T>() where T : CtrlUI_Base => mainUI.GetComp<T>()!;
}
