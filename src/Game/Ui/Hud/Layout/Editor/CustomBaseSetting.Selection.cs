using System.Numerics;
using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Config;
using Tavrin.Engine;

namespace Tavrin.Ui;

// How the mocks look: which one is selected, which are on the page, and how opaque each is.
public sealed partial class CustomBaseSetting
{
    /// <summary>A mock never vanishes, whatever is stored.</summary>
    const float LeastOpacity = 0.05f;

    /// <summary>The children that are a mock's face. Any other first child is a caption, shown while it is selected.</summary>
    static readonly string[] faceNames = ["icon", "Text"];

    /// <summary>Pictures of what a control opens, by the names of the mocks.</summary>
    readonly Dictionary<string, SceneObject> infoPictures = [];
    UiRect recCircleSelect = null!, recRectangelSelect = null!;
    UiRect? recSelect;
    ePage curPage;

    /// <summary>Selects a mock.</summary>
    public void OnDown(SceneObject pressed)
    {
        var mock = pressed.Rect!;
        pressedAt = mock.AnchoredPosition;
        Log.log("将要拖拽的按钮是", mock.Name);
        if (mock == recSelect) return;
        if (recSelect is { } recLastSelect) CaptionOf(recLastSelect)?.Active = false;
        recSelect = mock;
        ShowSelection(mock);
        ShowValues();
        setConsole();
    }

    /// <summary>The value is stored as it is, though the mock shows a little at least.</summary>
    void adjustAlpha(float value, Text label)
    {
        if (recSelect is not { } mock) return;
        label.Value = Percent(value);
        Data.SetRecAlpha(TypeOf(mock), value);
        ShowOpacity(mock);
    }

    void adjustRecActive(bool isOn)
    {
        if (recSelect is { } mock) Data.SetRecToggle(TypeOf(mock), isOn);
    }

    /// <param name="index">An <see cref="ePage"/>.</param>
    void selectDropdown(int index)
    {
        Log.log("归类处理");
        curPage = (ePage)index;
        selectCurPage();
    }

    static SceneObject? CaptionOf(UiRect mock) =>
        mock.Name is not (JoystickName or SprintName) && mock.Children is [var first, ..] && !faceNames.Contains(first.Name) ? first.SceneObject : null;

    static Configs.SettingConfig_CustomItem? RowOf(UiRect mock) => Configs.SettingConfig_Custom.GetValueOrDefault((int)TypeOf(mock));

    /// <summary>A control without a row is on the page of all alone.</summary>
    bool IsOnPage(UiRect mock) => RowOf(mock)?.Page.Contains((char)('1' + (int)curPage)) ?? curPage == ePage.All;

    void selectCurPage()
    {
        foreach (var (mock, _) in dicRec.Values)
        {
            mock.Get<Image>()!.TakesHits = IsOnPage(mock);
            ShowOpacity(mock);
        }
        setConsole();
    }

    void ShowSelection(UiRect mock)
    {
        var isSprint = mock.Name == SprintName;
        recSprint1.SceneObject.Active = !isSprint;
        recSprint2.SceneObject.Active = isSprint;
        foreach (var (name, picture) in infoPictures) picture.Active = name == mock.Name;
        recCircleSelect.SceneObject.Active = recRectangelSelect.SceneObject.Active = false;
        if (isSprint) return;

        var recCurSelect = Data.dicShape[mock.Name] == eShape.Circle ? recCircleSelect : recRectangelSelect;
        recCurSelect.ResetParent(mock);
        recCurSelect.LocalScale = Vector3.One;
        recCurSelect.Fill();
        recCurSelect.SceneObject.Active = true;
        CaptionOf(mock)?.Active = true;
    }

    void ShowOpacity(UiRect mock)
    {
        if (mock.Name == SprintName)
        {
            // The marker is only a handle: what one sees is the zone.
            recSprint1.Get<CanvasGroup>()!.Alpha = recSprint2.Get<CanvasGroup>()!.Alpha = IsOnPage(mock) ? 1 : LeastOpacity;
            mock.Get<Image>()!.SetAlpha(0);
            return;
        }
        var opacity = IsOnPage(mock) ? MathF.Max((float)Edited(mock).alpha, LeastOpacity) : LeastOpacity;
        mock.Get<Image>()!.SetAlpha(opacity);
        foreach (var name in faceNames) mock.Find(name)?.Get<Graphic>()!.SetAlpha(opacity);
    }
}
