-- The home land: arrive, walk, build until it is complete, leave in the middle of its show, and come back.
local home, lobby, play = require "lib/home", require "lib/lobby", require "lib/play"

local SAWBENCH, FURNACE, CAMPFIRE, SWING, ARMCHAIR, BED = 201, 202, 104, 105, 106, 107
local WAVE = 80101001
local QUICK, SLOTS, PANEL = home.MENU .. "building/quick", home.MENU .. "building/slots/", "HomeBuildView/panel/"
local TAGS = "HomeLandView/main/boxSuiteTag/"

local function picture(name)
    play.pass(0.6)
    play.shot(name)
end

local function wait_for_controls()
    play.widget(home.MENU .. "mode")
    assert(not home.is_showing() and home.door_angle() == 0, "the door is shut when a show is over")
end

local function try(slot, suite, model)
    play.click(PANEL .. "tiles/" .. suite)
    home.wait_for_model(slot, model)
    picture("preview-" .. model)
end

local function build(slot, suite, model)
    try(slot, suite, model)
    play.click(PANEL .. "buttons/build")
    assert(not home.model_on(slot), "it rises only after the dust")
    picture("building-" .. model)
    home.wait_for_model(slot, model)
end

local function wait_for_offer(text)
    play.wait_for_text(QUICK .. "/Label", text)
end

-- The first visit begins with a flight to the door, which opens.
lobby.wait_until_online()
play.pass(2) -- the start screen fades
home.enter()
play.wait_for("the show", home.is_showing)
assert(not play.find(home.MENU .. "mode") and home.door_angle() == 0)
picture "arrival"
play.wait_for("the door to open", function() return home.door_angle() > 89 end)
play.shot "door"
wait_for_controls()
assert((home.place() - Engine.Vector3(0, 0, -4)):Length() < 0.2)
play.wait_for("the mouse to be captured", function() return Engine.Input.IsMouseCaptured end)
picture "start"

-- He walks through the shut door, and the fence holds him even in a double jump.
home.walk({ 0, 6 })
assert(home.door_angle() == 0)
picture "inside"
home.walk({ 0, -1 }, { 1, -8 })
home.face(1, -20)
play.hold "W"
local is_down = false
play.wait_for("a jump higher than the fence", function() return home.place().Y > 1.3 end, function()
    is_down = not is_down
    Engine.Input.FeedKey(Engine.EKey.Space, is_down)
end)
play.release "Space"
play.wait_for("the landing", function() return home.player().IsGround end)
play.release "W"
assert(home.place().Z > -10)
picture "lake"
play.tap "J"
play.click("BattleMotionShowView/box/" .. WAVE)
play.wait_for("the wave", function() return home.player().inMotionAnim end)
home.walk({ 4.8, -0.8 })
assert(not home.player().inMotionAnim)
home.face(7, 2)

-- Build mode frees the pointer, and offers the slot that he stands at.
play.tap "B"
assert(not Engine.Input.IsMouseCaptured)
wait_for_offer "Build on place 1"
play.wait_for_text(TAGS .. "suiteTag1/labMsg", "1")
picture "slot"
play.tap "F"
try(1, FURNACE, "Furnace")
play.tap "Escape"
assert(not home.model_on(1), "what was only tried is gone")
play.tap "F"
build(1, SAWBENCH, "Sawbench")

wait_for_offer "Switch on: Sawbench"
local blade = HomeLandManager.instance.homeDesign:GetIndexSuite(1).suiteMode:Find("body/blade").Transform
local rest = blade.LocalEuler.Z
play.tap "F"
play.wait_for("the blade to turn", function() return blade.LocalEuler.Z ~= rest end)
picture "sawing"

play.click(SLOTS .. 2)
try(2, SWING, "Swing")
build(2, CAMPFIRE, "Campfire")
play.widget(QUICK)
play.click(SLOTS .. 3)
build(3, BED, "Bed")
play.widget(QUICK)

-- The last slot brings the fireworks, and he leaves while their show opens the door.
play.click(SLOTS .. 4)
build(4, ARMCHAIR, "Armchair")
play.wait_for("the show", home.is_showing)
for number = 1, 6 do
    picture("fireworks-" .. number)
    play.pass(2)
end
play.wait_for("the door to move", function() return home.door_angle() > 0 end)
assert(home.is_showing())
home.leave()
play.pass(3)
assert(not Engine.Input.IsMouseCaptured)

-- He comes back to what he has built, without a show.
home.enter()
for slot, model in ipairs { "Sawbench", "Campfire", "Bed", "Armchair" } do home.wait_for_model(slot, model) end
play.pass(1)
wait_for_controls()
picture "back"
home.walk({ 0, 6.5 })
picture "furnished"

-- What he removes leaves its place free.
play.tap "B"
play.click(SLOTS .. 3)
play.click(PANEL .. "buttons/remove")
assert(not home.model_on(3))
play.wait_for_text(SLOTS .. "3/name", "Empty")
home.leave()
