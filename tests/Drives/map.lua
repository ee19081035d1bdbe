-- The maps and the marks in Training, with keys and mouse.
local arms, lobby, play, players = require "lib/arms", require "lib/lobby", require "lib/play", require "lib/players"

local HUD = "ControlPlayerView/"
local BIG, CORNER = HUD .. "BattleMap/bigMap", HUD .. "BattleMap/littleMap"
local FLAG, COMPASS_FLAG = BIG .. "/recBigMapMask/map/recFlag/flag", HUD .. "BattleMap/bgCompass/Compass/CompassFlag"
local Vector2, Vector3 = Engine.Vector2, Engine.Vector3

local function wait_for_marks(count)
    play.wait_for(count .. " marks", function() return #play.children(HUD .. "recMarkPool") == count end)
end

-- Holds a key, and moves the mouse into a sector of its wheel.
local function choose(key, wheel, way)
    play.hold(key)
    play.widget(HUD .. "chainWheel/" .. wheel)
    Engine.Input.FeedLook(way)
    play.frames(3)
    play.shot(wheel)
    play.release(key)
    play.gone(HUD .. "chainWheel/" .. wheel)
end

lobby.enter "Training"
play.wait_for("his figure", function() return players.me() and players.me().Actor.ClientHasLoadOver end)
arms.stand_at(96, 34)

players.look_at(Vector3(100, 0, 50))
play.tap "MouseMiddle"
wait_for_marks(1)
play.pass(0.5)
players.look_at(Vector3(88, 0, 60))
play.tap "MouseMiddle"
play.tap "MouseMiddle"
play.widget(CORNER .. "/recLittleMap/map/recQuickMark/QuickMark")
players.look_at(Vector3(94, 0, 44))
choose("MouseMiddle", "recMarkBg", Vector2(-20, 70))
wait_for_marks(2)
choose("T", "recChatBg", Vector2(50, 50))
play.wait_for("the phrase", function()
    local lines = play.children(HUD .. "TalkShowView/ShowBox")
    return #lines > 0 and lines[#lines]:Find("Text"):Get(Engine.Text).Value:find("Follow me!", 1, true)
end)

play.tap "M"
play.click(BIG .. "/recBigMapMask/map")
play.widget(FLAG)
play.shot "big"
play.click(BIG .. "/img/btnIncrease")
play.click(BIG .. "/img/btnAddress")
play.shot "zoomed"
play.tap "M"
play.gone(BIG)
play.widget(COMPASS_FLAG)
play.shot "corner"
play.tap "M"
play.tap "MouseRight"
play.gone(FLAG)
play.tap "Escape"
play.widget(CORNER)
play.gone(COMPASS_FLAG)
