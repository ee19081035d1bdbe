using Tavrin.App;
using Tavrin.Engine;
using Tavrin.Ui;

namespace Tavrin.Home;

/// <summary>The touch controls of the home land, and in build mode the tags over its slots. Shows and previews hide all its children.</summary>
public sealed partial class HomeLandMainView : Component
{
    readonly Subscriptions listeners = new();
    SceneObject _FreeSeeGround = null!;
    normalJoystick FreeSeeJoystick = null!;
    Button btnPreviewAnim = null!, btnRoundAnim = null!;

    public Joystick joystick { get; private set; } = null!;
    public SceneObject m_RotateArea { get; private set; } = null!;
    public SceneObject _FreeSeeBtn { get; private set; } = null!;
    public Button btnJump { get; private set; } = null!;

    public void ResetFreeSeeJoystick()
    {
        FreeSeeJoystick.Reset();
        FreeSeeJoystick.OnShow(false);
    }

    protected override void OnCreated()
    {
        joystick = SceneObject.Find("DragArea/MoveArea")!.Get<Joystick>()!;
        m_RotateArea = SceneObject.Find("DragArea/RotateArea")!;
        _FreeSeeBtn = m_RotateArea.Find("FreeSeeBtn")!;
        _FreeSeeGround = _FreeSeeBtn.Find("FreeSeeGround")!;
        FreeSeeJoystick = _FreeSeeBtn.Get<normalJoystick>()!;
        btnJump = FindButton("boxBottom/btnJump");
        btnPreviewAnim = FindButton("boxDebug/btnPreviewAnim");
        btnRoundAnim = FindButton("boxDebug/btnRoundAnim");
        suiteTag = SceneObject.Find("boxSuiteTag/suiteTag")!;
        processSuiteTag = SceneObject.Find("boxSuiteTag/processSuiteTag")!;
        suiteTag.Active = processSuiteTag.Active = false;
        RefreshTags();

        Button FindButton(string path) => SceneObject.Find(path)!.Get<Button>()!;
    }

    protected override void OnEnabled()
    {
        ShowControls(true);
        ListenToSticks();
        ListenToDrags();
        OnClick(btnJump, static () => EventCenter.fire(Events.JumpAction));
        OnClick(btnPreviewAnim, static () => HomeLandManager.instance?.playFirstEnterEffect());
        OnClick(btnRoundAnim, static () => HomeLandManager.instance?.playBuildOverEffect(null));
        listeners.Add(Events.HOMElAND_REFRESH_TAG, RefreshTags);
        listeners.Add(Events.HOMElAND_CHANGE_HOMETYPE, ApplyHomeType);
        listeners.Add(Events.HOMElAND_ENABLE_MAIN_VIEW, ShowControls);
        listeners.Add(() => Canvas.BeforeDrawing.Add(UpdateTags), () => Canvas.BeforeDrawing.Remove(UpdateTags));
    }

    protected override void OnDisabled()
    {
        listeners.Clear();
        joystick.onJoystickMove = FreeSeeJoystick.onJoystickMove = null;
        joystick.onJoystickUp = FreeSeeJoystick.onJoystickUp = null;
        joystick.Reset();
        joystick.CloseSprint();
        DestroyTags();
    }

    void ShowControls(bool areShown)
    {
        foreach (var child in Transform.Children) child.SceneObject.Active = areShown;
        if (areShown) OfferNearSlot();
    }

    /// <summary>The player tells of it only when he walks, but one who stands is to see the offer too.</summary>
    static void OfferNearSlot() => HomeLandManager.instance?.player?.updateOnMove();

    void OnClick(Button button, Action action) => listeners.Add(() => button.Clicked.Add(action), () => button.Clicked.Remove(action));

    void ListenToSticks()
    {
        joystick.onJoystickMove = static (delta, isRun) => EventCenter.fire(Events.HUD_CONTROL_JOYSTICK_MOVE, delta, isRun);
        joystick.onJoystickUp = static sprint => EventCenter.fire(Events.HUD_CONTROL_JOYSTICK_UP, sprint);
        FreeSeeJoystick.onJoystickMove = (_, _) => FreeSeeJoystick.ShowActive();
        FreeSeeJoystick.onJoystickUp = sprint =>
        {
            FreeSeeJoystick.OnShow(sprint);
            EventCenter.fire(Events.HUD_FREE_JOYSTICK_UP, sprint);
        };
    }

    void ListenToDrags()
    {
        var rotate = UIEventListener.Get(m_RotateArea);
        rotate.onDown = static _ => EventCenter.fire(Events.HUD_DRAG_STATE, true);
        rotate.onUp = static _ => EventCenter.fire(Events.HUD_DRAG_STATE, false);
        rotate.onDrag = static drag => EventCenter.fire(Events.HUD_FIRE_RIGHT_MOVE, drag.Delta);
        var freeSee = UIEventListener.Get(_FreeSeeBtn);
        freeSee.onDown = _ => _FreeSeeGround.Active = true;
        freeSee.onUp = _ => _FreeSeeGround.Active = false;
        freeSee.onDrag = static drag => EventCenter.fire(Events.HUD_FREE_DRAY_EVENT, drag.Delta);
    }
}
