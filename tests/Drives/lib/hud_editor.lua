-- The editor of the HUD's layout, worked with the mouse, and what the HUD makes of it.
local play = require "lib/play"

local Screen = require("reflection").find "Tavrin.Engine.Screen"
local Input, Vector2, MOUSE = Engine.Input, Engine.Vector2, -1
local PIXEL_TOLERANCE = 0.1

local editor = { TOOLS = "HudEditorView/Panel/recUpMid/" }

local function pixel_of(widget) return Drive.ScreenPointOf(widget) end

local function assert_near(what, found, wanted, tolerance)
    assert(math.abs(found - wanted) <= tolerance, string.format("%s is %.2f, not %.2f", what, found, wanted))
end

function editor.assert_at(widget, x, y)
    assert_near(widget.Name .. "'s x", pixel_of(widget).X, x, PIXEL_TOLERANCE)
    assert_near(widget.Name .. "'s y", pixel_of(widget).Y, y, PIXEL_TOLERANCE)
end

-- A control of the HUD, which must have this place in pixels, this scale and this opacity.
function editor.assert_control(path, x, y, scale, opacity)
    local control = play.widget("ControlPlayerView/" .. path)
    editor.assert_at(control, x, y)
    assert_near(path .. "'s scale", control.Transform.LocalScale.X, scale, 0.01)
    assert_near(path .. "'s opacity", control:Get(Engine.CanvasGroup).Alpha, opacity, 0.01)
end

function editor.mock(path) return play.widget("HudEditorView/Panel/" .. path) end

function editor.open_in_lobby()
    play.click "LobbyView/content/menu/settings"
    play.click "SettingView/panel/editHud"
end

function editor.open_in_battle()
    play.tap "Escape"
    play.click "BattleSettingView/panel/editHud"
end

-- Saves, and closes the editor and the settings behind it.
function editor.close()
    play.click(editor.TOOLS .. "btnKeep")
    play.tap "Escape"
    play.gone "HudEditorView"
    play.tap "Escape"
end

-- Takes a mock beside its middle, and sees at each step that it is where the pointer has led it.
function editor.drag(mock, x, y)
    play.wait_for(mock.Name .. " to be in reach", function() return Drive.IsInReach(mock) end)
    local start, steps, grip = pixel_of(mock), 5, 7
    for step = 0, steps do
        local at_x, at_y = start.X + (x - start.X) * step / steps, start.Y + (y - start.Y) * step / steps
        Input.FeedPointer(MOUSE, Vector2(at_x + grip, at_y - grip), true)
        play.frames(2)
        editor.assert_at(mock, at_x, at_y)
    end
    Input.FeedPointer(MOUSE, Vector2(x + grip, y - grip), false)
    play.frames(2)
end

-- Clicks a slider at a part of its way.
function editor.slide(name, part)
    local slider = play.widget(editor.TOOLS .. name)
    local middle, width = pixel_of(slider), slider.Rect.Width / Engine.Canvas.UnitsPerPixel
    for _, is_down in ipairs { true, false } do
        Input.FeedPointer(MOUSE, Vector2(middle.X + (part - 0.5) * width, middle.Y), is_down)
        play.frames(2)
    end
end

function editor.resize(width, height)
    if not Screen.PlaceWindow(0, 0, width, height) then Screen.Resize(width, height) end
    play.wait_for("the window's new size", function() return Screen.Width == width and Screen.Height == height end)
    play.frames(4)
end

return editor
