-- options: --set ServerConfig.enableTestCommands=true
-- What is chosen in the wardrobe shows on the lobby's figure, and is worn, held and played in a battle.
local arms, lobby, play = require "lib/arms", require "lib/lobby", require "lib/play"

local STRAW_HAT, KITE, BANANA = "50001001", "50001006", "50100002"
local SKYLARK, SUNSET, WAVE, DANCE = 10101001, "10101901", "80101001", "80101002"
local HAT_MODEL, KITE_MODEL, PONYTAIL_MODEL, HER_JACKET_MODEL = "avatar_201", "avatar_206", "avatar_101", "avatar_134"
local LOBBY_FIGURE = "FigureStage/turntable/figure/avatarRoot/avatar/"

local function choose(path) play.click("WardrobeView/panel/" .. path) end

local function shows(model)
    local found = Engine.Scenes.FindObject(LOBBY_FIGURE .. model)
    return found and found.ActiveInScene
end

local function wait_for_model(model)
    play.wait_for("the figure to wear " .. model, function() return shows(model) end)
end

local function picture(name)
    play.pass(1)
    play.shot(name)
end

lobby.wait_until_online()
picture "lobby"
play.click "LobbyView/content/menu/wardrobe"
choose "name/field"
for _ = 1, #gGame.player.name() do play.tap "Backspace" end
Engine.Input.FeedText "<Mei>"
play.frames()
play.tap "Enter" -- ends the typing, and leaves the screen open
play.wait_for_text("LobbyView/content/player/name", "Mei")
choose "sexes/she"
wait_for_model(PONYTAIL_MODEL)
picture "she"
for number = 2, 4 do
    choose("clothes/outfits/" .. number)
    picture("outfit" .. number)
end

-- A piece takes the suit's place, and a hat that of the hair.
choose("clothes/view/tiles/" .. BANANA)
picture "banana"
choose("clothes/view/tiles/" .. STRAW_HAT)
wait_for_model(HAT_MODEL)
assert(not shows(PONYTAIL_MODEL))
choose("clothes/view/tiles/" .. KITE)
wait_for_model(KITE_MODEL)
picture "kite"

choose "tabs/skins"
choose("skins/view/tiles/" .. SUNSET)
picture "skins"
choose "tabs/motions"
choose("motions/view/tiles/" .. WAVE .. "/take")
choose("motions/view/tiles/" .. DANCE)
picture "motions"
play.tap "Escape"
play.gone "WardrobeView"
play.click "LobbyView/content/menu/wardrobe"
play.widget("WardrobeView/panel/clothes/view/tiles/" .. KITE .. "/chosen")
play.tap "Enter"
play.gone "WardrobeView"

lobby.enter "Training"
local find = require("reflection").find
find "Tavrin.Character.CharacterData"
local me = find("Tavrin.Character.CharacterManager").GetLocalCharacter()
assert(me.CharData.curName == "Mei", me.CharData.curName)
for _, model in ipairs { HAT_MODEL, KITE_MODEL, HER_JACKET_MODEL } do
    play.wait_for(model .. " in the battle", function() return me.SceneObject:Find("avatarRoot/avatar/" .. model) end)
end

arms.pick_up(SKYLARK)
play.wait_for("the rifle in its skin", function() return me.Transform:FindBelow "SkylarkSunset" end)
picture "battle"

play.tap "J"
play.widget("BattleMotionShowView/box/" .. DANCE)
assert(not play.find("BattleMotionShowView/box/" .. WAVE), "she has left the wave at home")
picture "emotes"
play.tap "J"
play.gone "BattleMotionShowView"
play.tap "J"
play.widget "BattleMotionShowView"
play.tap "D1"
local OVERRIDE_LAYER = 4
play.wait_for("the dance", function() return me.Actor.m_Animator:IsInState("Display", OVERRIDE_LAYER) end)
play.gone "BattleMotionShowView"
picture "dance"
