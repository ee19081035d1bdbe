-- Two clients on a dedicated server: peels and drums work there, both see the same animals, and these outlast who moved them.
local arms, lobby, play = require "lib/arms", require "lib/lobby", require "lib/play"
local players, things, turns = require "lib/players", require "lib/things", require "lib/turns"

local Vector3, BagModel = Engine.Vector3, require("reflection").find "Tavrin.Items.BagModel"
local ann, bob = turns.of "ann", turns.of "bob"

local AUTO_PICKUP = 601
local SKYLARK, PEEL = 10101001, 10403001
local SAWMILL_DRUMS, CHICKEN_RUN = Vector3(925, 6.1, 1065), Vector3(884, 6.5, 1026)
local CHICKENS, SAME_PLACE_METRES = 3, 2

lobby.wait_until_online()
require("Settings").set(AUTO_PICKUP, 0)
lobby.enter "Survival"
local me = players.me()
players.wait_for_state(me, "Alive")

local function chickens() return things.wait_for("Ai.Animal", 100, CHICKENS) end

local function wait_until_it_walks(animal)
    local start = animal.Transform.Position
    play.wait_for("a chicken to walk", function() return (animal.Transform.Position - start):Length() > 1 end)
    play.wait_for("its legs to move", function() return animal.animator:IsInState("Walk", 0) end)
end

-- Ann lays a peel, and sees Bob slip on it.
local place = SAWMILL_DRUMS + Vector3(0, 0, -8)
ann(function()
    players.go(place)
    play.pass(0.5)
    me.SyncNetComp:TestCreateItem(PEEL)
    me.SyncNetComp:Cmd_PickupItem(things.wait_for("World.TrapBananaPeel", 3)[1].NetId)
    play.wait_for("the peel to be in her bag", function() return BagModel.Instance:GetBagInfoList().Count > 0 end)
    me.SyncNetComp:Cmd_AbandonItem(BagModel.Instance:GetBagInfoList():get_Item(0).netID, 1)
    things.wait_for("World.TrapBananaPeel", 2)
    players.go(place + Vector3(-5, 0, 0))
end)
bob(function()
    players.go(place + Vector3(0, 0, 3))
    assert(things.wait_for("World.TrapBananaPeel", 5)[1].beAllSet)
    players.look_at(place)
    play.hold "W"
    players.wait_for_animation(me, "Move_SlipUp", 4)
    play.release "W"
end)
ann(function() players.wait_for_animation(lobby.other_player(), "Move_SlipUp", 4) end)

-- She blows up the drums beside him.
bob(function()
    play.pass(1.5)
    players.go(SAWMILL_DRUMS + Vector3(3.5, 0, 0))
end)
ann(function()
    local drum = things.wait_for("World.SceneOilDrum", 12)[1]
    arms.take(SKYLARK)
    things.shoot_until("the drum to be empty", function() return drum.curHp < 1 end, drum, 0.6)
end)
play.wait_for("the drums to be gone", function() return #things.near("World.SceneOilDrum", 12) == 0 end)
bob(function() assert(players.health(me) < 100, "The blasts did not hurt him.") end)

players.go(CHICKEN_RUN)
for _, chicken in ipairs(chickens()) do wait_until_it_walks(chicken) end
bob(function() end)
local seen = ann(function()
    local places = {}
    for _, chicken in ipairs(chickens()) do
        local at = chicken.Transform.Position
        places[tostring(chicken.NetId)] = { at.X, at.Y, at.Z, chicken.HasAuthority }
    end
    return places
end)
local hers
for _, chicken in ipairs(chickens()) do
    local x, y, z, is_hers = unpack(seen[tostring(chicken.NetId)])
    assert((chicken.Transform.Position - Vector3(x, y, z)):Length() < SAME_PLACE_METRES, "They see a chicken in different places.")
    if is_hers then hers = chicken end
end
bob(function() end)
if Drive.Player == "ann" then return end

play.wait_for("her chicken to be his", function() return hers.HasAuthority end)
wait_until_it_walks(hers)
