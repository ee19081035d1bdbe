/*
 * Wires the editor's tool panel to the selected mock. BindToolPanel runs once from OnCreated,
 * before any mock is placed, because Place takes its depth from recUpMid. After that, sliders,
 * arrows, toggle and dropdown call the handlers that change the mock and its entry in the edit
 * buffer. The other way round, ShowValues copies that entry onto the controls whenever the
 * selection changes or a page is reset, and setConsole decides which controls respond. Both do
 * nothing while no mock is selected.
 */
using Tavrin.App;
using Tavrin.Config;
using Tavrin.Engine;

namespace Tavrin.Ui;

// The editor's own buttons and sliders. Its script works the exit button.
public sealed partial class CustomBaseSetting
{
    /// <summary>The names of the other pages follow it.</summary>
    const int AllPagesText = 6920;
    /// <summary>For a control without a row.</summary>
    const float LeastScale = 0.5f, MostScale = 2.5f;
    const float DimmedArrowOpacity = 0.2f;
    /// <summary>
    /// A row whose Disable has this value hides the toggle.
    /// </summary>
    const int NoToggle = -1;

    readonly Dictionary<eDir, Button> arrows = [];
    UiRect recUpMid = null!;
    /// <summary>Of the scale, and of the opacity.</summary>
    Slider slider1 = null!, slider2 = null!;
    Text txtProgress1 = null!, txtProgress2 = null!;
    Toggle toggle = null!;
    Dropdown dropDown = null!;
    /// <summary>A slider that gets another range tells its listeners, as if the player had moved it.</summary>
    bool isSettingRange;

    /// <summary>
    /// Cuts the fraction off instead of rounding: 0.756 shows as 75%.
    /// </summary>
    static string Percent(float value) => $"{(int)(value * 100)}%";

    void BindToolPanel()
    {
        recCircleSelect = SceneObject.Node("Panel/imgCircleSelect").Rect!;
        recRectangelSelect = SceneObject.Node("Panel/imgRectangleSelect").Rect!;
        infoPictures["recMark"] = SceneObject.Node("Panel/specialDeal/imgMark");
        infoPictures["recChat"] = SceneObject.Node("Panel/specialDeal/imgChat");
        infoPictures["recShow"] = SceneObject.Node("Panel/specialDeal/imgShow");

        var tools = SceneObject.Node("Panel/recUpMid");
        recUpMid = tools.Rect!;
        slider1 = tools.Node<Slider>("slider1");
        slider2 = tools.Node<Slider>("slider2");
        txtProgress1 = tools.Node<Text>("slider1/txtProgress");
        txtProgress2 = tools.Node<Text>("slider2/txtProgress");
        toggle = tools.Node<Toggle>("toggle");
        dropDown = tools.Node<Dropdown>("dropdown");
        // The dropdown reports an index that selectDropdown casts to ePage, so the options must
        // stay in the order of the values, without gaps: ePage.Prop is index 4 and text 6924.
        dropDown.Options = [.. Enum.GetValues<ePage>().Select(static page => LanguageUtil.GetDescTextByKey(AllPagesText + (int)page))];

        foreach (var scheme in Enumerable.Range(1, CustomSettingData.Schemes)) tools.Node<Button>($"btn{scheme}").Clicked.Add(() => projectSelect(scheme));
        foreach (var dir in Enum.GetValues<eDir>())
        {
            // The node's name is built from the enum's, as in Image/btnLeft, so renaming a
            // direction breaks the lookup.
            arrows[dir] = tools.Node<Button>($"Image/btn{dir}");
            arrows[dir].Clicked.Add(() => adjustPos(dir));
        }
        tools.Node<Button>("btnKeep").Clicked.Add(keepCustomSet);
        tools.Node<Button>("btnReset").Clicked.Add(resetCustomSet);
        slider1.Changed.Add(value =>
        {
            if (!isSettingRange) adjustScale(value, txtProgress1);
        });
        slider2.Changed.Add(value => adjustAlpha(value, txtProgress2));
        toggle.Changed.Clear();
        toggle.Changed.Add(adjustRecActive);
        dropDown.Changed.Add(selectDropdown);
    }

    void ShowSchemeButtons()
    {
        for (var scheme = 1; scheme <= CustomSettingData.Schemes; scheme++)
            recUpMid.SceneObject.Node<Text>($"btn{scheme}/label").Color = scheme == curSolutionIndex ? UiLook.Accent : Color.White;
    }

    /// <summary>Puts the selected control's values on the sliders and the toggle.</summary>
    void ShowValues()
    {
        if (recSelect is not { } mock) return;
        var row = RowOf(mock);
        // The new mock is selected by now, so without the flag a change of range would run
        // adjustScale and store a scale for it that the player never chose.
        isSettingRange = true;
        slider1.Min = row?.MinPer_1 ?? LeastScale;
        slider1.Max = row?.MaxPer_1 ?? MostScale;
        isSettingRange = false;

        var edited = Edited(mock);
        slider1.SetQuietly((float)edited.scale);
        slider2.SetQuietly((float)edited.alpha);
        txtProgress1.Value = Percent(slider1.Value);
        txtProgress2.Value = Percent(slider2.Value);
        // Without a row the left side is null, which differs from -1, so the toggle shows.
        toggle.SceneObject.Active = row?.Disable != NoToggle;
        Log.log("ison", edited.isToggle);
        toggle.IsOn = edited.isToggle;
    }

    /// <summary>A control that is off the page cannot be changed, and the sprint marker only goes up and down.</summary>
    void setConsole()
    {
        if (recSelect is not { } mock) return;
        var isOnPage = IsOnPage(mock);
        var isFree = isOnPage && mock.Name != SprintName;
        slider1.Interactable = slider2.Interactable = isFree;
        foreach (var (dir, arrow) in arrows)
        {
            // The sprint marker on its page keeps Up and Down at full opacity, while Left and
            // Right drop to 0.2; off the page all four are dimmed.
            arrow.Interactable = dir is eDir.Up or eDir.Down ? isOnPage : isFree;
            arrow.Get<Image>()!.SetAlpha(arrow.Interactable ? 1 : DimmedArrowOpacity);
        }
    }
}
