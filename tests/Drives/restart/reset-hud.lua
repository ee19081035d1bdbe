-- What edit-hud.lua has changed is there after a restart, in a window of another size and shape, until it is reset.
local editor, lobby, play, windows = require "lib/hud_editor", require "lib/lobby", require "lib/play", require "lib/windows"

local function pixel_of(path) return Drive.ScreenPointOf(play.widget("ControlPlayerView/" .. path)) end

editor.resize(1600, 900)
lobby.wait_until_online()
windows.choose_language()
lobby.enter "Training"
editor.assert_control("BagBtn", 187.5, 500, 1.5, 0.6)
editor.assert_control("WeaponBG/Weapon1", 1125, 375, 1, 1)

editor.resize(1680, 720)
editor.open_in_battle()
local bag = pixel_of "BagBtn"
editor.assert_at(editor.mock "recDownMid/recBag", bag.X, bag.Y)
play.click(editor.mock "recDownLeft/recChat")
play.click(editor.TOOLS .. "dropdown")
play.pass(0.3)
play.shot "wide"
play.click(play.children(editor.TOOLS .. "dropdown/open list")[1])
play.click(editor.TOOLS .. "btnReset")
editor.close()

-- The bag is back in the row of the health bar, and the first gun in that of the second.
local bar, second_gun, pixels = pixel_of "recBar", pixel_of "WeaponBG/Weapon2", 1 / Engine.Canvas.UnitsPerPixel
editor.assert_control("BagBtn", bar.X - 552 * pixels, bar.Y, 1, 1)
editor.assert_control("WeaponBG/Weapon1", second_gun.X - 308 * pixels, second_gun.Y, 1, 1)
play.shot "reset"
