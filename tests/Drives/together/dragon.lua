-- Ann and Bob on a dedicated server, which he joins while the dragon is out: a tree, a chicken, a box, bombs and the dragon's fall.
-- The one area is as large as the map, which puts the dragon and all its bombs at the centre.
local arms, hands, lobby, play = require "lib/arms", require "lib/hands", require "lib/lobby", require "lib/play"
local players, things, turns = require "lib/players", require "lib/things", require "lib/turns"
local find = require("reflection").find

local Vector3, Ground = Engine.Vector3, find "Tavrin.World.SceneRaycastHelper"
find "Tavrin.World.DragonDisplay"
local ann, bob = turns.of "ann", turns.of "bob"

local AUTO_PICKUP, SKYLARK, BANANA = 601, 10101001, 40401001
local ORCHARD_TREE, CHICKEN_RUN = Vector3(1192, 8, 882), Vector3(884, 6.5, 1026)
local CENTRE, SQUARE = Vector3(800, 50, 800), Vector3(850, 6, 760)
local BOMBING_AREA = "ControlPlayerView/BattleMap/littleMap/recLittleMap/map/bombArea"

local function dragon() return things.wait_for("World.BombDragon", 2000)[1] end

local function wait_for_dragon()
    play.widget(BOMBING_AREA)
    play.wait_for("the dragon to be seen", function() return dragon().dragonDisplay and dragon().dragonDisplay.displayObj.Active end)
    assert((dragon().Transform.Position - CENTRE):Length() < 80, "The dragon is not over its area.")
end

local function tree()
    things.go(ORCHARD_TREE + Vector3(Drive.Player == "ann" and -5 or -3, 0, -4))
    return things.wait_for("World.SceneBananaTree", 8)[1]
end

local let_bob_in = Drive.Player == "bob" and lobby.hold_back()
lobby.wait_until_online()
require("Settings").set(AUTO_PICKUP, 0)
play.click "LobbyView/content/modes/Survival/play"

ann(function()
    lobby.wait_for_battle()
    players.wait_for_state(players.me(), "Alive")
    local palm = tree()
    wait_for_dragon()
    players.look_at(dragon().Transform.Position)
    play.shot "dragon-afar"
    arms.take(SKYLARK)
    things.shoot_until("the bananas to fall", function() return palm._isDied end, palm, 2)
    play.pass(0.5)
    play.shot "bananas-fall"
    things.go(palm.Transform.Position + Vector3(0, 0, 2.2))
    hands.pick_up(BANANA)
end)

-- He finds the area, the dragon and the harvest as they are.
bob(function()
    let_bob_in()
    lobby.wait_for_battle()
    local bunch = tree().SceneObject:Find "BananaTreeModel/Bone001/Bone002/Bone003/Bone004/bl_01"
    assert(not bunch.Active, "The tree has its bananas.")
    wait_for_dragon()
end)

-- The next animals go to his client, which has none yet.
ann(function()
    things.go(CHICKEN_RUN)
    local hen = things.wait_for("Ai.Animal", 60)[1]
    things.go(hen.Transform.Position + Vector3(2.5, 0.3, 0))
    assert(not hen.HasAuthority, "The chicken is hers.")
    things.shoot_until("the chicken to die", function() return hen.died end, hen, 0.4)
    play.wait_for("it to lie down", function() return hen.IsDestroyed or hen.animator:IsInState("Died", 0) end)
    play.shot "chicken-dead"
    things.open(things.wait_for("World.SceneBox", 500)[1], "box")
end)

local below = Ground.GetGroundPoint(CENTRE, 100)
ann(function()
    local me = players.me()
    local health = players.health(me)
    things.go(below + Vector3(0, 0, -3))
    play.wait_for("a bomb to hurt", function() return players.health(me) < health end)
    things.go(SQUARE)
    things.shoot_until("the area to leave the map", function() return not play.find(BOMBING_AREA) end, dragon(), 0)
    play.pass(0.9)
    play.shot "dragon-falls"
end)

play.gone(BOMBING_AREA)
things.go(below + Vector3(Drive.Player == "ann" and -8 or 8, 0, -8))
local chest = things.wait_for_chest()
play.wait_for("the chest to land", function() return (chest.Transform.Position - below):Length() < 0.2 end)
play.wait_for("the dragon to be gone", function() return not dragon().dragonDisplay.displayObj.Active end)
bob(function() end)
ann(function() things.open(chest, "chest") end)
bob(function() play.wait_for("the chest to be gone", function() return chest.IsDestroyed end) end)
