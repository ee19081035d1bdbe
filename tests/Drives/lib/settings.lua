-- The settings screen, worked with the mouse. A row is found by its title, or by its place on the page.
local play = require "lib/play"

local Input, MOUSE = Engine.Input, -1
local PANEL = "SettingView/panel/"

local settings = {}

local function label_of(widget) return widget:Find("label"):Get(Engine.Text).Value end

local function titled(list, title)
    return play.wait_for(title, function()
        for _, widget in ipairs(play.children(list)) do
            if label_of(widget) == title then return widget end
        end
    end)
end

function settings.open()
    play.click "LobbyView/content/menu/settings"
end

function settings.pages() return #play.children(PANEL .. "pages") end

-- By its number or its title.
function settings.open_page(page)
    play.click(type(page) == "number" and play.children(PANEL .. "pages")[page] or titled(PANEL .. "pages", page))
end

function settings.rows() return play.children(PANEL .. "rows/content") end

function settings.row(title) return titled(PANEL .. "rows/content", title) end

local function options_of(row)
    local shown, list = {}, row:Find("options").Transform
    for i = 0, list.ChildCount - 1 do
        local option = list:GetChild(i).SceneObject
        if option.Active then shown[#shown + 1] = option end
    end
    return shown
end

-- What a row shows, as a text.
function settings.value(row)
    if row:Find "track" then return tostring(row:Get(Engine.Toggle).IsOn) end
    if row:Find "bar" then return row:Find("value"):Get(Engine.Text).Value end
    if row:Find "box" then return row:Find("box"):Get(Engine.InputField).Text end
    for _, option in ipairs(options_of(row)) do
        if option:Get(Engine.Image).Color == Engine.UiLook.Accent then return label_of(option) end
    end
    return ""
end

-- The wheel brings a row into reach.
function settings.reach(row)
    play.wait_for(label_of(row) .. " in reach", function() return Drive.IsInReach(row) end, function()
        Input.FeedPointer(MOUSE, Drive.ScreenPointOf(play.widget(PANEL .. "rows")), false)
        Input.FeedScroll(-1)
    end)
end

function settings.choose(row, text)
    settings.reach(row)
    for _, option in ipairs(options_of(row)) do
        if label_of(option) == text then return play.click(option) end
    end
    error(label_of(row) .. " has no " .. text)
end

-- Gives a row another value than it has.
function settings.change(row)
    settings.reach(row)
    local before = settings.value(row)
    if row:Find "track" then
        play.click(row)
    elseif row:Find "bar" then
        local bar = row:Find "bar"
        local middle, width = Drive.ScreenPointOf(bar), bar.Rect.Width / Engine.Canvas.UnitsPerPixel
        for _, part in ipairs { 0.3, 0.7 } do
            for _, is_down in ipairs { false, true, false } do
                Input.FeedPointer(MOUSE, Engine.Vector2(middle.X + (part - 0.5) * width, middle.Y), is_down)
                play.frames(2)
            end
            if settings.value(row) ~= before then return end
        end
    elseif row:Find "box" then
        play.click(row:Find "box")
        Input.FeedText "Z"
        play.tap "Enter"
    else
        for _, option in ipairs(options_of(row)) do
            if label_of(option) ~= before then return play.click(option) end
        end
    end
end

return settings
