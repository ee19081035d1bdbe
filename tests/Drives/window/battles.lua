-- options: --set ServerConfig.enableTestCommands=true
-- Survival and Team battle in a window: their heaviest moments, and the first time of everything that could stall a frame.
-- It prints what the frames took.
local arena, fight, flight, hands = require "lib/arena", require "lib/fight", require "lib/flight", require "lib/hands"
local arms, lobby, play, players = require "lib/arms", require "lib/lobby", require "lib/play", require "lib/players"
local skills, stopwatch, survivor = require "lib/skills", require "lib/stopwatch", require "lib/survivor"
local find, Vector3 = require("reflection").find, Engine.Vector3

local Airdrop, Dragon, Circle = find "Tavrin.World.DecorateAirdrop", find "Tavrin.World.BombDragon", find "Tavrin.World.PoisonCircle"
local Ground, Glow = find "Tavrin.World.SceneRaycastHelper", find "Tavrin.Render.GlowManager"

local BELL_TOWN, FIELD, AUTO_PICKUP = Vector3(850, 6.2, 752), 50, 601
-- From here he sees most of the deck and of the others, which costs the most.
local DECK_VIEW = Vector3(693.6, 240.05, 531.6)
local SKYLARK, RIFLE_AMMO, SCOPE, FRAG, SMOKE = 10101001, 40100001, 20102004, 10401001, 10402001
local TEAM_FIGHT_SECONDS, LAST_HEALTH = 15, 20

local lap = stopwatch.lap

local function after(seconds)
    local over = Engine.Time.Now + seconds
    return function() return Engine.Time.Now > over end
end

local function look_around(seconds)
    play.wait_for("a look around", after(seconds), function() Engine.Input.FeedLook(Engine.Vector2(4500 * Engine.Time.Delta / seconds, 0)) end)
end

local function open_and_close(key)
    for _ = 1, 2 do
        play.tap(key)
        play.pass(1)
    end
end

-- Puts him on the ground, so many metres from a point toward the middle of the island.
local function stand_near(point, metres)
    local way = Vector3(BELL_TOWN.X - point.X, 0, BELL_TOWN.Z - point.Z)
    local place = point + way * (metres / way:Length())
    players.go(Ground.GetGroundPoint(Vector3(place.X, 200, place.Z), 300) + Vector3(0, 0.2, 0))
end

local function watch(thing, seconds)
    play.wait_for("a look at it", after(seconds), function()
        if not thing.IsDestroyed then players.steer(thing.Transform.Position) end
    end)
end

local function throw(id)
    arms.pick_up(id)
    hands.throw(id)
    play.pass(6)
end

-- He fights on until the thing has come.
local function fight_until(name, has_come)
    lap("until " .. name, function() survivor.play_until(name, has_come) end)
end

local function reach_the_ground(me)
    players.go(DECK_VIEW)
    lap("bots arrive", function()
        local mode = survivor.mode()
        play.wait_for("the bots", function() return mode.numPlayers == FIELD end)
        play.pass(3)
    end)
    lap("deck", function() look_around(6) end)
    lap("boarding", flight.wait_until_on_board)
    lap("airship", function() flight.jump(BELL_TOWN.X, BELL_TOWN.Z) end)
    lap("in the air", function()
        flight.glide_to(BELL_TOWN.X, BELL_TOWN.Z)
        players.wait_for_state(me, "Alive")
    end)
end

local function try_his_things()
    lap("first gun", function()
        arms.take(SKYLARK)
        for _, id in ipairs { SCOPE, RIFLE_AMMO, RIFLE_AMMO, RIFLE_AMMO } do arms.pick_up(id) end
        hands.reload()
    end)
    lap("scope", function()
        hands.aim(true)
        play.pass(1)
        hands.aim(false)
    end)
    lap("bag", function() open_and_close "Tab" end)
    lap("map", function() open_and_close "M" end)
    lap("skill", function()
        skills.wait_until_ready()
        play.tap "Q"
        play.pass(2)
    end)
    lap("explosion", function() throw(FRAG) end)
    lap("smoke", function()
        throw(SMOKE)
        play.tap "D1"
    end)
end

local function see_the_island()
    local dragon, circle = survivor.all(Dragon)[1], survivor.all(Circle)[1]
    fight_until("dragon", function() return dragon.isBombing end)
    lap("dragon", function()
        stand_near(dragon.Transform.Position, 40)
        watch(dragon, 8)
    end)
    local next_look = after(0)
    fight_until("airdrop", function()
        if not next_look() then return end
        next_look = after(1)
        return survivor.all(Airdrop)[1]
    end)
    lap("airdrop", function()
        local airdrop = survivor.all(Airdrop)[1]
        stand_near(airdrop.Transform.Position, 20)
        watch(airdrop, 8)
    end)
    lap("circle, dark", function()
        local way = BELL_TOWN - circle.OuterCenter
        players.go(circle.OuterCenter + Vector3(way.X, 0, way.Z) * ((circle.OuterRadius + 15) / way:Length()) + Vector3(0, 40, 0))
        look_around(8)
    end)
end

-- He gives up his reserve of health, and walks up to an enemy.
local function die(me)
    lap("dying", function()
        local safe = survivor.all(Circle)[1].InnerCenter
        stand_near(safe, 1)
        local enemy = play.wait_for("an enemy", function() return fight.nearest(survivor.enemies(), fight.is_alive) end, function() play.pass(1) end)
        -- The command hurts as poison does, and his passive skill may ward some of that off.
        while players.health(me) > 2 * LAST_HEALTH do
            local health = players.health(me)
            me.CharDataOwner:Cmd_testChangeHp(LAST_HEALTH - health)
            play.wait_for("the wound", function() return players.health(me) < health / 2 + LAST_HEALTH end)
        end
        play.wait_for("his death", function() return me.Actor.Died end, function()
            if enemy.IsDestroyed or not fight.is_alive(enemy) then enemy = fight.nearest(survivor.enemies(), fight.is_alive) or enemy end
            fight.run_toward(enemy.IsDestroyed and safe or enemy.Transform.Position)
        end)
        fight.rest()
    end)
    lap("kill-cam", function()
        play.widget "GazeKillerView"
        assert(Glow.instance.Count > 0, "no killer glows")
        play.pass(3)
    end)
    lap("result", function()
        play.widget "ResultView"
        play.pass(3)
        play.click "ResultView/box/back"
        play.pass(1)
    end)
end

lobby.wait_until_online()
require("Settings").set(AUTO_PICKUP, 0)
play.pass(3) -- nobody clicks in the lobby's first frame

stopwatch.loading("to the deck", function() lobby.enter "Survival" end)
local me = players.me()
reach_the_ground(me)
lap("Bell Town", function()
    me.CharDataOwner:Cmd_testChangeHpMax()
    players.go(BELL_TOWN)
    look_around(6)
end)
try_his_things()
require("Settings").set(AUTO_PICKUP, 1)
lap("fight", function() survivor.play_until("a kill", function() return me.CharDataOwner.KillNum > 0 end) end)
see_the_island()
die(me)

stopwatch.loading("to the arena", function() lobby.enter "Team battle" end)
lap("warm-up", function()
    local mode = arena.mode()
    play.wait_for("the battle to begin", function() return mode.battleHasBegin end)
end)
for round = 1, 3 do
    lap("team fight " .. round, function() arena.fight_until("some time", after(TEAM_FIGHT_SECONDS)) end)
end
stopwatch.report()
