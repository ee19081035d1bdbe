-- Goes through every move, again and again, until somebody ends the client.
local arms, lobby, play, players = require "lib/arms", require "lib/lobby", require "lib/play", require "lib/players"
local find = require("reflection").find

local SKYLARK, RIFLE_AMMO, WATER_METRES = 10101001, 40100001, 2
local LOOK_UP = Engine.Vector2(0, 500)

local function walk(seconds, ...)
    for _, key in ipairs { ... } do play.hold(key) end
    play.pass(seconds)
    for _, key in ipairs { ... } do play.release(key) end
end

local function tap(key, seconds)
    play.tap(key)
    play.pass(seconds)
end

-- Only the client that simulates a body feels for water, so a sheet of its own will do. It begins inactive.
local function make_water()
    local water = Engine.SceneObject "water"
    water.Active = false
    water.Layer = find("Tavrin.Engine.ELayer").Water
    water.Transform.Position = players.me().Transform.Position + Engine.Vector3(0, WATER_METRES, 0)
    local sheet = water:Add(find "Tavrin.Engine.BoxCollider")
    sheet.Size, sheet.IsTrigger = Engine.Vector3(1000, 0.02, 1000), true
    return water
end

lobby.enter "Survival"
play.pass(1)
local water = make_water()
arms.take(SKYLARK)
while true do
    play.pass(1)
    walk(1, "S")
    walk(1, "W", "D", "LeftShift")
    walk(1, "A")
    tap("Space", 0.35)
    tap("Space", 1.5)
    tap("C", 1)
    tap("Z", 1)
    walk(1, "S")
    tap("Z", 0.5)
    walk(0.1, "S")

    arms.pick_up(RIFLE_AMMO)
    play.pass(3)
    Engine.Input.FeedLook(LOOK_UP)
    walk(1, "MouseRight")
    walk(0.3, "MouseLeft")
    Engine.Input.FeedLook(LOOK_UP * -1)
    tap("R", 3)

    water.Active = true
    play.pass(1.5)
    walk(1.5, "W")
    water.Active = false
end
