-- Pictures in windows of every shape. The display must be at least 2560 x 1080.
local play = require "lib/play"

local Screen = require("reflection").find "Tavrin.Engine.Screen"
local SIZES = { { 1920, 1080 }, { 2560, 1080 }, { 1024, 768 }, { 1280, 720 } }

local windows = {}

-- DRIVE_LANGUAGE is a key of LanguageType. Call it in the lobby.
function windows.choose_language()
    require("Settings").set_language(Drive.Argument "language" or "English")
end

-- `arrange` brings back what lasts only a moment. The window ends at its usual size.
function windows.shoot(name, arrange)
    for _, size in ipairs(SIZES) do
        local width, height = size[1], size[2]
        assert(Screen.PlaceWindow(0, 0, width, height), "pictures need a window")
        play.wait_for("the window's new size", function() return Screen.Width == width and Screen.Height == height end)
        play.frames(2)
        if arrange then arrange() end
        play.shot(name .. "-" .. width)
    end
end

return windows
