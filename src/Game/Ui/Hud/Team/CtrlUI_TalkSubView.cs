/*
 * Ties the voice bar to the life of its view. onCreate finds the nodes, onAddListener hangs the
 * clicks on them and so must come later, and onStart takes up the model's state and draws it. From
 * then on clicks change the model and redraw, while onUpdate catches changes of the talk type that
 * came from elsewhere.
 */
using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Engine;
using Tavrin.Social;

namespace Tavrin.Ui;

/// <summary>The voice bar: a button for whom one talks to, and one for whom one hears. It keeps no choice itself; <see cref="TalkSubModel"/> does.</summary>
public sealed partial class CtrlUI_TalkSubView : CtrlUI_Base
{
    static TalkSubModel Model => TalkSubModel.Instance;

    public override void onCreate()
    {
        base.onCreate();
        FindMicrophone();
        FindSound();
    }

    public override void onAddListener()
    {
        base.onAddListener();
        var microphone = UIEventListener.Get(microphoneButton);
        microphone.onClick = _OnClickMicrophoneBtn;
        microphone.onDown = _OnDwonMicrophoneBtn;
        microphone.onUp = _OnUpMicrophoneBtn;
        OnEachClick(talkButtons, index => ChooseTalk((TalkType)index));
        soundButton.Get<Button>()!.Clicked.Add(_OnClickSoundBtn);
        OnEachClick(listenButtons, index => ChooseListening((ListenerType)index));
        OnEachClick(Array.ConvertAll(mateRows, static row => row.Node("Button")), SwitchMate);
        Listen(Events.CLIENT_TEAM_NUMBER_CHANGE_EVENT, _RefreshTeamBtnBox);
    }

    public override void onStart()
    {
        base.onStart();
        // The model is prepared before the drawing below, which reads the talk type, the listener
        // type and the team from it.
        Model.Init();
        Model.TakeUpTalk();
        Model.TakeUpListening();
        ShowListening();
        ShowTalk();
        _RefreshTeamBtnBox();
        if (Model.GetFirstOpenBoo() && MatchRules.HasTeams) ShowTip();
    }

    /// <summary>A room that is joined or lost mutes the player behind the bar's back.</summary>
    public override void onUpdate()
    {
        // ShowTalk stores the type it draws, so a change is drawn once and not in every frame.
        if (shownTalkType == Model.m_TalkType) return;
        ShowTalk();
        // If the new type is not a hold type, a hold that was on has lost its meaning, and its
        // effect would otherwise stay until the release.
        if (!TalksByHolding) Recycle(_TalkDownEffectPath, ref _TalkDownEffectObj);
    }

    public override void onDestory()
    {
        base.onDestory();
        Model.Reset();
    }

    public override void setRecInfo()
    {
        setRecInfo(eCustomSelectType.Voice, soundButton.Rect!);
        setRecInfo(eCustomSelectType.Talk, microphoneButton.Rect!);
    }

    public void CloseBoxes()
    {
        ShowMicrophoneBox(false);
        ShowSoundBox(false);
    }

    static SceneObject ChildOf(SceneObject parent, int index) => parent.Transform.GetChild(index).SceneObject;

    /// <summary>
    /// Each pass of the loop has its own index, so every button reports its own place: the third
    /// listen button gives 2. The order of the name arrays therefore decides which type a click
    /// chooses.
    /// </summary>
    static void OnEachClick(SceneObject[] buttons, Action<int> onClick)
    {
        foreach (var (index, button) in buttons.Index()) button.Get<Button>()!.Clicked.Add(() => onClick(index));
    }

    /// <summary>
    /// Switches the others off as well, so no earlier choice has to be remembered. Each button
    /// needs a child named "Hight".
    /// </summary>
    static void Highlight(SceneObject[] buttons, int chosen)
    {
        foreach (var (index, button) in buttons.Index()) button.Node("Hight").Active = index == chosen;
    }
}
