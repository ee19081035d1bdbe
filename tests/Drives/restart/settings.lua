-- He changes every setting with the mouse. The second start finds each as he left it, and in force.
local lobby, play, settings = require "lib/lobby", require "lib/play", require "lib/settings"
local cjson, find = require "cjson", require("reflection").find
for _, name in ipairs { "SensitivitySetting", "SwitchSetting", "PickupSetting" } do find("Tavrin.Settings." .. name) end

local KEY = "SettingsDrive"
local last_page

local function each_row(action)
    for page = 1, last_page do
        settings.open_page(page)
        -- A row may bring others: touch controls have settings of their own.
        local place = 1
        while settings.rows()[place] do
            action(page, place)
            place = place + 1
        end
    end
end

local function read()
    local values = {}
    each_row(function(page, place) values[page .. "/" .. place] = settings.value(settings.rows()[place]) end)
    return values
end

-- What the program itself goes by.
local function in_force()
    local game, quality = GameSettings.Instance, Engine.Quality
    return {
        full = tostring(Engine.Screen.IsFull), frames = tostring(Engine.Time.FrameCap), language = LanguageUtilToLua.GetCurLanguage(),
        shadows = tostring(quality.Shadows), samples = tostring(quality.Samples), textures = tostring(quality.TextureLimit),
        shaders = tostring(quality.ShaderDetail), effects = tostring(quality.EffectsTier),
        mouse = tostring(game.SensitivitySetting:GetSensitivity()), touch = tostring(game.SwitchSetting.HasTouchControls),
        aim = tostring(game.SwitchSetting.AimAssist), pick_up = tostring(game.PickupSetting.AutoPickupOn),
    }
end

local function assert_same(found, wanted)
    for name, value in pairs(wanted) do assert(found[name] == value, ("%s is %s, not %s"):format(name, found[name], value)) end
end

lobby.wait_until_online()
settings.open()
last_page = settings.pages() - 1 -- the last one lists the keys

local stored = cjson.decode(Cache.GetString(KEY) or "null")
if type(stored) == "table" then
    assert_same(read(), stored.shown)
    assert_same(in_force(), stored.in_force)
    return
end

settings.choose(settings.row "Picture quality", "Fast") -- changing its parts one by one ends with other values in all of them
local before = in_force()

each_row(function(_, place)
    local row = settings.rows()[place]
    local value = settings.value(row)
    settings.change(row)
    play.frames(2)
    play.wait_for("another value than " .. value, function() return settings.value(settings.rows()[place]) ~= value end)
end)
play.shot "changed"
local now = in_force()
for name, value in pairs(now) do assert(value ~= before[name], name .. " is still " .. value) end
Cache.SetString(KEY, cjson.encode { shown = read(), in_force = now })
