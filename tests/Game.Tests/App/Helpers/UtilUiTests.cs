/*
 * Checks the UI side of Util: attaching listeners to widgets, greying graphics, sorting particle
 * effects between widgets, and calling the helpers from Lua. Each test puts its widgets on a fresh
 * canvas through Add, acts on them as a user would, by a click or a new value, and reads what the
 * listeners heard. The last test starts the script environment and reaches the same helpers by
 * their registered names.
 */
using System.Numerics;
using Tavrin.App;
using Tavrin.Content;
using Tavrin.Engine;
using Tavrin.Game.Tests.Content;
using Tavrin.Scripting;
using Tavrin.Ui;

namespace Tavrin.Game.Tests.App;

public sealed class UtilUiTests
{
    readonly SceneObject canvas = new("canvas");

    public UtilUiTests() => canvas.Add<Canvas>();

    [Fact]
    public void A_button_calls_its_last_listener_and_swells()
    {
        var button = Add<Button>();
        var calls = "";
        Util.BtnAddlistener(button, () => calls += "a", removeOther: false);
        Util.BtnAddlistener(button, () => calls += "b", removeOther: false);
        button.Click();
        // The first click was heard by both a and b; removeOther now drops them, so the second
        // click adds only c.
        Util.BtnAddlistener(button, () => calls += "c", removeOther: true);
        button.Click();
        Assert.Equal("abc", calls);

        GameWorld.Run(0.1);
        // The swelling runs in game time: it is visible after 0.1 seconds and has gone back to
        // exactly one at 0.3.
        Assert.True(button.Transform.LocalScale.X > 1.05f);
        GameWorld.Run(0.2);
        Assert.Equal(Vector2.One, button.Transform.LocalScale.AsVector2());
    }

    [Fact]
    public void Widgets_pass_their_values_on()
    {
        var heard = new List<object>();
        var toggle = Add<Toggle>();
        Util.ToggleAddlistener(toggle, _ => heard.Add("old"), removeOther: false);
        Util.ToggleAddlistener(toggle, on => heard.Add(on), removeOther: true);
        toggle.IsOn = true;
        var slider = Add<Slider>();
        Util.SliderAddlistener(slider, value => heard.Add(value));
        slider.Value = 0.5f;
        var dropdown = Add<Dropdown>();
        // The options are added before the listener, so that setting the value to 1 picks an
        // existing entry and is the only thing heard.
        Util.AddOptions(dropdown, "a");
        Util.AddOptions(dropdown, "b");
        Util.DropDownAddListener(dropdown, index => heard.Add(index));
        dropdown.Value = 1;
        var field = Add<InputField>();
        Util.InputFeildAddListener(field, text => heard.Add(text));
        field.Text = "c";

        Assert.Equal([true, 0.5f, 1, "c"], heard);
        Util.ClearOptions(dropdown);
        Assert.Empty(dropdown.Options);
    }

    [Fact]
    public void A_graphic_turns_grey_and_back()
    {
        var image = Add<Image>();
        Util.SetGray(image, false);
        // Turning grey off where it was never on adds no component.
        Assert.Null(image.Get<Gray>());
        Util.SetGray(image, true);
        Assert.True(image.Get<Gray>()!.Enabled);
        Util.DisableGrayComp(image.SceneObject);
        // The component stays on the object and is only disabled, so it can be enabled again.
        Assert.False(image.Get<Gray>()!.Enabled);
        Util.EnableGrayComp(null);
    }

    [Fact]
    public void An_effect_is_sorted_between_widgets()
    {
        var particles = Add<ParticleSystem>();
        var raised = Add<Image>();
        Util.SortEffectLayer(particles.SceneObject, "popup", 3, [raised.SceneObject]);
        Assert.Equal((ESortingLayer.popup, 3), (particles.SortingLayer, particles.SortingOrder));
        // The widget gets a canvas of its own, ten above the effect: 3 + 10 = 13. That puts it in
        // front of the particles on the same sorting layer.
        Assert.Equal((true, ESortingLayer.popup, 13), (raised.Canvas!.OverridesSorting, raised.Canvas.SortingLayer, raised.Canvas.Order));

        // An inactive effect must still follow its view to another layer.
        particles.SceneObject.Active = false;
        Util.SetEffectSortingLayerForView(canvas, "top");
        Util.SetViewCanvasLayer(canvas, "info");
        // The second call moves canvases only: the particles stay on top while the widget goes to
        // info.
        Assert.Equal((ESortingLayer.top, ESortingLayer.info), (particles.SortingLayer, raised.Canvas.SortingLayer));
    }

    [Fact]
    public void Scripts_use_the_helpers_by_name()
    {
        ScriptFiles.Start("return { Start = function() end }");
        var lua = LuaManager.instance!.lua!;
        // The script text can't hold an object from this side, so a small function takes it and
        // stores it in the global view used below.
        using (var take = lua.Run<ScriptFunction>("return function(object) view = object end")) take.Call(canvas);
        lua.Run("""
            heard = ""
            LayerHelper.SetObjLayer(view, ELayer.UI, true)
            Util.AddDrapEevent(view, function() error("replaced") end)
            Util.AddDrapEevent(view, function(movement) heard = heard .. tostring(movement) end)
            Util.BtnAddlistener(Util.AddMissingComponent(view, "Button"), function() heard = heard .. Util.GetRomeNumByNum(4) end, true)
            Util.log(3, "a", 2, nil)
            """);

        canvas.Get<Button>()!.Click();
        // Only the second drag listener may be left, since the first one raises an error.
        canvas.Get<UIEventListener>()!.OnDrag(new PointerEvent());

        // The click came before the drag, so IV stands first; the new event carries no movement,
        // so the zero vector follows.
        Assert.Equal("IV" + Vector2.Zero, lua.Run<string>("return heard"));
        Assert.Equal(ELayer.UI, canvas.Layer);
        // Level 3 is logged as an error. Items are joined by two spaces and nil adds nothing,
        // which leaves the two spaces at the end.
        Assert.EndsWith("a  2  ", Assert.Single(GameWorld.TakeErrors()));
    }

    /// <summary>
    /// Each widget gets its own child object below the canvas, named after its type.
    /// </summary>
    T Add<T>() where T : Component, new() => new SceneObject(typeof(T).Name, canvas).Add<T>();
}
