using System.Numerics;
using Tavrin.App;
using Tavrin.Engine;
using Tavrin.Settings;

namespace Tavrin.Ui;

/// <summary>
/// The screen on which the player rearranges the HUD, with a mock for each control. Changes collect in the edit buffer of
/// <see cref="CustomSettingData"/>: keeping or closing stores them, and another scheme drops them. A control for fingers
/// has its mock only while the player has touch controls.
/// </summary>
public sealed partial class CustomBaseSetting : Component
{
    const string JoystickName = "recJoystick", SprintName = "recSprintLeft", FirstSelected = "recBag";
    const int NoSchemeShown = -2;

    static readonly string[] groups = ["recUpRight", "recUpLeft", "recDownLeft", "recDownMid", "recDownRight"];

    /// <summary>Mocks that only show what is in the way, with their nodes of the HUD.</summary>
    static readonly Dictionary<string, string> fixedNodes = new()
    {
        ["recKillInfo"] = "HTKBox",
        ["recHp"] = "recBar",
        ["recAmour"] = "Amor/clothes",
        ["recHelmet"] = "Amor/helmet",
    };

    readonly Subscriptions listeners = new();
    /// <summary>The sprint marker follows the stick, on which it stands.</summary>
    readonly Dictionary<string, RecInfo> dicRec = [];
    readonly List<UiRect> fixedMocks = [];
    int curSolutionIndex = -1;

    /// <summary>The scheme that was shown before this one.</summary>
    int lastSolutionIndex { get; set; } = -1;

    /// <summary>The keep button has been pressed since the editor was last closed.</summary>
    bool isKeep { get; set; }

    /// <summary>Closing now would store something new.</summary>
    public bool HasChanges => curSolutionIndex != Data.curSolution || Data.dicCacheCustomSettingRec.Any(edited => Data.LastKept.GetValueOrDefault(edited.Key) != edited.Value);

    static CustomSettingData Data => CustomSettingData.Instance;

    /// <summary>Shows a scheme, from 1 to 3. What was not kept of the last one is lost.</summary>
    void projectSelect(int n)
    {
        if (n == curSolutionIndex) return;
        Data.dicCacheCustomSettingRec.Clear();
        lastSolutionIndex = curSolutionIndex;
        curSolutionIndex = n;
        ShowSchemeButtons();
        Data.GetSetData(CustomSettingData.CurCustomSetting, n);
        Data.GetSetData(CustomSettingData.DefaultCustomSetting, n);
        selectCurSolution();

        var selected = recSelect ?? dicRec[FirstSelected].rec;
        recSelect = null;
        OnDown(selected.SceneObject);
        RememberStored();
    }

    /// <summary>Shows again what is stored.</summary>
    public void DropChanges()
    {
        curSolutionIndex = NoSchemeShown;
        projectSelect(Data.curSolution);
    }

    /// <summary>Gives the controls of the current page their default records.</summary>
    public void resetCustomSet()
    {
        foreach (var (mock, _) in dicRec.Values)
        {
            if (IsOnPage(mock)) Take(mock, Data.dicDefaultCustomSetInfo[TypeOf(mock)]);
        }
        ShowValues();
    }

    void keepCustomSet()
    {
        isKeep = true;
        Keep();
        EventCenter.fire(Events.KEEP_CUSTOM_SETTING_TO_LUA, true, canIsTriggerLuaBoo: true);
    }

    /// <summary>What closes the editor unasked, as the end of a battle, keeps too, and tells the HUD.</summary>
    void exitCustomSet()
    {
        isKeep = false;
        Keep();
        EventCenter.fire(Events.Custom_Setting);
        EventCenter.fire(Events.SPRINTLEFT_Y, sprintLeftY);
    }

    protected override void OnCreated()
    {
        Data.LoadCurSolution();
        BindToolPanel();
        foreach (var group in groups)
        {
            foreach (var child in SceneObject.Node("Panel/" + group).Transform.Children) Register((UiRect)child);
        }
        PlaceFixedMocks();
        Data.StoreDefaults();
        listeners.Add(Events.KEEP_CUSTOM_SETTING, exitCustomSet);
        listeners.Add(() => ScreenResizeHelper.AddCallback(OnScreenResized), () => ScreenResizeHelper.RemoveCallback(OnScreenResized));
    }

    protected override void OnEnabled()
    {
        curSolutionIndex = NoSchemeShown;
        projectSelect(Data.curSolution);
    }

    protected override void OnDestroyed()
    {
        listeners.Clear();
        foreach (var (mock, _) in dicRec.Values) mock.SceneObject.Destroy();
        dicRec.Clear();
        Data.Destroy();
    }

    static eCustomSelectType TypeOf(UiRect mock) => Data.dicRecNames[mock.Name];

    /// <summary>Every mock has an entry from the moment that a scheme is shown.</summary>
    static CustomSettInfo Edited(UiRect mock) => Data.dicCacheCustomSettingRec[TypeOf(mock)];

    /// <summary>A mock has no size or place of its own: both are those of its control in the HUD's template.</summary>
    void Register(UiRect mock)
    {
        if (fixedNodes.ContainsKey(mock.Name))
        {
            fixedMocks.Add(mock);
            return;
        }
        dicRec[mock.Name] = Data.GetRecInfo(mock.Name, mock);
        var designed = HudDesign.BoxOf(HudDesign.Nodes[TypeOf(mock)], Canvas.Size);
        mock.Size = designed.Size;
        mock.SceneObject.Active = GameSettings.Instance.SwitchSetting.HasTouchControls || !HudDesign.IsForTouch(HudDesign.Nodes[TypeOf(mock)]);
        Data.OfferDefaultPos(TypeOf(mock), designed.Center / adaptRate);

        var pointer = UIEventListener.Get(mock.SceneObject);
        pointer.onDown = OnDown;
        pointer.onDrag = OnDrag;
        pointer.onEndDrag = OnEndDrag;
        if (mock.Name != JoystickName) return;
        recSprint1 = mock.SceneObject.Child(0).Rect!;
        recSprint2 = mock.SceneObject.Child(1).Rect!;
        Register(mock.SceneObject.Node(SprintName).Rect!);
    }

    void PlaceFixedMocks()
    {
        foreach (var mock in fixedMocks)
        {
            var designed = HudDesign.BoxOf(fixedNodes[mock.Name], Canvas.Size);
            mock.Size = designed.Size;
            Place(mock, designed.Center / adaptRate);
        }
    }

    void selectCurSolution()
    {
        foreach (var (name, (mock, _)) in dicRec.ToArray())
        {
            var own = (dicRec[name] = Data.GetRecInfo(name, mock)).info;
            Take(mock, own.pos == Vector2.Zero ? Data.dicDefaultCustomSetInfo[TypeOf(mock)] : own);
        }
        dropDown.Value = (int)ePage.All;
    }

    /// <summary>Shows a record on a mock, and makes it the mock's entry of the edit buffer.</summary>
    void Take(UiRect mock, CustomSettInfo record)
    {
        Data.dicCacheCustomSettingRec[TypeOf(mock)] = record with { transPos = Vector3.Zero };
        Place(mock, record.pos);
        if (mock.Name != SprintName) mock.LocalScale = new((float)record.scale, (float)record.scale, 1);
        ShowOpacity(mock);
    }

    void Keep()
    {
        Data.curSolution = curSolutionIndex;
        Log.log("保存设置", curSolutionIndex);
        Data.KeepCustomSettingData(curSolutionIndex);
        // In pixels of the same window, so that equal places are equal.
        Data.SaveSetData(CustomSettingData.DefaultCustomSetting, curSolutionIndex);
        Cache.SetInt(CustomSettingData.SolutionKey, curSolutionIndex);
        RememberStored();
    }

    static void RememberStored()
    {
        Data.LastKept.Clear();
        foreach (var (type, edited) in Data.dicCacheCustomSettingRec) Data.LastKept[type] = edited with { };
    }

    void OnScreenResized()
    {
        Data.FitScreen();
        PlaceFixedMocks();
        foreach (var (mock, _) in dicRec.Values) Place(mock, Edited(mock).pos);
    }
}
