-- One control is dragged, scaled and faded in the lobby, another in a battle. reset-hud.lua goes on after a restart.
local editor, lobby, play, windows = require "lib/hud_editor", require "lib/lobby", require "lib/play", require "lib/windows"

lobby.wait_until_online()
windows.choose_language()
editor.open_in_lobby()
play.pass(0.3)
play.shot "fresh"
editor.drag(editor.mock "recDownMid/recBag", 150, 400)
editor.slide("slider1", 2 / 3)
editor.slide("slider2", 0.6)
play.click(editor.TOOLS .. "btnKeep")
play.wait_for_text("FlowMsgView/text", Texts.get(6879))
play.shot "kept"
editor.close()

lobby.enter "Training"
editor.assert_control("BagBtn", 150, 400, 1.5, 0.6)
editor.open_in_battle()
editor.drag(editor.mock "recDownRight/recWeaponMainLeft", 900, 300)
editor.close()
editor.assert_control("WeaponBG/Weapon1", 900, 300, 1, 1)
play.shot "battle"

editor.resize(960, 540)
editor.assert_control("BagBtn", 112.5, 300, 1.5, 0.6)
editor.assert_control("WeaponBG/Weapon1", 675, 225, 1, 1)
